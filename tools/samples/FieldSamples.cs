using commdef;
using pb_battle;
using runtime.battle;
using Camp = runtime.battle.Camp;
using Stage = runtime.battle.Stage;
using Unit = runtime.battle.Unit;

namespace samples;

/// <summary>Who stands where on the field, with everything that floats over it. Nobody fights.</summary>
[Place("")]
sealed class FieldSamples : Samples
{
    const int own = 1, other = 2;

    /// <summary>Their names here, whatever the language.</summary>
    static readonly Dictionary<string, int> kinds = new()
    {
        ["Nerrow"] = 101, ["Askit"] = 102, ["Thessel"] = 103, ["Dovrel"] = 201, ["Karsk"] = 202, ["Solwin"] = 204, ["Umbrec"] = 205,
        ["Gullock"] = 301, ["Skorrel"] = 302, ["Rootham"] = 303, ["Noctrul"] = 305, ["Flarret"] = 402, ["Mossiel"] = 403, ["Halcyra"] = 404, ["Rillo"] = 501, ["Pyrel"] = 502,
        ["Hollowgrum"] = 911, ["Brinegarth"] = 912, ["Kilnmaw"] = 913, ["Hollowgrum Below"] = 931,
        ["Osmarel"] = 941, ["Ordrak"] = 942, ["Yewmond"] = 943, ["Lindomar"] = 944, ["Veskorn"] = 945, ["Mirefold"] = 946, ["Scaldane"] = 947, ["Charrow"] = 948,
    };

    /// <summary>Families that are wide and low, tall and narrow, by turns.</summary>
    static readonly string[] team = ["Dovrel", "Rillo", "Gullock", "Halcyra", "Umbrec", "Thessel"];

    protected internal override void prepare()
    {
        new PlaceSamples().prepare();
        Config.loadPresentation();
    }

    public void field1() => show(1, BATTLE_TYPE.BTL_SCENARIO, team.Take(1), ["Karsk"]);
    public void field2() => show(3, BATTLE_TYPE.BTL_SCENARIO, team.Take(2), ["Karsk", "Pyrel"]);
    public void field3() => show(1, BATTLE_TYPE.BTL_SCENARIO, team.Take(3), ["Karsk", "Solwin", "Pyrel"]);
    public void field4() => show(3, BATTLE_TYPE.BTL_SCENARIO, team.Take(4), ["Karsk", "Solwin", "Pyrel", "Skorrel"]);
    /// <summary>Those who have come far fight with the greatest.</summary>
    public void fieldGiants() => show(20, BATTLE_TYPE.BTL_SCENARIO, ["Osmarel", "Yewmond", "Ordrak", "Mirefold"], ["Charrow", "Lindomar", "Scaldane", "Veskorn"]);
    public void fieldGiants5() => show(13, BATTLE_TYPE.BTL_TOWER, ["Osmarel", "Yewmond", "Ordrak", "Mirefold", "Charrow"], ["Charrow", "Lindomar", "Scaldane", "Veskorn", "Osmarel"]);
    public void field5() => show(13, BATTLE_TYPE.BTL_TOWER, team.Take(5), ["Gullock", "Skorrel", "Rootham", "Mossiel", "Flarret"]);
    public void field6() => show(15, BATTLE_TYPE.BTL_TOWER, team, ["Karsk", "Solwin", "Pyrel", "Skorrel", "Flarret", "Askit"]);
    /// <summary>The keeper of a dungeon comes first in his list, that of a tower in the middle.</summary>
    public void fieldWards() => show(25, BATTLE_TYPE.BTL_DUNGEON, team.Take(4), ["Hollowgrum!", "Rootham+", "Mossiel+"]);
    public void fieldSnow() => show(18, BATTLE_TYPE.BTL_ARENA_CHALLENGE, team.Take(4), ["Karsk", "Solwin", "Pyrel", "Skorrel"]);
    public void fieldFestival() => show(2, BATTLE_TYPE.BTL_SCENARIO, team.Take(4), ["Brinegarth!", "Nerrow", "Gullock"]);
    public void fieldTower() => show(15, BATTLE_TYPE.BTL_TOWER, team.Take(5), ["Askit", "Skorrel", "Kilnmaw!", "Karsk", "Flarret"]);
    public void fieldKeeper() => show(3, BATTLE_TYPE.BTL_SCENARIO, team.Take(4), ["Askit", "Kilnmaw!"]);
    public void fieldGuests() => show(2, BATTLE_TYPE.BTL_SCENARIO, team.Take(4), ["Nerrow", "Gullock", "Brinegarth!", "Dovrel"]);
    public void fieldRift() => show(7, BATTLE_TYPE.BTL_RIFT, team, ["Hollowgrum Below!"]);
    public void fieldRaid() => show(11, BATTLE_TYPE.BTL_RAID, team.Take(3), ["Brinegarth!"], team.Skip(3), ["Brinegarth!"]);
    public void fieldStage() => show(12, BATTLE_TYPE.BTL_RAID, team.Take(2), ["Kilnmaw!"], team.Skip(2), ["Kilnmaw!"]);
    public void fieldUneven() => show(12, BATTLE_TYPE.BTL_RAID, team.Take(4), ["Kilnmaw!"], team.Skip(4), ["Kilnmaw!"]);

