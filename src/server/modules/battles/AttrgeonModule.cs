using commdef;
using pb_attrgeon;
using pb_common;
using protocol;
using server.game;
using server.modules.quests;
using AttrgeonInfo = pb_continuous.AttrgeonInfo;
using ContinuousInfo = pb_continuous.ContinuousInfo;
using Like = pb_religeon;
using Start = pb_kept.Start;

namespace server.modules.battles;

/// <summary>
/// The grottoes of the schools, where essences are found. Only monsters of the same school may enter. Each grotto has its day,
/// from Monday to Friday; on other days all are open.
/// </summary>
sealed class AttrgeonModule(Random random) : Depths(BATTLE_TYPE.BTL_ATTRGEON, random)
{
    protected override int teamSize => DBC.attrgeonConstants.battleMonsterMax;
    protected override int stages => dbc.AttrgeonFloor.stages;
    protected override int bossSkill => DBC.attrgeonConstants.bossExtraSpell;
    public override Message endingSeries => S_CONTINUOUS_RESULT.DefaultInstance;

    public override void register(Router router)
    {
        router.on<C_SINGLE_START>((player, request) => begin(player, at((int)request.School, request.Floor, request.MonsterList), S_SINGLE_START.DefaultInstance));
        router.on<C_CONTINUOUS_START>((player, request) => beginSeries(player, at((int)request.School, request.Floor, request.MonsterList),
            ContinuousInfo.CreateBuilder().SetAttrgeon(AttrgeonInfo.CreateBuilder().SetSchool(request.School).SetFloor(request.Floor)), request.Count,
            request.IsBackground, S_CONTINUOUS_START.DefaultInstance));
        router.on<C_SET_ENEMY_FOCUS>((player, request) =>
            focus(player, Like.EnemyFocus.CreateBuilder().SetId((int)request.EnemyFocus.School).AddRangeBossFocus(request.EnemyFocus.BossFocusList).Build(),
                S_SET_ENEMY_FOCUS.DefaultInstance));
        router.on<C_SET_ALLY_FOCUS>((player, request) => focus(player, like(Like.AllyFocus.DefaultInstance, request.AllyFocus), S_SET_ALLY_FOCUS.DefaultInstance));
        router.tell<Schedule>(static (_, before, after) => before == null || after == null ? null : S_UPDATE.CreateBuilder().SetSchedule(after).Build());
    }

    public override void arrive(Player player) => tick(player);

    public override IEnumerable<Message> initial(Player player)
    {
        var known = this.known(player);
        yield return S_INIT.CreateBuilder()
            .AddRangeProgress(known.ProgressList.Select(static progress => like(Progress.DefaultInstance, progress)))
            .AddRangeBestTime(known.BestTimeList.Select(static time => like(BestTime.DefaultInstance, time)))
            .AddRangeSchedule(player.all<Schedule>().Select(static schedule => schedule.Value))
            .SetMultibattleLevel(rowLevel(player, 0))
            .AddRangeEnemyFocus(known.EnemyFocusList.Select(told))
            .AddRangeAllyFocus(known.AllyFocusList.Select(static focus => like(AllyFocus.DefaultInstance, focus))).Build();
    }

    static EnemyFocus told(Like.EnemyFocus focus) => EnemyFocus.CreateBuilder().SetSchool((SCHOOL)focus.Id).AddRangeBossFocus(focus.BossFocusList).Build();

    protected override Message update(Like.Progress progress) => S_UPDATE.CreateBuilder().SetProgress(like(Progress.DefaultInstance, progress)).Build();
    protected override Message update(Like.EnemyFocus focus) => S_UPDATE.CreateBuilder().SetEnemyFocus(told(focus)).Build();
    protected override Message update(Like.MultibattleLevel level) => S_UPDATE.CreateBuilder().SetMultibattleLevel(level.Level).Build();
    protected override Message update(Like.AllyFocus focus) => S_UPDATE.CreateBuilder().SetAllyFocus(like(AllyFocus.DefaultInstance, focus)).Build();

