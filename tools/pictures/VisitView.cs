/*
 * Opens the daily reward windows and the level-up window in the "hall" place, after begin has
 * filled the reward state that they share.
 */
using pb_reward;

namespace pictures;

/// <summary>What waits for a player who comes back.</summary>
static class VisitView
{
    static void begin(Action then) => GameView.begin("hall", () =>
    {
        long later = Runtime.time.utc + 900000;
        Runtime.reward = new() { punchin = new(Punchin.CreateBuilder().SetDay(4).SetResetUtc(later).SetPunchinNow(true).Build()) };
        // Key, id and the argument in book must agree on 1. It is day 3 with day 1 alone
        // collected.
        Runtime.reward.checkins[1] = new(Checkin.CreateBuilder().SetId(1).SetDay(3).SetEndUtc(later).AddCollectedDay(1).Build());
        then();
    });

    public static void calendar() => begin(static () => View.open(WINDOW_ID.PUNCHIN));
    public static void book() => begin(static () => View.open(WINDOW_ID.CHECKIN, 1));
    public static void level() => begin(static () => View.open(WINDOW_ID.LEVELUP));
}
