/*
 * Runs raids on top of Expedition: a request becomes a Start with the school as Id, the difficulty
 * as Floor and two lineups, and the overrides supply the checks, fighters, spoils and messages for
 * it. Progress, records, ally focus and row level live together in the player's S_INIT, which is
 * replaced as a whole at each change. Focus, row level and new progress are also told to the
 * client by S_UPDATE. The table lookups by school and difficulty rely on check having accepted the
 * Start.
 */
using commdef;
using dbc;
using pb_common;
using pb_raid;
using protocol;
using server.battle;
using server.game;
using ContinuousInfo = pb_continuous.ContinuousInfo;
using Encounter = pb_kept.Encounter;
using Fault = pb_raid.S_SINGLE_START.Types.ERROR_CODE;
using RaidInfo = pb_continuous.RaidInfo;
using Start = pb_kept.Start;

namespace server.modules.battles;

/// <summary>Raids: one boss with two bodies, and a team before each. It is lost as soon as one of the teams has fallen.</summary>
sealed class RaidModule(Random random) : Expedition(BATTLE_TYPE.BTL_RAID, random)
{
    /// <summary>Of both teams together.</summary>
    protected override int teamSize => DBC.raidConstants.battleMonsterMax;
    /// <summary>
    /// Two lines of lineMonsterMax each. The battle's frontLine comes from the same constant, so
    /// the formation check and the fight agree on how long a line is.
    /// </summary>
    static int places => 2 * DBC.raidConstants.lineMonsterMax;
    public override Message endingSeries => S_CONTINUOUS_RESULT.DefaultInstance;

    public override void register(Router router)
    {
        router.on<C_SINGLE_START>((player, request) => begin(player, at(request), S_SINGLE_START.DefaultInstance));
        // The series request is first turned into a C_SINGLE_START, so that one method, at, builds
        // the Start for both ways of beginning.
        router.on<C_CONTINUOUS_START>((player, request) => beginSeries(player, at(like(C_SINGLE_START.DefaultInstance, request)),
            ContinuousInfo.CreateBuilder().SetRaid(RaidInfo.CreateBuilder().SetSchool(request.School).SetDifficulty(request.Difficulty)), request.Count,
            request.IsBackground, S_CONTINUOUS_START.DefaultInstance));
        router.on<C_SET_ALLY_FOCUS>(focus);
    }

    /// <summary>
    /// Nothing is checked here; the casts take whatever number the client sent. The order of the
    /// lineups matters: the first meets the left body, the second the right one.
    /// </summary>
    static Start at(C_SINGLE_START request) => Start.CreateBuilder().SetId((int)request.School).SetFloor((int)request.Difficulty).SetUseLuckycharm(request.UseLuckycharm)
        .AddLineup(Formation.lineup(request.Monster1List, request.LeaderPosition1)).AddLineup(Formation.lineup(request.Monster2List, request.LeaderPosition2)).Build();

    public override IEnumerable<Message> initial(Player player)
    {
        yield return player.get<S_INIT>();
    }

    /// <summary>
    /// Keeps one focus for each school: the old entry is filtered out before the new one is added.
    /// The answer itself is empty, the new focus travels in the S_UPDATE.
    /// </summary>
    static S_SET_ALLY_FOCUS focus(Player player, C_SET_ALLY_FOCUS request)
    {
        var focus = request.AllyFocus;
        if (!DBC.raids.ContainsKey(focus.School)) throw new Refused(S_SET_ALLY_FOCUS.Types.ErrorCode.INVALID_SCHOOL);
        // A MonsterId of 0 names no monster, so it skips the search and is stored like any other.
        if (focus.MonsterId != 0 && player.all<pb_monster.RawMonster>().find(focus.MonsterId) == null) throw new Refused(S_SET_ALLY_FOCUS.Types.ErrorCode.NO_MONSTER);
        var before = player.get<S_INIT>();
        player.set(before.ToBuilder().ClearAllyFocus().AddRangeAllyFocus(before.AllyFocusList.Where(other => other.School != focus.School)).AddAllyFocus(focus).Build());
        player.tell(S_UPDATE.CreateBuilder().SetAllyFocus(focus).Build());
        return S_SET_ALLY_FOCUS.DefaultInstance;
    }

