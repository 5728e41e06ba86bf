/// <summary>When pings left that have no answer yet, by the tick that they carry. Whoever looks into a bad line finds here when it died.</summary>
public sealed class PingChecker : Component
{
    static PingChecker? instance;

    readonly OrderedDictionary<int, long> sent = [];

    /// <summary>In milliseconds of the server's clock.</summary>
    public static long[] unanswered => [.. instance?.sent.Values ?? Enumerable.Empty<long>()];

    protected override void onAwake() => instance = this;

    public static void setPing(int tick, long utc)
    {
        if (instance != null) instance.sent[tick] = utc;
    }

    /// <summary>Only one is on its way at a time, so the answer is for the last.</summary>
    public static void answer()
    {
        if (instance is { sent.Count: > 0 }) instance.sent.RemoveAt(instance.sent.Count - 1);
    }

    protected override void onRemoved()
    {
        if (instance == this) instance = null;
    }
}