    /// <summary>The client counts down to these moments and then waits to be told the next ones.</summary>
    public override void tick(Player player)
    {
        foreach (var school in DBC.attrgeons.Keys)
        {
            var (opens, closes) = opening(school, Now.today);
            var schedule = Schedule.CreateBuilder().SetSchool(school);
            player.all<Schedule>().put((int)school, opens > Now.today ? schedule.SetOpenUtc(Now.at(opens)).Build() : schedule.SetCloseUtc(Now.at(closes)).Build());
        }
    }

    /// <summary>From when until when a grotto is open, today or next.</summary>
    public static (DateTime opens, DateTime closes) opening(SCHOOL school, DateTime today)
    {
        bool isOpen(DateTime day) => day.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday || (int)day.DayOfWeek == (int)school;
        var opens = today;
        while (!isOpen(opens)) opens = opens.AddDays(1);
        var closes = opens;
        while (isOpen(closes)) closes = closes.AddDays(1);
        return (opens, closes);
    }

    protected override int[]? enemies(int place, int floor) => DBC.attrgeonFloors.GetValueOrDefault((SCHOOL)place)?.GetValueOrDefault(floor)?.enemyIds;

    public override Message entering(Fight fight) =>
        S_ENTER_BATTLE.CreateBuilder().SetSchool((SCHOOL)fight.met.Start.Id).SetFloor(fight.met.Start.Floor).AddRangeMonsterTemplate(fight.figures).Build();
    public override Message watching(Fight fight, SpectateCommon whom) =>
        S_ENTER_SPECTATE.CreateBuilder().SetCommon(whom).SetSchool((SCHOOL)fight.met.Start.Id).SetFloor(fight.met.Start.Floor)
            .AddRangeMonsterTemplate(fight.figures).Build();
    public override Message watched(Fight fight) => S_SPECTATE_RESULT.CreateBuilder().SetResult(fight.result).Build();
    public override Message replaying(Fight fight) =>
        S_ENTER_REPLAY.CreateBuilder().SetUserId(fight.met.GetOwn(0).UserId).SetSchool((SCHOOL)fight.met.Start.Id).SetFloor(fight.met.Start.Floor)
            .AddRangeMonsterTemplate(fight.figures).Build();
    public override Message replayed(Fight fight) => S_REPLAY_RESULT.CreateBuilder().SetResult(fight.result).Build();

    protected override SCHOOL schoolOf(Start start) => (SCHOOL)start.Id;
    protected override Message ending(Start start, ContinuousResult result) => like(S_SINGLE_RESULT.DefaultInstance, result);

    protected override void check(Player player, Start start)
    {
        base.check(player, start);
        if (opening((SCHOOL)start.Id, Now.today).opens > Now.today) throw new Refused(S_SINGLE_START.Types.ErrorCode.WRONG_DAY);
        if (start.LineupList.Any(lineup => Formation.team(player,
            lineup).MemberList.Any(member => DBC.monsters[member.Monster.Base.Template].school != (SCHOOL)start.Id)))
            throw new Refused(S_SINGLE_START.Types.ErrorCode.WRONG_MONSTER_SCHOOL);
    }

    /// <summary>The same holds for all of them.</summary>
    protected override int rowLevel(Player player, int place) => base.rowLevel(player, 0);

    protected override bool remember(Player player, Start start, int clearMs)
    {
        WeeklyModule.count(player, WEEKLY_QUEST_CONDITION.WQC_ATTRGEON_CLEAR_TIMES, start.Id);
        return base.remember(player, start, clearMs);
    }

    /// <summary>Small ones everywhere, the larger ones further down.</summary>
    protected override void reward(Spoils spoils, Start start, bool isFirst)
    {
        base.reward(spoils, start, isFirst);
        int[] essences = DBC.attrgeons[(SCHOOL)start.Id].lootEssenceId;
        int floors = DBC.attrgeonFloors[(SCHOOL)start.Id].Count, finds = spoils.finds;
        for (int size = 0; size < essences.Length; size++)
            if (start.Floor - size * floors / essences.Length is > 0 and var count)
                spoils.addEssences(essences[size], count * finds + (size == 0 && spoils.player.profits(USERBUFF_TYPE.UBT_DROP_ONE_MORE_ESSENCE_IN_X_ATTRGEON, start.Id) ? 1 : 0));
    }
}
