/*
 * Shows the quests of the week by day and the present that their points lead to. init reads the
 * weekly data, sorts the quests into questsByDay, draws the points and selects today's tab;
 * showDay then fills the list from that dictionary. Later notifications redraw single parts, and
 * checkHint recounts the tabs. Claiming is sent as an event, and the buttons change when
 * updatePoint runs again.
 */
using dbc;
using runtime.quest;

/// <summary>The week: each day opens some quests, and their points lead to one present.</summary>
public sealed class WindowWeeklyquest : WindowBase
{
    const int days = 7;

    [Part] AreaCurrency currencyArea;
    [Part] AreaTab tabs;
    [Part] Progresser pointBar;
    [Part] Text pointLabel, descLabel;
    [Part] Button claimBtn;
    [Part] Box gotObj;
    [Part] ItemCell rewardCell;
    [Part] ScrollView scrollView;
    [Part] DataListVirtual questList;

    WeeklyData? weekly;
    WeeklyPoint? reward;
    /// <summary>
    /// Keys run from 1 to 7; the tab of a day is its key less one.
    /// </summary>
    readonly Dictionary<int, List<WeeklyQuestVO>> questsByDay = [];

    protected override void onAwake()
    {
        base.onAwake();
        // Sunday has the number 0, but it ends the week.
        tabs.setTabs([.. Enumerable.Range(1, days).Select(static day => DBC.getDefname(DEFNAMES.WEEKDAY_NAME, day % days))]);
        tabs.onChange = showDay;
        claimBtn.onClick = static () => sys.dispatch(WeeklyQuestEvent.GET_POINT_REWARD);
        // Holding the button, or pressing it while points are short, shows what the present is.
        claimBtn.onKeep = claimBtn.onDisableClick = explain;
        rewardCell.button?.onClick = explain;
    }

    protected override void onOpen()
    {
        updateCurrency();
        init();
    }

    protected override void afterOpen() => checkHint();

    public void updateCurrency() => currencyArea.update();

    public void init()
    {
        weekly = Runtime.quest.weekly;
        questsByDay.Clear();
        // Each day gets a list, if an empty one, because showDay reads the key without a check.
        // Scheduled quests missing from the weekly data are dropped.
        for (int day = 1; day <= days; day++)
            questsByDay[day] = [.. (DBC.weeklySchedules.GetValueOrDefault(day)?.quests ?? []).Select(id => weekly?.quests.GetValueOrDefault(id)).OfType<WeeklyQuestVO>()];
        updatePoint();
        // Day 3 selects tab 2. Without weekly data day 1 is assumed, and Max keeps a day of 0 on
        // the first tab.
        tabs.selectIndex = Math.Max(0, (weekly?.day ?? 1) - 1);
        checkHint();
    }

    void showDay(int tab)
    {
        var quests = questsByDay[tab + 1];
        // Sorts the stored list itself. updateQuest redraws a row without sorting, so a new order
        // shows when the tab is next opened.
        quests.Sort(WeeklyQuestVO.compare);
        questList.fill(quests);
        scrollView.position = Vector2.One;
    }

    public void updateDay() => questList.refresh();
    public void updateQuest(WeeklyQuestVO quest) => questList.update(quest);

    public void checkHint()
    {
        // Counts finished, unclaimed quests of days already reached. Without weekly data the
        // comparison with null is false, so the count is 0.
        foreach (var (day, quests) in questsByDay)
            tabs.setHint(day - 1, quests.Count(quest => quest.completed && !quest.getted && quest.day <= weekly?.day));
    }

    public void updatePoint()
    {
        // Kept in a field because explain opens the same present later.
        reward = DBC.weeklyPoints.GetValueOrDefault(weekly?.pointRewardId ?? 0);
        if (weekly == null || reward == null) return;
        bool isFull = weekly.point >= reward.needPoint;
        rewardCell.data = reward.reward;
        rewardCell.refresh();
        descLabel.text = strutil.param(DBC.text.quest_progress_reward, reward.needPoint);
        // The cast comes before the division: 30 of 40 points gives 0.75, where whole numbers
        // would give 0.
        pointBar.percentage = (float)weekly.point / reward.needPoint;
        pointLabel.text = strutil.progress(weekly.point, reward.needPoint);
        // Too few points disable the button; enough points select it until the present is taken,
        // after which it stays enabled but unselected and the mark appears.
        claimBtn.disabled = !isFull;
        claimBtn.selected = isFull && !weekly.pointRewardGot;
        gotObj.active = weekly.pointRewardGot;
    }

    void explain()
    {
        if (reward != null) View.open(WINDOW_ID.ITEMHELP, reward.reward);
    }
}
