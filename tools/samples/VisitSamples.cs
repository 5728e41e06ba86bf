using pb_reward;

namespace samples;

/// <summary>What waits for a player who comes back.</summary>
sealed class VisitSamples : Samples
{
    protected internal override void prepare()
    {
        long later = Runtime.time.utc + 900000;
        Runtime.reward = new() { punchin = new(Punchin.CreateBuilder().SetDay(4).SetResetUtc(later).SetPunchinNow(true).Build()) };
        Runtime.reward.checkins[1] = new(Checkin.CreateBuilder().SetId(1).SetDay(3).SetEndUtc(later).AddCollectedDay(1).Build());
    }

    public void punchin() => open(WINDOW_ID.PUNCHIN);
    public void checkin() => open(WINDOW_ID.CHECKIN, 1);
    public void levelup() => open(WINDOW_ID.LEVELUP);
}
