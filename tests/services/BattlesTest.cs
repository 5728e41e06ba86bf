using commdef;
using module;
using module.service;
using protocol;

namespace tests.services;

/// <summary>Battles against the game from the request to the result, with the rules of the local game at the other end.</summary>
public sealed class BattlesTest : IClassFixture<GameTables>, IDisposable
{
    readonly GameLine line;

    public BattlesTest(GameTables tables)
    {
        _ = tables;
        line = new GameLine().logIn();
        foreach (string name in (string[])[BattleNotification.SHOW_RESULT, GameEvent.DUPLICATE_BATTLE]) line.hear(name);
        line.hear(GameEvent.ENTER_BATTLE_FAILED, 1);
        Probe.used = null;
        sys.context!.instantiateActor(typeof(Probe), null);
    }

    public void Dispose() => line.Dispose();

    /// <summary>Asks the services as windows do.</summary>
    sealed class Probe : HandlerBase
    {
        public static Probe? used;
        [Inject] public readonly ScenarioService scenario = null!;
        [Inject] public readonly DungeonService dungeon = null!;
        [Inject] public readonly WalkthroughService walkthrough = null!;
        public override void start() => used = this;
    }

    static Probe ask => Probe.used!;

    static void chooseTeam(BATTLE_SCENE scene)
    {
        int[] team = Setting.formation.getFormation(scene).monsters;
        foreach (var (i, monster) in Runtime.monster.bag.Take(team.Length).Index()) team[i] = monster.id;
    }

    [Fact]
    public void a_stage_of_the_story_is_fought_from_the_request_to_the_result()
    {
        chooseTeam(BATTLE_SCENE.SCENARIO);
        start(101);
        var battle = Runtime.battle;
        Assert.Equal((BATTLE_TYPE.BTL_SCENARIO, 101, Runtime.user.id, DBC.scenarioEnemies[DBC.scenarioFloors[101].enemyId].maxWave),
            (battle.info.battleType, battle.info.scenarioFloorId, battle.myUserId, battle.stageMax));
        Assert.NotEqual(0, battle.id);
        start(101);
        Assert.Equal([GameEvent.DUPLICATE_BATTLE], line.heard());

        sys.dispatch(BattleEvent.ABANDON);
        line.answer<pb_battle.C_GIVE_UP>();
        Assert.Equal([BATTLE_RESULT.BR_LOSE], battle.results!.Select(static one => one.result));
        // The bottle is told of only when something went into it.
        Assert.Equal([.. Runtime.monster.bag.Take(3).Select(static monster => (monster.templateId, false))],
            battle.usingMonsters!.Select(static monster => (monster.templateId, monster.isBottle)));
        Assert.Equal([BattleNotification.SHOW_RESULT], line.heard());
        Assert.True(View.isOpen(WINDOW_ID.RESULT));

        void start(int floor)
        {
            ask.scenario.singleStart(floor);
            line.answer<pb_scenario.C_SINGLE_START>();
        }
    }

    [Fact]
    public void a_battle_that_does_not_come_frees_the_screen_and_tells_why()
    {
        ask.scenario.singleStart(101);
        line.answer<pb_scenario.C_SINGLE_START>();
        chooseTeam(BATTLE_SCENE.SCENARIO);
        ask.scenario.singleStart(102);
        line.answer<pb_scenario.C_SINGLE_START>();
        const int result = 1 << 3, unknown = 99;
        line.push(op.OPCODE.SCENARIO_S_SINGLE_START, result, unknown);
        line.push(pb_scenario.S_ENTER_BATTLE.CreateBuilder().SetBattleId(-1).Build());
        Assert.Equal(["FE_WRONG_MONSTER_COUNT", "PROGRESS_LIMIT", "WRONG_OPERATE", "WRONG_OPERATE"], line.heard().Select(static name => name.Split(' ')[1]));
        Assert.Single(line.errors);
        line.errors.Clear();
    }

    [Fact]
    public void a_battle_goes_on_when_there_is_nothing_to_give_up()
    {
        line.hear(GameEvent.PROMPT, 1);
        line.hear(BattleNotification.RESUME);
        sys.dispatch(BattleEvent.ABANDON);
        line.answer<pb_battle.C_GIVE_UP>();
        Assert.Equal([BattleNotification.RESUME], line.heard());
    }

