using System.Diagnostics;
using System.Globalization;
using desktop;
using SkiaSharp;

namespace measure;

/// <summary>
/// 2,000 sprites that move and overlap, with 20 pictures in turn, beside MonoGame's SpriteBatch: what a frame costs the
/// main thread, as a share of the other's. The filling of pixels, which is the same for both, happens between the frames.
/// </summary>
static class SpritesMeasure
{
    public const int sprites = 2000, pictures = 20, size = 32, width = 1280, height = 720, frames = 300;

    sealed class Tile(int number) : Sprite
    {
        public override void paint(SKCanvas canvas, float width, float height) => canvas.Clear(color(number));
    }

    public static SKColor color(int picture) => SKColor.FromHsv(picture * 18, 80, 90);

    /// <summary>Where a sprite stands, from the upper left corner of the screen.</summary>
    public static Vector2 place(int sprite, int frame) =>
        new((sprite * 37 + frame) % (width - size), (sprite * 91 + frame * 2) % (height - size));

    public static double run()
    {
        double other = SpriteBatches.time(), own = runOwn();
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"engine {own:0.00} ms, SpriteBatch {other:0.00} ms a frame"));
        return own / other;
    }

    /// <summary>Milliseconds of a quick frame: the slow ones had to share the processor with other programs.</summary>
    public static double time(Action<int> frame, Action wait)
    {
        var times = new double[frames];
        for (int i = 0; i < frames * 2; i++)
        {
            long start = Stopwatch.GetTimestamp();
            frame(i);
            times[i % frames] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            wait();
        }
        Array.Sort(times);
        return times[frames / 10];
    }

    static double runOwn()
    {
        using var window = Window.offscreen(width, height);
        var loop = new Loop(window);
        var canvas = new Box("canvas");
        canvas.add<Canvas>().reference = new(width, height);
        Sprite[] tiles = [.. Enumerable.Range(0, pictures).Select(i => new Tile(i))];
        var boxes = new Box[sprites];
        for (int i = 0; i < sprites; i++)
        {
            boxes[i] = new Box("sprite", canvas) { anchorMin = new(0, 1), anchorMax = new(0, 1), pivot = new(0, 1), sizeDelta = new(size) };
            boxes[i].add<Image>().sprite = tiles[i % pictures];
        }
        return time(frame =>
        {
            for (int i = 0; i < sprites; i++) boxes[i].anchored = place(i, frame) * new Vector2(1, -1);
            loop.frame(1 / 60.0);
        }, window.drawing.wait);
    }
}
