using dbc;
using runtime.common;
using runtime.monster;
using runtime.user;

/// <summary>
/// The workshop, where monsters grow by what others leave them. The one that grows stands on the stage; each page says whom it takes and
/// what it would do.
/// </summary>
public sealed partial class WindowModify : WindowBase, IGuideAnswers
{
    public enum TAB_TYPE { POWER_UP, EVOLVE, TALENT, INHERIT }

    [Part] AreaTab tabArea;
    [Part] AreaCurrency currency;
    [Part] Button helpBtn;
    [Part] public Button startBtn, fillBtn;
    [Part] public WorkshopMaterials materials;
    [Part] PowerupPage powerupPage;
    [Part] EvolvePage evolvePage;
    [Part] TalentPage talentPage;
    [Part] InheritPage inheritPage;

    PanelItem itemPanel;
    PanelEvolve evolvePanel;
    WorkshopPage[] pages = [];
    int curTab;
    /// <summary>The window with the result covers this one.</summary>
    bool powerupInProgress;
    public bool evolveInProgress { get; private set; }

    public WorkshopPage page => pages[curTab];

    protected override void onAwake()
    {
        base.onAwake();
        currency.types = [CURRENCY_TYPE.MOSNTER, CURRENCY_TYPE.GOLD, CURRENCY_TYPE.DIAMOND];
        (itemPanel, evolvePanel) = (PanelBase.createModal<PanelItem>("panel_item", node), PanelBase.createModal<PanelEvolve>("panel_evolve", node));
        pages = [powerupPage, evolvePage, talentPage, inheritPage];
        materials.join(this);
        foreach (var page in pages) page.join(this);
        tabArea.onChange = onTabSelect;
        powerupTarget.button.onClick = cancelTarget;
        startBtn.onClick = onStartClick;
        fillBtn.onClick = onFillClick;
        helpBtn.onClick = onShowHelp;
        // They are grey when they would only say what is missing, and say it.
        (startBtn.onDisableClick, fillBtn.onDisableClick) = (onStartClick, onFillClick);
        bindList();
    }

    protected override void onOpen()
    {
        block(false);
        foreach (var monster in Runtime.monster.bag) monster.powerupData = null;
        tabArea.selectIndex = curTab = initParam as int? ?? 0;
        (showNormalBtn.selected, showWispBtn.selected) = (true, true);
        refreshShowBtns();
        foreach (var page in pages) page.checkMaterials();
        clearProgress();
        listen();
        refreshGroup();
        updateTarget();
        clearMaterials();
    }

    void listen()
    {
        sys.listen(PrepareEvent.REFRESH_LIST, refreshList);
        sys.listen(MonsterEvent.CHECK_MATERIAL, onShowMonsterDetail);
        sys.listen(MonsterEvent.CHECK_BRIEF, onShowMonsterBrief);
        sys.listen(MonsterEvent.CHECK_EVOLVEGROUP, onShowEvolveMonsterDetail);
        sys.listen(MonsterEvent.REMOVE_MATERIAL, onCancelMonster);
        sys.listen(MonsterEvent.REMOVE_EVOLVEGROUP, onCancelEvolveGroup);
        sys.listen(MonsterEvent.REMOVE_STORED_MONSTER, onCancelStoredMonster);
        foreach (string special in (string[])[MonsterEvent.REMOVE_SKILLMON, MonsterEvent.REMOVE_SKILLMON4, MonsterEvent.REMOVE_ANGELMON,
            MonsterEvent.REMOVE_SOULMON, MonsterEvent.REMOVE_EVOLVEMON, MonsterEvent.REMOVE_MUSHROOM])
            sys.listen(special, onCancelSpecial);
    }

    void onCancelMonster(Monster monster) => materials.cancelMonster(monster);
    void onCancelEvolveGroup(EvolveMonster plan) => materials.cancelEvolveGroup(plan);
    void onCancelStoredMonster(StoredMonster stored) => materials.cancelStoredMonster(stored);
    void onCancelSpecial(int index) => materials.cancelSpecial(index);

    /// <summary>A new build that the player has neither taken nor refused waits for him, unless its monster has gone.</summary>
    protected override void afterOpen() => offerPhysique();

    /// <summary>There can only be one at a time: a newer one would take its place.</summary>
    public static bool offerPhysique()
    {
        if (Runtime.monster.pendingPhysique is not { } pending || Runtime.monster.get(pending.monsterId) == null) return false;
        View.alert(texts.physique_pending_alert, Handler.make(decide, pending));
        return true;
    }

    static void decide(PendingPhysique pending) => View.open(WINDOW_ID.FISSION, pending);

    protected override void onClose()
    {
        cancelTarget();
        sys.dispatch(HallEvent.HIDE_MONSTER);
        if (Runtime.monster?.bag is not { } bag) return;
        foreach (var monster in bag) monster.powerupData = null;
    }

    /// <summary>The window with the result has closed; it had the stage for itself.</summary>
    protected override void onStackChanged()
    {
        if (!added || !isFront()) return;
        clearProgress();
        showModel();
    }

