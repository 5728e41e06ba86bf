using commdef;
using dbc;
using runtime.monster;

/// <summary>The team for a stage of the story or a floor of a dungeon: who fights, whom it meets, what it costs and what it may bring.</summary>
public sealed partial class WindowPrepare : TeamWindow, IGuideAnswers
{
    [Part] AreaCurrency currencyArea;
    [Part] Text titleLabel, locationLabel, ruleLabel;
    [Part] Box monsterContainer, aidContainer;
    [Part] Node singleListObj, doubleListObj, asstantLabelObj, aidEmptyLabel;
    [Part] DataListVirtual monsterList, doubleMonsterList, aidList, heroicList;
    [Part] Button startBtn, reserveBtn, doubleReserveBtn, settingBtn, supportBtn, strategyBtn, heroicBtn, deckBtn;
    [Part] Node heroicListBg;

    ScenarioFloor? scenario;
    DungeonFloor? dungeon;
    AttrgeonFloor? attrgeon;
    ReligeonFloor? religeon;
    BATTLE_SCENE curScene;
    BATTLE_TYPE _battleType;
    SCHOOL _localSchool;

    protected override DataListVirtual[] lists => [monsterList, doubleMonsterList, aidList];
    protected override IEnumerable<Monster> candidates() => base.candidates().Concat(Runtime.aid?.displayList ?? []);

    protected override void onAwake()
    {
        base.onAwake();
        bindList(monsterList, onBagMonsterClicked);
        bindList(doubleMonsterList, onBagMonsterClicked);
        bindList(aidList, onAidMonsterClicked);
        startBtn.onClick = onStartClick;
        reserveBtn.onClick = doubleReserveBtn.onClick = onReserveClick;
        supportBtn.onClick = onSupportClick;
        settingBtn.onClick = onSettingClick;
        strategyBtn.onClick = onStrategyClick;
        heroicBtn.onClick = onHeroicClick;
        deckBtn.onClick = showDeck;
        bindFigures();
        bindRepeat();
    }

    protected override void onOpen()
    {
        openTeam();
        reserveBtn.node.active = doubleReserveBtn.node.active = Runtime.monster.getReserveList().Count > 0;
        (scenario, dungeon, attrgeon, religeon) = (initParam as ScenarioFloor, initParam as DungeonFloor, initParam as AttrgeonFloor, initParam as ReligeonFloor);
        (_localSchool, _battleType) = (SCHOOL.SCH_ALONE, BATTLE_TYPE.BTL_NONE);
        refreshLayout();
        checkEnableSelection();
        initList();
        refreshAids();
        initMode();
        initRepeatList();
        updateRepeat();
        updateCurrency();
        checkIsRepeat();
        tweenSlots();
        refreshList();
        updateEnergyTooltip();
        listenToSlots();
        sys.listen(DungeonEvent.HEROIC_OPTION_CHANGED, onHeroicOptionChanged);
    }

    protected override void onClose()
    {
        stopMf();
        closeTeam();
        superdropBtn.selected = useSuperdrop = false;
        MonsterHelper.popUIBattleScene();
    }

    public void refreshLayout()
    {
        (singleListObj.active, doubleListObj.active) = (!Setting.user.isHideSupportMode, Setting.user.isHideSupportMode);
        foreach (var list in lists) list.scrollTo(0);
    }

    public void refreshWispMode() => initList();
    public void updateCurrency() => currencyArea.update();

    static bool isWisp(Monster monster) => monster.template.familyId == DBC.monsterConstants.rainbowmonFamily;

    /// <summary>Those who may fight here.</summary>
    List<Monster> allowed(List<Monster> all)
    {
        if (attrgeon != null) return all.FindAll(monster => monster.template.school == attrgeon.school && !isWisp(monster));
        if (scenario == null || !Setting.gameplay.isWispMode) return all;
        var wisps = all.FindAll(isWisp);
        return wisps.Count > 0 ? wisps : all;
    }

    void initList()
    {
        monsterList.datas = doubleMonsterList.datas = allowed(Runtime.monster.getMainList());
        foreach (var list in (DataListVirtual[])[monsterList, doubleMonsterList])
        {
            list.refresh();
            list.scrollTo(0);
        }
    }

    void onReserveClick() => openPicker(DBC.text.reserve_monsters, allowed(Runtime.monster.getReserveList()), onBagMonsterClicked);

    void showDeck()
    {
        if (dungeon != null) showDecks(deckBtn, Setting.deckDungeon.getDecks((int)dungeon.type));
    }

    protected override void onShowEnemy(Enemy enemy)
    {
        if (enemy.type == UNIT_TYPE.UNIT_BOSS && scenario == null)
            enemy.bossExtraSpell = dungeon != null ? DBC.dungeonConstants.bossExtraSpell : religeon != null ? DBC.religeonConstants.bossExtraSpell : DBC.attrgeonConstants.bossExtraSpell;
        base.onShowEnemy(enemy);
    }

    public bool monsterInFormation(int templateId) => _builder?.contains(templateId) == true;
    public int myMonsterInFormationCount => _builder?.getMyCount() ?? 0;
    public bool supportInFormation => _builder?.getTrimedMonsters().Any(static monster => monster.aidData is { npcId: > 0 } or { userId: > 0 }) == true;

    public override Box? getGuideRect(GuideStep step) => (step.element switch
    {
        GUIDE_ELEMENT.SLOT_MONSTER => cellOf(monsterList, step.eleParam1),
        GUIDE_ELEMENT.SLOT_AID => cellOf(aidList, step.eleParam1),
        GUIDE_ELEMENT.BTN_BATTLE => startBtn.node,
        GUIDE_ELEMENT.ALLY_FORMATION => allyContainer,
        GUIDE_ELEMENT.ENEMY_FORMATION => enemyContainer,
        GUIDE_ELEMENT.MONSTER_LIST => monsterContainer,
        GUIDE_ELEMENT.SLOT_FORMATION => mySlots.Values.FirstOrDefault(slot => slot.ally?.templateId == step.eleParam1)?.node,
        GUIDE_ELEMENT.ENERGY_BAR => costStat.node,
        GUIDE_ELEMENT.LEADER_SKILL => leaderLabel.node,
        GUIDE_ELEMENT.AID_LIST => aidContainer,
        GUIDE_ELEMENT.SLOT_INDEX => monsterList.getItemAt(step.eleParam1)?.node,
        GUIDE_ELEMENT.SLOT_FORMATION_INDEX when mySlots.GetValueOrDefault(step.eleParam1 - 1) is { ally: not null } slot => slot.node,
        _ => null,
    }) as Box;

    static Node? cellOf(DataListVirtual list, int templateId)
    {
        for (int i = 0; i < list.length; i++)
        {
            if (list.datas![i] is not Monster monster || monster.templateId != templateId) continue;
            list.scrollTo(i);
            if (list.getItemAt(i) is { } cell) return cell.node;
        }
        return null;
    }
}
