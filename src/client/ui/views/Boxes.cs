/// <summary>Placing that the interface shell needs again and again.</summary>
static class Boxes
{
    static readonly Wish whole = new() { at = new(default, fills: true, default) };

    /// <summary>Lays a box over its whole parent, whatever order that gives to its children.</summary>
    public static void cover(this Box box, float margin = 0)
    {
        box.wish = whole;
        box.stretch(margin);
    }
}
