namespace engine;

/// <summary>Cuts the pieces of an image for each way of filling its box.</summary>
static class FillPainter
{
    /// <summary>Takes the place of a landscape that is still being painted, so that nobody looks through to the view behind it.</summary>
    static readonly Color dark = new(0.07f, 0.055f, 0.19f);

    public static void draw(Image image, Quads into)
    {
        var area = image.box.rect;
        if (area.empty) return;
        uint color = Color.white.pack(image.light);
        if (image.sprite is not { } sprite)
        {
            show(into, PlainSprite.ask(into), image.fill, image.fillAmount, area, color);
        }
        else if (image.fill == Fill.sliced)
        {
            slice(into, sprite, area, color);
        }
        else if (image.fill == Fill.tiled)
        {
            tile(into, sprite, area, color);
        }
        else
        {
            show(into, into.art(sprite, area.size), image.fill, image.fillAmount, area, color);
        }
        if (into.isWaiting && image.hit && !image.light && image.node.above<Canvas>()?.node is Box all && area.w >= all.size.X && area.h >= all.size.Y) into.add(area, dark);
    }

    static void show(Quads into, in Patch patch, Fill fill, float part, Area area, uint color)
    {
        switch (fill)
        {
            case Fill.right:
                into.add(patch.part(0, 0, part, 1), area with { w = area.w * part }, color, color);
                break;
            case Fill.left:
                into.add(patch.part(1 - part, 0, 1, 1), area with { x = area.right - area.w * part, w = area.w * part }, color, color);
                break;
            case Fill.up:
                into.add(patch.part(0, 1 - part, 1, 1), area with { h = area.h * part }, color, color);
                break;
            case Fill.down:
                into.add(patch.part(0, 0, 1, part), area with { y = area.top - area.h * part, h = area.h * part }, color, color);
                break;
            case Fill.round when part < 1:
                sector(into, patch, part, area, color);
                break;
            default:
                into.add(patch, area, color, color);
                break;
        }
    }

    /// <summary>Eight triangles at most: one from each corner or middle of an edge to the next.</summary>
    static void sector(Quads into, in Patch patch, float part, Area area, uint color)
    {
        var center = area.center;
        var before = new Vector2(center.X, area.top);
        for (int i = 0; i < 8 && part * 8 > i; i++)
        {
            var next = onEdge(area, MathF.Min(part, (i + 1) / 8f));
            into.cut(patch, area, center, before, next, center, color, color);
            before = next;
        }
    }

    /// <summary>Where a hand that turns against the clock from the top leaves the area.</summary>
    static Vector2 onEdge(Area area, float turn)
    {
        var (sine, cosine) = MathF.SinCos(turn * MathF.Tau);
        float far = 0.5f / MathF.Max(MathF.Abs(sine), MathF.Abs(cosine));
        return area.center + new Vector2(-sine, cosine) * far * area.size;
    }

    static void slice(Quads into, Sprite sprite, Area area, uint color)
    {
        var patch = into.art(sprite, sprite.size);
        var (border, size) = (sprite.border, sprite.size);
        // Corners that do not fit grow smaller together.
        float across = MathF.Min(1, area.w / MathF.Max(1, border.X + border.Z)), along = MathF.Min(1, area.h / MathF.Max(1, border.Y + border.W));
        Span<float> x = [area.x, area.x + border.X * across, area.right - border.Z * across, area.right];
        Span<float> y = [area.top, area.top - border.Y * along, area.y + border.W * along, area.y];
        Span<float> u = [0, border.X / size.X, 1 - border.Z / size.X, 1];
        Span<float> v = [0, border.Y / size.Y, 1 - border.W / size.Y, 1];
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
            {
                var to = new Area(x[column], y[row + 1], x[column + 1] - x[column], y[row] - y[row + 1]);
                if (!to.empty) into.add(patch.part(u[column], v[row], u[column + 1], v[row + 1]), to, color, color);
            }
    }

    static void tile(Quads into, Sprite sprite, Area area, uint color)
    {
        var size = Vector2.Max(sprite.size, Vector2.One);
        var patch = into.art(sprite, size);
        for (float y = area.y; y < area.top - 0.01f; y += size.Y)
            for (float x = area.x; x < area.right - 0.01f; x += size.X)
            {
                float width = MathF.Min(size.X, area.right - x), height = MathF.Min(size.Y, area.top - y);
                into.add(patch.part(0, 1 - height / size.Y, width / size.X, 1), new(x, y, width, height), color, color);
            }
    }
}
