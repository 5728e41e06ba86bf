/*
 * Runs the shrines on top of Depths: requests become a Start of shrine, floor, lineup and charm,
 * and the overrides supply enemies, extra entry conditions, relic rewards and this venue's own
 * messages. Changes to progress, focus and row level are only wrapped here into S_UPDATE. The
 * reward reads its tables by shrine and floor without looking whether they exist, so the Start
 * must be a valid one by then.
 */
using commdef;
using pb_common;
using pb_religeon;
using protocol;
using server.game;
using server.modules.gear;
using ContinuousInfo = pb_continuous.ContinuousInfo;
using ReligeonInfo = pb_continuous.ReligeonInfo;
using Start = pb_kept.Start;

namespace server.modules.battles;

/// <summary>The shrines, where relics are found.</summary>
sealed class ReligeonModule(Random random) : Depths(BATTLE_TYPE.BTL_RELIGEON, random)
{
    /// <summary>In percent, for each thing in the box on the last floor: about every tenth box has one of which there is no other.</summary>
    const int uniqueChance = 3;

    protected override int teamSize => DBC.religeonConstants.battleMonsterMax;
    protected override int stages => dbc.ReligeonFloor.stages;
    protected override int bossSkill => DBC.religeonConstants.bossExtraSpell;
    public override Message endingSeries => S_CONTINUOUS_RESULT.DefaultInstance;

    public override void register(Router router)
    {
        router.on<C_SINGLE_START>((player, request) => begin(player, at(request.Id, request.Floor, request.MonsterList, request.UseLuckycharm),
            S_SINGLE_START.DefaultInstance));
        // Shrine and floor go in twice: in the Start for the battles, and in the ContinuousInfo
        // that describes the series.
        router.on<C_CONTINUOUS_START>((player, request) => beginSeries(player, at(request.Id, request.Floor, request.MonsterList, request.UseLuckycharm),
            ContinuousInfo.CreateBuilder().SetReligeon(ReligeonInfo.CreateBuilder().SetId(request.Id).SetFloor(request.Floor)), request.Count,
            request.IsBackground, S_CONTINUOUS_START.DefaultInstance));
        router.on<C_SET_ENEMY_FOCUS>((player, request) => focus(player, request.EnemyFocus, S_SET_ENEMY_FOCUS.DefaultInstance));
        router.on<C_SET_ALLY_FOCUS>((player, request) => focus(player, request.AllyFocus, S_SET_ALLY_FOCUS.DefaultInstance));
    }

    public override IEnumerable<Message> initial(Player player)
    {
        yield return known(player);
    }

    /// <summary>
    /// Each overload fills just one field of S_UPDATE, so the client learns of that change alone.
    /// </summary>
    protected override Message update(Progress progress) => S_UPDATE.CreateBuilder().SetProgress(progress).Build();
    protected override Message update(EnemyFocus focus) => S_UPDATE.CreateBuilder().SetEnemyFocus(focus).Build();
    protected override Message update(MultibattleLevel level) => S_UPDATE.CreateBuilder().SetMultibattleLevel(level).Build();
    protected override Message update(AllyFocus focus) => S_UPDATE.CreateBuilder().SetAllyFocus(focus).Build();

    /// <summary>
    /// Null for an unknown shrine as well as for an unknown floor, instead of an exception.
    /// </summary>
    protected override int[]? enemies(int place, int floor) => DBC.religeonFloors.GetValueOrDefault(place)?.GetValueOrDefault(floor)?.enemyIds;

    public override Message entering(Fight fight) =>
        S_ENTER_BATTLE.CreateBuilder().SetId(fight.met.Start.Id).SetFloor(fight.met.Start.Floor).AddRangeMonsterTemplate(fight.figures).Build();
    public override Message watching(Fight fight, SpectateCommon whom) =>
        S_ENTER_SPECTATE.CreateBuilder().SetCommon(whom).SetId(fight.met.Start.Id).SetFloor(fight.met.Start.Floor).AddRangeMonsterTemplate(fight.figures)
            .Build();
    public override Message watched(Fight fight) => S_SPECTATE_RESULT.CreateBuilder().SetResult(fight.result).Build();
    public override Message replaying(Fight fight) =>
        S_ENTER_REPLAY.CreateBuilder().SetUserId(fight.met.GetOwn(0).UserId).SetId(fight.met.Start.Id).SetFloor(fight.met.Start.Floor)
            .AddRangeMonsterTemplate(fight.figures).Build();
    public override Message replayed(Fight fight) => S_REPLAY_RESULT.CreateBuilder().SetResult(fight.result).Build();

    /// <summary>
    /// Copied over by like, where the raid picks out the single field that it needs.
    /// </summary>
    protected override Message ending(Start start, ContinuousResult result) => like(S_SINGLE_RESULT.DefaultInstance, result);

    /// <summary>
    /// The base rules speak first, so their refusals come before the two about loot and bag. Room
    /// for one relic is enough to enter.
    /// </summary>
    protected override void check(Player player, Start start)
    {
        base.check(player, start);
        if (player.all<Picking>().count >= DBC.constants.lootCountBattleLimit) throw new Refused(S_SINGLE_START.Types.ErrorCode.LOOT_COUNT_FULL);
        if (!new RelicGear().hasRoom(player, 1)) throw new Refused(S_SINGLE_START.Types.ErrorCode.RELIC_BAG_FULL);
    }

    protected override SCHOOL schoolOf(Start start) => DBC.religeons[start.Id].school;

    /// <summary>The best qualities lie on the last floors.</summary>
    protected override void reward(Spoils spoils, Start start, bool isFirst)
    {
        base.reward(spoils, start, isFirst);
        int[] categories = DBC.religeons[start.Id].lootRelicCategory;
        // Multiplied before dividing, as whole numbers would otherwise lose nearly everything. If
        // the highest quality were 5 and there were 10 floors, floor 1 would give 0, floor 4 would
        // give 2 and floor 10 the full 5.
        int best = start.Floor * (int)DBC.relicQualities.Keys.Max() / DBC.religeonFloors[start.Id].Count;
        // Unique relics and common ones never mix in one list, so a unique one can only come by
        // way of the box. Both kinds must belong to the shrine's categories.
        int[] relics(bool isUnique) =>
            [.. DBC.relics.Values.Where(relic => relic.isUnique == isUnique && categories.Contains(relic.category)).Select(static relic => relic.id)];
        RelicData make() => spoils.relic(relics(isUnique: false), (RUNE_QUALITY)best);
        int finds = spoils.finds;
        // Whoever stands on the last floor may choose.
        if (start.Floor == DBC.religeonFloors[start.Id].Count)
        {
            // The chance is rolled within the function, so anew each time the box calls it. A
            // unique relic is asked for with RQ_EPIC as a further bound; otherwise the box gets
            // what a single find would be.
            spoils.addBox(() => spoils.chance(uniqueChance) ? spoils.relic(relics(isUnique: true), (RUNE_QUALITY)best, RUNE_QUALITY.RQ_EPIC) : make());
            // The box takes the place of one find. Should there have been none, the count falls to
            // -1 and the loop below does not run.
            finds--;
        }
        for (; finds > 0; finds--) spoils.add(make());
    }
}
