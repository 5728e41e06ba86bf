using System.Globalization;
using commdef;
using dbc;
using runtime.common;
using runtime.user;
using setting.battle;

/// <summary>Two teams before one boss with two bodies. Each has its leader, and all monsters together are counted.</summary>
public sealed class WindowPreraid : FarmWindow
{
    static readonly Vector2[] places = [new(-180, 90), new(0, 90), new(180, 90), new(-180, -90), new(0, -90), new(180, -90)], bodies = [new(-120, 0), new(120, -24)];

    /// <summary>Those that are offered, and the banner of each.</summary>
    public DIFFICULTY[] difficulties = [];
    public string[] bannerSprites = [];

    [Part] Text locationLabel;
    [Part] Image bannerImage;
    [Part] Button difficultyBtn, tipBtn;
    [Part] DataListVirtual difficultyList;

    RaidTemplate _template = null!;
    DIFFICULTY _curDifficulty;
    Formation team1Formation = null!, team2Formation = null!;

    static int totalSlotCount => 2 * DBC.raidConstants.lineMonsterMax;

    protected override BATTLE_TYPE battleType => BATTLE_TYPE.BTL_RAID;
    protected override SCHOOL school => _template.school;
    protected override BattlePlace battlePlace => new(BATTLE_SCENE.RAID);
    protected override bool canRepeat => Runtime.raid.records.ContainsKey(_template.school);
    protected override Vector2[] placesOf(int size) => places;
    protected override bool isFull => teams.Sum(static team => team.getCount()) >= DBC.raidConstants.battleMonsterMax;

    /// <summary>Each body needs somebody before it, so the first team leaves half of the monsters to the second one.</summary>
    protected override int nextSlot => _builder!.getCount() >= DBC.raidConstants.battleMonsterMax / 2 && _team2!.getCount() < DBC.raidConstants.battleMonsterMax / 2
        ? _builder.length + _team2.curSlot : base.nextSlot;

    protected override int averageCost
    {
        get
        {
            var own = teams.SelectMany(static team => team.getTrimedMonsters()).Where(static monster => monster.aidData == null).ToList();
            return own.Count == 0 ? 0 : own.Sum(static monster => monster.energyCost) * User.energyUnit / own.Count;
        }
    }

    protected override string costText(int cost) => (cost / 10f).ToString("F1", CultureInfo.InvariantCulture);

    protected override void onAwake()
    {
        base.onAwake();
        bindLeader();
        difficultyList.type = LIST_SELECT_TYPE.ONE_SELECT;
        difficultyList.onSelect = onDiffSelected;
        difficultyBtn.onClick = () => difficultyList.popup(difficultyBtn);
        tipBtn.tooltip = new() { position = TOOLTIP_POSITION.TOP, text = DBC.text.two_line_formation_desc };
    }

    protected override void onOpen()
    {
        openTeam();
        _template = (RaidTemplate)initParam!;
        locationLabel.text = _template.name;
        leaderLabel.setScene(BATTLE_SCENE.RAID);
        leader2!.setScene(BATTLE_SCENE.RAID);
        MonsterHelper.pushUIBattleScene(BATTLE_SCENE.RAID);
        blocker!.active = false;
        superdropBtn.node.active = Runtime.user.luckycharm > 0;
        (_builder, _team2) = (new(BATTLE_SCENE.RAID, totalSlotCount, MONPLACE.PREPARE), new(BATTLE_SCENE.RAID, totalSlotCount, MONPLACE.PREPARE));
        openLists();
        createEnemySlots(bodies, MONPLACE.ENEMY, "boss_slot");
        initDifficulty();
        initFormation();
        initRepeatList();
        updateCurrency();
        updateEnergyTooltip();
        tweenSlots();
        refreshList();
        listenToSlots();
    }

    void initFormation()
    {
        (team1Formation, team2Formation) = (Setting.raid.getFormation(_template.school, 1)!, Setting.raid.getFormation(_template.school, 2)!);
        curFormation = new() { monsters = [.. team1Formation.monsters, .. team2Formation.monsters] };
        updateFormation();
        setLeader(0, team1Formation.leaderIndex);
        setLeader(1, team2Formation.leaderIndex);
        onTeamChanged();
    }

    void initDifficulty()
    {
        _curDifficulty = Setting.difficulty.getRaid(_template.school);
        updateDiff();
        if (Runtime.raid.progressUpdate.Remove(_template.school))
            View.alert(strutil.param(DBC.text.xx_difficulty_unlocked, _template.name, DBC.getDefname(DEFNAMES.DIFFICULTY, Runtime.raid.getDifficulty(_template.school))));
    }

    void updateDiff()
    {
        difficultyBtn.label = difficultyList.offer(difficulties, _curDifficulty, DEFNAMES.DIFFICULTY);
        bannerImage.sprite = Art.find($"{bannerSprites[Array.IndexOf(difficulties, _curDifficulty)]} {MonsterArt.palette(_template.school)}");
        updateEnemy();
    }

    void updateEnemy()
    {
        var floor = DBC.raidFloors[_template.school][_curDifficulty];
        foreach (var (slot, boss) in rivalSlots.Zip([floor.bossLeft, floor.bossRight]))
        {
            slot.enemy = boss;
            slot.refresh();
        }
    }

    void onDiffSelected(int index)
    {
        View.hidePopui();
        if (difficulties[index] > Runtime.raid.getDifficulty(_template.school))
        {
            View.open(WINDOW_ID.ALERT, new AlertData { content = DBC.text.cant_next_stage, onOK = Handler.make(initDifficulty) });
            return;
        }
        Setting.difficulty.raid[(int)_template.school] = _curDifficulty = difficulties[index];
        Setting.difficulty.save();
        updateDiff();
        sys.dispatch(RaidEvent.CHANGE_DIFF);
    }

    protected override bool oneOfKind => true;
    protected override bool hasLines => true;

    protected override void saveFormation()
    {
        Runtime.raid.aidInfo = _builder!.aidInfo ?? _team2!.aidInfo;
        Runtime.raid.aidInfo?.raidTeamId = _builder.aidInfo != null ? 1 : 2;
        (team1Formation.monsters, team1Formation.leaderIndex) = (_builder.getFormation(), leaderOf(0));
        (team2Formation.monsters, team2Formation.leaderIndex) = (_team2!.getFormation(), leaderOf(1));
        Setting.raid.save();
    }

    protected override void enterBattle() => sys.dispatch(PrepareEvent.ENTER_RAID, _template.school, _curDifficulty, useSuperdrop);
    protected override void enterRepeated() => sys.dispatch(PrepareEvent.REPEAT_RAID, _template.school, _curDifficulty, useSuperdrop);
    protected override void onSettingClick() => View.open(WINDOW_ID.BATTLESETTING, BATTLE_SCENE.RAID);
    protected override void onStrategyClick() => View.open(WINDOW_ID.WALKTHROUGH, _template);
}
