using server.game;
using server.modules;

namespace tests.server;

/// <summary>What is typed into the terminal of the server, and what is sent by those who would like to do the same.</summary>
public sealed class HouseTest : IClassFixture<GameTables>, IDisposable
{
    readonly TestGame game;
    HouseModule house = null!;

    public HouseTest(GameTables tables)
    {
        _ = tables;
        game = new(modules: (store, players) =>
        {
            var modules = Modules.create(store, players, new Random(1));
            house = modules.OfType<HouseModule>().Single();
            return modules;
        });
    }

    public void Dispose() => game.Dispose();

    string type(string line) => game.world.attempt(() => house.command(line))!;

    pb_gm.S_RESPONSE send(string line) => game.ask<pb_gm.S_RESPONSE>(pb_gm.C_REQUEST.CreateBuilder().SetText(line).Build(), last: false);

    [Fact]
    public void only_the_terminal_makes_somebody_a_master()
    {
        Assert.Equal(pb_user.S_PROMOTE_GM.Types.ERROR_CODE.INVALID_SIGN, game.ask<pb_user.S_PROMOTE_GM>(pb_user.C_PROMOTE_GM.DefaultInstance).Result);
        int monsters = game.player.all<pb_monster.RawMonster>().count;
        foreach (string line in (string[])[".monster 101 6 60 1", ".rest 1", ".notice Hello", ".master Somebody"]) Assert.False(send(line).Success);
        Assert.False(game.user.IsGm);
        Assert.DoesNotContain(game.tick(), static news => news is pb_maintain.S_UPDATE or pb_notice.S_UPDATE);

        type("master Somebody");
        Assert.Single(game.heard().OfType<pb_user.S_PROMOTE_GM>());
        Assert.True(send(".monster 101 6 60 1").Success);
        foreach (string line in (string[])[".monster 101 6 61 1", ".monster 7 6 60 1", ".monster 101 6 60 99999", ".monster 101 7 1 1", ".master Fennel"]) Assert.False(send(line).Success);
        Assert.Equal(monsters + 1, game.player.all<pb_monster.RawMonster>().count);
        Assert.Empty(game.send(pb_gm.C_REQUEST.CreateBuilder().SetText(".guide enable").Build()));
        type("master off Somebody");
        Assert.False(send(".monster 101 6 60 1").Success);
    }

    [Fact]
    public void everybody_hears_what_the_terminal_says_and_the_server_keeps_its_word()
    {
        _ = game.initial.ToList();
        type("notice Lantern soup at the gate.");
        Assert.Equal("Lantern soup at the gate.", game.tick().OfType<pb_notice.S_UPDATE>().Single().Notice.Content);
        game.restart();
        Assert.Single(game.initial.OfType<pb_notice.S_INIT>().Single().NoticeList);
        type("notice off");
        Assert.Single(game.tick().OfType<pb_notice.S_REMOVE>());

        type("rest 10 30");
        var plan = game.tick().OfType<pb_maintain.S_UPDATE>().Single().Maintain;
        Assert.Equal(30 * 60, plan.RecoverTime - plan.MaintainTime);
        type("rest off");
        Assert.False(game.tick().OfType<pb_maintain.S_UPDATE>().Single().HasMaintain);
        type("rest 10");
        Assert.False(house.rests);
        Now.shift += 11 * 60_000;
        Assert.True(house.rests);
    }
}
