using op;
using pb_login;
using protocol;
using server;

namespace tests.server;

public sealed class LoginTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    readonly LocalServer server = LocalServer.start(new(GameTables.content));

    public void Dispose() => server.Dispose();

    [Fact]
    public void brings_the_state_of_every_feature_before_the_logon()
    {
        _ = tables;
        using var peer = new Peer(server.address);
        var messages = peer.logIn();
        string[] missing = [.. Enum.GetNames<OPCODE>().Where(static name => name.EndsWith("_S_INIT")).Except(messages.Select(static m => Opcodes.of(m.GetType())!.ToString()!))];
        Assert.Empty(missing);
        var monsters = messages.OfType<pb_monster.S_INIT_BATCH_MONSTER>().SelectMany(static batch => batch.MonsterList).ToList();
        Assert.Contains(messages.OfType<pb_user.S_INIT>().Single().RepMonster, monsters.Select(static m => m.Id));
    }

    [Fact]
    public void lets_nobody_in_with_a_wrong_token()
    {
        using var peer = new Peer(server.address);
        peer.enter();
        peer.token = "0123456789abcdef";
        Assert.Equal(S_AUTH_SESSION.Types.ErrorCode.INVALID_TOKEN, peer.authenticate().Result);
        peer.send(C_LOGIN.DefaultInstance);
        Assert.Throws<EndOfStreamException>(() => peer.next());
    }

    [Fact]
    public void a_server_that_runs_alone_knows_the_rules_for_names()
    {
        LocalServer.loadTables(GameTables.content);
        Assert.NotNull(UserHelper.checkNickname("TheAdmin"));
        Assert.NotEmpty(strutil.sensitives);
    }

    /// <summary>The answer got lost on the way. The client repeats what the server has not counted, and nothing is done twice.</summary>
    [Fact]
    public void goes_on_after_a_cut_where_it_stopped()
    {
        using var peer = new Peer(server.address);
        peer.logIn();
        peer.next<pb_chat.S_ENTER_CHANNEL>();
        int known = peer.received;
        peer.send(pb_user.C_USE_BATTERY.CreateBuilder().SetCount(1).Build());
        var first = peer.next<pb_user.S_UPDATE>();
        peer.cut();

        Assert.False(peer.authenticate().NewUser);
        var resumed = peer.ask<S_RECONNECT>(C_RECONNECT.CreateBuilder().SetServerNumber(known).Build());
        Assert.Equal((S_RECONNECT.Types.ErrorCode.OK, 1), (resumed.Result, resumed.ClientNumber));
        peer.send(pb_user.C_USE_BATTERY.CreateBuilder().SetCount(1).Build());
        peer.send(C_RECONNECT_OVER_CLIENT.DefaultInstance);
        var again = new List<Message>();
        while (again.LastOrDefault() is not S_RECONNECT_OVER_SERVER) again.Add(peer.next());
        Assert.Equal([first.Battery, first.Battery - 1], again.OfType<pb_user.S_UPDATE>().Where(static u => u.HasBattery).Select(static u => u.Battery));
        Assert.Equal(2, again.OfType<pb_user.S_USE_BATTERY>().Count());
    }

    [Fact]
    public void does_not_resume_what_it_has_never_known()
    {
        using var peer = new Peer(server.address);
        peer.enter();
        Assert.Equal(S_RECONNECT.Types.ErrorCode.CAN_NOT_RECONNECT, peer.ask<S_RECONNECT>(C_RECONNECT.DefaultInstance).Result);
    }

    [Fact]
    public void a_newer_login_ends_the_older_one()
    {
        using Peer older = new(server.address), newer = new(server.address);
        older.token = newer.token;
        older.logIn();
        newer.logIn();
        Assert.Equal(S_LOGOUT.Types.REASON.REMOTE_LOGIN, older.next<S_LOGOUT>().Reason);
    }

    [Fact]
    public void who_is_in_the_game_cannot_fall_out_by_entering_again()
    {
        using var peer = new Peer(server.address);
        peer.logIn();
        peer.send(C_LOGIN.DefaultInstance);
        Assert.Equal(default, peer.ask<pb_user.S_USE_BATTERY>(pb_user.C_USE_BATTERY.CreateBuilder().SetCount(1).Build()).Result);
    }

    [Fact]
    public void players_hear_each_other()
    {
        using Peer one = new(server.address, "one"), other = new(server.address, "other");
        one.enter("Fennel");
        other.enter("Marrow");
        one.logIn();
        other.logIn();
        one.send(pb_chat.C_CHANNEL_SPEAK.CreateBuilder().SetContent("Good \u0007evening").Build());
        foreach (var listener in new[] { one, other })
        {
            var said = listener.next<pb_chat.S_CHANNEL_MESSAGE>().MessageList.Single().Speaking;
            Assert.Equal(("Fennel", "Good evening"), (said.UserName, said.Content));
        }
    }
}