    /// <summary>A wave begins.</summary>
    public void waveBand() => after(field5, 6.5, static () => FramePlayer.canvas!.showWave(1));

    /// <summary>One skill strikes a whole team, and leaves more than wounds.</summary>
    public void battleWords() => after(field6, 6.6, static () =>
    {
        foreach (int unit in Runtime.battle.units.Values.Where(static unit => unit.camp == BATTLE_CAMP.ALLY).Select(static unit => unit.id))
        {
            BubblePlayer.play(new BubbleEntity(unit, BUBBLE_TYPE.DEBUFF) { value = (int)BUFF_TYPE.DEBUFF_ATTACK });
            if (unit % 2 == 0) BubblePlayer.play(new BubbleEntity(unit, BUBBLE_TYPE.DEBUFF) { value = (int)BUFF_TYPE.DEBUFF_DEFENSE });
            else BubblePlayer.play(new BubbleEntity(unit, BUBBLE_TYPE.RESIST_DEBUFF) { value = 1 });
            BubblePlayer.play(new BubbleEntity(unit, unit % 3 == 0 ? BUBBLE_TYPE.CRITICAL : BUBBLE_TYPE.DAMAGE) { value = 1200 + 37 * unit });
            if (unit % 3 != 1) BubblePlayer.play(new BubbleEntity(unit, BUBBLE_TYPE.ENSNARED));
        }
    });

    /// <summary>Some jump, some cheer, some fall, and the camera leans towards the outermost.</summary>
    public void battleCrowd() => after(field6, 6.45, static () =>
    {
        string[] clips = ["victory", "die", "cast2"];
        var scene = (SceneBattle)BattleHelper.scene!;
        foreach (var role in Runtime.battle.units.Keys.Select(scene.getRole)) role!.play(clips[role.unit.serverPosition % clips.Length]);
        UIClock.invoke(0.4, () => scene.terrain!.cameraFocusOn(scene.getRole(103)!.node.position, scene.outermost()));
    });

    /// <summary>Shortly before the picture is taken.</summary>
    internal static void after(Action field, double time, Action then)
    {
        field();
        UIClock.invoke(time, () => then());
    }

