using protocol;
using server.store;
using static pb_login.S_CREATE_USER.Types;

namespace server.game;

/// <summary>The game that players enter: all features and what they do at its great moments.</summary>
sealed class World
{
    readonly IServerModule[] modules;

    internal Store store { get; }
    internal Players players { get; }
    internal Router router { get; }

    const int ticksToRemember = 60;
    int ticks, day;

    public World(Store store, Players players, IServerModule[] modules)
    {
        this.store = store;
        this.players = players;
        this.modules = modules;
        router = new(store, players);
        foreach (var module in modules) module.register(router);
        var last = store.list(static row => (machine: row.GetInt64(0), time: row.GetInt64(1)), "SELECT machine, time FROM clock")[0];
        Now.state = last;
        day = last.time > 0 ? Now.dayOf(last.time / 1000) : Now.day;
        if (last.time > 0) players.couldNotCome(last.time / 1000);
    }

    /// <summary>For the next start, which may find another time on the machine.</summary>
    public void rememberTime()
    {
        var (machine, time) = Now.state;
        store.execute("UPDATE clock SET machine = $machine, time = $time", ("$machine", machine), ("$time", time));
    }

    public ErrorCode create(string account, string name)
    {
        if (players.find(account) != null) return ErrorCode.NOT_NEW_USER;
        if (UserHelper.checkNickname(name) != null) return ErrorCode.NAME_INVALID;
        if (players.findByName(name) != null) return ErrorCode.NAME_ALREADY_USED;
        store.change(() =>
        {
            var player = players.create(account, name);
            foreach (var module in modules) module.welcome(player);
        });
        return ErrorCode.OK;
    }

    /// <summary>All that the client has to know before the game begins, in an order in which each message finds what it refers to.</summary>
    public List<Message> initial(Player player)
    {
        foreach (var module in modules) attempt(() => module.arrive(player));
        var told = modules.SelectMany(module => attempt(() => module.initial(player).ToList()) ?? []).ToLookup(static message => message.GetType().Namespace);
        var others = told.ExceptBy(InitialStates.empty.Select(static empty => empty.GetType().Namespace), static feature => feature.Key);
        List<Message> states = [.. InitialStates.empty.SelectMany(empty => told[empty.GetType().Namespace].DefaultIfEmpty(empty)), .. others.SelectMany(static feature => feature)];
        foreach (var state in states.Where(static state => state.GetType().Name.StartsWith("S_INIT", StringComparison.Ordinal))) player.knows(state);
        player.beginAnew();
        return states;
    }

    /// <summary>Others are told with the next second what this means for them, but those who wait for it at once.</summary>
    public void answer(Player player, Message request)
    {
        router.answer(player, request);
        player.followAtOnce();
        if (player.isDeleted) leave(player);
        foreach (var one in players.present.Where(static one => one.isFollowedAtOnce).ToList()) follow(one);
    }

    /// <summary>What a second brings, for everybody in the game.</summary>
    public void tick()
    {
        if (Now.day != day) turnDay();
        if (++ticks % ticksToRemember == 0) rememberTime();
        foreach (var player in players.present.ToList())
            foreach (var module in modules) attempt(() => module.tick(player));
        foreach (var player in players.present) follow(player);
    }

    /// <summary>Time never goes back here, so a clock that was wrong for a moment can only be helped by a copy from before.</summary>
    void turnDay()
    {
        store.keep(DateTime.MinValue.AddDays(day));
        if (ticks > 0 && Now.day - day > 1)
            engine.Log.warning($"The clock has gone {Now.day - day} days ahead at once. If it was wrong, set it right, end the server, and put the newest of the copies in the place of its players.");
        day = Now.day;
    }

    /// <summary>Tells a client what has become different since it was told last, whoever changed it.</summary>
    public void follow(Player player)
    {
        player.isFollowedAtOnce = false;
        foreach (var module in modules) attempt(() => module.follow(player));
    }

    /// <summary>His session has ended.</summary>
    public void leave(Player player)
    {
        if (!player.isInGame) return;
        foreach (var module in modules) attempt(() => module.leave(player));
        players.leave(player);
    }

    /// <summary>Whoever is still in the game is cut off, after features have seen who that is.</summary>
    public void end()
    {
        foreach (var module in modules) attempt(module.end);
        foreach (var player in players.present.ToList()) players.leave(player);
        rememberTime();
    }

    void attempt(Action work) => attempt(() =>
    {
        work();
        return true;
    });

    /// <summary>What goes wrong in one feature or for one player is not felt elsewhere.</summary>
    public T? attempt<T>(Func<T> work)
    {
        T? result = default;
        try
        {
            router.act(() => result = work());
        }
        catch (Exception e)
        {
            engine.Log.error($"A rule of the game server failed: {e}");
        }
        return result;
    }
}
