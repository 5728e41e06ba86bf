/*
 * Holds the frame around the fair: tabs, labels, currencies, quests and the countdown, with the
 * game and the shops as contents of the tabs. onAwake builds the game holder and the panels;
 * onOpen then fills the content and starts listening. initContent sets curEvent, on which the
 * shops and the point labels rely, and runs again when the event changes. The refresh methods take
 * no data, since they read the state from Runtime.loopevent when they draw.
 */
using dbc;
using runtime.common;
using runtime.loopevent;

/// <summary>The running event of the fair: its game, what can be done for it, and what its points buy.</summary>
public sealed partial class WindowLoopevent : WindowBase
{
    /// <summary>
    /// The values are the indexes of the tabs and are cast both ways, so their order must match the
    /// tab area. tabObjects covers the first three; the last two share goodsGroup, which
    /// onTabChanged switches.
    /// </summary>
    enum TAB_INDEX { GAME, POINT_SHOP, QUEST, EVENT_SHOP, TOKEN_SHOP }

    [Part] AreaTab tabArea;
    [Part] AreaCurrency currencyArea;
    [Part] Text titleLabel, subtitleLabel, remainTimeLabel, dailyPointLabel, totalPointLabel;
    [Part] Button helpBtn, pointHelpBtn;
    [Part] Node contentAnchor, pointGroup, questObj, goodsGroup;
    [Part] DataListVirtual dailyQuestList, accumulateQuestList;
    [Part] VerticalGroup questGroup;
    [Part] ScrollView questScroller;

    LoopeventTemplate curEvent = null!;

    static UIText texts => DBC.text;
    static Data state => Runtime.loopevent;

    protected override void onAwake()
    {
        base.onAwake();
        tabArea.tabObjects = [contentAnchor, pointGroup, questObj];
        tabArea.onChange = index => onTabChanged((TAB_INDEX)index);
        helpBtn.onClick = help;
        games = new(contentAnchor);
        createPanels();
    }

    protected override void onOpen()
    {
        initContent();
        listenToGames();
        sys.listen(ShopEvent.BUY_ITEM, buyGoods);
    }

    protected override void afterOpen() => refreshHint();

    protected override void onClose() => cancel(updateRemainTime);

    /// <summary>All of the window, since another event may have begun while it was open.</summary>
    public void initContent()
    {
        // Done before the check for an event, so a block set by a game of the last event does not
        // outlive it.
        block(false);
        if (!state.hasEvent) return;
        curEvent = DBC.loopevents[state.type];
        (titleLabel.text, subtitleLabel.text) = (curEvent.name, curEvent.describe(state.themeSchool));
        pointHelpBtn.tooltip = new() { position = TOOLTIP_POSITION.RIGHT, text = texts.gain_event_point_tooltip };
        games.show(curEvent);
        refreshPoints();
        refreshQuest();
        updateRemainTime();
        // initContent may run again while the window is open; without the cancel a second timer
        // would join the first.
        cancel(updateRemainTime);
        every(1, 1, updateRemainTime);
        tabArea.selectIndex = (int)TAB_INDEX.GAME;
        refreshHint();
    }

    void refreshPoints()
    {
        // A daily maximum of 0 means no limit and is shown as ∞.
        dailyPointLabel.text = strutil.param(texts.eventpts_daily_limit_x_of_y, strutil.grouped(state.activepointToday),
            curEvent.dailyMaxPoint == 0 ? "∞" : strutil.grouped(curEvent.dailyMaxPoint));
        totalPointLabel.text = strutil.param(texts.activepoint_total_n, strutil.grouped(state.activepointAccumulate));
    }

    void updateRemainTime() => remainTimeLabel.text = timeutil.D_H_M(state.duration.remainSecond);

    public void refreshCurrency() => currencyArea.update();

    static void help() => View.open(WINDOW_ID.HELP, new GameHelpData { title = texts.event_help_title, list = [.. DBC.eventHelps.Values] });

    void onTabChanged(TAB_INDEX tab)
    {
        goodsGroup.active = tab is TAB_INDEX.EVENT_SHOP or TAB_INDEX.TOKEN_SHOP;
        var (first, second, third) = tab switch
        {
            TAB_INDEX.QUEST => (CURRENCY_TYPE.LOOPEVENT_POINT, CURRENCY_TYPE.LOOPEVENT_TOKEN, CURRENCY_TYPE.NONE),
            TAB_INDEX.EVENT_SHOP => (CURRENCY_TYPE.EXPBOTTLE, CURRENCY_TYPE.GOLD, CURRENCY_TYPE.DIAMOND),
            TAB_INDEX.TOKEN_SHOP => (CURRENCY_TYPE.LOOPEVENT_TOKEN, CURRENCY_TYPE.NONE, CURRENCY_TYPE.NONE),
            _ => (CURRENCY_TYPE.LOOPEVENT_POINT, CURRENCY_TYPE.NONE, CURRENCY_TYPE.NONE)
        };
        // The kinds are set before the update, so that it works on those of the new tab. NONE
        // stands for an unused place.
        currencyArea.setStyle(first, second, third, CURRENCY_TYPE.NONE);
        refreshCurrency();
        // Goods are fetched when their tab is opened. GAME has no case, as initContent has drawn
        // it already.
        switch (tab)
        {
            case TAB_INDEX.POINT_SHOP: showPointShop(); break;
            case TAB_INDEX.QUEST:
                questScroller.position = Vector2.UnitY;
                refreshQuest();
                break;
            case TAB_INDEX.EVENT_SHOP: showEventShop(); break;
            case TAB_INDEX.TOKEN_SHOP: showTokenShop(); break;
        }
    }

    public void refreshQuest()
    {
        // A lookup gives an empty sequence for a missing key, so with no daily quests that list is
        // simply emptied.
        var quests = state.quests.Values.ToLookup(static quest => quest.template.dailyReset);
        fill(dailyQuestList, quests[true]);
        fill(accumulateQuestList, quests[false]);
        // Before it has been seen, the template itself lays it out.
        if (questObj.active) questGroup.layout();
        // A quest update can come before an event was ever set, and refreshPoints reads curEvent.
        if (curEvent != null) refreshPoints();

        static void fill(DataListVirtual list, IEnumerable<EventQuestVO> quests)
        {
            List<EventQuestVO> sorted = [.. quests];
            sorted.Sort(EventQuestVO.compare);
            list.fill(sorted);
        }
    }

    public void updateQuest(int questId)
    {
        // Uses the same split by dailyReset as refreshQuest, so the row is sought in the list that
        // holds it. An unknown id is passed over, and nothing is sorted again here.
        if (state.quests.TryGetValue(questId, out var quest)) (quest.template.dailyReset ? dailyQuestList : accumulateQuestList).update(quest);
    }

    public void refreshHint()
    {
        tabArea.setHint((int)TAB_INDEX.QUEST, state.hasQuestReward() ? 1 : 0);
        tabArea.setHint((int)TAB_INDEX.POINT_SHOP, state.hasPointReward() ? 1 : 0);
    }
}
