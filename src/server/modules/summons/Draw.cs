/*
 * Picks the monster that answers a scroll by weighted chance, with up to two others of the same
 * birth star for a blessing to offer. A call builds a table of chances from the scroll's pool, or
 * from its scope if no pool is found, lets wishes and boosts shift it, and rolls over it. Calls
 * without a pool also move the player's pity counters in S_INIT, from which the next table is
 * made. Handing over the monster is left to SummonModule.
 */
using commdef;
using dbc;
using pb_summon;
using server.game;
using server.modules.events;

namespace server.modules.summons;

/// <summary>
/// Who answers a scroll. Each star has the chance that the client shows, and all monsters that were born with it share it alike, unless
/// somebody wishes for one of them or an event favours its family.
/// </summary>
sealed class Draw(Random random)
{
    const int goodStar = 4, offered = 3;

    /// <returns>The one who comes, and others who could have come in its place.</returns>
    public (MonsterTemplate called, MonsterTemplate[] others) call(Player player, ScrollTemplate scroll, SCHOOL school, SummonBoost? boost)
    {
        // May be null for a scroll with a pool; the scope is used only where no pool was found.
        var scope = DBC.summonScopes.GetValueOrDefault(scroll.scope);
        var chances = DBC.summonPools.TryGetValue(scroll.poolId, out var pool) ? chancesIn(pool) : chancesIn(player, scope!, school);
        var wishes = scroll.isWish ? player.get<S_INIT>().Wishlist : Wishlist.DefaultInstance;
        // Wish and boost multiply: with both multipliers at 1, a monster that has both gets 2 * 2
        // = 4 times its chance.
        favour(chances, monster => (wishes.MonsterIdList.Contains(monster.id) ? DBC.summonWishlists[wishes.Id].multiplier + 1 : 1)
            * (boost?.families.Contains(monster.familyId) == true ? boost.multiplier + 1 : 1));
        var called = choose(chances);
        if (pool == null) count(player, scope!.pityType, called.defaultStar);
        var equals = chances.Keys.Where(monster => monster.defaultStar == called.defaultStar).ToList();
        // A guest only replaces a monster with as many stars, so the pity counted above still
        // holds.
        if (scroll.isSpecial && equals.FindAll(static monster => Calendar.guests(Now.week).Contains(monster.id)) is { Count: > 0 } guests
            && random.Next(100) < DBC.summonConstants.specialPct)
            called = guests[random.Next(guests.Count)];
        // Blessing.use picks its counter by this same division, so all candidates belong to the
        // kind of blessing that is spent.
        MonsterTemplate[] others = [.. equals.Where(monster => monster != called && Blessing.isNightly(monster.school) == Blessing.isNightly(called.school))];
        random.Shuffle(others);
        return (called, [.. others.Take(offered - 1)]);
    }

    /// <summary>
    /// A rate belongs to the whole group: 1000 for 40 monsters gives each 25. Those without a
    /// chance drop out, so no wish can bring them in.
    /// </summary>
    static Dictionary<MonsterTemplate, double> share<T>(IEnumerable<IGrouping<T, MonsterTemplate>> groups, Func<T, int> rate) =>
        groups.SelectMany(group => group.Select(monster => (monster, chance: rate(group.Key) / (double)group.Count())))
            .Where(static one => one.chance > 0).ToDictionary(static one => one.monster, static one => one.chance);

    /// <summary>Some schools of a pool may have rates of their own.</summary>
    static Dictionary<MonsterTemplate, double> chancesIn(SummonPool pool)
    {
        // Rates are indexed by star; a star past the end gets 0.
        var rates = DBC.summonPoolRates[pool.rateId];
        return share(pool.monsters.Where(static id => id != 0).Select(static id => DBC.monsters[id])
            .GroupBy(static monster => (monster.defaultStar, isNightly: Blessing.isNightly(monster.school))),
            kind => (kind.isNightly ? rates.ldRates : rates.s3Rates).ElementAtOrDefault(kind.defaultStar));
    }

    /// <summary>Bad luck makes good monsters likelier.</summary>
    static Dictionary<MonsterTemplate, double> chancesIn(Player player, SummonScope scope, SCHOOL school)
    {
        var state = player.get<S_INIT>();
        int[] rates = scope.getPityRate(without(state.Pity4List, scope.pityType), without(state.Pity5List, scope.pityType));
        return share(DBC.monsters.Values.Where(monster => monster.canSummon
            && (school == SCHOOL.SCH_ALONE ? scope.schools.Contains(monster.school) : monster.school == school)).GroupBy(static monster => monster.defaultStar),
            star => rates.ElementAtOrDefault(star));
    }

    /// <summary>
    /// Some come several times as often. Others that were born with as many stars make room for them, and where there are none, those with
    /// fewer: nobody better stays away for it.
    /// </summary>
    static void favour(Dictionary<MonsterTemplate, double> chances, Func<MonsterTemplate, int> times)
    {
        foreach (var favoured in chances.Keys.Where(monster => times(monster) > 1).GroupBy(static monster => monster.defaultStar).OrderByDescending(static star => star.Key).ToList())
        {
            // Example: one monster at 10 that should come 3 times as often wants 20 more. If
            // others of its star hold 40, they are halved and it gets 30. If only 10 can be found
            // anywhere, it gets 20. The sum stays the same.
            double wanted = favoured.Sum(monster => chances[monster] * (times(monster) - 1)), missing = wanted;
            foreach (var others in chances.Keys.Where(monster => times(monster) == 1 && monster.defaultStar <= favoured.Key)
                .GroupBy(static monster => monster.defaultStar).OrderByDescending(static star => star.Key).ToList())
            {
                double room = others.Sum(monster => chances[monster]), taken = Math.Min(room, missing);
                // Also keeps the next line from dividing by an empty room.
                if (taken <= 0) continue;
                foreach (var monster in others) chances[monster] *= 1 - taken / room;
                missing -= taken;
            }
            foreach (var monster in favoured) chances[monster] *= 1 + (times(monster) - 1) * (1 - missing / wanted);
        }
    }

    MonsterTemplate choose(Dictionary<MonsterTemplate, double> chances)
    {
        // The chances need not add up to 100, as the roll is scaled to their sum.
        double left = random.NextDouble() * chances.Values.Sum();
        foreach (var (monster, chance) in chances)
            if ((left -= chance) < 0) return monster;
        // Reached only if rounding leaves nothing below zero, or if all chances are 0.
        return chances.MaxBy(static one => one.Value).Key;
    }

    static void count(Player player, PITY_RANGE range, int star)
    {
        if (range == PITY_RANGE.PR_NONE) return;
        var state = player.get<S_INIT>();
        // Five stars reset both counters, four only the first. Each list keeps one entry per
        // range.
        player.set(state.ToBuilder().ClearPity4().AddRangePity4(counted(state.Pity4List, range, star >= goodStar))
            .ClearPity5().AddRangePity5(counted(state.Pity5List, range, star >= MonsterHelper.bestBornStar)).Build());
    }

    static int without(IReadOnlyList<Pity> list, PITY_RANGE range) => list.FirstOrDefault(pity => pity.Range == range)?.Count ?? 0;
    static IEnumerable<Pity> counted(IReadOnlyList<Pity> list, PITY_RANGE range, bool hasCome) =>
        list.Where(pity => pity.Range != range).Append(Pity.CreateBuilder().SetRange(range).SetCount(hasCome ? 0 : without(list, range) + 1).Build());
}
