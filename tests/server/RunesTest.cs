using commdef;
using pb_rune;
using server.modules;
using server.modules.gear;
using Rune = pb_common.Rune;
using Stone = pb_common.Stone;

namespace tests.server;

public sealed class RunesTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    Rune obtain(RUNE_QUALITY quality = RUNE_QUALITY.RQ_MAGIC, RUNE_SLOT slot = RUNE_SLOT.RS_1) =>
        game.give(player =>
        {
            player.gain(gold: 10_000_000);
            return player.obtain(RuneRules.create(new(1), type: 1, star: 3, quality, slot));
        });

    Rune? stored(Rune rune) => game.stored.all<Rune>().find(rune.Id);

    /// <summary>A magic rune is born with one more attribute. It rises at level 3; at 6, 9, 12 and 15 new ones come.</summary>
    [Fact]
    public void a_rune_gains_attributes_on_its_way_up()
    {
        _ = tables;
        var rune = obtain();
        var answer = game.ask<S_POWERUP_QUICK>(C_POWERUP_QUICK.CreateBuilder().SetRuneId(rune.Id).SetLevel(15).Build());
        var grown = stored(rune)!.Data;
        Assert.Equal((15, 5), (grown.Level, grown.ExtraAttrList.DistinctBy(static attr => attr.AttrType).Count()));
        Assert.Equal([0, 1, 2, 3, 4], answer.AffectedAttrIndexList);
        Assert.True(grown.GetExtraAttr(0).Value > rune.Data.GetOriginalAttr(0).Value);
        Assert.Equal(S_POWERUP.Types.ERROR_CODE.MAX_LEVEL_ALREADY, game.ask<S_POWERUP>(C_POWERUP.CreateBuilder().SetRuneId(rune.Id).Build()).Result);
    }

    /// <summary>Most runes get where they are to go, and no bad luck costs more than the player was asked for.</summary>
    [Fact]
    public void strengthening_in_one_go_ends_at_the_sum_that_was_named()
    {
        int most = RuneHelper.getPowerupPrice(0, 15).most, arrived = 0;
        for (int i = 0; i < 100; i++)
        {
            var (rune, gold) = (obtain(), game.user.Gold);
            game.send(C_POWERUP_QUICK.CreateBuilder().SetRuneId(rune.Id).SetLevel(15).Build());
            Assert.InRange(gold - game.user.Gold, 1, most);
            if (stored(rune)!.Data.Level == 15) arrived++;
        }
        Assert.InRange(arrived, 80, 100);
    }

    [Fact]
    public void one_good_rune_in_five_is_born_with_a_value_that_nothing_else_of_it_has()
    {
        _ = tables;
        var random = new Random(3);
        int born = 0;
        for (int i = 0; i < 1000; i++)
        {
            var rune = RuneRules.create(random, type: 1, star: 6, RUNE_QUALITY.RQ_EPIC);
            while (rune.Level < 15) RuneRules.raise(random, ref rune);
            if (!rune.HasPrefixAttr) continue;
            born++;
            Assert.DoesNotContain(rune.PrefixAttr.AttrType, rune.ExtraAttrList.Select(static attr => attr.AttrType).Append(rune.MainAttr));
        }
        Assert.InRange(born, 150, 250);
    }

    [Fact]
    public void a_monster_wears_one_rune_in_each_slot()
    {
        var (first, second) = (obtain(), obtain());
        int wearer = game.user.RepMonster;
        foreach (var rune in new[] { first, second }) Assert.Equal(default, game.ask<S_EQUIP>(C_EQUIP.CreateBuilder().SetMonsterId(wearer).SetRuneId(rune.Id).Build()).Result);
        Assert.Equal([second.Id], game.stored.all<pb_monster.RawMonster>().find(wearer)!.RuneList);
        Assert.Equal(S_SELL.Types.ERROR_CODE.BE_EQUIPED, game.ask<S_SELL>(C_SELL.CreateBuilder().SetRuneId(second.Id).Build()).Result);
    }

    [Fact]
    public void a_sold_rune_can_be_had_back_for_what_it_brought()
    {
        var rune = obtain();
        var before = game.user;
        game.send(C_SELL.CreateBuilder().SetRuneId(rune.Id).Build());
        Assert.Null(stored(rune));
        int price = game.user.Gold - before.Gold;
        Assert.True(price > 0);
        // Meanwhile runes bring more.
        const int scales = 9;
        game.give(static player => Goods.give(player, FLASHSHOP_GOODS.FSG_USERBUFF_CARD, scales, 1));
        game.send(pb_user.C_USE_CARD.CreateBuilder().SetId(scales).Build());
        Assert.True(game.player.bonus(USERBUFF_TYPE.UBT_RUNE_PRICE_INCREASE) > 0);
        Assert.Equal(price, runtime.rune.Rune.fromProto(game.player.get<S_INIT>().GetSoldRune(0)).price);
        Assert.Equal(default, game.ask<S_BUYBACK_RUNE>(C_BUYBACK_RUNE.CreateBuilder().SetRuneId(rune.Id).Build()).Result);
        Assert.Equal((rune, before.Gold), (stored(rune), game.user.Gold));
    }

    /// <summary>The numbers of stones are packed: a kind of rune that is too large reaches into their type.</summary>
    [Fact]
    public void a_request_cannot_turn_a_stone_into_another()
    {
        var stone = Stone.CreateBuilder().SetType(STONE_TYPE.STONE_REFORGER).SetRuneType(1).SetQuality(RUNE_QUALITY.RQ_EPIC).SetCount(2).Build();
        game.give(player => player.obtain(stone));
        var forged = stone.ToBuilder().SetType(STONE_TYPE.STONE_AMPLIFIER).SetRuneType(1 + (2 << 10)).SetCount(1);
        Assert.Equal(S_SELL_STONE.Types.ERROR_CODE.NOT_ENOUGH_STONE, game.ask<S_SELL_STONE>(C_SELL_STONE.CreateBuilder().SetStone(forged).Build()).Result);
        Assert.Contains(stone, game.stored.all<Stone>().Select(static held => held.Value));
    }

    [Fact]
    public void proposed_attributes_wait_for_the_player()
    {
        var rune = obtain(RUNE_QUALITY.RQ_RARE);
        game.give(static player => player.obtain(Stone.CreateBuilder().SetType(STONE_TYPE.STONE_REFORGER).SetRuneType(1).SetQuality(RUNE_QUALITY.RQ_RARE).SetCount(2).Build()));
        var request = C_REFORGE.CreateBuilder().SetRuneId(rune.Id).SetRuneType(1).SetStoneQuality(RUNE_QUALITY.RQ_RARE).Build();
        var proposed = game.ask<S_REFORGE>(request).NewAttrList;
        Assert.Equal(proposed, game.stored.get<S_INIT>().Reforge.NewAttrList);
        // Others would take the place of those that he has paid for.
        Assert.Equal(S_REFORGE.Types.ERROR_CODE.TIMES_LIMIT, game.ask<S_REFORGE>(request).Result);
        game.send(C_POWERUP_QUICK.CreateBuilder().SetRuneId(rune.Id).SetLevel(3).Build());
        game.send(C_REFORGE_CONFIRM.CreateBuilder().SetAccept(true).Build());
        var reforged = stored(rune)!.Data;
        Assert.Equal(proposed, reforged.OriginalAttrList);
        Assert.Equal((3, true), (reforged.Level, reforged.ExtraAttrList.Sum(static attr => attr.Value) > proposed.Sum(static attr => attr.Value)));
        Assert.Equal(S_REFORGE_CONFIRM.Types.ERROR_CODE.NO_REFORGE, game.ask<S_REFORGE_CONFIRM>(C_REFORGE_CONFIRM.DefaultInstance).Result);
    }
}