    /// <summary>Three floors are to be won; the second is lost, or the player wants to stop there.</summary>
    [Theory]
    [InlineData(BATTLE_RESULT.BR_LOSE, false)]
    [InlineData(BATTLE_RESULT.BR_WIN, true)]
    public void the_tower_is_climbed_until_a_battle_is_lost_or_the_player_stops(BATTLE_RESULT second, bool stops)
    {
        chooseTeam(BATTLE_SCENE.TOWER);
        Runtime.tower.repeatInfo = new() { currentFloor = 1, targetFloor = 3 };
        line.push(entering(1));
        Assert.True(Runtime.battle is { isAuto: true, isForceAuto: true });
        line.push(ended(BATTLE_RESULT.BR_WIN));
        Assert.False(View.isOpen(WINDOW_ID.RESULT));
        line.run(1.1);
        Assert.Equal(2, line.read<pb_tower.C_FIGHT>().Floor);

        Runtime.tower.repeatInfo.stopReserved = stops;
        line.push(entering(2), ended(second));
        Assert.True(View.isOpen(WINDOW_ID.RESULT));
        Assert.Equal([(BATTLE_RESULT.BR_WIN, 1), (second, 2)], Runtime.battle.results!.Select(static one => (one.result, one.number)));

        // A duel may have closed them early. The next refused battle has nothing to do with them.
        View.close(WINDOW_ID.RESULT);
        ask.scenario.singleStart(102);
        line.answer<pb_scenario.C_SINGLE_START>();
        Assert.False(View.isOpen(WINDOW_ID.RESULT));

        static Message entering(int floor) => pb_tower.S_ENTER_BATTLE.CreateBuilder().SetFloor(floor).Build();
        static Message ended(BATTLE_RESULT result) => pb_tower.S_BATTLE_RESULT.CreateBuilder().SetResult(pb_common.BattleResult.CreateBuilder().SetResult(result)).Build();
    }

    /// <summary>A card saves energy, and what is left is just enough for the next floor.</summary>
    [Fact]
    public void the_climb_goes_on_as_long_as_the_player_can_pay()
    {
        chooseTeam(BATTLE_SCENE.TOWER);
        Runtime.tower.repeatInfo = new() { currentFloor = 1, targetFloor = 3 };
        line.push(pb_tower.S_ENTER_BATTLE.CreateBuilder().SetFloor(1).Build());
        int card = DBC.userbuffs.Values.First(static row => row.type == USERBUFF_TYPE.UBT_ENEGY_REDUCE).id;
        Runtime.user.buffCenter.update(pb_user.Userbuff.CreateBuilder().SetId(card).SetValue(20).SetEndTime(Runtime.time.utc + 60).Build());
        Runtime.user.decienergy = BattleHelper.getDecienergyCost(Setting.formation.getFormation(BATTLE_SCENE.TOWER).monsters, BATTLE_TYPE.BTL_TOWER);
        line.push(pb_tower.S_BATTLE_RESULT.CreateBuilder().SetResult(pb_common.BattleResult.CreateBuilder().SetResult(BATTLE_RESULT.BR_WIN)).Build());
        Assert.Equal(2, Runtime.tower.repeatInfo?.currentFloor);
    }

    /// <summary>Somebody's invitation was accepted between two floors.</summary>
    [Fact]
    public void a_duel_ends_the_climb()
    {
        chooseTeam(BATTLE_SCENE.TOWER);
        Runtime.tower.repeatInfo = new() { currentFloor = 1, targetFloor = 3 };
        line.push(pb_tower.S_ENTER_BATTLE.CreateBuilder().SetFloor(1).Build(),
            pb_tower.S_BATTLE_RESULT.CreateBuilder().SetResult(pb_common.BattleResult.CreateBuilder().SetResult(BATTLE_RESULT.BR_WIN)).Build());
        Runtime.rta = new() { match = new() };
        line.run(1.1);
        Assert.False(View.isOpen(WINDOW_ID.WORLDMAP));
    }