    /// <summary>
    /// Raids keep a focus for allies only, so the enemy part is always 0. Without an entry for this
    /// school, find gets null.
    /// </summary>
    public override (int enemy, int ally) preferred(Player player, Battle battle, Start start) =>
        (0, find(battle, player.get<S_INIT>().AllyFocusList.FirstOrDefault(focus => (int)focus.School == start.Id)?.MonsterId));

    /// <summary>
    /// The highest difficulty beaten in this school, as remember only replaces it by a higher one;
    /// null if none has been.
    /// </summary>
    static Progress? progress(Player player, int school) => player.get<S_INIT>().ProgressList.FirstOrDefault(progress => (int)progress.School == school);

    protected override void check(Player player, Start start)
    {
        // Has to come first, because the next line indexes raidFloors by school and an unknown one
        // would fail there instead of being refused.
        if (!DBC.raids.ContainsKey((SCHOOL)start.Id)) throw new Refused(Fault.INVALID_SCHOOL);
        if (!DBC.raidFloors[(SCHOOL)start.Id].ContainsKey((DIFFICULTY)start.Floor)) throw new Refused(Fault.INVALID_DIFFICULTY);
        if (start.UseLuckycharm && player.user.Luckycharm < 1) throw new Refused(Fault.NO_LUCKYCHARM);
        if (player.all<Picking>().count >= DBC.constants.lootCountBattleLimit) throw new Refused(Fault.LOOT_COUNT_FULL);
        // Each victory opens one more difficulty: with nothing beaten only 0 is allowed, with 1
        // beaten anything up to 2.
        if (start.Floor > (progress(player, start.Id) is { } cleared ? (int)cleared.Difficulty + 1 : 0)) throw new Refused(Fault.PROGRESS_LIMIT);
    }

    protected override void checkTeam(Player player, Start start)
    {
        // The limit spans both lineups, so their counts are added up: with a teamSize of 6, teams
        // of 4 and 2 may enter, 4 and 3 may not.
        if (start.LineupList.Sum(static team => team.MonsterCount) > teamSize) throw new Refused(Fault.WRONG_FORMATION, FORMATION_ERROR.FE_WRONG_MONSTER_COUNT);
        Formation.check(player, start.LineupList, teamSize, Fault.WRONG_FORMATION, places, once: true);
    }

    static RaidFloor floorOf(Start start) => DBC.raidFloors[(SCHOOL)start.Id][(DIFFICULTY)start.Floor];

    protected override SCHOOL schoolOf(Start start) => (SCHOOL)start.Id;
    /// <summary>
    /// Both bodies form a single wave, side by side.
    /// </summary>
    protected override IEnumerable<IEnumerable<Enemy>> waves(Encounter met) => [[floorOf(met.Start).bossLeft, floorOf(met.Start).bossRight]];
    public override Rules rules(Encounter met) => new() { frontLine = DBC.raidConstants.lineMonsterMax, phases = DBC.raidConstants.phaseHpPcts };

    public override IReadOnlyList<Round> rounds(Encounter met)
    {
        var floor = floorOf(met.Start);
        // The second group keeps the numbers apart: the left body gets 11, the right one 31, where
        // two first groups would both give 11. Muster leaves out enemies without a template, so
        // both bodies must have one or the index below fails.
        var (left, right) = (Muster.enemies([floor.bossLeft]), Muster.enemies([floor.bossRight], group: 2, stage: 2));
        left[0].join(right[0]);
        // All four groups share one round. The stage pairs them: the first team and the left body
        // have 1, the second team and the right body 2.
        return [new([.. Muster.team(met.GetOwn(0), scene), .. Muster.team(met.GetOwn(1), scene, group: 2, stage: 2)], [.. left, .. right])];
    }

    protected override int rowLevel(Player player, int place) => player.get<S_INIT>().MultibattleLevel;

    /// <summary>
    /// The level holds for all schools alike, so place plays no part here or in rowLevel.
    /// </summary>
    public override void lengthenRows(Player player, int place, int level)
    {
        player.set(player.get<S_INIT>().ToBuilder().SetMultibattleLevel(level).Build());
        player.tell(S_UPDATE.CreateBuilder().SetMultibattleLevel(level).Build());
    }

