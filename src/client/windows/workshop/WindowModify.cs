using dbc;
using runtime.common;
using runtime.monster;

/// <summary>
/// The workshop, where monsters grow by what others leave them. The one that grows stands on the stage; a tap on others makes them
/// materials. Nothing is used up before the player has confirmed it.
/// </summary>
public sealed partial class WindowModify : WindowBase, IGuideAnswers
{
    public enum TAB_TYPE { POWER_UP, EVOLVE, TALENT, INHERIT }

    [Part] AreaTab tabArea;
    [Part] AreaCurrency currency;
    [Part] Node infoGroup, expBarObj, descObj;
    [Part] Button startBtn, fillBtn, helpBtn;
    [Part] Text costLabel, descLabel, tipLabel, expLabel, powerupCountLabel;
    [Part] Progresser expBar;
    [Part] DataListVirtual attrList;
    [Part] MonslotTarget powerupTarget;

    PanelItem itemPanel;
    int curTab;
    Monster? curMonster;
    /// <summary>The bottle of experience is filled instead.</summary>
    bool curBottle;
    /// <summary>The bar of another target begins where it is.</summary>
    bool targetChanged;
    bool powerupInProgress;

    static dbc.UIText texts => DBC.text;

    protected override void onAwake()
    {
        base.onAwake();
        currency.types = [CURRENCY_TYPE.MOSNTER, CURRENCY_TYPE.GOLD, CURRENCY_TYPE.DIAMOND];
        PrefabUtil.register<PanelItem>(PREFAB_TYPE.PANEL, "panel_item");
        itemPanel = PrefabUtil.get<PanelItem>()!;
        itemPanel.setParent(node);
        (itemPanel.modal, itemPanel.modalClose, itemPanel.visible) = (true, true, false);
        itemPanel.setOperate(false);
        tabArea.onChange = onTabSelect;
        powerupTarget.button.onClick = cancelTarget;
        (startBtn.onClick, fillBtn.onClick, helpBtn.onClick) = (onStartClick, onFillClick, onShowHelp);
        bindList();
        bindMaterials();
        // Only what is built can be chosen.
        tabArea.hideIndexes((int)TAB_TYPE.TALENT, (int)TAB_TYPE.INHERIT);
    }

    protected override void onOpen()
    {
        block(false);
        foreach (var monster in Runtime.monster.bag) monster.powerupData = null;
        tabArea.selectIndex = curTab = initParam as int? ?? 0;
        (showNormalBtn.selected, showWispBtn.selected) = (true, true);
        refreshShowBtns();
        checkMaterials();
        powerupInProgress = false;
        sys.listen(PrepareEvent.REFRESH_LIST, refreshList);
        sys.listen(MonsterEvent.CHECK_MATERIAL, onShowMonsterDetail);
        sys.listen(MonsterEvent.CHECK_BRIEF, onShowMonsterBrief);
        listenToMaterials();
        updateTarget();
        clearMaterials();
    }

    /// <summary>A new build that the player has neither taken nor refused waits for him.</summary>
    protected override void afterOpen()
    {
        if (Runtime.monster.pendingPhysique is { } pending) View.alert(texts.physique_pending_alert, Handler.make(decide, pending));
    }

    static void decide(PendingPhysique pending)
    {
        Runtime.monster.pendingPhysique = null;
        View.open(WINDOW_ID.FISSION, pending);
    }

    protected override void onClose()
    {
        cancelTarget();
        itemPanel.visible = false;
        list.scroller?.position = Vector2.Zero;
        sys.dispatch(HallEvent.HIDE_MONSTER);
        if (Runtime.monster?.bag is not { } bag) return;
        foreach (var monster in bag) monster.powerupData = null;
    }

    public override void Escape()
    {
        if (itemPanel.visible) itemPanel.hide();
        else base.Escape();
    }

    /// <summary>The window with the result has closed; it had the stage for itself.</summary>
    protected override void onStackChanged()
    {
        if (!added || !visiblity) return;
        powerupInProgress = false;
        showModel();
    }

    void onTabSelect(int tab)
    {
        if (tab == curTab) return;
        curTab = tab;
        if (curMonster == null || isEvolving && checkCanEvolve(curMonster) != null) cancelTarget();
        clearMaterials();
    }

    void onShowMonsterDetail(Monster monster) => View.open(WINDOW_ID.MONSTER_DETAIL, monster);
    void onShowMonsterBrief(StoredMonster stored) => View.open(WINDOW_ID.MONSTER_BRIEF, stored);

