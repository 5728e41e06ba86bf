/// <summary>A dotted line that fills its parent with whole dots.</summary>
[Templated]
public sealed class DotLine : Component
{
    public VirtualDirection direction = VirtualDirection.Horizontal;

    Vector2 prevSize;

    Image lineImage => node.get<Image>()!;
    Box? parentRect => node.parent as Box;

    protected override void onStart()
    {
        lineImage.nativeSize();
        lineImage.fill = Fill.tiled;
        resizeLine();
    }

    protected override void onLate()
    {
        // Without a parent or a sprite nothing is stored in prevSize, so the line tries again
        // until both are there.
        if (parentRect?.size != prevSize) resizeLine();
    }

    public void resizeLine()
    {
        if (parentRect is not { } parent || lineImage.sprite is not { } dot) return;
        prevSize = parent.size;
        var box = lineImage.box;
        // Only the side along the direction changes. With dots 8 wide, a parent of 100 gives 12
        // dots and a width of 96; a parent narrower than one dot gives 0.
        box.setSize(direction == VirtualDirection.Horizontal
            ? box.size with { X = dot.size.X * MathF.Floor(prevSize.X / dot.size.X) }
            : box.size with { Y = dot.size.Y * MathF.Floor(prevSize.Y / dot.size.Y) });
    }
}
