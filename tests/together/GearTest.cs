using commdef;
using op;
using pb_craft;
using server.modules.gear;
using server.modules.monsters;
using tests.boot;

namespace tests.together;

/// <summary>Whatever is done with runes, relics, stones and essences, the client knows what a new login would tell.</summary>
public sealed class GearTest(GameTables tables) : IClassFixture<GameTables>
{
    /// <summary>A monster that was born with two stars.</summary>
    const int small = 102;

    [Fact]
    public void a_collection_is_known_after_each_change()
    {
        _ = tables;
        using var town = new Neighbours();
        var player = town.join("Collector");
        town.give(player, static own =>
        {
            own.gain(gold: 10_000_000);
            foreach (int essence in DBC.essences.Keys) own.gainEssence(essence, 100);
            own.obtain(MonsterRecords.body(small), star: 2);
            var random = new Random(5);
            for (int i = 0; i < 12; i++) own.obtain(RuneRules.create(random, 1 + i % 8, 3, RUNE_QUALITY.RQ_RARE, (RUNE_SLOT)(1 + i % 6)));
            for (int i = 0; i < 4; i++) own.obtain(RelicRules.create(random, 1 + i % 3, RUNE_QUALITY.RQ_RARE));
            foreach (var type in new[] { STONE_TYPE.STONE_CONVERTER, STONE_TYPE.STONE_RESETER }) own.obtain(StoneRules.create(random, type, 1, RUNE_QUALITY.RQ_RARE, count: 3));
        });
        town.agree();

        step(static () => sys.dispatch(RuneEvent.MARK, newest(0), 3), static () => Runtime.rune.all.get(newest(0))!.mark == 3);
        step(static () => sys.dispatch(RuneEvent.MANAGE, Runtime.monster.bag[0].id, new[] { newest(1), newest(2) }),
            static () => Runtime.rune.all.get(newest(1))!.equipMonster == Runtime.monster.bag[0].id);
        // What somebody wears moves on, and what he wore before comes back.
        step(static () => sys.dispatch(RuneEvent.MANAGE, Runtime.monster.bag[1].id, new[] { newest(1), newest(3) }),
            static () => Runtime.rune.all.get(newest(1))!.equipMonster == Runtime.monster.bag[1].id);
        step(static () => sys.dispatch(RuneEvent.SELL_ALL_SILENT, new[] { newest(5), newest(6), newest(7) }), static () => Runtime.rune.backpack.Count == 3);
        step(static () => Network.send(OPCODE.RUNE_C_BUYBACK_RUNE, pb_rune.C_BUYBACK_RUNE.CreateBuilder().SetRuneId(Runtime.rune.backpack[1].id).Build()),
            static () => Runtime.rune.backpack.Count == 2);

        step(static () => sys.dispatch(RelicEvent.MARK, relic(0), 2), static () => Runtime.relic.all.get(relic(0))!.mark == 2);
        step(static () => sys.dispatch(RelicEvent.SELL_ALL_SILENT, new[] { relic(1), relic(2) }), static () => Runtime.relic.backpack.Count == 2);
        step(static () => Network.send(OPCODE.RELIC_C_BUYBACK, pb_relic.C_BUYBACK.CreateBuilder().SetRelicId(Runtime.relic.backpack[0].id).Build()),
            static () => Runtime.relic.backpack.Count == 1);

        step(static () => sys.dispatch(GemEvent.SELL, Runtime.stone.converters.Values.First(static stone => stone.count == 3), 2),
            static () => !Runtime.stone.converters.Values.Any(static stone => stone.count == 3));
        step(static () => make(101, 2), static () => Runtime.craft.getEssenceCount(12) == 100);
        step(static () => make(501, 3), static () => Runtime.craft.getEssenceCount(12) == 91);
        step(static () => Network.send(OPCODE.CRAFT_C_FUSE_ESSENCE, C_FUSE_ESSENCE.CreateBuilder().SetRecipeId(12).SetCount(4).Build()),
            static () => Runtime.craft.getEssenceCount(12) == 95);
        step(static () => Network.send(OPCODE.CRAFT_C_DECOMPOSE_MONSTER,
            C_DECOMPOSE_MONSTER.CreateBuilder().SetDecomposeId(1).AddMonsterId(Runtime.monster.bag.Max(static one => one.id)).Build()),
            static () => !Runtime.monster.bag.Any(static one => one.templateId == small) && Runtime.craft.getEssenceCount(11) > 90);

        void step(Action change, Func<bool> done)
        {
            player.run(change);
            town.runUntil(() => player.ask(done));
            town.agree();
        }
    }

