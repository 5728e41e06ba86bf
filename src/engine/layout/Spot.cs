namespace engine;

/// <summary>
/// A place of its own inside the parent, outside of the flow. Distances go inwards from the sides, and from the middle to
/// the right and down; a direction that is filled keeps them free on both sides.
/// </summary>
public sealed record Spot(Align align, bool fills, Edges distance)
{
    Vector2 hold => align.point(new(0.5f));
    bool fillsAcross => fills && align.across == null;
    bool fillsAlong => fills && align.along == null;

    /// <summary>Both directions are filled, so that its content cannot change its size.</summary>
    public bool whole => fillsAcross && fillsAlong;

    /// <summary>Hangs a box on the anchors that keep it there, whatever happens to the size of the parent.</summary>
    public void apply(Box box)
    {
        Vector2 hold = this.hold, size = box.sizeDelta;
        (box.anchorMin, box.anchorMax) = (new(fillsAcross ? 0 : hold.X, fillsAlong ? 0 : hold.Y), new(fillsAcross ? 1 : hold.X, fillsAlong ? 1 : hold.Y));
        if (fillsAcross) size.X = -distance.across;
        if (fillsAlong) size.Y = -distance.along;
        box.sizeDelta = size;
        var pivot = box.pivot;
        box.anchored = new(
            fillsAcross ? distance.left * (1 - pivot.X) - distance.right * pivot.X : (hold.X == 1 ? -1 : 1) * distance.left + (pivot.X - hold.X) * size.X,
            fillsAlong ? distance.bottom * (1 - pivot.Y) - distance.top * pivot.Y : (hold.Y == 0 ? 1 : -1) * distance.top + (pivot.Y - hold.Y) * size.Y);
    }

    /// <summary>How far the pivot moves when the box grows and its held side stays.</summary>
    internal Vector2 shift(Box box, Vector2 growth) => growth * (box.pivot - hold);
}
