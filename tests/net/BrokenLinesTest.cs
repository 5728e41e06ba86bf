using op;
using pb_user;
using server;
using tests.boot;
using tests.server;

namespace tests.net;

public sealed class BrokenLinesTest : IDisposable
{
    const int cuts = 200;

    readonly LocalServer server = LocalServer.start(new(GameTables.content));
    readonly WholeClient client;
    readonly Random random = new(7);
    readonly List<long> answers = [];
    Proxy? proxy;
    int asked, acknowledged;
    bool betrayed;

    public BrokenLinesTest()
    {
        client = new(server.address);
        global::engine.Log.written += onWritten;
        Log.startProtoLog = true;
    }

    public void Dispose()
    {
        proxy?.Dispose();
        client.Dispose();
        server.Dispose();
    }

    void onWritten(LogLevel level, string text) => betrayed |= Setting.account?.token is { } token && text.Contains(token);

    /// <summary>The client learns the address of the game server here; from now on the proxy is that.</summary>
    void onServerInfo()
    {
        var info = Runtime.login.serverInfo!;
        proxy ??= new(info.ServerPort);
        Runtime.login.serverInfo = info.ToBuilder().SetServerPort(proxy.port).Build();
    }

    void onAnswer(S_QUERY_TECH answer) => answers.Add(answer.UserId);
    void onPong(int number) => acknowledged = number;

    void signIn()
    {
        using var peer = new Peer(server.address);
        peer.enter();
        Setting.account.setAccount(peer.account);
        Setting.account.token = peer.token;
        sys.dispatch(LoginEvent.LOGIN_CONNECT);
    }

    /// <summary>Also while the login is under way, and while the client comes back from the cut before.</summary>
    [Fact]
    public void no_request_is_lost_or_done_twice_however_the_line_breaks()
    {
        client.startWhole();
        var limits = DBC.clientConstants;
        (limits.pongLostDelayMs, limits.pingIntervalMs, limits.reconnectRetryIntervalMs, limits.disconnectMaxCount) = (200_000, 1000, 1000, 100);
        sys.listen(LoginEvent.SERVER_INFO_GETTED, onServerInfo);
        sys.listen(SystemEvent.PONG, onPong);
        Network.recv<S_QUERY_TECH>(onAnswer);
        signIn();
        while (proxy == null) client.run();

        for (int i = 0; i < cuts; i++)
        {
            for (int left = random.Next(40); left > 0; left--)
            {
                if (Network.startCount && random.Next(4) == 0) Network.send(OPCODE.USER_C_QUERY_TECH, C_QUERY_TECH.CreateBuilder().SetUserId(++asked).Build());
                client.run();
            }
            proxy.delay = random.Next(3) * random.Next(20);
            proxy.cut(both: random.Next(2) == 0);
        }
        proxy.delay = 0;
        for (int left = 20_000; left > 0 && !(answers.Count >= asked && acknowledged >= Network.clientNumber); left--) client.run();
        Assert.True(asked > cuts);
        Assert.Equal(Enumerable.Range(1, asked).Select(static n => (long)n), answers);
        Assert.Equal(Network.clientNumber, acknowledged);
        Assert.False(betrayed, "The log shows the token.");
    }

    /// <summary>What he has asked for is done when there is a line again, so he must not ask once more meanwhile.</summary>
    [Fact]
    public void nobody_pays_twice_because_the_line_has_died_in_silence()
    {
        client.startWhole();
        var limits = DBC.clientConstants;
        (limits.pongLostDelayMs, limits.pingIntervalMs, limits.reconnectRetryIntervalMs, limits.disconnectMaxCount) = (5000, 1000, 1000, 100);
        sys.listen(LoginEvent.SERVER_INFO_GETTED, onServerInfo);
        client.signIn(server.address);
        _ = server.ask(static world =>
        {
            world.router.act(() => world.players.open(Runtime.user.id)!.gain(gold: 1_000_000));
            return true;
        });
        client.runUntil(static () => Runtime.user.gold >= 1_000_000 && !View.isWaitingOpcode);
        limits.disconnectMaxCount = 2;
        proxy!.delay = int.MaxValue;
        sys.dispatch(MonsterEvent.BUY_BAG);
        client.tap("yesBtn");
        client.runUntil(static () => !Network.connected);
        Assert.True(View.isWaitingOpcode);
        // The next line leads nowhere either, and he is asked whether he wants to wait for another one.
        client.tap(static () => View.getOpenedWindow(WINDOW_ID.SELECTION)?.node.below<Button>()
            .FirstOrDefault(static option => option.label == DBC.text.try_relogin)?.node as Box);
        Assert.True(View.isWaitingOpcode);
        proxy.delay = 0;
        client.runUntil(static () => !View.isWaitingOpcode);
        Assert.True(Network.connected);
        client.runUntil(static () => Runtime.monster.bagBuyCount == 1);
    }

    /// <summary>Nothing is tried without a network, so nothing fails either.</summary>
    [Fact]
    public void whoever_loses_his_network_is_asked_whether_he_waits_for_it()
    {
        client.startWhole();
        sys.listen(LoginEvent.SERVER_INFO_GETTED, onServerInfo);
        client.signIn(server.address);
        client.runUntil(static () => !View.isWaitingOpcode);
        var here = Runtime.login.serverInfo!;
        Runtime.login.serverInfo = here.ToBuilder().SetServerAddr("elsewhere.test").Build();
        NetworkKeeper.isOnline = static () => false;
        try
        {
            proxy!.cut(both: true);
            client.runUntil(static () => !Network.connected);
            sys.dispatch(UserEvent.QUERY_BRIEF, (long)DBC.residents.Values.First().id);
            client.tap(static () => View.getOpenedWindow(WINDOW_ID.SELECTION)?.node.below<Button>()
                .FirstOrDefault(static option => option.label == DBC.text.try_relogin)?.node as Box);
            Assert.True(View.isWaitingOpcode);
        }
        finally
        {
            NetworkKeeper.isOnline = System.Net.NetworkInformation.NetworkInterface.GetIsNetworkAvailable;
        }
        Runtime.login.serverInfo = here;
        client.runUntil(static () => Network.connected && !View.isWaitingOpcode && View.isOpen(WINDOW_ID.PROFILE));
    }

    /// <summary>Before the logon nothing is repeated, so nobody may wait for an answer either.</summary>
    [Fact]
    public void a_new_player_can_name_himself_again_after_a_break()
    {
        using Peer guest = new(server.address);
        client.startWhole();
        sys.listen(LoginEvent.SERVER_INFO_GETTED, onServerInfo);
        WholeClient.connect(guest);
        client.runUntil(static () => View.isAnimateOpen(WINDOW_ID.NAME));
        proxy!.cut(both: true);
        client.runUntil(static () => !Network.connected);
        Network.send(OPCODE.LOGIN_C_CREATE_USER, pb_login.C_CREATE_USER.CreateBuilder().SetName("Fennel").Build());
        client.runUntil(static () => Network.connected);
        client.type("Fennel");
        client.tap("doneBtn");
        client.tap("yesBtn");
        client.goToTown();
    }
}
