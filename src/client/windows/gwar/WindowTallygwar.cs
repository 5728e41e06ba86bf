/// <summary>How a guild war ended for the player's guild.</summary>
public sealed class WindowTallygwar : WindowBase
{
    [Part] TierStar tierMedal;
    [Part] Text contributionLabel, rankLabel;
    [Part] Node emptyLabel;
    [Part] DataListVirtual itemList;

    protected override void onAwake()
    {
        base.onAwake();
        TierPrizes.bind(itemList);
    }

    protected override void onOpen()
    {
        var tally = Runtime.reward?.gwar;
        if (tally == null) return;
        // The result is shown once: taking it out makes a second opening return at the check
        // above.
        Runtime.reward!.gwar = null;
        tierMedal.setTier(tally.tier);
        (contributionLabel.text, rankLabel.text) = (strutil.percentize(tally.contriPct, true, false), $"{tally.rank}");
        List<object> prizes = [];
        // Only amounts above 0 become entries. With 0 guild points and 2 scrolls the list has one
        // entry; with neither it stays empty and emptyLabel is shown instead.
        if (tally.guildpoint > 0) prizes.Add(TierPrizes.money(CURRENCY_TYPE.GLORY_GUILD, tally.guildpoint));
        if (tally.scrollCount > 0) prizes.Add(TierPrizes.item(USER_ITEM_TYPE.SCROLL, tally.scrollCount, DBC.gwarConstants.tallyScrollId));
        TierPrizes.show(itemList, [.. prizes]);
        emptyLabel.active = prizes.Count == 0;
    }
}
