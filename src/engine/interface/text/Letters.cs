using System.Runtime.InteropServices;
using SkiaSharp;

namespace engine;

/// <summary>
/// Draws placed glyphs. Each one is painted once for a size, a quarter of a pixel and an outline, and kept in the atlas.
/// </summary>
static class Letters
{
    readonly record struct Key(FontFile file, ushort glyph, int size, int phase, int outline);

    /// <summary>The rectangle of a glyph's picture, from its origin on the baseline, y down.</summary>
    readonly record struct Frame(int left, int top, int width, int height);

    static readonly Dictionary<Key, Frame> frames = [];
    static readonly Dictionary<(FontFile, int), SKFont> fonts = [];

    /// <summary>Shadows lie below all outlines and those below all letters, so that no letter covers its neighbour.</summary>
    public static void draw(ShapedText text, TextLines lines, Quads into)
    {
        var style = text.style;
        if (style.shadowColor.a > 0) pass(text, lines, into, style.shadow, style.outline, style.shadowColor);
        // A little lower than the letters, so that the edge looks thicker at their feet.
        if (style.outline > 0) pass(text, lines, into, new(0, -0.6f * style.outline * lines.zoom), style.outline, style.outlineColor);
        pass(text, lines, into, default, 0, null);
    }

    static void pass(ShapedText text, TextLines lines, Quads into, Vector2 shift, float outline, Color? flat)
    {
        var style = text.style;
        float scale = into.scale, edge = outline * lines.zoom * scale;
        var corner = new Vector2(into.area.x, into.area.top);
        foreach (var (index, look, left, baseline) in lines.placed)
        {
            var glyph = text.glyphs[index];
            if (glyph.file.pictures && flat != null) continue;
            float size = look.size * lines.zoom * scale, x = (left + shift.X - corner.X) * scale;
            float y = MathF.Round((corner.Y - baseline) * scale) - MathF.Round(shift.Y * scale);
            int whole = (int)MathF.Floor(x);
            var key = new Key(glyph.file, glyph.id, (int)MathF.Round(size * 4), (int)((x - whole) * 4), (int)MathF.Round(edge * 4));
            var frame = frameOf(key);
            if (frame.width == 0) continue;
            // The colours of the style run over the height of a capital letter; a tag brings one colour of its own.
            float capital = size * 0.74f, up = 1 + frame.top / capital, down = 1 + (frame.top + frame.height) / capital;
            Color top = flat ?? look.color ?? mix(style, up), foot = flat ?? look.color ?? mix(style, down);
            if (glyph.file.pictures) (top, foot) = (Color.white.withAlpha(top.a), Color.white.withAlpha(foot.a));
            into.addPixels(picture(key, frame), whole + frame.left, y + frame.top, frame.width, frame.height, top.pack(), foot.pack());
        }
    }

    static Color mix(TextStyle style, float part) => Color.mix(style.top, style.foot, Math.Clamp(part, 0, 1));

    static Frame frameOf(in Key key)
    {
        ref var frame = ref CollectionsMarshal.GetValueRefOrAddDefault(frames, key, out bool known);
        if (known) return frame;
        fontOf(key).GetGlyphWidths([key.glyph], out var boxes, null);
        var box = boxes[0];
        if (box.Width <= 0) return frame;
        float phase = key.phase / 4f, edge = key.outline / 4f;
        int left = (int)MathF.Floor(box.Left + phase - edge) - 1, top = (int)MathF.Floor(box.Top - edge) - 1;
        return frame = new(left, top, (int)MathF.Ceiling(box.Right + phase + edge) + 1 - left, (int)MathF.Ceiling(box.Bottom + edge) + 1 - top);
    }

    static Patch picture(Key key, Frame frame)
    {
        var place = new PictureKey(key.file, key.glyph | (long)key.phase << 16 | (long)key.outline << 18, key.size);
        if (Atlas.find(place, out var patch) || Atlas.expects(place)) return patch;
        // Painted on other threads: the outline is taken here, where the font is not shared.
        var path = key.file.pictures ? null : fontOf(key).GetGlyphPath(key.glyph);
        Atlas.add(place, frame.width, frame.height, canvas =>
        {
            using var outline = path;
            using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true, StrokeWidth = key.outline / 2f, StrokeJoin = SKStrokeJoin.Round };
            paint.Style = key.outline > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
            canvas.Translate(key.phase / 4f - frame.left, -frame.top);
            if (outline != null) canvas.DrawPath(outline, paint);
            else if (key.file.pictures) drawPicture(canvas, key, paint);
        });
        return patch;
    }

    static void drawPicture(SKCanvas canvas, in Key key, SKPaint paint)
    {
        using var font = new SKFont(key.file.typeface, key.size / 4f);
        using var made = new SKTextBlobBuilder();
        made.AddRun([key.glyph], font);
        using var blob = made.Build();
        canvas.DrawText(blob, 0, 0, paint);
    }

    static SKFont fontOf(in Key key)
    {
        if (!fonts.TryGetValue((key.file, key.size), out var font))
            fonts[(key.file, key.size)] = font = new(key.file.typeface, key.size / 4f, 1, 0) { Subpixel = true, Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.Slight };
        return font;
    }
}
