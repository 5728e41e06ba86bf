/// <summary>How a siege ended for the player's guild.</summary>
public sealed class WindowTallysiege : WindowBase
{
    const string none = "---";

    [Part] TierStar tierMedal;
    [Part] Text contributionLabel, rankLabel, resourceLabel, rewardLabel;
    [Part] Node emptyLabel;
    [Part] DataListVirtual itemList;

    protected override void onAwake()
    {
        base.onAwake();
        TierPrizes.bind(itemList);
    }

    protected override void onOpen()
    {
        var tally = Runtime.reward?.siege;
        if (tally == null) return;
        // Taken out of the runtime as soon as it is read, so the same tally is not shown again at
        // a later opening.
        Runtime.reward!.siege = null;
        var text = DBC.text;
        tierMedal.setTier(tally.tier);
        // A share above zero counts as having taken part. Without it the label shows dashes
        // instead of a percentage, and the rewards get another title.
        bool tookPart = tally.contriPct > 0;
        rewardLabel.text = tookPart ? text.reward : text.postwar_reward;
        contributionLabel.text = tookPart ? strutil.percentize(tally.contriPct, true, false) : none;
        // Any rank but 1 to 3 leaves the label's text as it was.
        rankLabel.text = tally.rank switch { 1 => text.rank_1, 2 => text.rank_2, 3 => text.rank_3, _ => rankLabel.text };
        resourceLabel.text = strutil.grouped(tally.resource);
        List<object> prizes = [];
        // Amounts of zero are left out, so the empty label appears only when neither currency was
        // won.
        if (tally.guildpoint > 0) prizes.Add(TierPrizes.money(CURRENCY_TYPE.GLORY_GUILD, tally.guildpoint));
        if (tally.diamond > 0) prizes.Add(TierPrizes.money(CURRENCY_TYPE.DIAMOND, tally.diamond));
        TierPrizes.show(itemList, [.. prizes]);
        emptyLabel.active = prizes.Count == 0;
    }
}