    protected override bool remember(Player player, Start start, int clearMs)
    {
        var (school, difficulty) = ((SCHOOL)start.Id, (DIFFICULTY)start.Floor);
        var before = player.get<S_INIT>();
        var after = before.ToBuilder();
        // True only for a difficulty above the best so far: after 1, beating 2 counts as first,
        // beating 1 or 0 again does not.
        bool isFirst = progress(player, start.Id) is not { } cleared || cleared.Difficulty < difficulty;
        if (isFirst)
        {
            var progress = Progress.CreateBuilder().SetSchool(school).SetDifficulty(difficulty).Build();
            after.ClearProgress().AddRangeProgress(before.ProgressList.Where(other => other.School != school)).AddProgress(progress);
            // Without it the next difficulty would stay shut until the next login.
            player.tell(S_UPDATE.CreateBuilder().SetProgress(progress).Build());
        }
        // One record for each school, replaced only by a strictly shorter time; an equal one
        // leaves the older. If there was none, best is null and the filter below removes nothing.
        var best = before.RecordList.FirstOrDefault(record => record.School == school);
        if (best == null || clearMs < best.ClearMs)
            after.ClearRecord().AddRangeRecord(before.RecordList.Where(other => other != best))
                .AddRecord(RaidRecord.CreateBuilder().SetSchool(school).SetDifficulty(difficulty).SetClearMs(clearMs));
        // Progress and record were gathered in the same builder, so one set stores both.
        player.set(after.Build());
        return isFirst;
    }

    protected override void reward(Spoils spoils, Start start, bool isFirst)
    {
        // Both qualities rise one step with each difficulty: floor 0 gives RQ_RARE and RQ_MAGIC,
        // floor 1 the next above each.
        Stone make() => spoils.stone(STONE_TYPE.STONE_AMPLIFIER, DBC.raids[(SCHOOL)start.Id].drops,
            RUNE_QUALITY.RQ_RARE + start.Floor, RUNE_QUALITY.RQ_MAGIC + start.Floor);
        int finds = spoils.finds;
        // The hardest leaves a box to choose from.
        if ((DIFFICULTY)start.Floor == DIFFICULTY.DIFF_HELL)
        {
            // The box gets the function and not a finished stone, so it can make its own choices.
            // It uses up one find: of 3, a box and 2 single stones remain.
            spoils.addBox(make);
            finds--;
        }
        for (; finds > 0; finds--) spoils.add(make());
    }

    /// <summary>
    /// Only the result is passed on; the raid's message takes nothing else from the series' result.
    /// </summary>
    protected override Message ending(Start start, ContinuousResult result) => S_SINGLE_RESULT.CreateBuilder().SetResult(result.Result).Build();

    /// <summary>
    /// Reverses what at did: Id is read as the school again, Floor as the difficulty. The messages
    /// for spectators and replays do likewise.
    /// </summary>
    public override Message entering(Fight fight) =>
        S_ENTER_BATTLE.CreateBuilder().SetSchool((SCHOOL)fight.met.Start.Id).SetDifficulty((DIFFICULTY)fight.met.Start.Floor)
            .AddRangeMonsterTemplate(fight.figures).Build();
    public override Message watching(Fight fight, SpectateCommon whom) =>
        S_ENTER_SPECTATE.CreateBuilder().SetCommon(whom).SetSchool((SCHOOL)fight.met.Start.Id).SetDifficulty((DIFFICULTY)fight.met.Start.Floor)
            .AddRangeMonsterTemplate(fight.figures).Build();
    public override Message watched(Fight fight) => S_SPECTATE_RESULT.CreateBuilder().SetResult(fight.result).Build();
    /// <summary>
    /// Names the owner of the first team; both teams of a raid come from one request and so from
    /// one player.
    /// </summary>
    public override Message replaying(Fight fight) =>
        S_ENTER_REPLAY.CreateBuilder().SetUserId(fight.met.GetOwn(0).UserId).SetSchool((SCHOOL)fight.met.Start.Id)
            .SetDifficulty((DIFFICULTY)fight.met.Start.Floor).AddRangeMonsterTemplate(fight.figures).Build();
    public override Message replayed(Fight fight) => S_REPLAY_RESULT.CreateBuilder().SetResult(fight.result).Build();
}
