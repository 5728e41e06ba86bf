/// <summary>How a season of live duels ended for the player.</summary>
public sealed class WindowTallyrta : WindowBase
{
    [Part] SeasonTally tally;

    protected override void onOpen()
    {
        if (Runtime.reward is not { rta: { } season } reward) return;
        reward.rta = null;
        tally.show(season.tier, season.score, season.rank, TierPrizes.of(DBC.rtaTiers.GetValueOrDefault(season.tier)));
    }
}