    [Fact]
    public void a_reforge_that_was_paid_for_waits_until_the_player_has_chosen()
    {
        _ = tables;
        using var town = new Neighbours();
        var player = town.join("Smith");
        town.give(player, static own =>
        {
            own.gain(gold: 10_000_000);
            // It needs no stone as good as this.
            own.obtain(RuneRules.create(new(1), 1, 6, RUNE_QUALITY.RQ_RARE, RUNE_SLOT.RS_1));
            own.obtain(StoneRules.create(new(1), STONE_TYPE.STONE_REFORGER, 1, RUNE_QUALITY.RQ_LEGEND, count: 5));
        });
        town.agree();
        player.run(static () => View.open(WINDOW_ID.REINFORCE, Runtime.rune.all.get(newest(0))));
        town.runUntil(() => player.ask(static () => View.isAnimateOpen(WINDOW_ID.REINFORCE)));
        int gold = player.ask(static () => Runtime.user.gold);
        player.run(static () =>
        {
            View.getOpenedWindow(WINDOW_ID.REINFORCE)!.node.below<AreaTab>().First().selectIndex = (int)WindowReinforce.TAB_TYPE.REFORGE;
            WholeClient.find("gemsList")!.get<DataListVirtual>()!.selectedIndex = 0;
        });
        string price = player.ask(static () => WholeClient.find("grindCostLabel")!.get<Text>()!.text);
        player.run(static () =>
            Network.send(OPCODE.RUNE_C_REFORGE, pb_rune.C_REFORGE.CreateBuilder().SetRuneId(newest(0)).SetStoneQuality(RUNE_QUALITY.RQ_LEGEND).SetRuneType(1).Build()));
        bool isOffered() => player.ask(static () => View.getOpenedWindow(WINDOW_ID.REINFORCE)!.node.below<PanelReforge>().Any(static panel => panel.visible));
        town.runUntil(isOffered);
        Assert.Equal(price, player.ask(static (int gold) => strutil.grouped(gold - Runtime.user.gold), gold));
        // He leaves the choice and the forge, and comes back.
        player.run(static () =>
        {
            View.getOpenedWindow(WINDOW_ID.REINFORCE)!.Escape();
            View.close(WINDOW_ID.REINFORCE);
            View.open(WINDOW_ID.REINFORCE, Runtime.rune.all.get(newest(0)));
        });
        town.runUntil(() => player.ask(static () => View.isAnimateOpen(WINDOW_ID.ALERT)));
        player.run(static () => View.getOpenedWindow(WINDOW_ID.ALERT)!.Close());
        town.runUntil(isOffered);
        player.run(static () => sys.dispatch(GemEvent.REFORGE_SELECT, true));
        town.runUntil(() => player.ask(static () => Runtime.rune.pendingReforge == null) && !isOffered());
        town.agree();
    }

    static int newest(int place) => Runtime.rune.all.dict.Keys.OrderDescending().ElementAt(place);
    static int relic(int place) => Runtime.relic.all.dict.Keys.OrderDescending().ElementAt(place);
    static void make(int recipe, int count) => Network.send(OPCODE.CRAFT_C_MAKE, C_MAKE.CreateBuilder().SetRecipeId(recipe).SetCount(count).Build());
}
