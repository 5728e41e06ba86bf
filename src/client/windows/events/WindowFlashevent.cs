/*
 * Shows one flash event on four tabs: quests, bounties, progress rewards and shop. Opening stores
 * the event's id, fills the head and the first lists, starts a timer for the remaining time and
 * selects the quest tab; each tab change then fills its list afresh through onTabChanged. Between
 * openings the public methods redraw single parts. All of them look the event up again through
 * curEvent, so they must cope with its being gone.
 */
using dbc;
using runtime.flashevent;

/// <summary>A short event: quests and bounties bring points, points bring rewards on the way and pay in its market.</summary>
public sealed partial class WindowFlashevent : WindowBase
{
    /// <summary>
    /// The order must match tabObjects in onAwake, because tab indexes are cast to this enum.
    /// </summary>
    enum TAB_INDEX { QUEST, BOUNTY, PROGRESS, SHOP }

    const float scrollTime = 0.3f;

    [Part] AreaTab tabArea;
    [Part] AreaCurrency currencyArea;
    [Part] Button tipBtn;
    [Part] Image bannerImage;
    [Part] Text titleLabel, remainTimeLabel, progressLabel;
    [Part] Node[] subtitles;
    [Part] Text[] subtitleLabels;
    [Part] Node barGroup, progressTop, bountyObj, goodsObj;
    [Part] Progresser progressBar;
    [Part] DataList barRewardList;
    [Part] DataListVirtual questList, progressList, bountyList;
    [Part] ScrollView questScroller, progressScroller;

    /// <summary>
    /// Only the id is kept, so that curEvent finds whatever object Runtime holds now, or null when
    /// the event is no longer there.
    /// </summary>
    int shownEvent;
    TAB_INDEX curTab;
    /// <summary>The step to show next; -1 for the first one that is not collected.</summary>
    int defaultIndex = -1;

    static UIText texts => DBC.text;

    FlashEventVO? curEvent => Runtime.flashevent?.getEvent(shownEvent);
    /// <summary>
    /// A new list on each call, empty when the event has no steps. It needs a curEvent, so callers
    /// check that first.
    /// </summary>
    List<FlasheventProgressReward> steps => [.. DBC.flasheventProgressRewards.GetValueOrDefault(curEvent!.id)?.Values ?? Enumerable.Empty<FlasheventProgressReward>()];

    protected override void onAwake()
    {
        base.onAwake();
        tabArea.tabObjects = [questScroller.node, bountyObj, progressScroller.node, goodsObj];
        tabArea.onChange = index => onTabChanged((TAB_INDEX)index);
        barRewardList.onClick = onBarRewardClick;
        createShop();
    }

    protected override void onOpen()
    {
        shownEvent = (initParam as FlashEventVO)?.id ?? 0;
        // The block and the old timer are cleared before the null check, so a window opened
        // without an event does not keep them.
        block(false);
        cancel(updateRemainTime);
        if (curEvent == null) return;
        updateEvent();
        refreshCurrency();
        showQuests();
        showBounties();
        every(0, 1, updateRemainTime);
        // The bounty tab is hidden for an event that has no bounties.
        tabArea.hideIndexes(curEvent.bountyDict.Count > 0 ? [] : [(int)TAB_INDEX.BOUNTY]);
        tabArea.selectIndex = (int)TAB_INDEX.QUEST;
        sys.listen(LoopeventEvent.REMOVE_BLOCK, unblock);
        sys.listen(ShopEvent.BUY_ITEM, buyItem);
        sys.listen(FlasheventEvent.RECHECK_HINT, refreshHint);
    }

    protected override void afterOpen() => refreshHint();

    protected override void onClose() => cancel(updateRemainTime);

    void unblock() => block(false);

    public void refreshCurrency()
    {
        currencyArea.setParam(curEvent?.id ?? 0, 0, 0, 0);
        currencyArea.setStyle(CURRENCY_TYPE.FLASHPOINT, CURRENCY_TYPE.NONE, CURRENCY_TYPE.NONE, CURRENCY_TYPE.NONE);
        currencyArea.update();
    }

    public void refreshEvent()
    {
        if (curEvent == null) return;
        updateEvent();
        progressList.validate();
        questList.validate();
    }

