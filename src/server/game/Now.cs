namespace server.game;

/// <summary>The server's clock. All moments in messages are UTC.</summary>
static class Now
{
    public static long seconds => DateTimeOffset.UtcNow.ToUnixTimeSeconds();
    public static long milliseconds => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
}
