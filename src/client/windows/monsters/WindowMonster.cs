using commdef;
using runtime.chat;
using runtime.common;
using runtime.monster;

/// <summary>
/// The player's monsters. One of them stands on the stage behind the window, where it can be turned and touched; its pages tell
/// what it can do. The same window shows somebody else's monsters, and those chosen for the real-time arena.
/// </summary>
public sealed partial class WindowMonster : WindowBase, IGuideAnswers
{
    /// <summary>The pages of a monster.</summary>
    public enum TAB_TYPE { INFO, RELIC, SKILL, TALENT }

    public MONSTER_SORT[] SORT_TYPES = [MONSTER_SORT.OBTAIN, MONSTER_SORT.GRADE, MONSTER_SORT.SCHOOL, MONSTER_SORT.MONSTER];

    [Part] AreaCurrency currency;
    [Part] AreaTab tabs;
    [Part] Button touchArea, storageBtn, markBtn, shareBtn, reviewBtn, manageBtn, manageRelicBtn, runeHelpBtn, relicHelpBtn;
    [Part] Node operateGroup;

    WINDOW_MONSTER_TYPE curWindowType;
    Monster? curMonster;
    int curTab;

    bool isOwn => curWindowType != WINDOW_MONSTER_TYPE.OTHER_PLAYER;

    protected override void onAwake()
    {
        base.onAwake();
        currency.types = [CURRENCY_TYPE.MOSNTER, CURRENCY_TYPE.GOLD, CURRENCY_TYPE.DIAMOND];
        bindStage();
        bindLists();
        bindPages();
        storageBtn.onClick = openStorage;
        markBtn.onClick = openMarks;
        shareBtn.onClick = share;
        reviewBtn.onClick = openReviews;
        manageBtn.onClick = openManagement;
        manageRelicBtn.onClick = openRelicManagement;
        (runeHelpBtn.onClick, relicHelpBtn.onClick) = (explainRunes, explainRelics);
        tabs.onChange = forceSelectTab;
    }

    protected override void onOpen()
    {
        selectIndex = -1;
        curWindowType = initParam as WINDOW_MONSTER_TYPE? ?? WINDOW_MONSTER_TYPE.DEFAULT;
        curMonster = null;
        updateCurrency();
        applyMode();
        reserveBtn.selected = false;
        tabs.selectIndex = (int)TAB_TYPE.INFO;
        refreshGrid();
        selectTop();
        applyLayout(Setting.gameplay.monsterLayoutSelect || curWindowType == WINDOW_MONSTER_TYPE.RTA);
        showSort();
        if (!isOwn) return;
        sys.listen(RuneEvent.SELECT_EMPTY_SYMBOL, onEmptyRune);
        sys.listen(RelicEvent.SELECT_EMPTY_SLOT, onEmptyRelic);
        sys.listen(ViewEvent.REMOVED, onViewRemoved);
        sys.listen(MonsterEvent.TALENT_LEARN, learn);
        sys.listen(MonsterEvent.TALENT_UNLEARN, unlearn);
    }

    protected override void afterOpen()
    {
        if (!isGrid) showModel();
    }

    protected override void onClose()
    {
        curMonster = null;
        closeRunes();
        closeRelics();
        sys.dispatch(HallEvent.HIDE_MONSTER);
        if (Runtime.monster?.bag == null) return;
        foreach (var monster in Runtime.monster.bag)
        {
            monster.revertTalent();
            if (monster.template.stance != null) monster.setStance(0);
        }
        View.hidePopui();
    }

    /// <summary>What a visitor may not do cannot be seen.</summary>
    void applyMode()
    {
        operateGroup.active = currency.node.active = manageBtn.node.active = manageRelicBtn.node.active = isOwn;
        runePanel.cantOperate = relicPanel.cantOperate = !isOwn;
        layoutBack.layoutFixed = curWindowType == WINDOW_MONSTER_TYPE.RTA;
        monsterGrid.baseIndex = isOwn ? 1 : 0;
    }

    public void openContent(DIALOG_OPEN_FUNCTION content) => applyMode();

    public void updateCurrency()
    {
        if (Runtime.user != null && Runtime.monster?.bag != null) currency.update();
    }

    public int getCurMonster() => curMonster?.id ?? 0;
    public bool isSelectedMonster(int templateId) => curMonster?.templateId == templateId;
    public override int getTabIndex() => curTab;

    public void forceSelectTab(int tab)
    {
        curTab = tab;
        refreshTab();
    }

    static void openStorage() => View.open(WINDOW_ID.ARRANGE);

    void openMarks()
    {
        if (curMonster != null) View.open(WINDOW_ID.MONSTERMARK, curMonster);
    }

    void openReviews()
    {
        if (curMonster != null) View.open(WINDOW_ID.REVIEW, curMonster.templateId);
    }

    void openManagement()
    {
        closeRunes();
        if (curMonster != null) View.open(WINDOW_ID.MANAGE, curMonster);
    }

    void openRelicManagement()
    {
        closeRelics();
        if (curMonster == null) return;
        WindowManage.defaultRelic = true;
        View.open(WINDOW_ID.MANAGE, curMonster);
    }

    static void explainRunes() => explain(DBC.clientConstants.runeSetHelpId);
    static void explainRelics() => explain(DBC.clientConstants.relicHelpId);

    static void explain(int page)
    {
        if (DBC.knowledgeHelps.TryGetValue(page, out var data)) View.open(WINDOW_ID.HELPCONT, new GameSubhelpData { data = data });
    }

    public override void Escape()
    {
        if (runePanel.visible) runePanel.hide();
        else if (relicPanel.visible) relicPanel.hide();
        else base.Escape();
    }

    /// <summary>What was only tried out goes with the window.</summary>
    public override void Close()
    {
        if (isOwn && Runtime.monster.bag.Any(static monster => monster.isTryingTalents)) View.confirm(DBC.text.unsave_dialog, Handler.make(close));
        else close();
    }

    void share()
    {
        if (curMonster != null) View.open(WINDOW_ID.SHARE, ChatShareData.of(curMonster));
    }
}
