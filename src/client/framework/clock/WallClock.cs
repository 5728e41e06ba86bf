/// <summary>The device's clock, which its owner may set at any time. Tests put in a clock of their own.</summary>
public static class WallClock
{
    public static TimeProvider source { get; set; } = TimeProvider.System;

    public static DateTime utc => source.GetUtcNow().UtcDateTime;
}
