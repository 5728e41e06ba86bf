/// <summary>
/// Keeps an effect in front of the canvas that it stands in, and behind the windows above it. Views hide their effects by the
/// layer, together with themselves.
/// </summary>
[Templated]
public sealed class UIEffect : Component
{
    /// <summary>How far before the canvas.</summary>
    public int order = 1;
    public UIEffect[] childs = [];

    Canvas? parentCanvas;
    Visual? eftRenderer;

    public bool active { get => node.active; set => node.active = value; }

    protected override void onStart()
    {
        eftRenderer = node.get<Visual>();
        reorder();
    }

    protected override void onEnable() => reorder();
    protected override void onNewParent() => reorder();

    public void reorder()
    {
        parentCanvas = node.above<Canvas>();
        if (parentCanvas != null && eftRenderer != null) eftRenderer.order = parentCanvas.order + order;
    }

    public void setLayer(string layer)
    {
        node.layer = layer;
        foreach (var child in childs) child.setLayer(layer);
    }

    /// <summary>Those below, also hidden ones.</summary>
    public void collectChildren() => childs = [.. node.below<UIEffect>(hidden: true).Where(effect => effect != this)];
}
