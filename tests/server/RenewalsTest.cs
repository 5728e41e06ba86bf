using commdef;
using pb_common;
using pb_user;
using server.game;

namespace tests.server;

/// <summary>When something may be had again: not at once, not a minute too early, and then indeed.</summary>
public sealed class RenewalsTest(GameTables tables) : IClassFixture<GameTables>
{
    static readonly string[] periods = ["DAILY", "WEEKLY", "MONTHLY"];

    /// <summary>The next midnight that ends it.</summary>
    static DateTime endOf(string period) => Enumerable.Range(1, 31).Select(static days => Now.today.AddDays(days))
        .First(day => period == "DAILY" || period == "WEEKLY" && day.DayOfWeek == DayOfWeek.Monday || period == "MONTHLY" && day.Day == 1);

    static string periodOf(Enum limit) => limit.ToString().Split('_')[^1];

    /// <param name="take">Takes all that there is for now, and tells whether there was any.</param>
    static void check(string name, Func<TestGame, bool> take, Func<DateTime> end)
    {
        using var game = new TestGame();
        game.give(static player => player.user = player.user.ToBuilder().SetDiamond(1_000_000).SetDecienergy(0).Build());
        game.tick();
        var again = end();
        bool takeAt(DateTime time)
        {
            Now.shift += (long)(time - Now.utc.LocalDateTime).TotalMilliseconds;
            game.tick();
            return take(game);
        }
        Assert.Equal((name, true, false, false, true), (name, take(game), take(game), takeAt(again.AddMinutes(-1)), takeAt(again.AddMinutes(1))));
    }

    [Fact]
    public void everything_comes_again_when_its_time_has_come_and_not_before()
    {
        _ = tables;
        foreach (var gift in DBC.welfares.Values)
            check($"gift {gift.id}", game => game.ask<pb_welfare.S_GET>(pb_welfare.C_GET.CreateBuilder().SetId(gift.id).Build()).Result == default, () => endOf(periodOf(gift.refreshType)));
        foreach (string period in periods)
        {
            var goods = DBC.diamondGoods.Values.First(goods => periodOf(goods.limitType) == period);
            check(goods.name, game => Enumerable.Range(0, goods.limitCount)
                .Count(_ => game.ask<pb_shop.S_DIAMONDSHOP_BUY>(pb_shop.C_DIAMONDSHOP_BUY.CreateBuilder().SetId(goods.id).Build()).Result == default) == goods.limitCount, () => endOf(period));
        }
        check("rivals", static game =>
        {
            var guard = FormationMonster.CreateBuilder().SetPosition(1).SetMonsterId(game.player.all<pb_monster.RawMonster>().First().Key);
            game.send(pb_arena.C_SET_DEFENSE.CreateBuilder().AddFormation(guard).Build());
            return game.ask<pb_arena.S_RESET_CHALLENGE_LIST>(pb_arena.C_RESET_CHALLENGE_LIST.DefaultInstance).Result == default;
        }, static () => Now.utc.LocalDateTime.AddSeconds(DBC.arenaConstants.duelRefreshInterval));
    }

    [Fact]
    public void a_second_card_begins_when_the_first_one_ends()
    {
        using var game = new TestGame();
        game.give(static player => player.user = player.user.ToBuilder().SetDoubleExpCard(2).Build());
        for (int i = 0; i < 2; i++) game.send(C_USE_EXP_CARD.DefaultInstance);
        Now.shift += (2 * DBC.constants.doubleExpDurationHour * 60 - 1) * 60_000L;
        Assert.Empty(game.tick().OfType<S_USERBUFF_REMOVE>());
        Now.shift += 2 * 60_000;
        Assert.Single(game.tick().OfType<S_USERBUFF_REMOVE>());
    }
}
