using System.Diagnostics;
using System.Globalization;
using pictures;

namespace measure;

/// <summary>What a frame costs in which nothing changes, drawing left out, in the worst of all views.</summary>
static class FrameMeasure
{
    const double budget = 2;
    const int frames = 400;

    /// <summary>A share of the budget of 2 ms. Such a frame allocates nothing; if one does, the figure is above 1.</summary>
    public static double run()
    {
        Views.load("en");
        double worst = 0;
        foreach (string name in Views.names)
        {
            var loop = Views.open(name, new BlankHost());
            var times = new double[frames];
            long bytes = 0;
            for (int i = 0; i < frames * 2; i++)
            {
                if (i == frames) bytes = GC.GetAllocatedBytesForCurrentThread();
                long start = Stopwatch.GetTimestamp();
                loop.frame(1 / 60.0);
                times[i % frames] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            }
            bytes = (GC.GetAllocatedBytesForCurrentThread() - bytes) / frames;
            Array.Sort(times);
            double middle = times[frames / 2];
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}: {middle:0.000} ms, {bytes} bytes"));
            worst = Math.Max(worst, middle / budget + (bytes > 0 ? 1 : 0));
        }
        return worst;
    }
}
