using desktop;
using SkiaSharp;

namespace tests;

/// <summary>Compares what the real renderer draws with a picture that somebody has looked at.</summary>
static class Shot
{
    /// <summary>Drivers round differently, so a few pixels may be a little off.</summary>
    const double share = 0.005;
    const int steps = 8;

    static readonly string kept = Path.Combine(Project.folder, "tests", "pictures"), failed = Path.Combine(Project.folder, "build", "pictures");

    public static void take(TestHost host, Loop loop, string name)
    {
        string found = Path.Combine(failed, name + ".png"), expected = Path.Combine(kept, name + ".png");
        Directory.CreateDirectory(failed);
        using (var window = Window.offscreen((int)host.size.X, (int)host.size.Y))
        {
            host.renderer = window.renderer;
            loop.frame(0);
            window.renderer.save(found);
            host.renderer = null;
        }
        Assert.True(File.Exists(expected), $"There is no picture to compare with. If {found} looks right, copy it to {expected}.");
        compare(expected, found, Path.Combine(failed, name + ".difference.png"));
        File.Delete(found);
    }

    static void compare(string expected, string found, string difference)
    {
        using SKBitmap left = SKBitmap.Decode(expected), right = SKBitmap.Decode(found);
        Assert.Equal((left.Width, left.Height), (right.Width, right.Height));
        using var marks = new SKBitmap(left.Width, left.Height);
        SKColor[] before = left.Pixels, after = right.Pixels, marked = marks.Pixels;
        int off = 0;
        for (int i = 0; i < before.Length; i++)
        {
            var (a, b) = (before[i], after[i]);
            if (Math.Abs(a.Red - b.Red) <= steps && Math.Abs(a.Green - b.Green) <= steps && Math.Abs(a.Blue - b.Blue) <= steps) continue;
            marked[i] = SKColors.Red;
            off++;
        }
        if (off <= before.Length * share) return;
        marks.Pixels = marked;
        using (var file = File.Create(difference)) marks.Encode(file, SKEncodedImageFormat.Png, 100);
        Assert.Fail($"{off} pixels have changed: compare {found} with {expected}; {difference} marks them. If the new picture is right, copy it there.");
    }
}
