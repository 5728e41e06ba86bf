using SkiaSharp;

namespace engine;

/// <summary>Paints icons of all kinds in one manner, at any size, on any thread.</summary>
sealed class IconPainter(Colors colors, Shapes shapes)
{
    /// <summary>Accents stand in the corners that a centred thing leaves free; the last one makes room for a badge.</summary>
    static readonly (float x, float y, float scale)[] accentPlaces = [(-20, -17, 0.3f), (20, -20, 0.24f), (21, 15, 0.27f)];

    readonly record struct Part(SKPath path, Palette palette);

    readonly Plates plates = new(colors);

    /// <summary>Paints around the origin of the canvas, 64 units high.</summary>
    public void paint(SKCanvas canvas, Icon icon, float width = 64)
    {
        canvas.Save();
        Palette? ground = null;
        if (icon.plate == null)
        {
            canvas.Scale(0.91f); // room for the outline
        }
        else
        {
            ground = paletteOf(icon.plate);
            plates.paint(canvas, icon.plate, ground, width);
            if (icon.plate.shape == "scene") ground = null; // things in a landscape do not glow
        }
        foreach (var light in icon.lights) Lights.paint(canvas, light, paletteOf(light));
        foreach (var thing in icon.things) paint(canvas, thing, ground);
        foreach (var accent in icon.accents)
            foreach (var (x, y, scale) in accentPlaces.AsSpan(0, icon.badge == null ? 3 : 2))
                paint(canvas, accent with { x = accent.x + x, y = accent.y + y, scale = accent.scale * scale }, null);
        canvas.Restore();
        if (icon.badge is { } badge) paint(canvas, badge with { x = 20 + badge.x, y = 19 + badge.y, scale = 0.38f * badge.scale }, null);
    }

    /// <param name="ground">The palette of the plate: its light shines around the thing and lifts it off.</param>
    void paint(SKCanvas canvas, Thing thing, Palette? ground)
    {
        var parts = new List<Part>();
        collect(thing, SKMatrix.Identity, paletteOf(thing), parts);
        foreach (var part in parts)
            if (ground != null && !part.palette.flat) halo(canvas, part.path, ground.light);
        foreach (var part in parts)
            if (!part.palette.flat) Gloss.edge(canvas, part.path, part.palette);
        foreach (var part in parts)
        {
            if (!part.palette.flat && parts.Count > 1) Gloss.seam(canvas, part.path, part.palette);
            Gloss.body(canvas, part.path, part.palette);
            part.path.Dispose();
        }
    }

    static void halo(SKCanvas canvas, SKPath path, Color color)
    {
        using var light = Brush.blurred(Brush.line(color.withAlpha(0.75f), 7), 3.5f);
        light.BlendMode = SKBlendMode.SrcATop; // only where the plate already is
        canvas.DrawPath(path, light);
    }

    /// <summary>Takes models apart. Parts without a palette of their own wear the one that the model was given.</summary>
    void collect(Thing thing, SKMatrix outer, Palette given, List<Part> parts)
    {
        var matrix = outer.PreConcat(SKMatrix.CreateTranslation(thing.x, thing.y)).PreConcat(SKMatrix.CreateRotationDegrees(thing.degrees))
            .PreConcat(SKMatrix.CreateScale(thing.mirrored ? -thing.scale : thing.scale, thing.scale));
        if (shapes.model(thing.shape) is { } model)
        {
            foreach (var part in model) collect(part, matrix, part.palette == null ? given : paletteOf(part), parts);
            return;
        }
        if (thing.darkHoles) add(shapes.withoutHoles(thing.shape), colors.palette("hole"));
        add(shapes.outline(thing.shape), given);

        void add(SKPath shape, Palette palette)
        {
            var path = new SKPath(shape);
            path.Transform(matrix);
            parts.Add(new(path, palette));
        }
    }

    Palette paletteOf(Thing thing) => colors.palette(thing.palette ?? "steel");
}
