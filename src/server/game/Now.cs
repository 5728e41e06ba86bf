using System.Diagnostics;
using commdef;

namespace server.game;

/// <summary>
/// The server's clock, which everybody here asks for the time. All moments in messages are UTC; days begin at midnight where the
/// server stands. It never goes back: when the clock of the machine is set back, it goes on from where it was, until the machine
/// has caught up. So nothing happens twice, and nobody waits longer for anything.
/// </summary>
static class Now
{
    static readonly Lock mutex = new();

    /// <summary>What has to be added to the time that nobody can set, which begins with the machine. In whole milliseconds the sum could fall one short.</summary>
    static TimeSpan begin;

    /// <summary>How far tests have moved the clock of the machine, in milliseconds.</summary>
    internal static long shift { get; set; }

    static TimeSpan clock => DateTime.UtcNow - DateTime.UnixEpoch + TimeSpan.FromMilliseconds(shift);
    static long machine => whole(clock);
    static long whole(TimeSpan time) => time.Ticks / TimeSpan.TicksPerMillisecond;

    /// <summary>The moment that <see cref="during"/> has gone back to; 0 for now.</summary>
    [ThreadStatic] static long past;

    /// <summary>
    /// Does something that was due while nobody was there as if it were done in time. What has happened since must not have been
    /// looked at yet: days and weeks that are over stay so.
    /// </summary>
    public static void during(long milliseconds, Action work)
    {
        past = milliseconds;
        try
        {
            work();
        }
        finally
        {
            past = 0;
        }
    }

    public static long milliseconds
    {
        get
        {
            if (past != 0) return past;
            lock (mutex)
            {
                // The machine's clock is read first: an interruption in between would otherwise put this one ahead for good.
                TimeSpan told = clock, passed = Stopwatch.GetElapsedTime(0);
                if (told - passed > begin) begin = told - passed;
                return whole(begin + passed);
            }
        }
    }

    /// <summary>What a server has to know of the time when it starts again.</summary>
    public static (long machine, long time) state
    {
        get => (machine, milliseconds);
        set
        {
            // As much has passed since then as the machine says, but never less than nothing.
            long ahead = value.time + Math.Max(0, machine - value.machine) - milliseconds;
            if (machine < value.time) lock (mutex) begin += TimeSpan.FromMilliseconds(Math.Max(0, ahead));
        }
    }

    public static long seconds => milliseconds / 1000;
    public static DateTimeOffset utc => DateTimeOffset.FromUnixTimeMilliseconds(milliseconds);

    /// <summary>Midnight of today, where the server stands.</summary>
    public static DateTime today => utc.LocalDateTime.Date;
    public static long tomorrow => at(today.AddDays(1));

    /// <summary>Days and weeks have numbers that never come again. Weeks begin on Monday, as the first day of all did.</summary>
    public static int day => numberOf(today);
    public static int dayOf(long utc) => numberOf(DateTimeOffset.FromUnixTimeSeconds(utc).LocalDateTime);
    static int numberOf(DateTime local) => (int)(local - DateTime.MinValue).TotalDays;
    public static int week => day / daysInWeek;
    public const int daysInWeek = 7;

    /// <summary>1 on Monday, 7 on Sunday.</summary>
    public static int weekday => day % daysInWeek + 1;

    /// <summary>When purchases count anew; null for those that never do.</summary>
    public static long? renewal(SHOP_BUY_LIMIT limit) => limit switch
    {
        SHOP_BUY_LIMIT.SBL_DAILY => tomorrow,
        SHOP_BUY_LIMIT.SBL_WEEKLY => nextWeek,
        SHOP_BUY_LIMIT.SBL_MONTHLY => nextMonth,
        _ => null
    };

    public static long nextWeek => at(today.AddDays(daysInWeek - day % daysInWeek));
    public static long nextMonth => at(today.AddDays(1 - today.Day).AddMonths(1));

    public static long at(DateTime local) => new DateTimeOffset(local).ToUnixTimeSeconds();
}
