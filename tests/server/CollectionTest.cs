using commdef;
using pb_common;
using server.modules.gear;
using server.modules.monsters;

namespace tests.server;

public sealed class CollectionTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void each_scroll_calls_a_monster_of_its_pool_until_none_is_left()
    {
        _ = tables;
        foreach (var scroll in DBC.scrolls.Values)
        {
            var request = pb_summon.C_SUMMON.CreateBuilder().SetScrollId(scroll.id).Build();
            for (int left = game.stored.scrolls(scroll.id); left > 0; left--)
                Assert.Contains(game.ask<pb_summon.S_SUMMON>(request).Monster.Base.Template, DBC.summonPools[scroll.poolId].monsters);
            Assert.Equal(pb_summon.S_SUMMON.Types.ERROR_CODE.NOT_ENOUGH_SCROLL, game.ask<pb_summon.S_SUMMON>(request).Result);
        }
    }

    [Fact]
    public void essences_become_runes()
    {
        var recipe = DBC.craftRecipes.Values.First();
        var request = pb_craft.C_MAKE.CreateBuilder().SetRecipeId(recipe.id).SetCount(1).Build();
        game.give(player => player.gain(gold: recipe.costGold));
        int held = game.stored.all<Essence>().find(recipe.essences[0].id)!.Count;
        var news = game.send(request);
        int made = news.OfType<pb_loot.S_PACK>().Single().Loot.GetRuneId(0);
        Assert.Equal(recipe.displayRune, game.stored.all<pb_common.Rune>().find(made)!.Data.Type);
        Assert.Equal(held - recipe.essences[0].count, game.stored.all<Essence>().find(recipe.essences[0].id)!.Count);
    }

    [Fact]
    public void relics_fit_only_grown_monsters_of_their_kind()
    {
        var relic = game.give(static player => player.obtain(RelicRules.create(new(1), 1, RUNE_QUALITY.RQ_RARE)));
        check(pb_relic.S_EQUIP.Types.ERROR_CODE.MONSTER_STAR_LIMIT, template: 101, star: 3);
        check(pb_relic.S_EQUIP.Types.ERROR_CODE.SCHOOL_OR_TAG_LIMIT, template: 102, star: 4);
        check(pb_relic.S_EQUIP.Types.ERROR_CODE.OK, template: 101, star: 4);
        check(pb_relic.S_EQUIP.Types.ERROR_CODE.ALREADY_EQUIPPED, template: 101, star: 4);

        void check(pb_relic.S_EQUIP.Types.ERROR_CODE expected, int template, int star)
        {
            var monster = game.give(player => player.obtain(MonsterRecords.body(template), star));
            Assert.Equal(expected, game.ask<pb_relic.S_EQUIP>(pb_relic.C_EQUIP.CreateBuilder().SetMonsterId(monster.Id).SetRelicId(relic.Id).Build()).Result);
        }
    }

    [Fact]
    public void of_a_box_the_player_gets_one_thing()
    {
        var rune = RuneRules.create(new(1), 1, 3, RUNE_QUALITY.RQ_RARE);
        game.give(player => player.all<Picking>().put(7, Picking.CreateBuilder().SetId(7).AddLootRune(LootRune.CreateBuilder().SetId(1).SetData(rune)).AddLootRune(LootRune.CreateBuilder().SetId(2).SetData(rune)).Build()));
        var request = pb_loot.C_PICK.CreateBuilder().SetPickId(7).SetItemId(2).Build();
        int picked = game.ask<pb_loot.S_PICK>(request).RuneId;
        Assert.Equal(rune, game.stored.all<pb_common.Rune>().find(picked)!.Data);
        Assert.Equal(pb_loot.S_PICK.Types.ErrorCode.NO_PICK, game.ask<pb_loot.S_PICK>(request).Result);
    }
}
