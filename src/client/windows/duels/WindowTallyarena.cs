/// <summary>How a season of the arena ended for the player.</summary>
public sealed class WindowTallyarena : WindowBase
{
    [Part] SeasonTally tally;

    protected override void onOpen()
    {
        if (Runtime.reward is not { arena: { } season } reward) return;
        reward.arena = null;
        tally.show(season.tier, season.score, season.rank, TierPrizes.of(DBC.arenaTiers.GetValueOrDefault(season.tier)));
    }
}
