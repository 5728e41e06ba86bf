using pb_monster;
using server.modules.monsters;

namespace tests.server;

public sealed class MonstersTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    const int nerrow = 101, askit = 102, glowmote = 901;
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    Records monsters => new(game);

    /// <summary>The player's monsters as a server finds them that starts now.</summary>
    readonly record struct Records(TestGame game)
    {
        public RawMonster? this[int id] => game.stored.all<RawMonster>().find(id);
    }

    RawMonster obtain(int template, int star, int level = 1) => game.give(player => player.obtain(MonsterRecords.body(template), star, level));

    [Fact]
    public void a_monster_grows_by_what_it_eats()
    {
        _ = tables;
        var (eater, twin, mote) = (obtain(nerrow, 2), obtain(nerrow, 2), obtain(glowmote, 3, 10));
        int gold = game.user.Gold;
        var answer = game.ask<S_POWERUP>(C_POWERUP.CreateBuilder().SetMonsterId(eater.Id).AddMaterialMonsterId(twin.Id).AddMaterialMonsterId(mote.Id).Build());
        var grown = monsters[eater.Id]!;
        Assert.Equal((grown.Level, grown.Exp, 1), (answer.After.Level, answer.After.Exp, answer.After.SoulLevel));
        Assert.True(grown.Level > 5);
        Assert.Equal(2, Assert.Single(answer.SpellUpgradeList).Level);
        Assert.Equal([null, null], [monsters[twin.Id], monsters[mote.Id]]);
        Assert.Equal(gold - 2 * DBC.monsterConstants.monsterPowerupCost, game.stored.user.Gold);
    }

    [Fact]
    public void a_refused_request_changes_nothing()
    {
        var (eater, food, dear) = (obtain(nerrow, 2), obtain(nerrow, 2), obtain(nerrow, 2));
        game.send(C_MARK.CreateBuilder().SetMonsterId(dear.Id).SetMark(1).Build());
        var news = game.send(C_POWERUP.CreateBuilder().SetMonsterId(eater.Id).AddMaterialMonsterId(food.Id).AddMaterialMonsterId(dear.Id).Build());
        Assert.Equal(commdef.MATERIAL_ERROR.ME_IS_MARKED, Assert.IsType<S_POWERUP>(Assert.Single(news)).MaterialError);
        Assert.Equal(food, monsters[food.Id]);
        Assert.Equal(food, game.player.all<RawMonster>().find(food.Id));
    }

    [Fact]
    public void a_monster_stays_until_its_new_build_was_taken_or_left()
    {
        var (eater, food) = (obtain(nerrow, 2), obtain(nerrow, 2));
        game.give(static player => player.user = player.user.ToBuilder().SetMushroomCount(1).Build());
        Assert.Equal(default, game.ask<S_RESET_PHYSIQUE>(C_RESET_PHYSIQUE.CreateBuilder().SetMonsterId(food.Id).Build()).Result);
        var feed = C_POWERUP.CreateBuilder().SetMonsterId(eater.Id).AddMaterialMonsterId(food.Id).Build();
        Assert.True(game.ask<S_POWERUP>(feed).HasMaterialError);
        game.send(C_CONFIRM_PHYSIQUE.CreateBuilder().SetAccept(false).Build());
        Assert.False(game.ask<S_POWERUP>(feed).HasMaterialError);
    }

    /// <summary>Clients leave out orders that do not fit the monster.</summary>
    [Fact]
    public void old_orders_hold_for_a_monster_that_has_learned_another_stance()
    {
        const int noctrul = 305;
        game.send(pb_ai.C_SET.CreateBuilder().SetMonsterId(obtain(noctrul, 3).Id).SetIsActive(true)
            .AddRangeSpell(Enumerable.Range(1, 3).Select(static number => pb_common.SpellAI.CreateBuilder().SetNumber(number).Build())).Build());
        var told = game.world.initial(game.player).OfType<pb_ai.S_INIT>().Single().MonsterList[0];
        var shown = new runtime.monster.Monster(noctrul, 1, 3);
        shown.updateAI(told.IsActive, told.SpellList);
        Assert.True(shown.aiActive);
    }

    /// <summary>One food is there, the other is made from two monsters of a star less and a bottle.</summary>
    [Fact]
    public void foods_of_an_evolution_can_be_made_on_the_way()
    {
        var eater = obtain(nerrow, 2, 20);
        var (ready, grows, eaten) = (obtain(askit, 2), obtain(askit, 1), obtain(askit, 1));
        game.give(player =>
        {
            player.gain(gold: 100000);
            player.fillBottle(DBC.constants.expBottleCapacity);
        });
        static EvolveMonster.Builder one(RawMonster monster) => EvolveMonster.CreateBuilder().SetTargetStar(monster.Star).SetTargetMonsterId(monster.Id);
        var made = EvolveMonster.CreateBuilder().SetTargetStar(2).SetVirtualTarget(one(grows)).AddFood(one(eaten));
        var request = C_EVOLVE.CreateBuilder().SetMonsterId(eater.Id).AddMonster(one(ready));
        Assert.Equal(S_EVOLVE.Types.ERROR_CODE.EXPBOTTLE_NOT_MATCH, game.ask<S_EVOLVE>(request.Clone().AddMonster(made).Build()).Result);
        Assert.Equal(default, game.ask<S_EVOLVE>(request.AddMonster(made.SetExpbottle(1)).Build()).Result);
        Assert.Equal((3, 1, 0), (monsters[eater.Id]!.Star, monsters[eater.Id]!.Level, game.stored.user.Bottle.Count));
        Assert.Equal([null, null, null], [monsters[ready.Id], monsters[grows.Id], monsters[eaten.Id]]);
    }

    [Fact]
    public void the_bank_gives_back_what_it_took()
    {
        var born = game.give(static player => player.obtain(MonsterRecords.body(nerrow, hp: 3, attack: -2), 2));
        var put = game.ask<S_STORAGE_PUT>(C_STORAGE_PUT.CreateBuilder().AddMonsterId(born.Id).Build());
        Assert.Null(monsters[born.Id]);
        var taken = game.ask<S_STORAGE_TAKE>(C_STORAGE_TAKE.CreateBuilder().AddMonster(Assert.Single(put.StorageMonsterList).Key).Build());
        Assert.Equal(born.Base, monsters[Assert.Single(taken.AddMonsterList).Id]!.Base);
        Assert.Equal(0, Assert.Single(taken.StorageMonsterList).Count);
    }

    [Fact]
    public void the_best_are_too_good_to_become_cards()
    {
        game.give(static player => player.gain(gold: 1_000_000));
        S_MAKE_EVOLVEMON.Types.ERROR_CODE make(RawMonster monster) =>
            game.ask<S_MAKE_EVOLVEMON>(C_MAKE_EVOLVEMON.CreateBuilder().SetStar(5)
                .AddMonster(EvolveMonster.CreateBuilder().SetTargetStar(5).SetTargetMonsterId(monster.Id)).Build()).Result;
        Assert.Equal((S_MAKE_EVOLVEMON.Types.ERROR_CODE.MATERIAL_STAR_NOT_MATCH, S_MAKE_EVOLVEMON.Types.ERROR_CODE.OK), (make(obtain(941, 5)), make(obtain(nerrow, 5))));
    }

    [Fact]
    public void the_last_one_of_a_kind_stays()
    {
        var row = DBC.monsterDecomposes.Values.First(static row => row.onlyDuplicate);
        var kind = DBC.monsters.Values.First(kind => kind.canSummon && kind.defaultStar == row.star && row.schools.Contains(kind.school));
        var two = new[] { obtain(kind.id, row.star), obtain(kind.id, row.star) };
        pb_craft.S_DECOMPOSE_MONSTER.Types.ErrorCode release(int count) => game.ask<pb_craft.S_DECOMPOSE_MONSTER>(pb_craft.C_DECOMPOSE_MONSTER.CreateBuilder()
            .SetDecomposeId(row.id).AddRangeMonsterId(two.Take(count).Select(static monster => monster.Id)).Build()).Result;
        Assert.Equal((pb_craft.S_DECOMPOSE_MONSTER.Types.ErrorCode.NOT_DUPLICATE_MONSTER, pb_craft.S_DECOMPOSE_MONSTER.Types.ErrorCode.OK), (release(2), release(1)));
    }
}