    static void onShowHelp()
    {
        if (DBC.knowledgeHelps.TryGetValue(DBC.clientConstants.monsterHelpId, out var page))
            View.open(WINDOW_ID.HELPCONT, new GameSubhelpData { data = page, subHelpId = DBC.clientConstants.levelupHelpSubid });
    }

    bool hasTarget() => curMonster != null || curBottle;

    void setTarget(Monster monster)
    {
        if (monster.template.familyId == DBC.monsterConstants.rainbowmonFamily && Runtime.newbie.isPrevent(GUIDE_PREVENT.PREVENT_SPIRIT_BE_TARGET))
        {
            GuideManager.guideBoard?.shake();
            return;
        }
        (targetChanged, curMonster) = (monster != curMonster, monster);
        monster.getPowerupData().isTarget = true;
        updateTarget();
        refreshAll();
    }

    void setBottleTarget()
    {
        if (Runtime.newbie.isPrevent(GUIDE_PREVENT.PREVENT_EXPBOTTLE_AND_UNITIZE))
        {
            GuideManager.guideBoard?.shake();
            return;
        }
        targetChanged = curBottle = true;
        updateTarget();
        refreshAll();
    }

    void cancelTarget()
    {
        if (!hasTarget()) return;
        curMonster?.getPowerupData().isTarget = false;
        (targetChanged, curMonster, curBottle) = (true, null, false);
        updateTarget();
        clearMaterials();
    }

    void updateTarget()
    {
        (MonslotMaterial.targetFamilyId, MonslotMaterial.targetMonsterId) = (curMonster?.template.familyId ?? 0, curMonster?.templateId ?? 0);
        if (curBottle) powerupTarget.setExpbottle();
        else powerupTarget.setMonster(curMonster);
        showModel();
    }

    void showModel()
    {
        if (curMonster == null) sys.dispatch(HallEvent.HIDE_MONSTER);
        else sys.dispatch(HallEvent.SHOW_MONSTER_STANCE, curMonster.templateId, 0);
    }

    void refreshAll()
    {
        refreshLock();
        refreshInfo();
        sys.dispatch(PrepareEvent.REFRESH_LIST);
    }

    public void updateMonster(Monster monster)
    {
        list.update(monster);
        if (monster == curMonster) setTarget(monster);
    }

    public void clearTargetAndMaterial() => clearMaterials();

    void refreshInfo()
    {
        starObj.active = startBtn.disabled = false;
        specialGroup.active = !isEvolving;
        startBtn.label = isEvolving ? texts.evolve : texts.strengthen;
        if (isEvolving) refreshEvolveInfo();
        else if (curBottle) refreshBottleInfo();
        else if (addedMushroom) refreshMushroomInfo();
        else refreshLevelupInfo();
        // It still says what is missing.
        startBtn.inactive = !hasTarget();
    }

    void onFillClick()
    {
        if (isEvolving) onEvolveFill();
        else onUpgradeFill();
    }

    void onStartClick()
    {
        if (addedMushroom) onPhysiqueClick();
        else onUpgradeClick();
    }

    public override int getTabIndex() => curTab;
    public bool isPowerupSelected => powerupInProgress || curMonster is { } monster && monster.template.familyId != DBC.monsterConstants.rainbowmonFamily;
    public bool isPowerupMaxReady => powerupInProgress || upgradeFinalLevel == curMonster?.maxLevel;
    public bool isMaterialCountGE(int count) => View.isOpen(WINDOW_ID.FISSION) || materialSlots.Count(static slot => slot.monster != null) >= count;

    public override Box? getGuideRect(GuideStep step) => (step.element switch
    {
        GUIDE_ELEMENT.BTN_POWER_UP or GUIDE_ELEMENT.BTN_EVOLVE => startBtn.node,
        GUIDE_ELEMENT.SLOT_MONSTER => list.findItem(GuideManager.curMonster)?.node,
        GUIDE_ELEMENT.BTN_TAB => tabArea.getBtnRect(step.eleParam1),
        GUIDE_ELEMENT.MONSTER_LIST => list.node,
        GUIDE_ELEMENT.SLOT_MATERIAL => list.findItem(shown.Find(monster => monster.templateId == step.eleParam1 && monster.star == step.eleParam2
            && !monster.getPowerupData().isMaterial && checkCanConsume(monster) == null))?.node,
        GUIDE_ELEMENT.MATERIAL_LIST => materialGroup,
        GUIDE_ELEMENT.POWERUP_PREVIEW => infoGroup,
        _ => null,
    }) as Box;
}
