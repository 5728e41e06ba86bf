/*
 * Holds the state of the open place and the order in which the window is built. onOpen sorts
 * initParam into one of four fields, and the rest of the class branches on whichever isn't null.
 * It also answers the base window's questions: which monsters may be listed, whether there is room
 * for the loot and what an enemy's details show. The guide gets its answers from the builder and
 * the slots.
 */
using commdef;
using dbc;
using runtime.monster;

/// <summary>The team for a stage of the story or a floor of a dungeon: who fights, whom it meets, what it costs and what it may bring.</summary>
public sealed partial class WindowPrepare : FarmWindow, IGuideAnswers
{
    [Part] Text titleLabel, locationLabel, ruleLabel;
    [Part] Box monsterContainer, aidContainer;
    [Part] DataListVirtual heroicList;
    [Part] Button heroicBtn, deckBtn;
    [Part] Node heroicListBg;

    /// <summary>
    /// Set anew on each opening by a cast of initParam; the kinds that don't match become null.
    /// </summary>
    ScenarioFloor? scenario;
    DungeonFloor? dungeon;
    AttrgeonFloor? attrgeon;
    ReligeonFloor? religeon;
    BATTLE_SCENE curScene;
    BATTLE_TYPE _battleType;
    SCHOOL _localSchool;

    /// <summary>
    /// These hand the base window the values that begin stores while the place is set up.
    /// </summary>
    protected override BATTLE_TYPE battleType => _battleType;
    protected override SCHOOL school => _localSchool;
    protected override DUNGEON_TYPE heroicDungeon => isHeroic ? dungeon!.type : 0;

    protected override void onAwake()
    {
        base.onAwake();
        heroicBtn.onClick = onHeroicClick;
        deckBtn.onClick = showDeck;
    }

    protected override void onOpen()
    {
        openTeam();
        // The casts give null instead of throwing, and they must come before checkEnableSelection
        // and initMode, which branch on these fields.
        scenario = initParam as ScenarioFloor;
        dungeon = initParam as DungeonFloor;
        attrgeon = initParam as AttrgeonFloor;
        religeon = initParam as ReligeonFloor;
        (_localSchool, _battleType) = (SCHOOL.SCH_ALONE, BATTLE_TYPE.BTL_NONE);
        checkEnableSelection();
        openLists();
        // Must run before initRepeatList, which needs curScene for the limit of the place, and
        // before the tooltip, which needs the battle type.
        initMode();
        initRepeatList();
        updateCurrency();
        tweenSlots();
        refreshList();
        updateEnergyTooltip();
        listenToSlots();
        sys.listen(DungeonEvent.HEROIC_OPTION_CHANGED, onHeroicOptionChanged);
    }

    public void refreshWispMode()
    {
        initList();
        refreshList();
    }

    void checkEnableSelection()
    {
        mfStat.node.active = attrgeon == null;
        ruleLabel.node.active = attrgeon != null;
        superdropBtn.node.active = (dungeon != null || religeon != null) && Runtime.user.luckycharm > 0;
    }

    static bool isWisp(Monster monster) => monster.template.familyId == DBC.monsterConstants.rainbowmonFamily;

    /// <summary>
    /// &amp;&amp; binds tighter than ||: without an attrgeon each monster fits, otherwise it must
    /// be of that school and not of the rainbowmon family.
    /// </summary>
    protected override bool isFit(Monster monster) => attrgeon == null || monster.template.school == attrgeon.school && !isWisp(monster);

    protected override List<Monster> allowed(List<Monster> all)
    {
        // The school rule comes first, so wisp mode has no effect in an attrgeon; it works for the
        // story alone.
        if (attrgeon != null) return all.FindAll(isFit);
        if (scenario == null || !Setting.gameplay.isWispMode) return all;
        var wisps = all.FindAll(isWisp);
        // A player without wisps gets the full list rather than an empty one.
        return wisps.Count > 0 ? wisps : all;
    }

    void showDeck()
    {
        if (dungeon != null) showDecks(deckBtn, Setting.deckDungeon.getDecks((int)dungeon.type));
    }

    protected override void onShowEnemy(Enemy enemy)
    {
        // The extra spell is written to the enemy before the base shows it. With the story ruled
        // out, what remains after dungeon and religeon is attrgeon.
        if (enemy.type == UNIT_TYPE.UNIT_BOSS && scenario == null)
            enemy.bossExtraSpell = dungeon != null ? DBC.dungeonConstants.bossExtraSpell : religeon != null ? DBC.religeonConstants.bossExtraSpell
                : DBC.attrgeonConstants.bossExtraSpell;
        base.onShowEnemy(enemy);
    }

    protected override bool findsBoxes => attrgeon == null;

    protected override bool hasRoom()
    {
        // Where no boxes are found nothing needs room, so full bags don't block an attrgeon.
        if (!findsBoxes) return true;
        if (!base.hasRoom()) return false;
        // Religeon needs room for relics and the other places for runes. A full bag sends its
        // event and yields false, because ask returns false.
        if (religeon != null) return Runtime.relic.bag.count < DBC.relicConstants.bagCapacity || ask(UserEvent.INSUFFICIENT_RELICBAG);
        return Runtime.rune.bag.count < DBC.runeConstants.bagCapacity || ask(UserEvent.INSUFFICIENT_RUNEBAG);
    }

    /// <summary>
    /// Before a builder exists these three answer false, 0 and false.
    /// </summary>
    public bool monsterInFormation(int templateId) => _builder?.contains(templateId) == true;
    public int myMonsterInFormationCount => _builder?.getMyCount() ?? 0;
    /// <summary>
    /// An aid counts as support if either its npcId or its userId is above 0.
    /// </summary>
    public bool supportInFormation => _builder?.getTrimedMonsters().Any(static monster => monster.aidData is { npcId: > 0 } or { userId: > 0 }) == true;

    /// <summary>
    /// Null means there is nothing to point at, also when the node found isn't a Box.
    /// SLOT_FORMATION_INDEX counts from 1 while the slots are keyed from 0, so parameter 1 means
    /// slot 0, and an empty slot gives null.
    /// </summary>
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

    /// <summary>
    /// Finds the cell of the first monster with this template that has one, scrolling the list on
    /// the way.
    /// </summary>
    static Node? cellOf(DataListVirtual list, int templateId)
    {
        for (int i = 0; i < list.length; i++)
        {
            if (list.datas![i] is not Monster monster || monster.templateId != templateId) continue;
            // Scrolls first, since a virtual list has cells just for the rows in view. If there is
            // still no cell, the search goes on to the next match.
            list.scrollTo(i);
            if (list.getItemAt(i) is { } cell) return cell.node;
        }
        return null;
    }
}
