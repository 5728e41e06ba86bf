/*
 * Prepares a guild war battle of the player's two teams against two rival teams. onOpen sorts
 * initParam by its type into one of five fields, and these decide whose monsters getRivals shows
 * and which event doEnterBattle dispatches. A start first passes the checks in onStartClick, then
 * goes through enterBattle and startSequence to doEnterBattle. The player's teams are loaded from
 * Setting.gwar at opening and written back by saveFormation.
 */
using module.support;
using runtime.common;
using runtime.gwar;
using runtime.monster;

/// <summary>
/// Before a battle of the guild war: two teams against two others, one round each. A defence can be tried in the same way, which costs
/// nothing and counts for nothing.
/// </summary>
public sealed class WindowPregwar : TeamWindow
{
    const BATTLE_SCENE scene = BATTLE_SCENE.GWAR;

    [Part] AreaCurrency currencyArea;
    [Part] Text locationLabel;
    [Part] Box enemyArea1, enemyArea2;
    [Part] LeaderLabel enemyLeader1, enemyLeader2;
    [Part] DataListVirtual monsterList;
    [Part] Button startBtn, deckBtn1, deckBtn2, reserveBtn, aidBtn, settingBtn;

    TeamBuilder? _enemyBuilder1, _enemyBuilder2;
    // One of them is whom the player meets.
    Keep? _keep;
    KeepNpc? _npc;
    int[]? _tempMonsters;
    SelfFormation? _selfFormation;
    WarDefenser? _allyFormation;

    /// <summary>
    /// The limit for one round, so both rounds together have twice as many places.
    /// </summary>
    static int roundMonsterMax => DBC.gwarConstants.battleMonsterMax;
    /// <summary>
    /// Only a keep or an NPC makes a real battle; a list of ids, a SelfFormation or a WarDefenser
    /// makes a test.
    /// </summary>
    bool _isTest => _keep == null && _npc == null;

    protected override DataListVirtual[] lists => [monsterList];

    protected override void onAwake()
    {
        base.onAwake();
        bindList(monsterList, onBagMonsterClicked);
        startBtn.onClick = onStartClick;
        deckBtn1.onClick = () => showDecks(deckBtn1, Setting.deck.gwarDecks);
        deckBtn2.onClick = () => showDecks(deckBtn2, Setting.deck.gwarDecks, 1);
        reserveBtn.onClick = () => openPicker(DBC.text.reserve_monsters, Runtime.monster.getReserveList(), onBagMonsterClicked);
        aidBtn.onClick = static () => View.prompt(DBC.text.formation_noaid_dialog);
        settingBtn.onClick = static () => View.open(WINDOW_ID.BATTLESETTING, scene);
    }

    protected override void onOpen()
    {
        openTeam();
        foreach (var label in (LeaderLabel[])[leaderLabel, leader2!, enemyLeader1, enemyLeader2]) label.setScene(scene);
        // Paired with the pop in onClose; without that the scene would stay pushed after this
        // window is gone.
        MonsterHelper.pushUIBattleScene(scene);
        // as gives null for any other type, so these lines also wipe what an earlier opening left
        // behind.
        _keep = initParam as Keep;
        _npc = initParam as KeepNpc;
        _tempMonsters = initParam as int[];
        _selfFormation = initParam as SelfFormation;
        _allyFormation = initParam as WarDefenser;
        (locationLabel.text, locationLabel.node.active) = (DBC.text.test_mode, _isTest);
        // Has to come before getRivals, which reads the NPC's monsters.
        _npc?.refreshMonster(Runtime.user.level);
        monsterList.fill(Runtime.monster.getMainList());

        var (round1, round2) = getRivals();
        _enemyBuilder1 = show(round1, enemyArea1, 0, enemyLeader1);
        // The second round's slots are numbered after the first's: with 4 places a round, round
        // one has 0 to 3 and round two 4 to 7.
        _enemyBuilder2 = show(round2, enemyArea2, roundMonsterMax, enemyLeader2);
        (_builder, _team2) = (new(scene, roundMonsterMax, place), new(scene, roundMonsterMax, place));
        // The two saved rounds are joined into one formation, the first in front; saveFormation
        // stores them apart again.
        curFormation = new() { monsters = [.. Setting.gwar.getFormation(1).monsters, .. Setting.gwar.getFormation(2).monsters] };
        updateFormation();
        updateCurrency();
        listenToSlots();
    }

    protected override void onClose()
    {
        _enemyBuilder1?.dispose();
        _enemyBuilder2?.dispose();
        closeTeam();
        // ToArray takes a copy first, since destroying children may change the collections being
        // walked.
        foreach (var child in enemyArea1.children.Concat(enemyArea2.children).ToArray()) child.destroy();
        MonsterHelper.popUIBattleScene();
    }

    public void updateCurrency() => currencyArea.update();

