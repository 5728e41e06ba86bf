using commdef;
using pb_monster;
using server.game;
using server.modules;
using server.modules.events;
using server.modules.monsters;

namespace tests.server;

/// <summary>Full bags, full purses and the highest levels: whoever gets there loses nothing.</summary>
public sealed class LimitsTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    const int nerrow = 101, glowmote = 901;
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    RawMonster newest => game.player.all<RawMonster>().Last().Value;

    /// <summary>A full bag sends them by mail; with a free bed they arrive as they were, also from letters that only name their kind.</summary>
    [Fact]
    public void monsters_travel_by_mail_just_as_they_are()
    {
        _ = tables;
        game.give(static player => { while (player.roomForMonsters > 0) player.obtain(MonsterRecords.body(nerrow), 2); });
        (pb_common.MonsterBase born, int star, int level)[] guests = [(MonsterRecords.body(nerrow, -5, 8, 4), 4, 12), (MonsterRecords.body(glowmote), 2, 1)];
        foreach (var (born, star, level) in guests) game.give(player => player.house(born, star, level));
        game.give(static player => MailModule.send(player, 2, [.. Enumerable.Repeat(MailModule.item(MAIL_ITEM_TYPE.MI_MONSTER, nerrow, 1), 2)]));
        game.restart();
        var letters = game.player.all<pb_mail.MailData>().Select(static letter => letter.Key).TakeLast(3).ToList();
        pb_mail.S_RECEIVE open(int letter) => game.ask<pb_mail.S_RECEIVE>(pb_mail.C_RECEIVE.CreateBuilder().SetMailId(letter).Build());
        Assert.Equal(pb_mail.S_RECEIVE.Types.ERROR_CODE.MONSTER_BAG_IS_FULL, open(letters[0]).ErrorCode);
        foreach (var (letter, (born, star, level)) in letters.Zip([.. guests, (MonsterRecords.body(nerrow), DBC.monsters[nerrow].defaultStar, 1)]))
        {
            // Of the last ones there are two.
            int beds = letter == letters[^1] ? 2 : 1;
            game.give(player => { foreach (int id in player.all<RawMonster>().Take(beds).Select(static monster => monster.Key).ToList()) player.all<RawMonster>().remove(id); });
            Assert.Equal(default, open(letter).ErrorCode);
            Assert.Equal((born, star, level, 0), (newest.Base, newest.Star, newest.Level, game.player.roomForMonsters));
        }
    }

    [Fact]
    public void what_lies_above_a_limit_stays_and_nobody_pays_for_nothing()
    {
        game.tick();
        int festival = Calendar.festivals(Now.day).First(static date => Now.seconds < date.end - 3 * timeutil.DAY_SECOND).row.id, most = DBC.festivals[festival].keyMax;
        int limit = DBC.constants.energyLimit * Player.energyUnit;
        game.give(player =>
        {
            Festivals.change(player, festival, info => info.SetKey(most + 2));
            player.user = player.user.ToBuilder().SetDecienergy(limit - 10).SetDiamond(1000).SetBattery(5).Build();
        });
        var use = pb_user.C_USE_BATTERY.CreateBuilder().SetCount(1).Build();
        Assert.Equal(default, game.ask<pb_user.S_USE_BATTERY>(use, last: false).Result);
        int full = limit - 10 + DBC.constants.batteryEnergy * Player.energyUnit;
        Assert.Equal(pb_user.S_USE_BATTERY.Types.ERROR_CODE.ENERGY_FULL, game.ask<pb_user.S_USE_BATTERY>(use).Result);
        Assert.Equal(pb_shop.S_DIAMONDSHOP_BUY.Types.ERROR_CODE.ENERGY_FULL,
            game.ask<pb_shop.S_DIAMONDSHOP_BUY>(pb_shop.C_DIAMONDSHOP_BUY.CreateBuilder().SetId(DBC.clientConstants.buyEnergyGoods).Build()).Result);
        Assert.Equal((full, 4, 1000), (game.user.Decienergy, game.user.Battery, game.user.Diamond));
        Now.shift += timeutil.DAY_SECOND * 1000L;
        game.tick();
        Assert.Equal((full, most + 2), (game.user.Decienergy, game.player.all<pb_festival.FestivalInfo>().find(festival)!.Key));
    }

    /// <summary>Twenty bottles are more than a whole life asks for, and one soul is all that is missing.</summary>
    [Fact]
    public void a_monster_takes_what_it_can_use_and_leaves_the_rest()
    {
        int before = DBC.constants.expBottleCapacity * 20, worth = Enumerable.Range(1, 59).Sum(static level => DBC.monsterExps[level].expToNext);
        var eater = game.give(player =>
        {
            player.fillBottle(before);
            player.gain(gold: 1_000_000);
            player.user = player.user.ToBuilder().SetSoulmonCount(5).Build();
            var monster = player.obtain(MonsterRecords.body(nerrow), 6);
            player.all<RawMonster>().put(monster.Id, MonsterRules.inspire(monster, DBC.monsterConstants.soulLevelMax - 1));
            return monster;
        });
        game.send(C_POWERUP.CreateBuilder().SetMonsterId(eater.Id).SetUseExpbottleCount(20).SetUseSoulmonCount(3).Build());
        var bottle = game.user.Bottle;
        Assert.Equal((60, before - worth, 4), (newest.Level, bottle.Count * DBC.constants.expBottleCapacity + bottle.Exp, game.user.SoulmonCount));
    }

    /// <summary>Two stars at once ask for the same essences twice.</summary>
    [Fact]
    public void nobody_owes_essences()
    {
        var scholar = game.give(static player =>
        {
            player.gain(gold: 1_000_000);
            var monster = player.obtain(MonsterRecords.body(nerrow), 6);
            foreach (var part in DBC.talentEvolves[DBC.monsters[nerrow].school][1].materials.Where(static part => part.id != 0))
                player.all<pb_common.Essence>().put(part.id, pb_common.Essence.CreateBuilder().SetId(part.id).SetCount(part.count).Build());
            return monster;
        });
        S_TALENT_EVOLVE raise(int star) => game.ask<S_TALENT_EVOLVE>(C_TALENT_EVOLVE.CreateBuilder().SetMonsterId(scholar.Id).SetTargetStar(star).Build(), last: false);
        Assert.Equal(S_TALENT_EVOLVE.Types.ERROR_CODE.NOT_ENOUGH_MATERIAL, raise(2).Result);
        Assert.Equal(1, raise(1).StarAfter);
    }

    [Fact]
    public void whoever_never_opens_his_boxes_still_gets_into_the_game()
    {
        game.give(static player => { for (int i = 0; i < 500; i++) new Goods(player).addRuneBox(0, RUNE_QUALITY.RQ_LEGEND, 3); });
        var told = game.initial.ToList();
        Assert.All(told, static message => Assert.InRange(message.SerializedSize, 0, Framing.longest));
        Assert.Equal(500, told.OfType<pb_loot.S_INIT>().Single().PickingCount + told.OfType<pb_loot.S_ADD>().Sum(static more => more.PickingCount));
    }

    /// <summary>Who comes each Saturday evening, sometimes earlier and sometimes later, can open each letter on the next one.</summary>
    [Fact]
    public void letters_wait_for_whoever_comes_once_a_week()
    {
        int welcome = game.player.all<pb_mail.MailData>().Single().Key;
        for (int week = 0; week < 8; week++)
        {
            Now.shift = (long)(Now.today.AddHours(18 + week % 2) - DateTime.Now).TotalMilliseconds;
            game.logInAgain();
            _ = game.initial.ToList();
            Assert.NotNull(game.player.all<pb_mail.MailData>().find(welcome));
            Now.shift += timeutil.HOUR_SECOND * 1000L;
            game.world.leave(game.player);
            Now.shift += 7 * timeutil.DAY_SECOND * 1000L;
        }
    }

    /// <summary>Only while he is there do letters run out.</summary>
    [Fact]
    public void letters_wait_for_whoever_was_away_for_months()
    {
        Records<pb_mail.MailData> letters() => game.player.all<pb_mail.MailData>();
        void pass(int days) => Now.shift += days * timeutil.DAY_SECOND * 1000L;
        int welcome = letters().Single().Key;
        game.world.leave(game.player);
        pass(100);
        game.logInAgain();
        _ = game.initial.ToList();
        Assert.NotNull(letters().find(welcome));
        pass(10);
        game.tick();
        Assert.Null(letters().find(welcome));
    }
}
