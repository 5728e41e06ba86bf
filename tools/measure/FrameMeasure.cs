using System.Diagnostics;
using System.Globalization;
using pictures;

namespace measure;

/// <summary>What a frame costs in which nothing changes, drawing left out, in the worst of all views.</summary>
static class FrameMeasure
{
    const double budget = 2;
    const int frames = 400;

    /// <summary>
    /// A share of the budget of 2 ms. Such a frame allocates nothing; if it does, the figure is above 1. What comes once in a
    /// while, such as a creature that looks around, may cost memory.
    /// </summary>
    public static double run()
    {
        Views.load("en");
        double worst = 0;
        foreach (string name in Views.names)
        {
            var loop = Views.open(name, new BlankHost());
            var times = new double[frames];
            long[] sizes = new long[frames];
            for (int i = 0; i < frames * 2; i++)
            {
                long before = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
                loop.frame(1 / 60.0);
                times[i % frames] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                sizes[i % frames] = GC.GetAllocatedBytesForCurrentThread() - before;
            }
            Array.Sort(times);
            Array.Sort(sizes);
            (double middle, long bytes) = (times[frames / 2], sizes[frames / 2]);
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}: {middle:0.000} ms, {bytes} bytes"));
            worst = Math.Max(worst, middle / budget + (bytes > 0 ? 1 : 0));
        }
        return worst;
    }
}
