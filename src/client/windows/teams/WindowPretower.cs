using commdef;
using dbc;

/// <summary>The team for a floor of the tower. What is cleared costs nothing, and those who have been higher may climb by themselves.</summary>
public sealed class WindowPretower : HuntWindow
{
    const int lastGroup = 2;

    [Part] Text diffcultyLabel;
    [Part] Button autoBtn, testBtn, deckBtn;

    TowerFloor tower = null!;
    bool freeEnergy, curCanAuto;

    protected override BATTLE_TYPE battleType => BATTLE_TYPE.BTL_TOWER;

    protected override void onAwake()
    {
        base.onAwake();
        testBtn.onClick = onStartClick;
        autoBtn.onClick = onAutoClick;
        autoBtn.onDisableClick = onAutoDisable;
        deckBtn.onClick = () => showDecks(deckBtn, Setting.deck.towerDecks);
    }

    protected override void onOpen()
    {
        openTeam();
        leaderLabel.setScene(BATTLE_SCENE.TOWER);
        MonsterHelper.pushUIBattleScene(BATTLE_SCENE.TOWER);
        tower = (TowerFloor)initParam!;
        freeEnergy = Runtime.tower.getFloor(tower.difficulty) >= tower.floor;
        diffcultyLabel.text = strutil.aside(strutil.param(DBC.text.n_floor, tower.floor), DBC.getDefname(DEFNAMES.TOWER_DIFFICULTY, tower.difficulty));
        curFormation = Setting.formation.getFormation(BATTLE_SCENE.TOWER);
        _builder = new(BATTLE_SCENE.TOWER, curFormation.monsters.Length, MONPLACE.PREPARE);
        openLists();
        updateFormation();
        showEnemies();
        updateCurrency();
        updateEnergyTooltip();
        tweenSlots();
        refreshList();
        listenToSlots();
    }

    protected override void onClose()
    {
        closeTeam();
        MonsterHelper.popUIBattleScene();
    }

    /// <summary>Those who wait at the end of the floor.</summary>
    void showEnemies()
    {
        if (Runtime.tower.getTheme(tower.difficulty, tower.floor) is not { } theme) return;
        var enemies = DBC.towerEnemies[theme.enemies[lastGroup]].at(lastGroup, tower).getList();
        createEnemySlots(placesOf(enemies.Length));
        foreach (var (slot, enemy) in rivalSlots.Zip(enemies)) slot.enemy = enemy;
    }

    protected override bool oneOfKind => true;
    protected override int getDeciCost() => freeEnergy ? 0 : base.getDeciCost();


    protected override void showFigures()
    {
        base.showFigures();
        updateBtns();
    }

    void updateBtns()
    {
        int target = TowerTheme.lastFloor(tower.floor);
        autoBtn.label = strutil.param(DBC.text.auto_battle_to_n, target);
        curCanAuto = Runtime.tower.getHistory(tower.difficulty) >= target;
        autoBtn.disabled = !curCanAuto || _builder!.aidInfo != null;
        startBtn.node.active = !freeEnergy;
        autoBtn.node.active = !freeEnergy && tower.floor < target;
        testBtn.node.active = freeEnergy;
    }

    void onAutoClick()
    {
        if (!isReady()) return;
        int missing = getDeciCost() * (TowerTheme.lastFloor(tower.floor) - tower.floor + 1) - Runtime.user.decienergy;
        if (missing > 0) sys.dispatch(UserEvent.INSUFFICIENT_ENERGY, missing);
        else if (isLacking) View.prompt(DBC.text.formation_empty_dialog);
        else startSequence(enterAutoBattle);
    }

    void onAutoDisable()
    {
        if (_builder!.aidInfo != null) refuse(DBC.text.formation_noaid_dialog);
        else if (!curCanAuto) refuse(DBC.text.tower_cannot_auto);
    }

    protected override void saveFormation()
    {
        Runtime.tower.aidInfo = _builder!.aidInfo;
        curFormation.monsters = _builder.getFormation();
        Setting.formation.save();
    }

    protected override void enterBattle() => sys.dispatch(PrepareEvent.ENTER_TOWER, tower.difficulty, tower.floor);
    void enterAutoBattle() => sys.dispatch(PrepareEvent.REPEAT_TOWER, tower.difficulty, tower.floor);

    protected override void onSettingClick() => View.open(WINDOW_ID.BATTLESETTING, BATTLE_SCENE.TOWER);
    protected override void onStrategyClick() => View.open(WINDOW_ID.STRATEGY, tower);
}
