/*
 * Runs the campaign on top of Expedition: a start names a floor, and school, enemies, experience
 * and loot are looked up from its row. check() lets a player onto a floor if isOpen() finds the
 * one before it complete, remember() moves progress and best times forward after a battle, and
 * reward() pays out, with a gift if progress rose. Progress, best times and the level of battle
 * rows share one S_INIT message, replaced as a whole; the rule set up in register() derives the
 * progress message for the client from its old and new versions.
 */
using commdef;
using dbc;
using pb_common;
using pb_continuous;
using pb_scenario;
using protocol;
using server.game;
using server.modules.gear;
using server.modules.quests;
using Encounter = pb_kept.Encounter;
using Start = pb_kept.Start;
using S_INIT = pb_scenario.S_INIT;
using S_UPDATE = pb_scenario.S_UPDATE;

namespace server.modules.battles;

/// <summary>The campaign. Its floors have numbers of their own, so a start names one as the place.</summary>
sealed class ScenarioModule(Random random) : Expedition(BATTLE_TYPE.BTL_SCENARIO, random)
{
    /// <summary>
    /// goldForLevel is multiplied by a creep's level in gold(); runeChance is rolled once for each
    /// find that is left in reward().
    /// </summary>
    const int goldForLevel = 40, runeChance = 40;

    protected override int teamSize => DBC.scenarioConstants.battleMonsterMax;
    public override Message endingSeries => S_CONTINUOUS_RESULT.DefaultInstance;

    public override void register(Router router)
    {
        router.on<C_SINGLE_START>((player, request) => begin(player, at(request.BattleId, request.MonsterList), S_SINGLE_START.DefaultInstance));
        router.on<C_CONTINUOUS_START>((player, request) => beginSeries(player, at(request.BattleId, request.MonsterList),
            ContinuousInfo.CreateBuilder().SetScenario(ScenarioInfo.CreateBuilder().SetBattleId(request.BattleId)), request.Count, request.IsBackground,
            S_CONTINUOUS_START.DefaultInstance));
        // Compares the progress before and after a change of S_INIT and tells the first entry that
        // is new. remember() replaces an entry when progress rises, so that one shows up here. If
        // just a best time or the row level changed, the difference is empty, and null means that
        // nothing is sent. `before` may be null, and then every entry counts as new.
        router.tell<S_INIT>(static (_, before, after) => after!.ProgressList.Except(before?.ProgressList ?? []).FirstOrDefault() is { } further
            ? S_UPDATE.CreateBuilder().SetProgress(further).Build() : null);
    }

    /// <summary>The same holds for the whole road.</summary>
    protected override int rowLevel(Player player, int place) => player.get<S_INIT>().MultibattleLevel;

    public override void lengthenRows(Player player, int place, int level)
    {
        // `place` is not used, as one level is kept for the campaign; the progress rule in
        // register() stays silent at this change, so the level is told here.
        player.set(player.get<S_INIT>().ToBuilder().SetMultibattleLevel(level).Build());
        player.tell(S_UPDATE.CreateBuilder().SetMultibattleLevel(level).Build());
    }

    static Start at(int battle, IReadOnlyList<FormationMonster> team) => Start.CreateBuilder().SetId(battle).AddLineup(Formation.lineup(team)).Build();

    public override IEnumerable<Message> initial(Player player)
    {
        yield return player.get<S_INIT>();
    }

    public override Message entering(Fight fight) => S_ENTER_BATTLE.CreateBuilder().SetBattleId(fight.met.Start.Id).AddRangeMonsterTemplate(fight.figures).Build();
    public override Message watching(Fight fight, SpectateCommon whom) =>
        S_ENTER_SPECTATE.CreateBuilder().SetCommon(whom).SetBattleId(fight.met.Start.Id).AddRangeMonsterTemplate(fight.figures).Build();
    public override Message watched(Fight fight) => S_SPECTATE_RESULT.CreateBuilder().SetResult(fight.result).Build();
    public override Message replaying(Fight fight) =>
        S_ENTER_REPLAY.CreateBuilder().SetUserId(fight.met.GetOwn(0).UserId).SetBattleId(fight.met.Start.Id).AddRangeMonsterTemplate(fight.figures).Build();
    public override Message replayed(Fight fight) => S_REPLAY_RESULT.CreateBuilder().SetResult(fight.result).Build();

