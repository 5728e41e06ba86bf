using runtime.rta;
using runtime.rtawatch;

/// <summary>How the player, his monsters and everybody else do in the live duels, and what it is worth.</summary>
public sealed class WindowRtadata : WindowBase
{
    public enum RTA_MONSTER_SORTING
    {
        ID_ASCENDING, ID_DESCENDING, COUNT_ASCENDING, COUNT_DESCENDING, WINRATE_ASCENDING, WINRATE_DESCENDING, PICKRATE_ASCENDING, PICKRATE_DESCENDING,
        BANRATE_ASCENDING, BANRATE_DESCENDING
    }

    [Part] AreaTab tabArea;
    [Part] Node emptyObj, monsterPage, otherPage;
    [Part] ScrollView replayScroller, playerScroller, rewardScroller;
    [Part] DataListVirtual replayList, winrateList, playerList, rewardList;
    [Part] RadioButton allTemplateBtn, allCountBtn, allWinRateBtn, allPickRateBtn, allBanRateBtn;
    [Part] Text tallyLabel;

    RTA_MONSTER_SORTING monsterSorting;

    RadioButton[] columns => [allTemplateBtn, allCountBtn, allWinRateBtn, allPickRateBtn, allBanRateBtn];

    protected override void onAwake()
    {
        base.onAwake();
        tabArea.onChange = onTab;
        for (int i = 0; i < columns.Length; i++)
        {
            var (column, ascending) = (columns[i], (RTA_MONSTER_SORTING)(2 * i));
            column.onClick = () => onSort(column, ascending);
        }
    }

    protected override void onOpen()
    {
        tabArea.selectIndex = 0;
        monsterSorting = RTA_MONSTER_SORTING.COUNT_DESCENDING;
        foreach (var column in columns) (column.selected, column.highlighted) = (column == allCountBtn, column == allCountBtn);
        updateTally();
        every(1, 1, updateTally);
    }

    protected override void onClose() => cancel(updateTally);

    void onTab(int tab)
    {
        (monsterPage.active, otherPage.active) = (tab == 1, tab != 1);
        replayScroller.node.active = tab == 0;
        playerScroller.node.active = tab == 2;
        rewardScroller.node.active = tab == 3;
        emptyObj.active = false;
        if (tab == 3)
        {
            rewardList.fill([.. DBC.rtaTiers.Values.OrderByDescending(static tier => tier.tier)]);
            rewardList.scrollTo(0);
            return;
        }
        block(true);
        if (tab == 0) sys.dispatch(RTAEvent.GET_REPLAY_LIST_BY_USER, Runtime.user.id);
        else sys.dispatch(tab == 1 ? RTADataEvent.QUERY_MONSTER_DATA : RTADataEvent.QUERY_PLAYER_RANK);
    }

    void updateTally()
    {
        var (season, text) = (Runtime.rta.season, DBC.text);
        tallyLabel.text = season == null || season.tallyTime.expired && season.endTime.expired ? text.rta_season_preparing
            : season.tallyTime.expired ? text.rta_season_tallying
            : strutil.param(text.rta_season_tally_remain, timeutil.D_H_M(season.tallyTime.remainSecond));
    }

    void onSort(RadioButton column, RTA_MONSTER_SORTING ascending)
    {
        column.highlighted = !column.highlighted;
        monsterSorting = ascending + (column.highlighted ? 1 : 0);
        showMonsterList();
    }

    void show(DataListVirtual list, IReadOnlyList<object?> rows)
    {
        list.fill(rows);
        list.scrollTo(0);
        if (list.node.shown) emptyObj.active = rows.Count == 0;
    }

    public void showMyBattles(RTAReplaysCache cache)
    {
        block(false);
        if (cache.userId == Runtime.user.id) show(replayList, cache.list);
    }

    public void showPlayerData()
    {
        block(false);
        show(playerList, Runtime.rta.worldRanks);
    }

    public void showMonsterData()
    {
        block(false);
        showMonsterList();
    }

    void showMonsterList()
    {
        Runtime.rta.monsterList.Sort(monsterSorting switch
        {
            RTA_MONSTER_SORTING.ID_ASCENDING => RTAMonsterData.ascendingById,
            RTA_MONSTER_SORTING.ID_DESCENDING => RTAMonsterData.descendingById,
            RTA_MONSTER_SORTING.COUNT_ASCENDING => RTAMonsterData.ascendingByCount,
            RTA_MONSTER_SORTING.WINRATE_ASCENDING => RTAMonsterData.ascendingByWinRate,
            RTA_MONSTER_SORTING.WINRATE_DESCENDING => RTAMonsterData.descendingByWinRate,
            RTA_MONSTER_SORTING.PICKRATE_ASCENDING => RTAMonsterData.ascendingByPickRate,
            RTA_MONSTER_SORTING.PICKRATE_DESCENDING => RTAMonsterData.descendingByPickRate,
            RTA_MONSTER_SORTING.BANRATE_ASCENDING => RTAMonsterData.ascendingByBanRate,
            RTA_MONSTER_SORTING.BANRATE_DESCENDING => RTAMonsterData.descendingByBanRate,
            _ => RTAMonsterData.descendingByCount,
        });
        show(winrateList, Runtime.rta.monsterList);
    }
}
