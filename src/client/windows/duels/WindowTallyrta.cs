/// <summary>How a season of live duels ended for the player.</summary>
public sealed class WindowTallyrta : WindowBase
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
        var tally = Runtime.reward?.rta;
        if (tally == null) return;
        Runtime.reward!.rta = null;
        tierMedal.setTier(tally.tier);
        (scoreLabel.text, rankLabel.text) = ($"{tally.score}", $"{tally.rank}");
        TierPrizes.show(itemList, DBC.rtaTiers.TryGetValue(tally.tier, out var tier) ? TierPrizes.of(tier) : []);
    }

    protected override void onClose() { }
}
