using commdef;
using dbc;
using runtime.summon;
using runtime.user;

/// <summary>
/// Scrolls, and who may answer them. The chosen scroll floats on the stage behind the window; reading it aloud opens the window in
/// which somebody appears.
/// </summary>
public sealed partial class WindowSummon : WindowBase, IGuideAnswers
{
    const double firstTick = 1, tickInterval = 5;

    [Part] AreaCurrency currency;
    [Part] Button modelToucher, rateBtn, blessing3SBtn, blessingLDBtn;
    [Part] Text todayTimesLabel;

    PanelItem itemPanel;
    PanelExclusive exclusivePanel;

    protected override void onAwake()
    {
        base.onAwake();
        currency.types = [CURRENCY_TYPE.MOSNTER, CURRENCY_TYPE.GOLD, CURRENCY_TYPE.DIAMOND];
        itemPanel = PanelBase.createModal<PanelItem>("panel_item", node);
        itemPanel.setOperate(false);
        exclusivePanel = PanelBase.createModal<PanelExclusive>("panel_exclusive", node);
        bindScrolls();
        bindEvents();
        summonBtn.onClick = onSummonClick;
        summon10Btn.onClick = onSummon10Click;
        rateBtn.onClick = showRates;
        blessing3SBtn.onClick = blessing3SBtn.onKeep = showBlessing3S;
        blessingLDBtn.onClick = blessingLDBtn.onKeep = showBlessingLD;
        modelToucher.useMoveLimit = true;
        modelToucher.soundEvt = Guid.Empty;
        modelToucher.onPress = onDragStart;
        modelToucher.addDrag(onDrag);
    }

    static void showRates() => View.open(WINDOW_ID.RATE);
    static void onDragStart(Touch touch) => sys.dispatch(ModelEvent.DRAG_START, touch, 0);
    static void onDrag(Touch touch) => sys.dispatch(ModelEvent.DRAG, touch, 0);

    protected override void onOpen()
    {
        (scrollFirst, _boostEvent) = (true, null);
        exclusiveGroup.active = schoolList.node.active = poolGroup.active = wishGroup.active = false;
        refreshScrolls();
        refreshPieces();
        refreshExclusive();
        updateSummonTimes();
        refreshCurrency();
        checkBlessingRecover();
        every(firstTick, tickInterval, tickTimer);
        sys.listen(MonsterEvent.CHECK_TEMPLATE, showBrief);
        sys.listen(SummonEvent.CHECK_TEMPLATE, showBrief);
        sys.listen(SummonEvent.TRY_FUSE_PIECE, onTryFusePiece);
        chooseFirst();
    }

    protected override void onClose()
    {
        cancel(tickTimer);
        (_selectedSchool, curScroll) = (SCHOOL.SCH_ALONE, null);
        blessing3SBtn.node.active = blessingLDBtn.node.active = false;
        sys.dispatch(HallEvent.HIDE_SCROLL);
    }

    void showBrief(int template) => View.open(WINDOW_ID.MONSTER_BRIEF, template);

    public void refreshCurrency()
    {
        if (Runtime.user == null || Runtime.monster?.bag == null) return;
        currency.update();
        checkBlessing();
    }

    /// <summary>Whoever reviews a build for a store wants to see that there is an end to it.</summary>
    static bool isReviewed => Config.bases.publishType == PUBLISH_TYPE.SHENHE;

    public void updateSummonTimes()
    {
        todayTimesLabel.node.active = isReviewed;
        todayTimesLabel.text = strutil.param(DBC.text.today_summon_n_times, Runtime.addiction?.todaySummonTimes ?? 0);
    }

    /// <summary>A blessing lets the player choose between several monsters. How many he has stands beside the scrolls that use them.</summary>
    void checkBlessing()
    {
        blessing3SBtn.node.active = blessingLDBtn.node.active = false;
        if (curScroll is not { isSpecial: false, poolId: <= 0 } scroll || DBC.summonScopes.GetValueOrDefault(scroll.scope) is not { } scope
            || scope.rates.ElementAtOrDefault(5) == 0) return;
        showBlessing(blessing3SBtn, Runtime.summon.blessingS3, scope, SCHOOL.SCH_FIRE, SCHOOL.SCH_WOOD, SCHOOL.SCH_WATER);
        showBlessing(blessingLDBtn, Runtime.summon.blessingLD, scope, SCHOOL.SCH_LIGHT, SCHOOL.SCH_DARK);
    }

    static void showBlessing(Button button, int count, SummonScope scope, params SCHOOL[] schools)
    {
        button.node.active = count > 0 && scope.schools.Intersect(schools).Any();
        button.label = $"{count}";
    }

    void showBlessing3S() => explain(USER_ITEM_TYPE.BLESSING_3S, 0, Runtime.summon.blessingS3);
    void showBlessingLD() => explain(USER_ITEM_TYPE.BLESSING_LD, 0, Runtime.summon.blessingLD);

    void explain(USER_ITEM_TYPE type, int param, int count)
    {
        itemPanel.popup();
        itemPanel.setItem(new UserItem { type = type, param = param, count = count });
    }

    /// <summary>The player left before choosing one of the monsters that had come.</summary>
    void checkBlessingRecover()
    {
        if (Runtime.summon.blessingRecover is { } pick) View.alert(DBC.text.processing_blessing_pick, Handler.make(doBlessingRecover, pick));
    }

    static void doBlessingRecover(BlessingPick pick)
    {
        if (DBC.scrolls.TryGetValue(pick.scrollId, out var scroll)) sys.dispatch(HallEvent.SHOW_SCROLL, scroll.prefab);
        View.open(WINDOW_ID.FISSION, pick);
    }

    public int getSelectScrollId() => (scrollList.selectedData as ScrollTemplate)?.id ?? 0;

    public override Box? getGuideRect(GuideStep step) => (step.element switch
    {
        GUIDE_ELEMENT.BTN_CLOSE => closeBtn?.node,
        GUIDE_ELEMENT.BTN_SUMMON => summonBtn.node,
        _ => null,
    }) as Box;
}
