using commdef;
using dbc;
using pb_religeon;
using protocol;
using server.battle;
using server.game;
using static pb_religeon.S_SINGLE_START.Types;
using Encounter = pb_kept.Encounter;
using MultibattleLevel = pb_religeon.MultibattleLevel;
using Start = pb_kept.Start;

namespace server.modules.battles;

/// <summary>
/// Places with floors, one below the other, to which players come back for what is found there. What is remembered of them is
/// alike in the three kinds too, so it is kept in the records of one of them.
/// </summary>
abstract class Depths(BATTLE_TYPE kind, Random random) : Expedition(kind, random)
{
    const int goldForLevel = 20, midbossStage = 2;

    /// <summary>The boss waits in the last one.</summary>
    protected abstract int stages { get; }

    /// <summary>Null if there is no such floor.</summary>
    protected abstract int[]? enemies(int place, int floor);

    protected abstract Message update(Progress progress);
    protected abstract Message update(EnemyFocus focus);
    protected abstract Message update(AllyFocus focus);
    protected abstract Message update(MultibattleLevel level);

    protected static Start at(int place, int floor, IReadOnlyList<pb_common.FormationMonster> team, bool useLuckycharm = false) =>
        Start.CreateBuilder().SetId(place).SetFloor(floor).AddLineup(Formation.lineup(team)).SetUseLuckycharm(useLuckycharm).Build();

    public static S_INIT known(Player player, BATTLE_TYPE kind) => player.all<S_INIT>().find((int)kind) ?? S_INIT.DefaultInstance;

    /// <summary>Without orders that are not offered any more: the player could neither see them nor take them back.</summary>
    protected S_INIT known(Player player)
    {
        var kept = known(player, kind);
        var offered = DBC.attackOrders[kind];
        return kept.ToBuilder().ClearEnemyFocus().AddRangeEnemyFocus(kept.EnemyFocusList.Select(focus => EnemyFocus.CreateBuilder().SetId(focus.Id)
            .AddRangeMidbossFocus(focus.MidbossFocusList.Where(offered.minioptions.Contains))
            .AddRangeBossFocus(focus.BossFocusList.Where(offered.options.Contains)).Build())).Build();
    }

    void know(Player player, S_INIT.Builder builder) => player.all<S_INIT>().put((int)kind, builder.Build());

    protected override void check(Player player, Start start)
    {
        if (start.UseLuckycharm && player.user.Luckycharm < 1) throw new Refused(ErrorCode.NO_LUCKYCHARM);
        if (enemies(start.Id, start.Floor) == null) throw new Refused(ErrorCode.INVALID_RELIGEON);
        if (start.Floor > cleared(player, start.Id) + 1) throw new Refused(ErrorCode.PROGRESS_LIMIT);
    }

    protected int cleared(Player player, int place) => known(player).ProgressList.FirstOrDefault(progress => progress.Id == place)?.Floor ?? 0;

    /// <summary>The last group is the boss with his wards. Before it come the others in turn.</summary>
    protected override IEnumerable<IEnumerable<Enemy>> waves(Encounter met)
    {
        int[] groups = enemies(met.Start.Id, met.Start.Floor)!;
        return Enumerable.Range(1, stages).Select(stage => DBC.dungeonEnemies[stage == stages ? groups[^1]
            : groups[(stage - 1) % Math.Max(1, groups.Length - 1)]].getList().Select(equip));
    }

    /// <summary>What bosses know here besides their own skills. They are the same in several kinds of places, so their rows cannot tell.</summary>
    protected abstract int bossSkill { get; }

    Enemy equip(Enemy enemy) => enemy.type != UNIT_TYPE.UNIT_BOSS ? enemy
        : new() { template = enemy.template, star = enemy.star, level = enemy.level, type = enemy.type, bossExtraSpell = bossSkill };

    protected override bool remember(Player player, Start start, int clearMs)
    {
        var before = known(player);
        var after = before.ToBuilder();
        bool isFirst = start.Floor > cleared(player, start.Id);
        if (isFirst)
        {
            var progress = Progress.CreateBuilder().SetId(start.Id).SetFloor(start.Floor).Build();
            after.ClearProgress().AddRangeProgress(before.ProgressList.Where(other => other.Id != start.Id)).AddProgress(progress);
            player.tell(update(progress));
        }
        var best = before.BestTimeList.FirstOrDefault(time => (time.Id, time.Floor) == (start.Id, start.Floor));
        if (best == null || clearMs < best.ClearMs)
            after.ClearBestTime().AddRangeBestTime(before.BestTimeList.Where(time => time != best))
                .AddBestTime(BestTime.CreateBuilder().SetId(start.Id).SetFloor(start.Floor).SetClearMs(clearMs));
        know(player, after);
        return isFirst;
    }

