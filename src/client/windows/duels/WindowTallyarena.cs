/// <summary>How a season of the arena ended for the player.</summary>
public sealed class WindowTallyarena : WindowBase
{
    [Part] TierStar tierMedal;
    [Part] Text scoreLabel, rankLabel;
    [Part] DataListVirtual itemList;

    protected override void onAwake()
    {
        base.onAwake();
        TierPrizes.bind(itemList);
    }

    protected override void onOpen()
    {
        var tally = Runtime.reward?.arena;
        if (tally == null) return;
        Runtime.reward!.arena = null;
        tierMedal.setTier(tally.tier);
        (scoreLabel.text, rankLabel.text) = ($"{tally.score}", $"{tally.rank}");
        TierPrizes.show(itemList, DBC.arenaTiers.TryGetValue(tally.tier, out var tier) ? TierPrizes.of(tier) : []);
    }

    protected override void onClose() { }
}