    (Monster?[] round1, Monster?[] round2) getRivals()
    {
        if (_keep != null) return (_keep.monsters1, _keep.monsters2);
        if (_npc != null) return (_npc.monsters1, _npc.monsters2);
        if (_selfFormation != null) return (_selfFormation.monsters1, _selfFormation.monsters2);
        if (_allyFormation != null) return (_allyFormation.monsters1, _allyFormation.monsters2);
        // The ids of both rounds stand in one array. With 4 places a round, 8 ids give the first 4
        // to round one and the rest to round two; no array gives two empty rounds.
        var monsters = Array.ConvertAll(_tempMonsters ?? [], Runtime.monster.bag.get);
        return ([.. monsters.Take(roundMonsterMax)], [.. monsters.Skip(roundMonsterMax)]);
    }

    /// <summary>They are copies, so that nobody fights himself.</summary>
    TeamBuilder show(Monster?[] monsters, Box area, int firstSlot, LeaderLabel leader)
    {
        var team = new TeamBuilder(scene, roundMonsterMax, MONPLACE.ENEMY);
        var copies = Array.ConvertAll(monsters, static monster => monster == null ? null : new Monster(monster));
        team.addRange(copies);
        team.update();
        leader.setLeader(team.leader);
        for (int i = 0; i < roundMonsterMax; i++)
        {
            if (createSlot(area, placesOf(roundMonsterMax)[i], firstSlot + i, MONPLACE.ENEMY) is not { } slot) continue;
            // A round with fewer monsters than places leaves the last slots without a rival: with
            // 3 monsters and 4 places, index 3 gets null.
            slot.rival = copies.ElementAtOrDefault(i);
            // The first place of each round is the leader's.
            slot.setLeader(i == 0);
            slot.refresh();
            rivalSlots.Add(slot);
        }
        return team;
    }

    protected override bool oneOfKind => true;

    protected override void updateListLock()
    {
        // Full teams lock the whole bag; otherwise a monster is locked only if refusal gives a
        // reason against it.
        foreach (var monster in Runtime.monster.bag) monster.getPrepareData().isNotavailable = isFull || refusal(monster) != null;
    }

    protected override void onShowRival(Monster monster)
    {
        // Only a test shows all of a rival's monster; in a real battle the player gets the brief.
        if (_isTest) View.open(WINDOW_ID.MONSTER_DETAIL, new PlacedMonster(monster, MONPLACE.ENEMY));
        else View.open(WINDOW_ID.MONSTER_BRIEF, monster);
    }

    void onStartClick()
    {
        // The order matters. An empty team stops even a test, while a test skips the checks below.
        // A keep from a war that is no longer the current one closes the window after an alert.
        // What findFault names is only a warning, which the player may confirm and go on.
        if (teams.Any(static team => team.isEmpty)) View.prompt(DBC.text.formation_empty_dialog);
        else if (_isTest) enterBattle();
        else if (_keep != null && _keep.warNumber != Runtime.gwar?.situation?.number)
            View.open(WINDOW_ID.ALERT, new AlertData { content = DBC.text.gwar_end_alert, onOK = Handler.make(Close) });
        else if (findFault() is { } fault)
            View.confirm(strutil.param(DBC.text.pvp_team_check_prompt, fault + "\n"), Handler.make(enterBattle));
        else enterBattle();
    }

    /// <summary>What a team lacks most; null for nothing.</summary>
    string? findFault() => !isFull ? DBC.text.pvp_team_not_full
        : teams.Any(static team => !team.leaderEnable) ? DBC.text.pvp_team_no_leader
        : teams.Any(static team => !team.isFullyRuned()) ? DBC.text.pvp_team_no_rune : null;

    /// <summary>
    /// The teams are read in doEnterBattle when the sequence calls it, not here.
    /// </summary>
    void enterBattle() => startSequence(doEnterBattle);

    void doEnterBattle()
    {
        var (round1, round2) = (_builder!.getFormation(), _team2!.getFormation());
        // Notes what is being tested before the event goes out. The last two branches assign
        // inside their conditions, so testing a WarDefenser also sets gwarSelfFormation to null on
        // the way.
        var test = Runtime.battle.test;
        if (_keep != null) sys.dispatch(PrepareEvent.ENTER_GWAR, _keep.userId, round1, round2);
        else if (_npc != null) sys.dispatch(PrepareEvent.ENTER_GWAR_NPC, _npc.id, round1, round2);
        else if (_tempMonsters != null)
        {
            test.tempMonsters = _tempMonsters;
            // Splits the ids where getRivals does. The ranges throw if there are fewer than
            // roundMonsterMax ids; WindowGwarplacement passes both of its formations in one array.
            sys.dispatch(PrepareEvent.TEST_GWAR_TMP, _tempMonsters[..roundMonsterMax], _tempMonsters[roundMonsterMax..], round1, round2);
        }
        else if ((test.gwarSelfFormation = _selfFormation) != null) sys.dispatch(PrepareEvent.TEST_GWAR, _selfFormation!.userId, round1, round2);
        else if ((test.gwarAllyFormation = _allyFormation) != null) sys.dispatch(PrepareEvent.TEST_GWAR, _allyFormation!.userId, round1, round2);
    }

    protected override void saveFormation()
    {
        (Setting.gwar.getFormation(1).monsters, Setting.gwar.getFormation(2).monsters) = (_builder!.getFormation(), _team2!.getFormation());
        // One save after both rounds are set, so they are stored together.
        Setting.gwar.save();
    }
}
