using System.Diagnostics;
using System.Globalization;

namespace desktop;

/// <summary>Starts the program without a display, goes as far as it gets by itself and keeps a picture of that.</summary>
static class Walk
{
    public const string firstPicture = "First picture after ";
    const int frames = 120;

    /// <summary>Fails if anything was logged as an error.</summary>
    public static int run(string picture)
    {
        int errors = 0;
        engine.Log.written += (level, _) =>
        {
            if (level == LogLevel.error) errors++;
        };
        using var window = Window.offscreen(1920, 1080);
        var loop = Program.start(window);
        loop.frame(0);
        window.drawing.wait();
        double start = (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{firstPicture}{start:0.00} s"));
        for (int i = 0; i < frames; i++) loop.frame(1 / 60.0);
        window.renderer.save(picture);
        Console.WriteLine($"The program got to '{Scenes.active.roots[^1].name}' with {errors} errors; {picture} shows it");
        return errors == 0 ? 0 : 1;
    }
}
