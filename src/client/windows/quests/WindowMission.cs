/*
 * Shows the missions of one group as a scrolling row, with the group rewards and a count of
 * progress. origin holds the scroll position of the current mission: onOpen and follow set it,
 * updateArrows compares the view with it, and goBack glides to it. The listener refreshes the
 * lists first and then calls follow when the missions move on.
 */
using dbc;
using runtime.quest;

/// <summary>The missions that lead through the game, one lamp after the other, and the rewards for every few of them.</summary>
public sealed class WindowMission : WindowBase
{
    const int shownGroup = 1;
    /// <summary>
    /// near is how far the view may stray from origin before an arrow appears; wayBack is handed to
    /// the glide back.
    /// </summary>
    const float near = 0.03f, wayBack = 0.5f;

    [Part] AreaCurrency currencyArea;
    [Part] ScrollView scrollView;
    [Part] DataListVirtual questList, rewardList;
    [Part] Text totalLabel;
    [Part] Button leftBtn, rightBtn;

    /// <summary>Where the current mission can be seen.</summary>
    float origin;

    static MissionData mission => Runtime.quest.mission;

    protected override void onAwake()
    {
        base.onAwake();
        scrollView.moved += _ => updateArrows();
        // Both arrows do the same, as only the one that points towards the current mission is
        // shown.
        leftBtn.onClick = rightBtn.onClick = goBack;
    }

    protected override void onOpen()
    {
        updateCurrency();
        updateGroupReward();
        questList.fill(mission.groupDict.GetValueOrDefault(shownGroup) ?? []);
        updateProgress();
        // The list must be filled before this, and origin is read after it, from the place where
        // the scroll ended.
        questList.scrollTo(current);
        origin = scrollView.position.X;
        updateArrows();
    }

    /// <summary>
    /// Progress equals the length once all is done: 10 of 10 would be row 10, so the last row, 9,
    /// is used.
    /// </summary>
    int current => Math.Min(mission.getProgress(shownGroup), questList.length - 1);

    /// <summary>Another mission has begun: it comes into view.</summary>
    public void follow()
    {
        // Computed from the row, because the view has not moved there yet.
        origin = questList.getScrollNormalizedPosition(current);
        goBack();
    }

    void updateProgress() => totalLabel.text = $"{mission.getProgress(shownGroup)}/{questList.length}";

    void updateArrows()
    {
        // With origin 0.5 and the view at 0.4, away is 0.1, above 0.03, so the right arrow shows;
        // at 0.6 it is the left one.
        float away = origin - scrollView.position.X;
        (rightBtn.node.active, leftBtn.node.active) = (away > near, away < -near);
    }

    void goBack() => glide(scrollView, origin, wayBack);

    public void refreshQuestList()
    {
        questList.refresh();
        updateProgress();
    }

    public void updateGroupReward()
    {
        // A group without rewards empties the list.
        rewardList.fill(DBC.missionGroupRewardByGroup.GetValueOrDefault(shownGroup) ?? []);
    }

    public void update(MissionQuestVO quest)
    {
        questList.update(quest);
        updateProgress();
    }

    public void updateCurrency() => currencyArea.update();

    /// <summary>The first reward that waits.</summary>
    public override Box? getGuideRect(GuideStep guide) => guide.element != GUIDE_ELEMENT.BTN_REWARD ? null
        : questList.items.OrderBy(static row => row.Key).Select(static row => row.Value).OfType<MissionRenderer>()
        .FirstOrDefault(static row => row.rewardBtn.node.shown)?.rewardBtn.node as Box;
}
