using runtime.user;

/// <summary>How the week against the bosses ended, and the player's share of it. It is told once.</summary>
public sealed class WindowTallyguildboss : WindowBase
{
    [Part] DataListVirtual itemList, bossList;
    [Part] Box emptyLabel;

    protected override void onAwake()
    {
        base.onAwake();
        itemList.onClick = onItemClick;
    }

    protected override void onOpen()
    {
        if (Runtime.reward.guildboss is not { } tally) return;
        Runtime.reward.guildboss = null;
        bossList.fill([.. tally.bosses.Values]);
        var (rules, earned) = (DBC.guildbossConstants, tally.bosses.Values.Where(static boss => boss.myDamage >= DBC.guildbossConstants.rewardDamage).ToList());
        int felled = earned.Count(static boss => boss.guildDamage >= DBC.monsters[boss.bossId].baseAttr.hp);
        var share = new List<UserItem>();
        add(share, rules.tallyNokillScrollId, earned.Count - felled);
        add(share, rules.tallyKillScrollId, felled);
        itemList.fill(share);
        emptyLabel.active = share.Count == 0;
    }

    static void add(List<UserItem> share, int scroll, int bosses)
    {
        if (bosses > 0) share.Add(new() { type = USER_ITEM_TYPE.SCROLL, param = scroll, count = bosses * DBC.guildbossConstants.tallyScrollCount });
    }

    void onItemClick(int index) => View.open(WINDOW_ID.ITEMHELP, itemList.datas![index]);
}