    protected override int gold(Start start) => goldForLevel * DBC.dungeonEnemies[enemies(start.Id, start.Floor)![^1]].boss.level;

    protected override void reward(Spoils spoils, Start start, bool isFirst) => spoils.addGold(gold(start));

    protected override int rowLevel(Player player, int place) => known(player).MultibattleLevelList.FirstOrDefault(row => row.Id == place)?.Level ?? 0;

    public override void lengthenRows(Player player, int place, int level)
    {
        var row = MultibattleLevel.CreateBuilder().SetId(place).SetLevel(level).Build();
        var before = known(player);
        know(player, before.ToBuilder().ClearMultibattleLevel().AddRangeMultibattleLevel(before.MultibattleLevelList.Where(other => other.Id != place))
            .AddMultibattleLevel(row));
        player.tell(update(row));
    }

    public override (int enemy, int ally) preferred(Player player, Battle battle, Start start)
    {
        var known = this.known(player);
        var focus = known.EnemyFocusList.FirstOrDefault(focus => focus.Id == start.Id);
        var standing = battle.standing.Where(static fighter => !fighter.isAway).ToList();
        var orders = battle.waveCount == stages ? focus?.BossFocusList : battle.waveCount == midbossStage ? focus?.MidbossFocusList : null;
        return ((orders ?? []).Select(order => standing.Find(fighter => fighter.camp == 2 && isMeant(fighter, order))).FirstOrDefault(static found => found != null)?.id ?? 0,
            find(battle, known.AllyFocusList.FirstOrDefault(focus => focus.Id == start.Id)?.MonsterId));
    }

    /// <summary>Wards go by their places: who climbs out where one has fallen takes only his place, not his name.</summary>
    static bool isMeant(Fighter fighter, FOCUS_TARGET_TYPE order) => order switch
    {
        FOCUS_TARGET_TYPE.FTT_BOSS or FOCUS_TARGET_TYPE.FTT_MID_BOSS => fighter.type == UNIT_TYPE.UNIT_BOSS,
        FOCUS_TARGET_TYPE.FTT_WARD_LEFT => fighter is { type: UNIT_TYPE.UNIT_WARD, position: 2 },
        FOCUS_TARGET_TYPE.FTT_WARD_RIGHT => fighter is { type: UNIT_TYPE.UNIT_WARD, position: 3 },
        FOCUS_TARGET_TYPE.FTT_CREEP => fighter.type == UNIT_TYPE.UNIT_NORMAL,
        _ => false
    };

    /// <summary>Whom automatic play attacks there.</summary>
    protected T focus<T>(Player player, EnemyFocus focus, T answer) where T : Message
    {
        if (enemies(focus.Id, 1) == null) throw new Refused(S_SET_ENEMY_FOCUS.Types.ErrorCode.INVALID_SCHOOL);
        var whole = EnemyFocus.CreateBuilder().SetId(focus.Id).AddRangeMidbossFocus(focus.MidbossFocusList.Distinct())
            .AddRangeBossFocus(focus.BossFocusList.Distinct()).Build();
        var before = known(player);
        know(player, before.ToBuilder().ClearEnemyFocus().AddRangeEnemyFocus(before.EnemyFocusList.Where(other => other.Id != focus.Id)).AddEnemyFocus(whole));
        player.tell(update(whole));
        return answer;
    }

    /// <summary>Whom it helps.</summary>
    protected T focus<T>(Player player, AllyFocus focus, T answer) where T : Message
    {
        if (enemies(focus.Id, 1) == null) throw new Refused(S_SET_ALLY_FOCUS.Types.ErrorCode.INVALID_SCHOOL);
        if (focus.MonsterId != 0 && player.all<pb_monster.RawMonster>().find(focus.MonsterId) == null) throw new Refused(S_SET_ALLY_FOCUS.Types.ErrorCode.NO_MONSTER);
        var before = known(player);
        know(player, before.ToBuilder().ClearAllyFocus().AddRangeAllyFocus(before.AllyFocusList.Where(other => other.Id != focus.Id)).AddAllyFocus(focus));
        player.tell(update(focus));
        return answer;
    }
}
