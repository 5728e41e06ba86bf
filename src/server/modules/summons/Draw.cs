using commdef;
using dbc;
using pb_summon;
using server.game;
using server.modules.events;

namespace server.modules.summons;

/// <summary>
/// Who answers a scroll. First the star, by the rates that the client shows; then one of the monsters that were born with it, where each
/// counts once, and more often if somebody wishes for it or an event favours its family.
/// </summary>
sealed class Draw(Random random)
{
    const int goodStar = 4, offered = 3;

    /// <returns>The one who comes, and others who could have come in its place.</returns>
    public (MonsterTemplate called, MonsterTemplate[] others) call(Player player, ScrollTemplate scroll, SCHOOL school, SummonBoost? boost)
    {
        var candidates = DBC.summonPools.TryGetValue(scroll.poolId, out var pool) ? callFrom(pool) : callFrom(player, DBC.summonScopes[scroll.scope], school);
        if (scroll.isSpecial && candidates.Where(static monster => Calendar.guests(Now.week).Contains(monster.id)).ToArray() is { Length: > 0 } guests
            && random.Next(100) < DBC.summonConstants.specialPct)
            candidates = guests;
        var wishes = scroll.isWish ? player.get<S_INIT>().Wishlist : Wishlist.DefaultInstance;
        var called = weigh(candidates, monster =>
            (wishes.MonsterIdList.Contains(monster.id) ? DBC.summonWishlists[wishes.Id].multiplier + 1
                : 1) * (boost?.families.Contains(monster.familyId) == true ? boost.multiplier + 1 : 1));
        MonsterTemplate[] others = [.. candidates.Where(monster => monster != called && Blessing.isNightly(monster.school) == Blessing.isNightly(called.school))];
        random.Shuffle(others);
        return (called, [.. others.Take(offered - 1)]);
    }

    /// <summary>Some schools of a pool may have rates of their own.</summary>
    MonsterTemplate[] callFrom(SummonPool pool)
    {
        var rates = DBC.summonPoolRates[pool.rateId];
        return weigh([.. pool.monsters.Where(static id => id != 0).Select(static id => DBC.monsters[id])
            .GroupBy(static monster => (monster.defaultStar, isNightly: Blessing.isNightly(monster.school)))],
            group => (group.Key.isNightly ? rates.ldRates : rates.s3Rates).ElementAtOrDefault(group.Key.defaultStar)).ToArray();
    }

    /// <summary>Bad luck is counted, and makes good monsters likelier.</summary>
    MonsterTemplate[] callFrom(Player player, SummonScope scope, SCHOOL school)
    {
        var state = player.get<S_INIT>();
        int without4 = count(state.Pity4List, scope.pityType), without5 = count(state.Pity5List, scope.pityType);
        int[] rates = scope.getPityRate(without4, without5);
        var group = weigh([.. DBC.monsters.Values.Where(monster => monster.canSummon
            && (school == SCHOOL.SCH_ALONE ? scope.schools.Contains(monster.school) : monster.school == school)).GroupBy(static monster => monster.defaultStar)],
            group => rates.ElementAtOrDefault(group.Key));
        if (scope.pityType != PITY_RANGE.PR_NONE)
            player.set(state.ToBuilder()
                .ClearPity4().AddRangePity4(counted(state.Pity4List, scope.pityType, group.Key >= goodStar ? 0 : without4 + 1))
                .ClearPity5().AddRangePity5(counted(state.Pity5List, scope.pityType, group.Key >= MonsterHelper.bestBornStar ? 0 : without5 + 1)).Build());
        return [.. group];
    }

    static int count(IReadOnlyList<Pity> list, PITY_RANGE range) => list.FirstOrDefault(pity => pity.Range == range)?.Count ?? 0;
    static IEnumerable<Pity> counted(IReadOnlyList<Pity> list, PITY_RANGE range, int count) =>
        list.Where(pity => pity.Range != range).Append(Pity.CreateBuilder().SetRange(range).SetCount(count).Build());

    T weigh<T>(IReadOnlyList<T> all, Func<T, int> weight)
    {
        int rolled = random.Next(all.Sum(weight));
        return all.First(one => (rolled -= weight(one)) < 0);
    }
}
