using commdef;

namespace server.game;

/// <summary>The server's clock. All moments in messages are UTC; days begin at midnight where the server stands.</summary>
static class Now
{
    public static long seconds => DateTimeOffset.UtcNow.ToUnixTimeSeconds();
    public static long milliseconds => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    public static long tomorrow => at(DateTime.Today.AddDays(1));

    /// <summary>When purchases count anew; null for those that never do. Weeks begin on Monday.</summary>
    public static long? renewal(SHOP_BUY_LIMIT limit) => limit switch
    {
        SHOP_BUY_LIMIT.SBL_DAILY => tomorrow,
        SHOP_BUY_LIMIT.SBL_WEEKLY => at(DateTime.Today.AddDays(7 - ((int)DateTime.Today.DayOfWeek + 6) % 7)),
        SHOP_BUY_LIMIT.SBL_MONTHLY => at(new DateTime(DateTime.Today.Year, DateTime.Today.Month, 1).AddMonths(1)),
        _ => null
    };

    public static long at(DateTime local) => new DateTimeOffset(local).ToUnixTimeSeconds();
}
