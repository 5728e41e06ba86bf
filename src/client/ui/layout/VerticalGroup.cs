/// <summary>Puts the active children of its node one below the other and fits the node to them, whenever it is told to.</summary>
[Templated]
public sealed class VerticalGroup : Component
{
    public int paddingTop, paddingBottom;
    public float gap;
    public int minHeight;
    /// <summary>The children get the width of the group.</summary>
    public bool autoStretch;

    Box box => (Box)node;

    /// <summary>The template has the same spacing for the first layout, which happens by itself.</summary>
    protected override void onAwake()
    {
        if (node.get<Stack>() is { } first)
        {
            paddingTop = (int)first.pad.top;
            paddingBottom = (int)first.pad.bottom;
            gap = first.gap;
        }
    }

    public void layout()
    {
        var size = box.size;
        float y = -paddingTop;
        foreach (var child in node.children)
        {
            if (!GroupChildren.takesPart(child, out var one)) continue;
            if (autoStretch) one.sizeDelta = one.sizeDelta with { X = size.X };
            float height = one.size.Y;
            one.anchored = new(one.anchored.X, y - (1 - one.pivot.Y) * height);
            y -= height + gap;
        }
        if (y < -paddingTop) y += gap;
        box.setSize(size with { Y = MathF.Max(minHeight, paddingBottom - y) });
    }
}
