using System.Runtime.InteropServices;

namespace engine;

/// <summary>Walks over the nodes of a canvas in the order of the tree and adds their kept pieces to the draw list.</summary>
sealed class CanvasPainter
{
    readonly QuadCutter cutter = new();
    DrawList list = null!;
    Matrix3x2 toPixels;
    float scale;

    public void paint(Canvas canvas, DrawList into)
    {
        list = into;
        var screen = Screen.size;
        float pixels = screen.Y / Screen.unitsHigh;
        toPixels = Matrix3x2.CreateScale(pixels) * Matrix3x2.CreateTranslation(screen / 2);
        if (canvas.camera is { } camera) toPixels = flat(camera.view) * toPixels;
        scale = canvas.scaleFactor;
        cutter.start(into, screen);
        list.mask = default;
        visit(canvas.node, new(new(0, 0, screen.X, screen.Y), 1, 1, 0, MaskUse.none, 0));
    }

    void visit(Node node, in Shade from)
    {
        var (shade, outer) = (from, toPixels);
        Clip? clip = null;
        foreach (var component in CollectionsMarshal.AsSpan(node.components))
        {
            if (!component.running) continue;
            if (component is Fader fader)
            {
                shade = shade.with(fader);
                if (fader.zoom != 1) toPixels = Matrix3x2.CreateScale(fader.zoom, Vector2.Transform(((Box)node).rect.center, flat(node.matrix))) * toPixels;
            }
            else if (component is Clip found) clip = found;
        }
        if (shade.alpha > 0) paint(node, clip, shade);
        toPixels = outer;
    }

    void paint(Node node, Clip? clip, Shade shade)
    {
        foreach (var component in CollectionsMarshal.AsSpan(node.components))
            if (component is Graphic graphic && component.running) paint(graphic, shade);
        if (clip != null)
        {
            if (clip.byShape)
            {
                visitMasked(node, clip, shade);
                return;
            }
            shade = shade with { clip = shade.clip.cut(bounds((Box)node)) };
            if (shade.clip.empty) return;
        }
        visitChildren(node, shade);
    }

    void visitChildren(Node node, in Shade shade)
    {
        var children = node.children;
        for (int i = 0; i < children.Count; i++)
            if (children[i].active) visit(children[i], shade);
    }

    /// <summary>The shape raises the mask, its branch is drawn where the mask has that level, then the shape lowers it again.</summary>
    void visitMasked(Node node, Clip clip, in Shade shade)
    {
        var shape = node.get<Graphic>();
        if (shape == null) return;
        var outer = list.mask;
        int level = shade.level + 1;
        paint(shape, shade with { mask = MaskUse.raise, level = shade.level });
        visitChildren(node, shade with { mask = clip.inverse ? MaskUse.outside : MaskUse.inside, level = level });
        paint(shape, shade with { mask = MaskUse.lower, level = level });
        list.mask = outer;
    }

    void paint(Graphic graphic, in Shade shade)
    {
        var place = flat(graphic.node.matrix) * toPixels;
        var quads = graphic.quads;
        float size = MathF.Sqrt(place.M11 * place.M11 + place.M12 * place.M12);
        if (quads.needsBuild(graphic.box.rect, size, scale)) build(graphic);
        // A shape that is itself invisible still masks.
        var tint = shade.mask is MaskUse.raise or MaskUse.lower ? Vector4.One : shade.tint(graphic.color);
        if (tint == default || quads.pieces.Count == 0) return;
        list.mask = (shade.mask == MaskUse.inside && graphic.outside ? MaskUse.outside : shade.mask, shade.level);
        list.material = graphic.material;
        cutter.begin(shade.clip, tint, graphic.grey ? (shade with { grey = 1 }).packed : shade.packed);

        // Turning and growing pictures are not rounded, or they would tremble.
        bool straight = place.M12 == 0 && place.M21 == 0;
        bool still = straight && MathF.Abs(place.M11 - quads.scale) < quads.scale * 0.001f && MathF.Abs(place.M22 - quads.scale) < quads.scale * 0.001f;
        var corner = Vector2.Transform(new(quads.area.x, quads.area.top), place);
        var shift = still ? round(corner) - corner : default;
        foreach (ref readonly var piece in CollectionsMarshal.AsSpan(quads.pieces))
        {
            Vector2 a = Vector2.Transform(piece.upperLeft, place), c = Vector2.Transform(piece.lowerRight, place);
            if (straight && piece.fit != Quads.Fit.free)
            {
                if (piece.fit == Quads.Fit.corner) (a, c) = (a + shift, c + shift);
                else if (still) (a, c) = (round(a), round(c));
                // A piece may begin at another corner, so that its colours run sideways.
                bool upright = piece.lowerLeft.X == piece.upperLeft.X;
                Vector2 second = upright ? new(a.X, c.Y) : new(c.X, a.Y), fourth = upright ? new(c.X, a.Y) : new(a.X, c.Y);
                cutter.add(piece, a, second, c, fourth, Vector2.Min(a, c), Vector2.Max(a, c));
                continue;
            }
            Vector2 b = Vector2.Transform(piece.lowerLeft, place), d = Vector2.Transform(piece.upperRight, place);
            cutter.add(piece, a, b, c, d, Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
        }
        list.material = null;
    }

    /// <summary>Without a delegate: moving lights are built in every frame.</summary>
    static void build(Graphic graphic)
    {
        try
        {
            graphic.build();
        }
        catch (Exception e)
        {
            Log.error($"{graphic.node.path}: {graphic.GetType().Name}, picture", e);
        }
    }

    /// <summary>The pixels that a box covers; for a turned one, the rectangle around it.</summary>
    Area bounds(Box box)
    {
        var area = box.rect;
        var place = flat(box.matrix) * toPixels;
        Vector2 a = Vector2.Transform(new(area.x, area.y), place), b = Vector2.Transform(new(area.right, area.y), place);
        Vector2 c = Vector2.Transform(new(area.right, area.top), place), d = Vector2.Transform(new(area.x, area.top), place);
        Vector2 low = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), high = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        (low, high) = (round(low), round(high));
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    static Matrix3x2 flat(in Matrix4x4 m) => new(m.M11, m.M12, m.M21, m.M22, m.M41, m.M42);

    /// <summary>Halves go up, so that neighbours agree.</summary>
    static Vector2 round(Vector2 v) => new(MathF.Floor(v.X + 0.5f), MathF.Floor(v.Y + 0.5f));
}
