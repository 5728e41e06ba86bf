/*
 * Lets the player build a team for a siege battle and shows the rivals it will meet. On opening,
 * findRivals reads initParam and settles _isTest, _keepType and the field that names the opponent;
 * the limits, the costs, the scenery and later the start of the battle rest on these. Then the
 * builders are made, copies of the rivals go into the enemy slots and the player's own team is
 * filled. If the formation still needs a query, it is sent last, and updateEnemyFormation redraws
 * the rivals when the answer comes.
 */
using System.Globalization;
using commdef;
using module.support;
using runtime.arena;
using runtime.monster;
using runtime.siege;

/// <summary>
/// Before a battle of the siege. Each monster costs a charge, and one more for each time it has fought before. On defences of his
/// own guild, and on those he was shown, the player only practises.
/// </summary>
public sealed partial class WindowPresiege : TeamWindow
{
    const BATTLE_SCENE scene = BATTLE_SCENE.SIEGE;

    [Part] AreaCurrency currencyArea;
    [Part] Text locationLabel, energyLabel, starLabel;
    [Part] LeaderLabel leaderEnemy;
    [Part] Box energyObj, starObj;
    /// <summary>Where it happens.</summary>
    [Part] Image landImage, keepImage;
    [Part] DataListVirtual monsterList;
    [Part] Button startBtn, deckBtn, reserveBtn, aidBtn, settingBtn, energyStat, starStat;

    /// <summary>
    /// Made in onOpen and disposed of in onClose, so it is null before the first opening.
    /// </summary>
    TeamBuilder? _enemyTeam;
    // Whom the player meets. A defence of his own guild is known as a formation, wherever it stands.
    Slot? _keepSlot;
    SiegeFormation? _siegeFormation;
    SelfFormation? _selfFormation;
    UserFormation? _shareFormation;
    int[]? _tempMonsters;
    /// <summary>
    /// While this is true, the energy cost and the use counts are 0, and onStartClick skips the
    /// checks of war, slot and team faults.
    /// </summary>
    bool _isTest;

    static WarInfo? war => Runtime.siege?.warInfo;
    static int size => DBC.siegeConstants.battleMonsterMax;

    protected override DataListVirtual[] lists => [monsterList];

    protected override void onAwake()
    {
        base.onAwake();
        bindList(monsterList, onBagMonsterClicked);
        startBtn.onClick = onStartClick;
        deckBtn.onClick = () => showDecks(deckBtn, Setting.deck.siegeDecks);
        reserveBtn.onClick = () => openPicker(DBC.text.reserve_monsters, Runtime.monster.getReserveList(), onBagMonsterClicked);
        aidBtn.onClick = static () => View.prompt(DBC.text.formation_noaid_dialog);
        settingBtn.onClick = static () => View.open(WINDOW_ID.BATTLESETTING, scene);
        energyStat.tooltip = new() { position = TOOLTIP_POSITION.TOP, text = DBC.text.prepare_siege_cost_desc };
        starStat.tooltip = new() { position = TOOLTIP_POSITION.TOP, text = DBC.text.siege_12star_desc };
    }

    protected override void onOpen()
    {
        openTeam();
        leaderLabel.setScene(scene);
        leaderEnemy.setScene(scene);
        MonsterHelper.pushUIBattleScene(scene);
        // Has to come before the labels, the sorted list and getLastTeam, since they read _isTest
        // or _keepType, which are set in here.
        var rivals = findRivals();
        locationLabel.text = DBC.text.test_mode;
        locationLabel.node.active = _isTest;
        energyObj.active = !_isTest;
        starObj.active = _keepType == SIEGE_KEEP_LIMIT.SKL_12_STAR;
        // False sorts before true and the sort is stable, so monsters barred by the natural star
        // limit go to the end and the others keep their order. In a keep without that limit
        // nothing moves.
        monsterList.showFromTop(Runtime.monster.getMainList().OrderBy(checkNatLimit).ToList());

        (_builder, _enemyTeam) = (new(scene, size, place), new(scene, size, MONPLACE.ENEMY));
        createEnemySlots(placesOf(size), MONPLACE.ENEMY);
        showRivals(rivals);
        showPlace();
        // Practice starts with the last saved team, minus those the keep refuses; a real attack
        // starts with zeros, which stand for empty places.
        curFormation = new() { monsters = _isTest ? getLastTeam() : new int[size] };
        updateFormation();
        updateCurrency();
        listenToSlots();
        // Sent only now, when the enemy slots exist, so that an answer has somewhere to be shown.
        if (_siegeFormation?.needQuery() == true) sys.dispatch(SiegeEvent.QUERY_FORMATION, _siegeFormation.userId, _siegeFormation.id);
    }

    protected override void onClose()
    {
        _enemyTeam?.dispose();
        closeTeam();
        // Balances the push in onOpen; the two calls have to stay paired.
        MonsterHelper.popUIBattleScene();
    }

    public void updateCurrency() => currencyArea.update();