    public void clearProgress() => powerupInProgress = evolveInProgress = false;

    /// <summary>The tutorial may need the player on one page.</summary>
    void onTabSelect(int tab)
    {
        if (tab == curTab) return;
        if (isKept(tab, TAB_TYPE.POWER_UP, GUIDE_PREVENT.PREVENT_EXCEPT_MONSTER_POWERUP)
            || isKept(tab, TAB_TYPE.EVOLVE, GUIDE_PREVENT.PREVENT_EXCEPT_MONSTER_EVOLVE)) return;
        curTab = tab;
        refreshGroup();
        if (curMonster == null || !page.keeps(curMonster)) cancelTarget();
        updateTarget();
        clearMaterials();
    }

    bool isKept(int tab, TAB_TYPE only, GUIDE_PREVENT reason)
    {
        if (tab == (int)only || !isPrevented(reason)) return false;
        tabArea.selectIndex = (int)only;
        return true;
    }

    /// <summary>The board says what is asked for instead.</summary>
    static bool isPrevented(GUIDE_PREVENT reason)
    {
        if (!Runtime.newbie.isPrevent(reason)) return false;
        GuideManager.guideBoard?.shake();
        return true;
    }

    void onShowMonsterDetail(Monster monster) => View.open(WINDOW_ID.MONSTER_DETAIL, monster);
    void onShowMonsterBrief(StoredMonster stored) => View.open(WINDOW_ID.MONSTER_BRIEF, stored);

    void onShowEvolveMonsterDetail(EvolveMonster plan)
    {
        evolvePanel.showEvolve(plan);
        evolvePanel.popup();
    }

    /// <summary>Tells about something special.</summary>
    /// <param name="canUse">There is a button that makes something else of it.</param>
    public void explain(USER_ITEM_TYPE type, int count, int param = 0, bool canUse = false)
    {
        // First of all: when it wakes up its button has the usual word.
        itemPanel.popup();
        itemPanel.setItem(new UserItem { type = type, count = count, param = param });
        itemPanel.setOperate(canUse);
    }

    void onShowHelp()
    {
        var constants = DBC.clientConstants;
        if (DBC.knowledgeHelps.TryGetValue(constants.monsterHelpId, out var help))
            View.open(WINDOW_ID.HELPCONT, new GameSubhelpData { data = help, subHelpId = ((int[])[constants.levelupHelpSubid, constants.evolveHelpSubid, constants.specializeHelpSubid, constants.transferHelpSubid])[curTab] });
    }

    void onFillClick() => page.onFill();
    void onStartClick() => page.launch();

    /// <summary>The window with the result opens before the answer comes.</summary>
    public void expectResult()
    {
        (powerupInProgress, evolveInProgress) = (page == powerupPage, page == evolvePage);
        View.open(WINDOW_ID.FISSION);
    }

    public void showPowerupBottle(pb_monster.S_POWERUP_BOTTLE message)
    {
        clearMaterials();
        refreshList();
        powerupPage.showPowerupBottle(message);
    }

    public void showUnitize() => clearMaterials();
    public void showResetPhysique(PendingPhysique pending) => clearMaterials();

    /// <summary>What was asked for has happened. Who cannot go on here leaves the stage.</summary>
    public void clearTargetAndMaterial()
    {
        clearMaterials();
        if (page.isDone) cancelTarget();
    }

    public override int getTabIndex() => curTab;
    public bool isPowerupSelected =>
        powerupInProgress || page == powerupPage && curMonster is { } monster && monster.template.familyId != DBC.monsterConstants.rainbowmonFamily;
    public bool isPowerupMaxReady => powerupInProgress || powerupPage.upgradeFinalLevel == curMonster?.maxLevel;
    public bool isMaterialCountGE(int count) => View.isOpen(WINDOW_ID.FISSION) || materials.used.Count(static slot => slot.monster != null) >= count;
    public bool isEvolveReady => evolvePage.isEvolveReady;
    public bool isEvolveSelected => evolveInProgress || page == evolvePage && curMonster != null;

    public override Box? getGuideRect(GuideStep step) => (step.element switch
    {
        GUIDE_ELEMENT.BTN_POWER_UP or GUIDE_ELEMENT.BTN_EVOLVE => startBtn.node,
        GUIDE_ELEMENT.SLOT_MONSTER => list.findItem(GuideManager.curMonster)?.node,
        GUIDE_ELEMENT.BTN_TAB => tabArea.getBtnRect(step.eleParam1),
        GUIDE_ELEMENT.MONSTER_LIST => list.node,
        GUIDE_ELEMENT.SLOT_MATERIAL => list.findItem(shown.Find(monster => monster.templateId == step.eleParam1 && monster.star == step.eleParam2
            && !monster.getPowerupData().isMaterial && MonsterDuties.checkCanConsume(monster) == null))?.node,
        GUIDE_ELEMENT.MATERIAL_LIST => materials.node,
        GUIDE_ELEMENT.POWERUP_PREVIEW => infoGroup,
        _ => null,
    }) as Box;
}