    protected override Message ending(Start start, ContinuousResult result) => like(S_SINGLE_RESULT.DefaultInstance, result);

    protected override void check(Player player, Start start)
    {
        // The row must be found first, since isOpen() needs it and the later lookups index by the
        // same id without asking.
        if (!DBC.scenarioFloors.TryGetValue(start.Id, out var floor)) throw new Refused(S_SINGLE_START.Types.ERROR_CODE.INVALID_BATTLE_ID);
        if (!isOpen(player, floor)) throw new Refused(S_SINGLE_START.Types.ERROR_CODE.PROGRESS_LIMIT);
        if (player.all<Picking>().count >= DBC.constants.lootCountBattleLimit) throw new Refused(S_SINGLE_START.Types.ERROR_CODE.LOOT_COUNT_FULL);
        // Room for one rune is enough to start, however many the battle may bring.
        if (!new RuneGear().hasRoom(player, 1)) throw new Refused(S_SINGLE_START.Types.ERROR_CODE.RUNE_BAG_FULL);
    }

    /// <summary>Floors open one after the other, difficulties after the last floor, chapters after the normal last floor.</summary>
    static bool isOpen(Player player, ScenarioFloor floor)
    {
        // Built anew from the stored progress at each call, so it cannot fall behind S_INIT.
        var road = new runtime.scenario.Data();
        foreach (var progress in player.get<S_INIT>().ProgressList) road.progresses[progress.ScenarioId] = progress;
        // The chapter must be active in any case. Floor 4 then needs floor 3 of the same
        // difficulty; floor 1 on normal needs nothing more; floor 1 on a higher difficulty needs
        // the last floor of the one below, whose number is the count of the chapter's battles.
        return road.isChapterActive(floor.chapterId)
            && (floor.floor > 1 ? road.isComplete(floor.chapterId, floor.difficulty, floor.floor - 1)
                : floor.difficulty == DIFFICULTY.DIFF_NORMAL || road.isComplete(floor.chapterId, floor.difficulty - 1, DBC.scenarios[floor.chapterId].battles.Length));
    }

    protected override IEnumerable<IEnumerable<Enemy>> waves(Encounter met) => waves(DBC.scenarioEnemies[DBC.scenarioFloors[met.Start.Id].enemyId]);

    /// <summary>Creeps come in all waves; who leads them waits in the last one.</summary>
    public static IEnumerable<IEnumerable<Enemy>> waves(ScenarioEnemy row)
    {
        // Empty slots have template 0 and are dropped, so that the cycling below does not hit
        // gaps.
        var creeps = row.creeps.Where(static enemy => enemy.template != 0).ToArray();
        // Creeps repeat in turn until the wave is full: with two kinds and a count of 3 come the
        // first, the second and the first again. A row with a count above 0 needs at least one
        // creep, or the remainder divides by zero. `counts` must have an entry for each wave up to
        // maxWave.
        return Enumerable.Range(0, row.maxWave).Select(wave => Enumerable.Range(0, row.counts[wave]).Select(i => creeps[i % creeps.Length])
            .Concat(wave == row.maxWave - 1 ? [row.elite, row.boss] : []));
    }

    protected override SCHOOL schoolOf(Start start) => DBC.scenarios[DBC.scenarioFloors[start.Id].chapterId].school;

    protected override int experience(Start start)
    {
        var floor = DBC.scenarioFloors[start.Id];
        // The table has one value per difficulty, indexed by the number of the enum.
        return DBC.scenarios[floor.chapterId].lootExp[(int)floor.difficulty];
    }

