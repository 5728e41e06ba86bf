namespace engine;

/// <summary>Free placement: children fill it unless they have a place of their own. Boxes that code has added stay where they are.</summary>
public sealed class Overlay : Layout
{
    protected override bool takes(Box child) => child.wish != Wish.none && base.takes(child);

    protected override Vector2 measureContent(float room)
    {
        var size = Vector2.Zero;
        foreach (var child in flow) size = Vector2.Max(size, child.measure(room));
        return size;
    }

    protected override void arrangeContent(Space inside)
    {
        foreach (var child in flow) child.put(inside.x, inside.y, inside.w, inside.h);
    }
}
