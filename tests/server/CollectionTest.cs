using commdef;
using pb_common;
using server.modules.gear;
using server.modules.monsters;
using server.modules.quests;

namespace tests.server;

public sealed class CollectionTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void each_scroll_calls_whom_it_names_until_none_is_left()
    {
        _ = tables;
        foreach (var scroll in DBC.scrolls.Values)
        {
            var request = pb_summon.C_SUMMON.CreateBuilder().SetScrollId(scroll.id).Build();
            for (int left = game.stored.scrolls(scroll.id); left > 0; left--)
            {
                int called = game.ask<pb_summon.S_SUMMON>(request).Monster.Base.Template;
                Assert.True(scroll.poolId > 0 ? DBC.summonPools[scroll.poolId].monsters.Contains(called)
                    : DBC.summonScopes[scroll.scope].schools.Contains(DBC.monsters[called].school));
                Assert.InRange(DBC.monsters[called].defaultStar, scroll.minStar, scroll.maxStar);
            }
            Assert.Equal(pb_summon.S_SUMMON.Types.ERROR_CODE.NOT_ENOUGH_SCROLL, game.ask<pb_summon.S_SUMMON>(request).Result);
        }
    }

    [Fact]
    public void bad_luck_with_scrolls_ends()
    {
        var scroll = DBC.scrolls[DBC.summonConstants.scrollMystic];
        int calls = 400, unlucky = 0, worst = 0, good = 0;
        game.give(player => player.obtainScrolls(scroll.id, calls));
        for (int i = 0; i < calls; i++)
        {
            int called = game.ask<pb_summon.S_SUMMON>(pb_summon.C_SUMMON.CreateBuilder().SetScrollId(scroll.id).Build()).Monster.Base.Template;
            bool isGood = DBC.monsters[called].defaultStar >= 4;
            if (isGood) good++;
            unlucky = isGood ? 0 : unlucky + 1;
            worst = Math.Max(worst, unlucky);
            game.give(static player => player.all<pb_monster.RawMonster>().remove(player.all<pb_monster.RawMonster>().Max(static monster => monster.Key)));
        }
        Assert.InRange(worst, 5, DBC.summonConstants.pity4ThresholdSchool3 + 1);
        Assert.InRange(good, calls * 0.1, calls * 0.2);
    }

    /// <summary>For the price that is shown, and nothing else.</summary>
    [Fact]
    public void each_recipe_makes_what_it_promises()
    {
        foreach (var recipe in DBC.craftRecipes.Values)
        {
            var group = DBC.craftRecipeGroups[recipe.group];
            game.give(player =>
            {
                player.gain(gold: 2 * recipe.costGold);
                foreach (var essence in recipe.essences) player.gainEssence(essence.id, 2 * essence.count);
            });
            int gold = game.user.Gold, held = game.stored.all<Essence>().find(recipe.essences[0].id)!.Count;
            var made = game.send(pb_craft.C_MAKE.CreateBuilder().SetRecipeId(recipe.id).SetCount(2).Build()).OfType<pb_loot.S_PACK>().Single().Loot;
            Assert.Equal((gold - 2 * recipe.costGold, held - 2 * recipe.essences[0].count), (game.stored.user.Gold, game.stored.all<Essence>().find(recipe.essences[0].id)!.Count));
            var things = group.group == 0 ? made.RuneIdList.Select(id => game.stored.all<pb_common.Rune>().find(id)!.Data)
                .Select(static rune => (rune.Type, quality: (RUNE_QUALITY)rune.OriginalAttrCount)).ToList()
                : [.. made.StoneList.Select(static stone => (stone.RuneType, stone.Quality))];
            Assert.Equal(2, things.Count);
            int[] kinds = recipe.displayRune != 0 ? [recipe.displayRune] : DBC.runeSchools[recipe.displaySchool].types;
            Assert.All(things, thing => Assert.Contains(thing.Item1, kinds));
            Assert.All(things, thing => Assert.InRange(thing.Item2, group.minQuality, group.maxQuality));
        }
    }

    [Fact]
    public void three_essences_become_a_better_one()
    {
        var recipe = DBC.essenceFuses.Values.First();
        game.give(player => player.gain(gold: 4 * recipe.costGold));
        int before = held(recipe.reward.id);
        game.send(pb_craft.C_FUSE_ESSENCE.CreateBuilder().SetRecipeId(recipe.id).SetCount(2).Build());
        Assert.Equal(before + 2, held(recipe.reward.id));

        int held(int essence) => game.stored.all<Essence>().find(essence)!.Count;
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
        game.give(player => player.all<Picking>()
            .put(7, Picking.CreateBuilder().SetId(7).AddLootRune(LootRune.CreateBuilder().SetId(1).SetData(rune))
                .AddLootRune(LootRune.CreateBuilder().SetId(2).SetData(rune)).Build()));
        var request = pb_loot.C_PICK.CreateBuilder().SetPickId(7).SetItemId(2).Build();
        int picked = game.ask<pb_loot.S_PICK>(request).RuneId;
        Assert.Equal(rune, game.stored.all<pb_common.Rune>().find(picked)!.Data);
        Assert.Equal(pb_loot.S_PICK.Types.ErrorCode.NO_PICK, game.ask<pb_loot.S_PICK>(request).Result);
    }

    [Fact]
    public void missions_follow_each_other_when_their_rewards_are_taken()
    {
        var first = DBC.missions[game.stored.get<pb_quest.MissionData>().QuestId];
        var request = pb_quest.C_MISSION_GET_QUEST_REWARD.CreateBuilder().SetId(first.id).Build();
        Assert.Equal(pb_quest.S_MISSION_GET_QUEST_REWARD.Types.ERROR_CODE.NOT_COMPLETE, game.ask<pb_quest.S_MISSION_GET_QUEST_REWARD>(request).Result);
        game.give(static player => player.set(pb_scenario.S_INIT.CreateBuilder().AddProgress(pb_scenario.Progress.CreateBuilder().SetScenarioId(1).SetFloor(1)).Build()));
        // The second one asks for what the first guide has led to already.
        game.give(static player => MissionModule.count(player, MISSION_CONDITION.MC_MONSTER_LEVELUP_N_TIMES));
        int diamond = game.user.Diamond;
        var next = game.send(request).OfType<pb_quest.S_MISSION_UPDATE>().Single();
        Assert.Equal((first.id + 1, 1), (next.QuestId, next.QuestValue));
        Assert.Equal(diamond + first.rewards[0].count, game.stored.user.Diamond);
        Assert.Equal(pb_quest.S_MISSION_GET_QUEST_REWARD.Types.ERROR_CODE.ALREADY_COLLECTED, game.ask<pb_quest.S_MISSION_GET_QUEST_REWARD>(request).Result);
    }

    [Fact]
    public void only_what_there_is_one_of_has_a_weakness()
    {
        foreach (var row in DBC.relics.Values)
            Assert.Equal(row.isUnique ? 1 : 0, RelicRules.create(new(row.id), row.id, RUNE_QUALITY.RQ_RADIANT).AffixList.Count(static affix => DBC.relicAffixes[affix.Id].isNegative));
    }

    [Fact]
    public void a_shop_sells_as_much_as_its_limit_allows()
    {
        var goods = DBC.diamondGoods.Values.First(static row => row.nextId > 0);
        game.give(player => player.gain(diamond: goods.price * 100));
        pb_shop.S_DIAMONDSHOP_BUY.Types.ERROR_CODE buy(int id) => game.ask<pb_shop.S_DIAMONDSHOP_BUY>(pb_shop.C_DIAMONDSHOP_BUY.CreateBuilder().SetId(id).Build()).Result;
        Assert.Equal(pb_shop.S_DIAMONDSHOP_BUY.Types.ERROR_CODE.INVALID_ID, buy(goods.nextId));
        var results = Enumerable.Range(0, goods.limitCount + 1).Select(_ => buy(goods.id)).ToList();
        Assert.Equal(Enumerable.Repeat(pb_shop.S_DIAMONDSHOP_BUY.Types.ERROR_CODE.OK, goods.limitCount).Append(pb_shop.S_DIAMONDSHOP_BUY.Types.ERROR_CODE.COUNT_LIMIT), results);
        Assert.Equal(default, buy(goods.nextId));
    }
}
