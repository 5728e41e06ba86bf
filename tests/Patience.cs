using System.Diagnostics;

namespace tests;

/// <summary>Waits for what other threads do. A test that passes never waits as long as it might, however busy the machine is.</summary>
static partial class Patience
{
    /// <param name="run">What has to go on meanwhile.</param>
    public static void until(Func<bool> done, Action run, Func<string>? missing = null)
    {
        for (var clock = Stopwatch.StartNew(); !done(); run())
            Assert.True(clock.Elapsed.TotalSeconds < seconds, missing?.Invoke() ?? "It did not happen.");
    }

    /// <summary>With frames in real time.</summary>
    public static void runUntil(this Loop loop, Func<bool> done) => until(done, () =>
    {
        Thread.Sleep(10);
        loop.frame(0.02);
    });
}
