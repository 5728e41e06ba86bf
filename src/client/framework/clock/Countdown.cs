/// <summary>A remaining time on the device's clock, for every end that the server names. Cutting is towards zero.</summary>
public sealed class Countdown
{
    DateTime _startTime;
    long _remainMS;

    public Countdown(int remainSecond) => reset(remainSecond);
    public Countdown(long remainSecond) => reset(remainSecond);
    public Countdown(float remainSecond) => reset(remainSecond);

    public void reset(int sec) => remainSecond = Math.Max(0, sec);
    public void reset(long sec) => reset(sec < 1 ? 0 : unchecked((int)sec));
    public void reset(float sec) => remainSecondF = sec;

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
    public float totalSecondF => _remainMS / 1000f;

    public bool expired => left == 0;

    long left => Math.Max(0, _remainMS - (long)(WallClock.utc - _startTime).TotalMilliseconds);

    void start(long milliseconds) => (_startTime, _remainMS) = (WallClock.utc, milliseconds);
}
