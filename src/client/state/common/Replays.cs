namespace runtime.common;

/// <summary>The server forgets replays that an older version has recorded.</summary>
public static class Replays
{
    /// <summary>0 for a replay that can no longer be watched.</summary>
    public static long available(long replayId, long recordedUtc) => recordedUtc < DBC.version.replayExpireUtc ? 0 : replayId;
}