    /// <summary>The dungeon shows what the team was before all battles, the story what it was before the last.</summary>
    [Fact]
    public void battles_in_a_row_end_with_all_their_results()
    {
        Message[] row =
        [
            pb_continuous.S_START.CreateBuilder().SetInfo(pb_continuous.ContinuousInfo.CreateBuilder().SetMaxCount(3)
                .SetDungeon(pb_continuous.DungeonInfo.CreateBuilder().SetType(DUNGEON_TYPE.DUNG_GIANT).SetFloor(1))).Build(),
            .. Enumerable.Range(0, 3).Select(static level => pb_continuous.S_RESULT.CreateBuilder().SetResult(result(level)).Build())
        ];
        line.push([.. row, pb_dungeon.S_CONTINUOUS_RESULT.DefaultInstance]);
        Assert.Equal((3, 1), (Runtime.battle.results!.Length, Runtime.battle.usingMonsters!.Single().level));
        line.push([.. row, pb_scenario.S_CONTINUOUS_RESULT.DefaultInstance]);
        Assert.Equal((3, 2), (Runtime.battle.results.Length, Runtime.battle.usingMonsters!.Single().level));
        Assert.Equal((false, 0), (Runtime.continuous.isRunning, Runtime.continuous.results.Count));

        // The first battle tells nothing about the team.
        static pb_common.ContinuousResult result(int level)
        {
            var result = pb_common.ContinuousResult.CreateBuilder().SetResult(pb_common.BattleResult.CreateBuilder().SetResult(BATTLE_RESULT.BR_WIN));
            return (level == 0 ? result : result.AddBeforeMonster(pb_common.ResultMonster.CreateBuilder().SetTemplateId(101).SetLevel(level))).Build();
        }
    }

    /// <summary>The line broke, and the player comes back.</summary>
    [Fact]
    public void the_damage_to_a_rift_boss_counts_from_before_a_break()
    {
        line.push(pb_rift.S_ENTER_BATTLE.CreateBuilder().SetBossTemplate(DBC.rifts.Keys.First()).SetRecoverDamage(pb_rift.DamageRecord.CreateBuilder()
            .AddUnitDamage(pb_rift.UnitDamage.CreateBuilder().SetUnitId(1).SetDamage(700)).SetGameplayDamage(50)).Build());
        Assert.True(Runtime.battle.damageRecount);
        Assert.Equal((750, 700), (Runtime.recount!.current.total.damage, Runtime.recount.current.getData(1).damage));
    }

    [Fact]
    public void monsters_that_fight_behind_the_screen_are_marked()
    {
        int id = Runtime.monster.bag[0].id;
        line.push(pb_continuous.S_START.CreateBuilder().SetInfo(pb_continuous.ContinuousInfo.CreateBuilder().SetIsBackground(true).AddUsingMonster(id).AddUsingMonster(-1)
            .SetScenario(pb_continuous.ScenarioInfo.CreateBuilder().SetBattleId(101))).Build());
        Assert.Equal([id], Runtime.monster.bag.Where(static monster => monster.inBattle).Select(static monster => monster.id));
        line.push(pb_continuous.S_UPDATE.CreateBuilder().SetIsBackground(false).Build());
        Assert.DoesNotContain(Runtime.monster.bag, static monster => monster.inBattle);
    }

    [Fact]
    public void who_asks_again_how_others_won_sees_the_same_list()
    {
        line.hear(WalkthroughNotification.RETRIEVED_RIFT, 1);
        int boss = DBC.rifts.Keys.First();
        ask.walkthrough.queryRiftDamage(boss);
        Assert.Equal(boss, line.read<pb_walkthr.C_LIST_RIFT_DAMAGE>().BossId);
        line.push(pb_walkthr.S_LIST_RIFT_DAMAGE.CreateBuilder().SetBossId(boss).AddRiftSummary(pb_walkthr.RiftSummary.CreateBuilder().SetId(5).SetBestDamage(900)).Build());
        ask.walkthrough.queryRiftDamage(boss);
        Assert.Equal(2, line.heard().Length);
        Assert.Equal([5], Runtime.walkthrough.riftDamage[boss].records);

        // Ranked by something else it is another list.
        ask.walkthrough.queryRiftPass(boss);
        line.read<pb_walkthr.C_LIST_RIFT_PASS>();
        ask.walkthrough.queryDungeonFast(DUNGEON_TYPE.DUNG_GIANT, pb_walkthr.DUNGEON_MODE.DM_NORMAL, 3);
        Assert.False(line.read<pb_walkthr.C_LIST_DUNGEON_FAST>().HasHeroicOption);
    }
}
