using System.Diagnostics;
using System.Runtime.InteropServices;

namespace engine;

/// <summary>A stopwatch that goes on while the machine sleeps. Those of the system stand still meanwhile, except on Windows.</summary>
public sealed class SteadyWatch
{
    /// <summary>The number of the clock that counts sleep too.</summary>
    static readonly int clock = OperatingSystem.IsMacOS() ? 6 : 7;

    long begin = -1;

    public long ElapsedMilliseconds => begin < 0 ? 0 : now - begin;

    public void Restart() => begin = now;

    static long now => !OperatingSystem.IsWindows() && clock_gettime(clock, out var moment) == 0 ? moment.seconds * 1000L + moment.nanoseconds / 1_000_000
        : (long)Stopwatch.GetElapsedTime(0).TotalMilliseconds;

    struct Moment { public nint seconds, nanoseconds; }

    [DllImport("libc")] static extern int clock_gettime(int clock, out Moment moment);
}
