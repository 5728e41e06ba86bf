using System.Diagnostics;
using System.Globalization;
using desktop;
using pictures;

namespace measure;

/// <summary>The middle frame of four creatures against five that move, at 1920 x 1080 without smooth edges, as a share of 50 ms.</summary>
static class BattleMeasure
{
    const double budget = 50;
    const int frames = 60;

    static readonly string[] camps = ["brambuck_fire", "lumbrel_wood", "quillimp_water", "pellowing_wood", "tarnhide_dark", "quillimp_fire", "brambuck_water",
        "lumbrel_dark", "pellowing_fire"];

    public static double run()
    {
        Views.load("en");
        using var window = Window.offscreen(1920, 1080);
        Render.samples = 0;
        var loop = Views.open("scene/hollow", window);
        for (int i = 0; i < camps.Length; i++)
        {
            bool ally = i < 4;
            int place = ally ? i : i - 4;
            var figure = Figures.make(camps[i]);
            figure.node.localPosition = new((ally ? -1 : 1) * (1.8f + place * 0.9f), 0, place % 2 == 0 ? -1.8f : 1.6f);
            figure.node.localAngles = new(0, ally ? 128 : 232, 0);
        }
        var times = new double[frames];
        for (int i = -5; i < frames; i++)
        {
            long start = Stopwatch.GetTimestamp();
            loop.frame(1 / 30.0);
            window.drawing.wait();
            if (i >= 0) times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"fastest {times[0]:0} ms, middle {times[frames / 2]:0} ms"));
        return times[frames / 2] / budget;
    }
}
