using pb_shop;
using protocol;
using server.game;
using tests.server;

namespace tests.together;

public sealed class ShopsTest(GameTables tables) : IClassFixture<GameTables>
{
    /// <summary>One of everything that shops have. A new shop needs a line here.</summary>
    static IEnumerable<Message> requests() =>
    [
        .. DBC.diamondGoods.Values.Where(static goods => !DBC.diamondGoods.Values.Any(before => before.nextId == goods.id)).Select(static goods => C_DIAMONDSHOP_BUY.CreateBuilder().SetId(goods.id).Build()),
        .. DBC.gloryGoods.Keys.Select(static id => C_ARENASHOP_BUY.CreateBuilder().SetId(id).Build()),
        .. DBC.guildGoods.Values.Where(static goods => goods.requireOfficial == 0).Select(static goods => C_GUILDSHOP_BUY.CreateBuilder().SetId(goods.id).Build()),
        .. DBC.rtaGoods.Values.Where(static goods => goods.tierLimit == 0).Select(static goods => C_RTASHOP_BUY.CreateBuilder().SetId(goods.id).Build()),
        .. DBC.tokenGoods.Keys.Select(static id => C_TOKENSHOP_BUY.CreateBuilder().SetId(id).Build()),
        .. DBC.essenceGoods.Keys.Select(static id => C_ESSENCESHOP_BUY.CreateBuilder().SetId(id).Build()),
        .. DBC.gloryTeches.Keys.Select(static id => C_ARENATECH_BUY.CreateBuilder().SetId(id).Build()),
        .. DBC.guildTeches.Keys.Select(static id => C_GUILDTECH_BUY.CreateBuilder().SetId(id).Build()),
    ];

    /// <summary>What the client knows of it is what the next login would tell.</summary>
    [Fact]
    public void whatever_is_bought_is_told()
    {
        _ = tables;
        using var town = new Neighbours();
        using var game = new TestGame();
        const int much = 100_000;
        game.give(static player =>
        {
            player.user = player.user.ToBuilder().SetGold(much).SetDiamond(much).SetGlory(much).SetGuildpoint(much).SetRtapoint(much).SetToken(much).SetDecienergy(0).Build();
            foreach (int essence in DBC.essences.Keys) player.gainEssence(essence, much);
        });
        var told = login();
        foreach (var request in requests())
        {
            var news = game.send(request);
            Assert.True(isDone(news), $"{request.GetType()} {request}: {news[^1]}");
            told.AddRange(news);
        }
        Assert.Equal("", string.Join('\n', Knowledge.compare(town.hear(told), town.hear(login())).Where(static line => !line.Contains(".loginTime", StringComparison.Ordinal))));

        List<Message> login()
        {
            game.logInAgain();
            List<Message> all = [.. game.initial, pb_login.S_LOGON.DefaultInstance];
            game.world.follow(game.player);
            return [.. all, .. game.heard()];
        }
    }

    static bool isDone(List<Message> news) => Convert.ToInt32(news[^1].GetType().GetProperty("Result")!.GetValue(news[^1])) == 0;
}