    /// <summary>Progress only rises.</summary>
    protected override bool remember(Player player, Start start, int clearMs)
    {
        var floor = DBC.scenarioFloors[start.Id];
        // Counted before progress is looked at, so repeating an old floor counts as well.
        MissionModule.count(player, MISSION_CONDITION.MC_SCENARIO_X_PROGRESS, floor.id);
        var road = player.get<S_INIT>();
        var known = road.ProgressList.FirstOrDefault(progress => progress.ScenarioId == floor.chapterId);
        // Difficulty weighs more than the floor: after floor 7 on normal, floor 5 on normal is not
        // a first, but floor 1 on the next difficulty is. The result also decides on the gift in
        // reward().
        bool isFirst = known == null || (known.Difficulty, known.Floor).CompareTo((floor.difficulty, floor.floor)) < 0;
        var builder = road.ToBuilder();
        if (isFirst)
            builder.ClearProgress().AddRangeProgress(road.ProgressList.Where(progress => progress != known))
                .AddProgress(Progress.CreateBuilder().SetScenarioId(floor.chapterId).SetDifficulty(floor.difficulty).SetFloor(floor.floor));
        // Kept per floor and apart from progress, so a faster run on an old floor still counts.
        var best = road.BestTimeList.FirstOrDefault(time => time.BattleId == floor.id);
        if (best == null || clearMs < best.ClearMs)
            builder.ClearBestTime().AddRangeBestTime(road.BestTimeList.Where(time => time != best))
                .AddBestTime(BestTime.CreateBuilder().SetBattleId(floor.id).SetClearMs(clearMs));
        // Both changes go in with one set, so there is one change of S_INIT for the rule in
        // register() to look at.
        player.set(builder.Build());
        return isFirst;
    }

    /// <summary>
    /// The first creep in the row stands for the whole floor: at level 10 it gives 40 * 10 = 400.
    /// </summary>
    protected override int gold(Start start) => goldForLevel * DBC.scenarioEnemies[DBC.scenarioFloors[start.Id].enemyId].creeps[0].level;

    protected override void reward(Spoils spoils, Start start, bool isFirst)
    {
        var floor = DBC.scenarioFloors[start.Id];
        var (chapter, enemies, rune) = (DBC.scenarios[floor.chapterId], DBC.scenarioEnemies[floor.enemyId], DBC.scenarioRunes[floor.difficulty]);
        // A function and not a value, because each call makes another rune; addBox() is handed the
        // function itself.
        RuneData make() => spoils.rune([chapter.lootRune], rune.minStar, rune.maxStar, rune.quality);
        spoils.addGold(gold(start));
        if (isFirst && DBC.scenarioRewards.GetValueOrDefault(floor.id) is { } gift) give(spoils, gift);
        // Needs both the bonus and room for one more monster; without room the extra drop is left
        // out.
        if (spoils.player.profits(USERBUFF_TYPE.UBT_DROP_ONE_MORE_RAINBOWMON) && spoils.player.hasRoomForMonsters(1)) spoils.addRainbowmons(2, 1);
        int finds = spoils.finds;
        // Bosses leave a box to choose from.
        if (enemies.boss.template != 0)
        {
            spoils.addBox(make);
            // The box uses up one find. With 3 finds, a floor with a boss gives the box and 2
            // rolls for a rune, one without a boss 3 rolls.
            finds--;
        }
        for (; finds > 0; finds--)
            if (spoils.chance(runeChance)) spoils.add(make());
    }

    /// <summary>For the first win on a floor.</summary>
    static void give(Spoils spoils, ScenarioReward reward)
    {
        // A type not listed here, or a fixed rune whose row does not exist, gives nothing and does
        // not throw, so the rest of the reward still goes through.
        switch (reward.type)
        {
            case SCENARIO_FIRST_DROP.SFD_SCROLL:
                spoils.addScrolls(reward.param, reward.count);
                break;
            case SCENARIO_FIRST_DROP.SFD_RAINBOWMON:
                spoils.addRainbowmons(reward.param, reward.count);
                break;
            case SCENARIO_FIRST_DROP.SFD_FIXED_RUNE when DBC.fixedRunes.GetValueOrDefault(reward.param) is { } row:
                spoils.add(row);
                break;
        }
    }
}
