using commdef;
using dbc;
using module.support;
using runtime.monster;

/// <summary>The team for a lesson. It brings its own fighters, and some of them stay where they stand.</summary>
public sealed class WindowPretrain : TeamWindow, IGuideAnswers
{
    const float besideList = 430, besideHint = -650, besideTeam = -390, edge = 20;

    static readonly Vector2[] widePositions = [new(-200, 0), default, new(200, 0)];

    [Part] AreaCurrency currencyArea;
    [Part] Text locationLabel, diffcultyLabel, descLabel, costLabel, mfLabel;
    [Part] DataListVirtual monsterList, aidList;
    [Part] Box aidObj, infoRect, attrGraphic;
    [Part] Button costStat, mfStat, startBtn;

    readonly List<Monster> monsters = [], aidMonsters = [];
    TrainTemplate trainTemplate = null!;
    float _mfRate;

    protected override DataListVirtual[] lists => [monsterList, aidList];
    protected override IEnumerable<Monster> candidates() => monsters.Concat(aidMonsters);
    protected override Vector2[] placesOf(int size) => size == widePositions.Length ? widePositions : base.placesOf(size);

    public int getTrainId() => trainTemplate?.id ?? 0;
    public TeamBuilder? getBuilder() => _builder;
    public TeamBuilder? teamBuilder => _builder;

    public float mfRate
    {
        get => _mfRate;
        set
        {
            _mfRate = value;
            mfLabel.text = strutil.percentize((int)value, true, false);
        }
    }

    protected override void onAwake()
    {
        base.onAwake();
        bindList(monsterList, onBagMonsterClicked);
        bindList(aidList, onBagMonsterClicked);
        startBtn.onClick = onStartClick;
    }

    protected override void onOpen()
    {
        trainTemplate = (TrainTemplate)initParam!;
        leaderLabel.setScene(BATTLE_SCENE.TRAIN);
        MonsterHelper.pushUIBattleScene(BATTLE_SCENE.TRAIN);
        (locationLabel.text, diffcultyLabel.text) = (DBC.getDefname(DEFNAMES.BATTLE_TYPE, BATTLE_TYPE.BTL_TRAIN), trainTemplate.name);
        _builder = new(BATTLE_SCENE.TRAIN, trainTemplate.battleMonsterMax, MONPLACE.PREPARE);
        currencyArea.update();
        findAllies();
        openTeam();
        initAllySlots();
        initEnemySlots();
        initAllyList();
        addFixedAlly();
        initDescription();
        tweenSlots();
        refreshList();
        costStat.tooltip = new() { position = TOOLTIP_POSITION.TOP, text = MonsterHelper.getEnergyTooltip(BATTLE_TYPE.BTL_TRAIN) };
        listenToSlots();
    }

    protected override void onClose()
    {
        closeTeam();
        monsters.Clear();
        aidMonsters.Clear();
        MonsterHelper.popUIBattleScene();
    }

    void findAllies()
    {
        foreach (var row in DBC.trainAllies[trainTemplate.id])
            if (row.aidPosition < 1) monsters.Add(new(row));
            else aidMonsters.Add(new(row) { aidData = new(AID_TYPE.NPC, 0) });
    }

    void initAllySlots()
    {
        for (int i = 0; i < trainTemplate.battleMonsterMax; i++)
            if (createSlot(allyContainer, placesOf(trainTemplate.battleMonsterMax)[i], i, MONPLACE.PREPARE) is { } slot) mySlots[i] = slot;
    }

    void initEnemySlots()
    {
        var enemies = DBC.trainStages[trainTemplate.id][trainTemplate.waveCount].enemies;
        createEnemySlots(placesOf(enemies.Count));
        foreach (var (slot, enemy) in rivalSlots.Zip(enemies))
        {
            slot.enemy = enemy.getEnemy();
            slot.refresh();
        }
    }

    void initAllyList()
    {
        (monsterList.datas, aidList.datas) = (monsters, aidMonsters);
        monsterList.refresh();
        aidList.refresh();
        monsterList.scrollTo(0);
    }

    void addFixedAlly()
    {
        foreach (var monster in monsters.Where(isFixed))
        {
            int place = monster.trainData!.position - 1;
            addMonster(monster, place, false);
            if (mySlots.TryGetValue(place, out var slot)) slot.setFixed(true);
        }
        onTeamChanged();
    }

    void initDescription()
    {
        aidObj.active = aidMonsters.Count > 0;
        attrGraphic.active = trainTemplate.hintAttrGraphic;
        infoRect.offsetMin = infoRect.offsetMin with { X = aidObj.active ? besideList : edge };
        infoRect.offsetMax = infoRect.offsetMax with { X = attrGraphic.active ? besideHint : besideTeam };
        descLabel.text = strutil.format(trainTemplate.description);
    }

    static bool isFixed(Monster monster) => monster.trainData is { position: > 0 };

    protected override bool cantRemove(Monster monster)
    {
        if (isFixed(monster)) View.prompt(DBC.text.train_monster_cant_remove);
        return isFixed(monster);
    }

    protected override void onShowMonster(Monster monster) => View.open(WINDOW_ID.MONSTER_DETAIL, monster);

    protected override void updateListLock()
    {
        foreach (var monster in monsters) monster.prepareData!.isNotavailable = _builder!.isFull;
    }

    protected override void showFigures()
    {
        // Lessons are free.
        (costLabel.text, costLabel.color) = ("0", Config.color.white);
        mfRate = _builder!.mf;
        mfStat.tooltip = new() { position = TOOLTIP_POSITION.TOP, text = MonsterHelper.getMFTooltip(_builder, false, true, SCHOOL.SCH_ALONE, BATTLE_TYPE.BTL_NONE, 0) };
    }

    public void monsterAiChanged(int monsterId)
    {
        foreach (var slot in mySlots.Values) slot.refresh();
        onTeamChanged();
    }

    void onStartClick()
    {
        if (Runtime.newbie.isPrevent(GUIDE_PREVENT.PREVENT_ENTER_BATTLE)) GuideManager.guideBoard?.shake();
        else if (_builder!.isEmpty) View.prompt(DBC.text.formation_empty_dialog);
        else startSequence(enterBattle);
    }

    /// <summary>Nobody needs this team a second time.</summary>
    protected override void saveFormation() { }

    void enterBattle() => sys.dispatch(PrepareEvent.ENTER_TRAIN, trainTemplate.id, _builder!.getMonsters());
}
