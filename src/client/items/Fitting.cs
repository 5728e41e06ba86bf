/// <summary>Badges and pictures that are drawn for one size and stand in cells of many.</summary>
static class Fitting
{
    /// <summary>Grows or shrinks a box as a whole until it fills the one around it.</summary>
    public static void fitAround(this Box box)
    {
        if (box.parent is not Box around) return;
        Vector2 own = box.size, room = around.size;
        float scale = MathF.Min(room.X / own.X, room.Y / own.Y);
        if (float.IsFinite(scale) && scale > 0) box.localScale = new(scale, scale, 1);
    }
}