    void updateEvent()
    {
        var (flash, row) = (curEvent!, curEvent!.template);
        titleLabel.text = row.name;
        tipBtn.tooltip = new() { position = TOOLTIP_POSITION.RIGHT, text = row.description };
        bannerImage.sprite = Atlas.banner?.get(row.banner);
        for (int i = 0; i < subtitles.Length; i++)
        {
            // Only the subtitle at the template's index is shown; an index outside the array hides
            // them all.
            subtitles[i].active = i == row.subtitleIndex;
            if (subtitles[i].active && i < subtitleLabels.Length) subtitleLabels[i].text = row.subtitle;
        }
        progressLabel.text = strutil.progress(flash.accumulatePoint, flash.maxPoint);
        // A way without steps has no end.
        progressBar.set(flash.maxPoint > 0 ? Math.Clamp((float)flash.accumulatePoint / flash.maxPoint, 0, 1) : 0);
        // Without the first check, 0 of 0 points would count as complete.
        progressTop.active = flash.maxPoint > 0 && flash.accumulatePoint >= flash.maxPoint;
        var great = steps.FindAll(static step => step.isGood);
        // Each good step gets the event's full points before the list is filled, so its row can
        // read them when drawn.
        foreach (var step in great) step.max = flash.maxPoint;
        barRewardList.fill(great);
    }

    void updateRemainTime()
    {
        if (curEvent == null) return;
        var (end, rewards) = (curEvent.endTime, curEvent.rewardTime);
        // Three stages follow each other: time left in the event, time left for rewards, and then
        // the notice that it has ended.
        remainTimeLabel.text = !end.expired ? $"{texts.remain_time} {timeutil.D_H_M(end.remainSecond)}"
            : !rewards.expired ? $"{texts.reward_time} {timeutil.D_H_M(rewards.remainSecond)}" : texts.event_ended;
        // True once when the event runs out, since showGoods brings curExpired up to date; later
        // ticks leave the goods alone.
        if (end.expired != curExpired) showGoods();
    }

    void onTabChanged(TAB_INDEX tab)
    {
        // Stored even without an event, since updateBounty and onBarRewardClick rely on it.
        curTab = tab;
        if (curEvent == null) return;
        barGroup.active = tab != TAB_INDEX.SHOP;
        switch (tab)
        {
            case TAB_INDEX.QUEST:
                showQuests();
                questScroller.position = Vector2.One;
                break;
            case TAB_INDEX.BOUNTY: showBounties(); break;
            case TAB_INDEX.PROGRESS: showProgress(); break;
            case TAB_INDEX.SHOP:
                showGoods();
                goodsList.scrollTo(0);
                break;
        }
    }

    void showQuests()
    {
        List<FlashQuestVO> quests = [.. curEvent!.questDict.Values];
        quests.Sort(FlashQuestVO.compare);
        questList.fill(quests);
    }

    void showBounties() => bountyList.fill([.. curEvent!.bountyDict.Values]);

    void showProgress()
    {
        var all = steps;
        // A step asked for by a click goes first, otherwise the first uncollected one. With five
        // steps and the first two collected this is index 2; with all collected FindIndex gives
        // -1, and the list glides to the last, index 4. An empty list gives 0.
        int next = defaultIndex >= 0 ? defaultIndex : all.FindIndex(step => !curEvent!.collectedProgress.Contains(step.point));
        // Used once, so that the next visit to the tab starts from the uncollected steps again.
        defaultIndex = -1;
        progressList.fill(all);
        glide(progressScroller, progressList.getScrollNormalizedPosition(next < 0 ? Math.Max(0, all.Count - 1) : next), scrollTime);
    }

    void onBarRewardClick(int index)
    {
        if (curEvent == null || barRewardList.datas?[index] is not FlasheventProgressReward great) return;
        // The bar holds only the good steps, so its index does not fit the full list and the step
        // is found by its points. Row 0 of the bar may be step 3 there.
        defaultIndex = steps.FindIndex(step => step.point == great.point);
        // On the progress tab the list is shown directly; from another tab the change of tab leads
        // to showProgress.
        if (curTab == TAB_INDEX.PROGRESS) showProgress();
        else tabArea.selectIndex = (int)TAB_INDEX.PROGRESS;
    }

    public void refreshHint()
    {
        if (curEvent == null) return;
        // Each tab's hint is set to 1 or 0 every time, so a mark also goes away once its reward is
        // collected.
        foreach (var (tab, waits) in ((TAB_INDEX, bool)[])[(TAB_INDEX.QUEST, curEvent.hasQuestReward()), (TAB_INDEX.BOUNTY, curEvent.hasBountyReward()),
            (TAB_INDEX.PROGRESS, curEvent.hasProgressReward()), (TAB_INDEX.SHOP, curEvent.hasShopReward())])
            tabArea.setHint((int)tab, waits ? 1 : 0);
    }

    public void updateQuest(int questId)
    {
        // An unknown quest id, or an event that is gone, changes nothing.
        if (curEvent?.questDict.GetValueOrDefault(questId) is { } quest) questList.update(quest);
    }

    public void updateBounty(int slot)
    {
        // Skipped while another tab is open, because entering the bounty tab fills its list anew.
        if (curTab == TAB_INDEX.BOUNTY && curEvent?.bountyDict.GetValueOrDefault(slot) is { } bounty) bountyList.update(bounty);
    }
}
