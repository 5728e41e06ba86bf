using System.Diagnostics;
using System.Globalization;
using pictures;
using samples;

namespace measure;

/// <summary>The slowest frame while any sample view opens for the first time, drawing left out, as a share of 50 ms.</summary>
static class OpenMeasure
{
    const double budget = 50;

    /// <summary>Everybody comes by them before anything else opens; how long that takes is measured as "start".</summary>
    static readonly string[] first = ["login", "hall"];

    public static double run()
    {
        Views.load("en");
        Render.patience = desktop.Pace.patience;
        desktop.Warmup.run();
        foreach (string name in first) open(name);
        double worst = 0;
        foreach (string name in SampleView.all.Keys.Except(first))
        {
            double time = open(name);
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}: {time:0} ms"));
            worst = Math.Max(worst, time);
        }
        return worst / budget;
    }

    /// <summary>Milliseconds of its slowest frame.</summary>
    static double open(string name)
    {
        var loop = Views.begin(name, new BlankHost());
        // The tables that were just read for this view alone.
        GC.Collect();
        double worst = 0;
        for (int still = 0; still < Views.rest; still = Samples.steps > 0 ? 0 : still + 1)
        {
            double waited = waits();
            long start = Stopwatch.GetTimestamp();
            loop.frame(1 / 60.0);
            if (!SampleView.isPreparing) worst = Math.Max(worst, Stopwatch.GetElapsedTime(start).TotalMilliseconds - (waits() - waited));
        }
        return worst;
    }

    /// <summary>Milliseconds for which other programs have kept this thread from a processor: a busy machine is not our fault. Only Linux tells.</summary>
    static double waits() => File.Exists(schedule) ? double.Parse(File.ReadAllText(schedule).Split(' ')[1], CultureInfo.InvariantCulture) / 1e6 : 0;
    const string schedule = "/proc/thread-self/schedstat";
}