    internal static void show(int sceneId, BATTLE_TYPE type, params IEnumerable<string>[] camps)
    {
        var battle = Runtime.battle;
        battle.clear();
        (battle.id, battle.sceneId, battle.myUserId, battle.myStageId, battle.stageMax) = (1, sceneId, Runtime.user.id, 1, 1);
        battle.info.battleType = type;
        (battle.info.dungeonType, battle.info.raidSchool, battle.info.floor) = (DUNGEON_TYPE.DUNG_GIANT, SCHOOL.SCH_WATER, 1);
        if (type == BATTLE_TYPE.BTL_SCENARIO) battle.info.scenarioFloorId = 101;
        if (type == BATTLE_TYPE.BTL_RIFT) battle.info.riftBossId = DBC.rifts.Keys.First();
        var mutex = new StageMutex(camps.Length / 2);
        for (int i = 0; i < camps.Length; i += 2) add(i / 2 + 1, camps[i], camps[i + 1], mutex);
        string level = DBC.scenes[sceneId].engineScene;
        LevelManager.levelStack.Add(new() { name = level, scene = SCENE.BATTLE });
        Scenes.add("level/" + level).ended += () => later(0.2, () => LevelManager.setActiveLevel(level));
        later(5, static () => sys.dispatch(BattleEvent.SHOW_SKILL_TOOLTIP, Runtime.battle.units.Values.Where(static unit => unit.camp == BATTLE_CAMP.ALLY).SelectMany(static unit => unit.skills).MaxBy(static skill => skill.modDescription.Length)!));
        wait(5.2);
    }

    static void add(int id, IEnumerable<string> allies, IEnumerable<string> enemies, StageMutex mutex)
    {
        var battle = Runtime.battle;
        battle.stageList.Add(id);
        var stage = new Stage { stageId = id, userCampId = own, enemyCampId = other, camps = new(camp(id, BATTLE_CAMP.ALLY, allies), camp(id, BATTLE_CAMP.ENEMY, enemies)) };
        var queue = battle.frameQueues[id] = new(id);
        queue.addFrame(new(id, false) { isStart = true });
        queue.addFrame(new(id, false) { init = new(mutex) { data = stage, isRecover = true } });
        queue.addFrame(new(id, false) { enter = new() { isRecover = true } });
        queue.addFrame(new(id, false) { begin = new() });
        if (id == 1) queue.addFrame(new(id, false) { action = new() { unitId = stage.camps.ally.units[0].id, operation = new() } });
    }

    static Camp camp(int stage, BATTLE_CAMP side, IEnumerable<string> names)
    {
        var units = names.Select((name, i) => fighter(stage, side, name, i + 1)).ToList();
        var reserve = units.Find(static unit => unit.isReserve);
        if (reserve != null) units.Remove(reserve);
        var camp = new Camp { stageId = stage, camp = side, id = (int)side + 1, units = units, reserveUnit = reserve, initCount = units.Count };
        camp.applyPositions();
        return camp;
    }

    /// <param name="name">With ! for the great ones, + for their wards, ^ for those who are called, and ~ for those who wait.</param>
    internal static Unit fighter(int stage, BATTLE_CAMP side, string name, int place)
    {
        var kind = name[^1] switch { '!' => UNIT_TYPE.UNIT_BOSS, '+' => UNIT_TYPE.UNIT_WARD, '^' => UNIT_TYPE.UNIT_SUMMON, _ => UNIT_TYPE.UNIT_NORMAL };
        var template = DBC.monsters[kinds[name.TrimEnd('!', '+', '^', '~')]];
        int id = stage * 100 + (int)side * 10 + place;
        var unit = Unit.fromProto(pb_battle.Unit.CreateBuilder().SetUnitId(id).SetType(kind).SetPosition(place).SetOriginPosition(place).SetMonsterTemplate(template.id)
            .SetStar(6).SetLevel(60).SetHp(800 + 30 * place).SetMaxHp(1000).SetAtb10000(1500 * place)
            .AddRangeSpell(template.getSkills(6).Select(static (skill, i) => SpellInfo.CreateBuilder().SetNumber(i + 1).SetTemplate(skill).SetLevel(1).Build())).Build());
        (unit.stageId, unit.camp, unit.isReserve) = (stage, side, name[^1] == '~');
        Runtime.battle.setUnitStage(id, stage);
        return unit;
    }
}
