/// <summary>A remaining time, for every end that the server names. Cutting is towards zero.</summary>
public sealed class Countdown
{
    /// <summary>The server's clock in milliseconds: the device's own may be set at any time. Tests put in another.</summary>
    public static Func<long> clock { get; set; } = static () => Runtime.time?.utc_ms ?? 0;

    long _startTime, _remainMS;

    public Countdown(int remainSecond) => reset(remainSecond);
    public Countdown(long remainSecond) => reset(remainSecond);
    public Countdown(float remainSecond) => reset(remainSecond);

    public void reset(int sec) => remainSecond = Math.Max(0, sec);
    public void reset(long sec) => reset(sec < 1 ? 0 : unchecked((int)sec));
    public void reset(float sec) => remainSecondF = sec;

    /// <summary>For a time that has been running for a while.</summary>
    public void reset(float sec, float total)
    {
        remainSecondF = sec;
        totalSecondF = Math.Max(totalSecondF, total);
    }

    public int remainSecond
    {
        get => (int)(left / 1000);
        set => start(value * 1000L);
    }

    public float remainSecondF
    {
        get => left / 1000f;
        set => start(float.IsFinite(value) ? (long)(value * 1000) : 0);
    }

    /// <summary>What was left at the start, for progress bars.</summary>
    public float totalSecondF { get; private set; }

    public bool expired => left == 0;

    long left => Math.Max(0, _remainMS - (clock() - _startTime));

    void start(long milliseconds)
    {
        _startTime = clock();
        _remainMS = milliseconds;
        totalSecondF = milliseconds / 1000f;
    }
}
