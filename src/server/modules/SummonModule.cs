using commdef;
using pb_common;
using pb_summon;
using protocol;
using server.game;
using server.modules.monsters;

namespace server.modules;

/// <summary>
/// Scrolls that call monsters, and pieces that become scrolls. Some call out of a pool, the others whole schools; then bad luck is counted,
/// and makes good monsters likelier as the client tells.
/// </summary>
sealed class SummonModule(Random random) : IServerModule
{
    const int firstScrolls = 2, goodStar = 4;

    public void register(Router router)
    {
        router.tell<ScrollInfo>(static (_, _, after) => S_UPDATE.CreateBuilder().SetScroll(after!).Build());
        router.tell<ScrollPiece>(static (_, _, after) => S_UPDATE.CreateBuilder().SetScrollPiece(after!).Build());
        router.tell<S_INIT>(static (_, before, after) => tell(before ?? S_INIT.DefaultInstance, after!));
        router.on<C_SUMMON>(summon);
        router.on<C_PIECE_FUSE>(fuse);
    }

    static S_UPDATE? tell(S_INIT before, S_INIT after)
    {
        var update = Difference.fill(S_UPDATE.CreateBuilder(), before, after);
        if (after.Pity4List.FirstOrDefault(pity => !before.Pity4List.Contains(pity)) is { } pity) update.SetPity4(pity);
        return update.Build() is var told && told.Equals(S_UPDATE.DefaultInstance) ? null : told;
    }

    public void welcome(Player player)
    {
        foreach (int scroll in DBC.scrolls.Keys) player.obtainScrolls(scroll, firstScrolls);
        foreach (var piece in DBC.scrollPieces.Values) player.obtainPieces(piece.id, piece.fusionCount);
    }

    public IEnumerable<Message> initial(Player player)
    {
        yield return player.get<S_INIT>().ToBuilder().AddRangeScrollInfo(player.all<ScrollInfo>().Select(static s => s.Value)).AddRangeScrollPiece(player.all<ScrollPiece>().Select(static p => p.Value)).Build();
    }

    S_SUMMON summon(Player player, C_SUMMON request)
    {
        if (!DBC.scrolls.TryGetValue(request.ScrollId, out var scroll)) throw new Refused(S_SUMMON.Types.ERROR_CODE.INVALID_SCROLL);
        if (request.UseBoost) throw new Refused(S_SUMMON.Types.ERROR_CODE.NO_BOOST_FLASHEVENT);
        if (request.School != SCHOOL.SCH_ALONE && !scroll.canChooseSchool) throw new Refused(S_SUMMON.Types.ERROR_CODE.CANNOT_CHOOSE_SCHOOL);
        if (!player.hasRoomForMonsters(1)) throw new Refused(S_SUMMON.Types.ERROR_CODE.BAG_IS_FULL);
        if (player.scrolls(scroll.id) < 1) throw new Refused(S_SUMMON.Types.ERROR_CODE.NOT_ENOUGH_SCROLL);
        if (!player.pay(gold: scroll.costGold)) throw new Refused(S_SUMMON.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        player.obtainScrolls(scroll.id, -1);

        var template = (DBC.summonPools.TryGetValue(scroll.poolId, out var pool) ? call(pool, request.School) : call(player, DBC.summonScopes[scroll.scope], request.School)) ?? throw new Refused(S_SUMMON.Types.ERROR_CODE.INVALID_SCHOOL);
        bool isNew = !player.get<pb_monster.S_INIT>().CollectedMonsterList.Contains(template.id);
        MissionModule.count(player, MISSION_CONDITION.MC_MONSTER_SUMMON_N_TIMES);
        var physique = MonsterRules.rollPhysique(random);
        var monster = player.obtain(MonsterRecords.body(template.id, physique.Hp, physique.Defense, physique.Attack), template.defaultStar);
        return S_SUMMON.CreateBuilder().SetScrollId(scroll.id).SetMonster(MonsterSummoned.CreateBuilder().SetBase(monster.Base).SetIsNew(isNew)).Build();
    }

    /// <summary>First the star, by the rates that the client shows, then one of the pool's monsters with it.</summary>
    dbc.MonsterTemplate? call(dbc.SummonPool pool, SCHOOL school)
    {
        var rates = DBC.summonPoolRates[pool.rateId];
        var groups = pool.monsters.Where(static id => id != 0).Select(static id => DBC.monsters[id]).Where(monster => school == SCHOOL.SCH_ALONE || monster.school == school)
            .GroupBy(static monster => (monster.defaultStar, isRare: monster.school is SCHOOL.SCH_LIGHT or SCHOOL.SCH_DARK))
            .Select(group => (monsters: group.ToArray(), rate: (group.Key.isRare ? rates.ldRates : rates.s3Rates).ElementAtOrDefault(group.Key.defaultStar))).Where(static group => group.rate > 0).ToList();
        return roll(groups);
    }

    dbc.MonsterTemplate? call(Player player, dbc.SummonScope scope, SCHOOL school)
    {
        var state = player.get<S_INIT>();
        int unlucky = state.Pity4List.FirstOrDefault(pity => pity.Range == scope.pityType)?.Count ?? 0;
        var rates = scope.getPityRate(unlucky, 0);
        var called = roll([.. DBC.monsters.Values.Where(monster => monster.canSummon && (school == SCHOOL.SCH_ALONE ? scope.schools.Contains(monster.school) : monster.school == school))
            .GroupBy(static monster => monster.defaultStar).Select(group => (group.ToArray(), rates.ElementAtOrDefault(group.Key))).Where(static group => group.Item2 > 0)]);
        if (called == null) return null;
        var pity = Pity.CreateBuilder().SetRange(scope.pityType).SetCount(called.defaultStar >= goodStar ? 0 : unlucky + 1).Build();
        player.set(state.ToBuilder().ClearPity4().AddRangePity4(state.Pity4List.Where(other => other.Range != pity.Range)).AddPity4(pity).Build());
        return called;
    }

    dbc.MonsterTemplate? roll(List<(dbc.MonsterTemplate[] monsters, int rate)> groups)
    {
        if (groups.Count == 0) return null;
        int rolled = random.Next(groups.Sum(static group => group.rate));
        var monsters = groups.First(group => (rolled -= group.rate) < 0).monsters;
        return monsters[random.Next(monsters.Length)];
    }

    static S_PIECE_FUSE fuse(Player player, C_PIECE_FUSE request)
    {
        if (!DBC.scrollPieces.TryGetValue(request.PieceId, out var piece)) throw new Refused(S_PIECE_FUSE.Types.ERROR_CODE.INVALID_PIECE);
        if (player.pieces(piece.id) < piece.fusionCount) throw new Refused(S_PIECE_FUSE.Types.ERROR_CODE.NOT_ENOUGH_COUNT);
        player.obtainPieces(piece.id, -piece.fusionCount);
        player.obtainScrolls(piece.scrollId, 1);
        return S_PIECE_FUSE.CreateBuilder().SetScrollId(piece.scrollId).Build();
    }
}
