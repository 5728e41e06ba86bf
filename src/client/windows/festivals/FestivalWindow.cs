/*
 * Fills a festival page from the runtime data of the festival that the subclass names by
 * festivalId. Opening draws every section once, starts the countdown and begins to listen for
 * purchases; later the public update methods redraw single sections. The data is looked up anew at
 * each use and may be null, so the methods that read it guard against that. The shop half of the
 * class relies on onAwake having called createShop.
 */
using runtime.festival;

/// <summary>A festival: its days, what today brings, what there is to do, and its stall.</summary>
public abstract partial class FestivalWindow : WindowBase
{
    [Part] Text titleLabel, remainTimeLabel, todayLabel, accumulatedLabel, remainLabel;
    [Part] VerticalGroup[] layoutGroups;
    [Part] DataListVirtual questList, dailyRewardList, progressRewardList;
    [Part] Button battleBtn;

    protected FestivalVO? festival => Runtime.festival?.getFestival(festivalId);

    /// <summary>Which of them it shows.</summary>
    protected abstract int festivalId { get; }

    static dbc.UIText texts => DBC.text;

    protected override void onAwake()
    {
        base.onAwake();
        createShop();
        battleBtn.onClick = openBattles;
    }

    /// <summary>Most errands are done there. Before the festival has its place on the map, nobody would find it.</summary>
    void openBattles()
    {
        if (festival?.template is not { } row) return;
        if (WindowWorldmap.isReached(row.requireScenarioId)) View.open(row.battleWindowId);
        else View.prompt(strutil.param(texts.unlock_after_n_scenario, DBC.scenarios[row.requireScenarioId].name));
    }

    protected override void onOpen()
    {
        block(false);
        // Done before the null check, so that no earlier countdown goes on when there is no
        // festival to show.
        cancel(updateRemainTime);
        if (festival == null) return;
        updateInfo();
        showDailyReward();
        showProgressReward();
        showQuest();
        showShop();
        every(0, 1, updateRemainTime);
        // The layout comes after the labels and shelves are filled, as showShop switches parts on
        // and off.
        foreach (var group in layoutGroups) group.layout();
        sys.listen(ShopEvent.BUY_ITEM, buyGoods);
    }

    protected override void onClose() => cancel(updateRemainTime);

    public void updateInfo()
    {
        if (festival == null) return;
        titleLabel.text = festival.template.name;
        // The way to the battles disappears at the end of the festival, though the page may still
        // be open for rewards.
        battleBtn.node.active = !festival.endTime.expired;
        todayLabel.text = strutil.grouped(festival.pointToday);
        accumulatedLabel.text = strutil.grouped(festival.pointAccumulated);
        remainLabel.text = strutil.grouped(festival.pointRemain);
    }

    /// <summary>
    /// Without a festival this and the next two methods fill their lists with nothing, which clears
    /// old rows.
    /// </summary>
    public void showDailyReward() => dailyRewardList.fill([.. festival?.dailyRewards.Values ?? Enumerable.Empty<FestivalDailyRewardVO>()]);
    public void showProgressReward() => progressRewardList.fill([.. festival?.progressRewards.Values ?? Enumerable.Empty<FestivalProgressRewardVO>()]);
    public void showQuest() => questList.fill([.. festival?.quests.Values ?? Enumerable.Empty<FestivalQuestVO>()]);

    void updateRemainTime()
    {
        if (festival is not { } shown) return;
        // After the end, the label says so and counts down the time left for rewards on a second
        // line.
        remainTimeLabel.text = !shown.endTime.expired ? $"{texts.remain_time} {timeutil.D_H_M(shown.endTime.remainSecond)}"
            : $"{texts.remain_time} {texts.ended}\n{texts.reward_time} {timeutil.D_H_M(shown.rewardTime.remainSecond)}";
    }
}
