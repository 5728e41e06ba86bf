using module.support;
using runtime.arena;
using runtime.monster;

/// <summary>
/// The team against a team of somebody else. Instead of a rival the player may try it on a defence: his own, or one that he was
/// shown. That costs nothing, and nothing is said about what the team lacks.
/// </summary>
public abstract class PreduelWindow : TeamWindow
{
    [Part] AreaCurrency currencyArea;
    [Part] Text locationLabel;
    [Part] LeaderLabel leader2Label;
    [Part] DataListVirtual monsterList;
    [Part] protected Button startBtn, deckBtn, reserveBtn, aidBtn, settingBtn;

    /// <summary>Those whom the player tries his team on; both are null for a real duel.</summary>
    protected int[]? tempMonsters;
    protected UserFormation? tempFormation;
    TeamBuilder? _enemyBuilder;

    protected abstract BATTLE_SCENE scene { get; }
    /// <summary>What a real duel costs.</summary>
    protected abstract CURRENCY_TYPE price { get; }
    /// <summary>Fills the places of the rival whom the window was opened for.</summary>
    protected abstract void showRival();
    protected abstract void enterBattle();

    protected bool isTestMode => tempMonsters != null || tempFormation != null;
    protected override DataListVirtual[] lists => [monsterList];

    protected override void onAwake()
    {
        base.onAwake();
        bindList(monsterList, onBagMonsterClicked);
        startBtn.onClick = onStartClick;
        deckBtn.onClick = () => showDecks(deckBtn, Setting.deck.arenaDecks);
        reserveBtn.onClick = () => openPicker(DBC.text.reserve_monsters, Runtime.monster.getReserveList(), onBagMonsterClicked);
        aidBtn.onClick = static () => View.prompt(DBC.text.formation_noaid_dialog);
        settingBtn.onClick = () => View.open(WINDOW_ID.BATTLESETTING, scene);
    }

    protected override void onOpen()
    {
        openTeam();
        leaderLabel.setScene(scene);
        leader2Label.setScene(scene);
        leader2Label.setEmpty();
        MonsterHelper.pushUIBattleScene(scene);
        (tempMonsters, tempFormation) = (initParam as int[], initParam as UserFormation);
        (locationLabel.text, locationLabel.node.active) = (DBC.text.test_mode, isTestMode);
        monsterList.fill(Runtime.monster.getMainList());
        curFormation = Setting.formation.getFormation(scene);
        int size = curFormation.monsters.Length;
        (_builder, _enemyBuilder) = (new(scene, size, MONPLACE.PREPARE), new(scene, size, MONPLACE.ENEMY));
        createEnemySlots(placesOf(size), MONPLACE.ENEMY);
        if (rivalSlots.Count > 0) rivalSlots[0].setLeader(true);
        updateFormation();
        if (isTestMode) showTested();
        else showRival();
        tweenSlots();
        currencyArea.setStyle(price, CURRENCY_TYPE.NONE, CURRENCY_TYPE.NONE, CURRENCY_TYPE.NONE);
        updateCurrency();
        refreshList();
        listenToSlots();
    }

    protected override void onClose()
    {
        _enemyBuilder?.dispose();
        closeTeam();
        MonsterHelper.popUIBattleScene();
    }

    public void updateCurrency() => currencyArea.update();

    /// <summary>They are copies, so that nobody fights himself.</summary>
    void showTested()
    {
        var team = tempFormation?.monsters ?? Array.ConvertAll(tempMonsters!, static id => Runtime.monster.get(id));
        var copies = Array.ConvertAll(team, static monster => monster == null ? null : new Monster(monster));
        _enemyBuilder!.addRange(copies);
        _enemyBuilder.update();
        showRivals(copies);
    }

    protected void showRivals(Monster?[] monsters)
    {
        foreach (var slot in rivalSlots)
        {
            slot.rival = monsters.ElementAtOrDefault(slot.slot);
            slot.refresh();
        }
        showRivalLeader(monsters.ElementAtOrDefault(0));
    }

    protected void showRivalLeader(Monster? leader) => leader2Label.setLeader(leader);

    protected override void onShowRival(Monster monster)
    {
        if (tempMonsters != null) View.open(WINDOW_ID.MONSTER_DETAIL, new PlacedMonster(monster, MONPLACE.ENEMY));
        else View.open(WINDOW_ID.MONSTER_BRIEF, monster);
    }

    protected override void onShowEnemy(dbc.Enemy enemy) => View.open(WINDOW_ID.MONSTER_BRIEF, enemy);

    /// <summary>Says what keeps the player from a real duel.</summary>
    protected virtual bool isReady() => true;
    /// <summary>Against players he is told what his team lacks.</summary>
    protected virtual bool isAgainstPlayer => !isTestMode;

    void onStartClick()
    {
        if (!isReady()) return;
        if (_builder!.isEmpty) View.prompt(DBC.text.formation_empty_dialog);
        else if (isAgainstPlayer && findFaults() is { Length: > 0 } faults)
            View.confirm(strutil.param(DBC.text.pvp_team_check_prompt, faults), Handler.make(begin));
        else begin();
    }

    string findFaults()
    {
        List<string> faults = [];
        if (!_builder!.isFull) faults.Add(DBC.text.pvp_team_not_full);
        if (!_builder.leaderEnable) faults.Add(DBC.text.pvp_team_no_leader);
        if (!_builder.isFullyRuned()) faults.Add(DBC.text.pvp_team_no_rune);
        return string.Concat(faults.Select(static fault => fault + "\n"));
    }

    void begin() => startSequence(enterBattle);

    /// <summary>The server is sent the team that is saved here.</summary>
    protected override void saveFormation()
    {
        curFormation.monsters = _builder!.getFormation();
        Setting.formation.save();
    }
}
