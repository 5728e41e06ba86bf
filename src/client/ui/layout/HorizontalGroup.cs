/// <summary>Puts the active children of its node side by side and fits the node to them, whenever it is told to.</summary>
[Templated]
public sealed class HorizontalGroup : Component
{
    public int paddingLeft, paddingRight;
    public float gap;

    Box box => (Box)node;

    /// <summary>The template has the same spacing for the first layout, which happens by itself.</summary>
    protected override void onAwake()
    {
        if (node.get<Stack>() is { } first)
        {
            paddingLeft = (int)first.pad.left;
            paddingRight = (int)first.pad.right;
            gap = first.gap;
        }
    }

    public void layout()
    {
        float width = paddingLeft;
        foreach (var child in node.children)
            if (GroupChildren.takesPart(child, out var one)) width += widthOf(one) + gap;
        if (width > paddingLeft) width -= gap;
        width += paddingRight;
        box.setSize(box.size with { X = width });

        float x = paddingLeft;
        foreach (var child in node.children)
        {
            if (!GroupChildren.takesPart(child, out var one)) continue;
            one.anchored = new(x + one.pivot.X * widthOf(one) - one.anchorMax.X * width, one.anchored.Y);
            x += widthOf(one) + gap;
        }
    }

    static float widthOf(Box child) => child.size.X * child.localScale.X;
}
