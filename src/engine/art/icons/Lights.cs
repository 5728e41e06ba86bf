/*
 * Paints a glow or a ring of rays around the light's own place, after the plate and before the
 * things, which therefore cover it.
 */
using SkiaSharp;

namespace engine;

/// <summary>Light behind the things of an icon; written among the accents, as in "+glow.fire" and "+rays.gold".</summary>
static class Lights
{
    const int rays = 12;

    /// <summary>
    /// Icon.parse sorts the '+' words by this; a shape named here also needs its branch in paint,
    /// where all but "glow" become rays.
    /// </summary>
    public static bool has(string shape) => shape is "glow" or "rays";

    public static void paint(SKCanvas canvas, Thing light, Palette palette)
    {
        canvas.Save();
        canvas.Translate(light.x, light.y);
        canvas.Scale(light.scale);
        if (light.shape == "glow") glow(canvas, palette);
        else shine(canvas, palette);
        canvas.Restore();
    }

    static void glow(SKCanvas canvas, Palette palette)
    {
        using var paint = Brush.round(0, 0, 30, palette.light.withAlpha(0.95f), palette.middle.withAlpha(0.5f), palette.middle.withAlpha(0));
        canvas.DrawCircle(0, 0, 30, paint);
    }

    static void shine(SKCanvas canvas, Palette palette)
    {
        using var ray = Outlines.svg("M0,0L-3.6,-34L3.6,-34Z");
        using var paint = Brush.round(0, 0, 34, palette.light.withAlpha(0.9f), palette.light.withAlpha(0.55f), palette.light.withAlpha(0));
        for (int i = 0; i < rays; i++)
        {
            canvas.DrawPath(ray, paint);
            // The turns add up, 30 degrees each, so one wedge about 12 degrees wide serves for all
            // rays.
            canvas.RotateDegrees(360f / rays);
        }
    }
}
