using pb_entrance;
using pb_login;
using protocol;
using server.game;
using server.store;

namespace server.net;

/// <summary>
/// Leads clients from their first word to their player and back to him after a broken line. The entrance and the game are
/// one and the same place here, but the client comes twice, as everywhere.
/// </summary>
sealed class Reception(Store store, Players players, World world, int port)
{
    readonly Accounts accounts = new(store);
    readonly Dictionary<long, Session> sessions = [];

    public string signIn(string account) => accounts.signIn(account);

    /// <summary>The player of an account, or its name before there is one; null if the token is wrong.</summary>
    public string? whoIs(string account, string token) => !accounts.mayEnter(account, token) ? null : players.find(account) is { } id ? players.open(id)!.name : account;

    public List<(string account, string player)> linked() => accounts.linked();

    public void receive(Line line, Message message)
    {
        if (line.closed) return;
        switch (message)
        {
            case C_GET_SERVER request: enter(line, request); break;
            case C_AUTH_SESSION request when line.session == null: authenticate(line, request); break;
            case C_CREATE_USER request when line.account is { } account: line.send(Wire.write(S_CREATE_USER.CreateBuilder().SetResult(world.create(account, request.Name)).Build())); break;
            case C_LOGIN request when line is { session: null, account: { } account } && players.find(account) is { } id: login(line, id, request.JoinChannelNumber); break;
            case C_RECONNECT request when line.account is { } account: reconnect(line, account, request.ServerNumber); break;
            case C_RECONNECT_OVER_CLIENT when line.session is { } session:
                session.catchUp();
                session.send(S_RECONNECT_OVER_SERVER.DefaultInstance);
                break;
            case C_PING request when line.session is { } session:
                session.has(request.ServerNumber);
                session.send(S_PONG.CreateBuilder().SetTick(request.Tick).SetClientNumber(session.done).SetServerUtcMs(Now.milliseconds).Build());
                break;
            case var request when line.session is { } session:
                session.took(request);
                world.answer(session.player, request);
                deliver();
                break;
            default:
                // Nobody waits for ever, not even for something that cannot be had here.
                if (Wire.answerOf(message) is { } answer) line.send(Wire.write(Refused.refuse(answer)));
                else line.close();
                break;
        }
    }

    void enter(Line line, C_GET_SERVER request)
    {
        if (!accounts.mayEnter(request.Account, request.Token))
        {
            line.send(Wire.write(S_GET_SERVER.CreateBuilder().SetResult(S_GET_SERVER.Types.ErrorCode.INVALID_TOKEN).Build()));
            return;
        }
        line.send(Wire.write(S_GET_SERVER.DefaultInstance));
        // The token stays good until the next sign-in, so that a client that stops right here can come again.
        var info = ServerInfo.CreateBuilder().SetServerAddr("127.0.0.1").SetServerPort(port).SetUtc(Now.seconds).SetToken(request.Token);
        line.send(Wire.write(S_UPDATE.CreateBuilder().SetServerInfo(info).Build()));
    }

    void authenticate(Line line, C_AUTH_SESSION request)
    {
        var answer = S_AUTH_SESSION.CreateBuilder();
        if (!accounts.mayEnter(request.Account, request.Token)) answer.SetResult(S_AUTH_SESSION.Types.ErrorCode.INVALID_TOKEN);
        else if (request.Version != engine.Device.version) answer.SetResult(S_AUTH_SESSION.Types.ErrorCode.INVALID_VERSION);
        else
        {
            line.account = request.Account;
            var zone = Now.utc.ToLocalTime().Offset;
            answer.SetServerUtcMs(Now.milliseconds).SetTimezoneOffset(zone.Hours).SetTimezoneMinutes(zone.Minutes)
                .SetNewUser(players.find(request.Account) == null);
        }
        line.send(Wire.write(answer.Build()));
    }

    /// <summary>The newest login wins: a player is in the game once.</summary>
    void login(Line line, long id, int channel)
    {
        if (sessions.Remove(id, out var older))
        {
            older.end(S_LOGOUT.CreateBuilder().SetReason(S_LOGOUT.Types.REASON.REMOTE_LOGIN).Build());
            world.leave(older.player);
        }
        var player = players.enter(id);
        foreach (var state in world.initial(player)) line.send(Wire.write(state));
        line.send(Wire.write(S_LOGON.DefaultInstance));
        var session = sessions[id] = new(player);
        session.begin(line);
        player.channel = modules.chat.ChatModule.isChannel(channel) ? channel : DBC.chatConstants.channelMin;
        session.send(pb_chat.S_ENTER_CHANNEL.CreateBuilder().SetChannelNumber(player.channel).Build());
        world.follow(player);
        deliver();
    }

    /// <summary>What one player does may concern others too.</summary>
    void deliver()
    {
        foreach (var session in sessions.Values)
            foreach (var news in session.player.takeUnsent()) session.send(news);
    }

    void reconnect(Line line, string account, int number)
    {
        var answer = S_RECONNECT.CreateBuilder();
        if (players.find(account) is { } id && sessions.TryGetValue(id, out var session) && session.resume(line, number)) answer.SetClientNumber(session.done);
        else answer.SetResult(S_RECONNECT.Types.ErrorCode.CAN_NOT_RECONNECT);
        line.send(Wire.write(answer.Build()));
    }

    /// <summary>Whoever plays leaves, and the server with him: it is his own.</summary>
    public void dismiss()
    {
        foreach (var session in sessions.Values) world.leave(session.player);
        sessions.Clear();
    }

    public void close()
    {
        foreach (var session in sessions.Values) session.end(S_LOGOUT.CreateBuilder().SetReason(S_LOGOUT.Types.REASON.MAINTAIN).Build());
        world.end();
    }

    public void leave(Line line) => line.session?.broke(line);

    public void tick()
    {
        foreach (var (id, session) in sessions.ToArray())
            if (session.isLost)
            {
                sessions.Remove(id);
                world.leave(session.player);
            }
        world.tick();
        deliver();
    }
}