    /// <summary>
    /// The type of initParam tells what kind of opponent it is. A cast that does not fit writes
    /// null, which also clears whatever the field held from an earlier opening.
    /// </summary>
    IReadOnlyList<Monster?> findRivals()
    {
        _keepSlot = initParam as Slot;
        _siegeFormation = initParam as SiegeFormation;
        _isTest = true;
        _keepType = SIEGE_KEEP_LIMIT.SKL_NONE;
        _selfFormation = initParam as SelfFormation;
        _shareFormation = initParam as UserFormation;
        _tempMonsters = initParam as int[];
        if (_keepSlot != null)
        {
            var keep = war?.getKeep(_keepSlot.keepId);
            _keepType = keep?.template?.preset.type ?? SIEGE_KEEP_LIMIT.SKL_NONE;
            // Only a keep of the blue camp makes this practice. An enemy slot returns its own
            // members at once, so the ally lookup below serves the blue camp's keeps alone.
            _isTest = keep != null && keep.campId == war!.blueCampId;
            if (!_isTest) return _keepSlot.formation?.team.members ?? [];
            _siegeFormation = Runtime.siege!.getAllyFormation(_keepSlot.userId, _keepSlot.formationId);
        }
        else if (initParam is PresetSlot preset)
        {
            _keepType = DBC.siegePresets.GetValueOrDefault(preset.number)?.type ?? SIEGE_KEEP_LIMIT.SKL_NONE;
            _siegeFormation = Runtime.siege?.getAllyFormation(preset.userId, preset.formationId);
        }
        else if (_siegeFormation != null) _isTest = !_siegeFormation.isEnemy;
        // Formations bring their monsters with them, while the player's own formation and the
        // temporary team hold ids that are looked up in his bag. If none of the fields is set, the
        // list is empty.
        return _siegeFormation?.team.members ?? _shareFormation?.monsters ?? Array.ConvertAll(_selfFormation?.monsterIds ?? _tempMonsters ?? [], Runtime.monster.bag.get);
    }

    void showPlace()
    {
        var keep = _keepSlot == null ? null : war?.getKeep(_keepSlot.keepId);
        // Practice takes the blue scenery. Otherwise the camp comes from the keep, or from the
        // formation when the defence stands in none, and red is used if the camp has no known
        // type.
        string camp = SiegeHelper.getColorByCamp(_isTest ? SIEGE_CAMP.BLUE : war?.getCampType(keep?.campId ?? _siegeFormation!.campId) ?? SIEGE_CAMP.RED);
        SiegeReactorLabel.showPicture(landImage, $"siege_{camp}_land");
        SiegeReactorLabel.showPicture(keepImage, keep == null ? $"{camp}_home" : SiegeHelper.getKeepIcon(keep));
    }

    /// <summary>They are copies, so that nobody fights himself.</summary>
    void showRivals(IReadOnlyList<Monster?> monsters)
    {
        // Nulls are kept so that everybody stays in his place: members A, null, B fill slots 0 and
        // 2 and leave slot 1 empty. Slots beyond the end of the list get null too.
        Monster?[] copies = [.. monsters.Take(size).Select(static monster => monster == null ? null : new Monster(monster))];
        _enemyTeam!.clear();
        _enemyTeam.addRange(copies);
        _enemyTeam.update();
        leaderEnemy.setLeader(_enemyTeam.leader);
        foreach (var slot in rivalSlots)
        {
            slot.rival = copies.ElementAtOrDefault(slot.slot);
            slot.setLeader(slot.slot == 0);
            slot.refresh();
        }
    }

    /// <summary>Now it is known what the monsters wear.</summary>
    public void updateEnemyFormation(SiegeFormation formation)
    {
        // An answer may belong to another formation, so both the user and the id have to match.
        // Without a current formation the first comparison already differs, and the answer is
        // dropped.
        if (_siegeFormation?.userId != formation.userId || _siegeFormation.id != formation.id) return;
        _siegeFormation = formation;
        showRivals(formation.team.members);
    }

    protected override void onShowRival(Monster monster)
    {
        if (_isTest && _shareFormation == null) View.open(WINDOW_ID.MONSTER_DETAIL, new PlacedMonster(monster, MONPLACE.ENEMY));
        else View.open(WINDOW_ID.MONSTER_BRIEF, monster);
    }

    protected override void showFigures()
    {
        // A team of one fresh monster and one that has fought twice costs 1 + 3 = 4.
        energyLabel.text = curEnergyCost.ToString(CultureInfo.InvariantCulture);
        starLabel.text = $"{_builder!.totalNatStar}/{DBC.siegeConstants.keepLimitStar}";
    }

    /// <summary>
    /// Real attacks are stored here as well as practice teams; getLastTeam reads the result back at
    /// the next practice.
    /// </summary>
    protected override void saveFormation()
    {
        Setting.formation.getFormation(scene).monsters = _builder!.getFormation();
        Setting.formation.save();
    }
}
