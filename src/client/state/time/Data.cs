namespace runtime.time;

/// <summary>The server's clock, which all moments that it names belong to. It goes on by itself between two logins.</summary>
public sealed class Data
{
    /// <summary>In milliseconds. No message takes longer.</summary>
    const int slowest = 10_000;

    readonly SteadyWatch _sw = new();
    long gameStartUTCMs, savedTick;

    /// <summary>Whole hours east of UTC.</summary>
    public int timezoneOffset { get; private set; }
    /// <summary>What the zone has beyond those hours.</summary>
    public int timezoneMinutes { get; private set; }

    public long utc => utc_ms / 1000;
    public long utc_ms => gameStartUTCMs + _sw.ElapsedMilliseconds;
    /// <summary>The server's time when it was told last.</summary>
    public long utc_init => gameStartUTCMs;

    /// <summary>Milliseconds that never jump, also when a login sets the clock. Pings carry them.</summary>
    public long tick => savedTick + _sw.ElapsedMilliseconds;

    /// <summary>What is left until a second that the server named.</summary>
    public Countdown until(long second) => new(second - utc);

    public void init(long utcMs, int offset, int minutes = 0)
    {
        savedTick += _sw.ElapsedMilliseconds;
        gameStartUTCMs = utcMs;
        timezoneOffset = offset;
        timezoneMinutes = minutes;
        _sw.Restart();
    }

    /// <summary>The clock of the server's machine may have been set since the login. What a message needs on its way is no reason.</summary>
    public void follow(long utcMs)
    {
        if (Math.Abs(utcMs - utc_ms) > slowest) init(utcMs, timezoneOffset, timezoneMinutes);
    }
}
