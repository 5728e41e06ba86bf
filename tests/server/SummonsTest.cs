using commdef;
using dbc;
using pb_kept;
using pb_summon;
using server.game;
using server.modules.events;
using server.modules.summons;

namespace tests.server;

/// <summary>Who answers scrolls is what the windows promise.</summary>
public sealed class SummonsTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    const int calls = 20_000;

    readonly TestGame game = new();
    readonly Draw draw = new(new Random(7));

    public void Dispose() => game.Dispose();

    List<MonsterTemplate> call(Player player, ScrollTemplate scroll, SummonBoost? boost = null) =>
        [.. Enumerable.Range(0, calls).Select(_ =>
        {
            player.set(player.get<S_INIT>().ToBuilder().ClearPity4().ClearPity5().Build());
            return draw.call(player, scroll, SCHOOL.SCH_ALONE, boost).called;
        })];

    /// <summary>As far as luck goes.</summary>
    static void agree(string what, double expected, double spread, int found) =>
        Assert.True(Math.Abs(found - expected) <= 5 * Math.Sqrt(spread) + 1, $"{what}: {found} in place of {expected:F0}");

    static void agree(string what, IEnumerable<MonsterTemplate> all, double share, Func<MonsterTemplate, bool> wanted)
    {
        int count = all.Count();
        agree(what, share * count, share * (1 - share) * count, all.Count(wanted));
    }

    /// <summary>The window of chances shows them as they are before each call.</summary>
    [Fact]
    public void each_star_comes_as_often_as_is_shown()
    {
        _ = tables;
        foreach (var scroll in DBC.scrolls.Values)
        {
            double[] expected = new double[6], spread = new double[6];
            int[] found = new int[6];
            game.give(player =>
            {
                for (int i = 0; i < calls; i++)
                {
                    var rates = DBC.summonScopes.TryGetValue(scroll.scope, out var scope)
                        ? scope.getPityRate(count(player.get<S_INIT>().Pity4List, scope.pityType), count(player.get<S_INIT>().Pity5List, scope.pityType))
                        : DBC.summonPoolRates[DBC.summonPools[scroll.poolId].rateId].s3Rates;
                    for (int star = 0; star < rates.Length; star++)
                    {
                        double chance = rates[star] / 10000.0;
                        expected[star] += chance;
                        spread[star] += chance * (1 - chance);
                    }
                    found[draw.call(player, scroll, SCHOOL.SCH_ALONE, null).called.defaultStar]++;
                }
            });
            for (int star = 0; star < found.Length; star++) agree($"{scroll.name} {star}", expected[star], spread[star], found[star]);
        }

        static int count(IEnumerable<Pity> list, PITY_RANGE range) => list.FirstOrDefault(pity => pity.Range == range)?.Count ?? 0;
    }

    [Fact]
    public void events_guests_and_wishes_help_as_much_as_they_say() => game.give(player =>
    {
        var boost = DBC.summonBoosts.Values.First();
        var scroll = DBC.scrolls[DBC.summonConstants.scrollMystic];
        var scope = DBC.summonScopes[scroll.scope];
        var kinds = DBC.monsters.Values.Where(monster => monster.canSummon && scope.schools.Contains(monster.school)).ToLookup(static monster => monster.defaultStar);
        double chance(int star) => scope.rates[star] / (double)Rate.whole;
        var favoured = call(player, scroll, boost);
        foreach (int family in boost.families)
        {
            double usual = kinds.Sum(star => chance(star.Key) * star.Count(monster => monster.familyId == family) / star.Count());
            agree(DBC.families[family].name, favoured, (boost.multiplier + 1) * usual, monster => monster.familyId == family);
        }
        // Nobody better stays away for them.
        agree("best", favoured, chance(5), static monster => monster.defaultStar == 5);

        var guests = Calendar.guests(Now.week);
        var good = call(player, DBC.scrolls.Values.First(static scroll => scroll.isSpecial)).FindAll(static monster => monster.defaultStar == 4);
        int others = DBC.monsters.Values.Count(static monster => monster is { canSummon: true, defaultStar: 4 }),
            invited = guests.Count(static id => DBC.monsters[id].defaultStar == 4);
        agree("guests", good, (DBC.summonConstants.specialPct + (100 - DBC.summonConstants.specialPct) * invited / (double)others) / 100, monster => guests.Contains(monster.id));

        var row = DBC.summonWishlists.Values.First();
        var best = DBC.monsters.Values.Where(monster => monster is { canSummon: true, defaultStar: 5 } && row.schools.Contains(monster.school)).ToList();
        int[] wished = [.. best.GroupBy(static monster => monster.school).Select(static school => school.First().id)];
        player.set(player.get<S_INIT>().ToBuilder().SetWishlist(Wishlist.CreateBuilder().SetId(row.id).AddRangeMonsterId(wished)).Build());
        agree("wishes", call(player, DBC.scrolls.Values.First(static scroll => scroll.isWish)).FindAll(static monster => monster.defaultStar == 5),
            (row.multiplier + 1) * wished.Length / (double)best.Count, monster => wished.Contains(monster.id));
    });

    [Fact]
    public void a_blessing_offers_three_of_the_best_until_one_is_chosen()
    {
        var scroll = DBC.scrolls[DBC.summonConstants.scrollMystic];
        var request = C_SUMMON.CreateBuilder().SetScrollId(scroll.id).Build();
        game.give(static player => player.set(player.get<S_INIT>().ToBuilder().SetBlessing3School(1)
            .AddPity5(Pity.CreateBuilder().SetRange(PITY_RANGE.PR_SCHOOL3).SetCount(200)).Build()));
        var offered = game.send(request).OfType<S_NEW_BLESSING_PICKING>().Single();
        Assert.Equal(3, offered.MonsterList.Select(static one => one.Base.Template).Distinct().Count());
        Assert.All(offered.MonsterList, static one => Assert.Equal(5, DBC.monsters[one.Base.Template].defaultStar));
        game.restart();
        Assert.Equal(S_SUMMON.Types.ERROR_CODE.BLESSING_PICKING_NOW, game.ask<S_SUMMON>(request).Result);
        Assert.Equal(default, game.ask<S_PICK_BLESSING>(C_PICK_BLESSING.CreateBuilder().SetIndex(1).Build()).Result);
        Assert.Contains(game.stored.all<pb_monster.RawMonster>(), monster => monster.Value.Base.Equals(offered.GetMonster(1).Base));
        Assert.Equal(0, game.stored.get<S_INIT>().Blessing3School);
    }

    [Fact]
    public void wishes_and_boosted_calls_end_with_their_week()
    {
        game.give(static player =>
        {
            player.set(player.get<S_INIT>().ToBuilder().SetBoostTimes(9).SetWishlist(Wishlist.CreateBuilder().SetId(1)).Build());
            player.set(SummonWeek.CreateBuilder().SetWeek(Now.week - 1).Build());
        });
        var told = game.tick().OfType<S_UPDATE>().Single();
        Assert.True(told is { ResetWishlist: true, HasBoostTimes: true, BoostTimes: 0, HasWishlist: false });
    }
}
