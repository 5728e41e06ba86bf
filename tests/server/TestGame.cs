using pb_user;
using protocol;
using server.game;
using server.modules;
using server.store;

namespace tests.server;

/// <summary>A player in a game that is kept in memory, without any line between them. Others can join him.</summary>
sealed class TestGame : IDisposable
{
    readonly Store store;
    readonly Func<Store, Players, IServerModule[]> modules;
    readonly int seed;
    Players players;
    public World world { get; private set; }

    public Player player { get; private set; }

    /// <param name="modules">All of the game, if it is left out.</param>
    public TestGame(int seed = 1, Func<Store, Players, IServerModule[]>? modules = null)
    {
        TestDay.begin();
        (store, this.seed, this.modules) = (new(null), seed, modules ?? ((store, players) => Modules.create(store, players, new Random(seed))));
        (players, world) = open();
        player = create("Somebody");
    }

    TestGame(TestGame other, string name)
    {
        (store, seed, modules, players, world) = (other.store, other.seed, other.modules, other.players, other.world);
        player = create(name);
    }

    /// <summary>Somebody else in the same game.</summary>
    public TestGame join(string name) => new(this, name);

    (Players, World) open()
    {
        var players = new Players(store, new Random(seed));
        return (players, new(store, players, modules(store, players)));
    }

    Player create(string name)
    {
        store.execute("INSERT INTO account VALUES ($name, x'00')", ("$name", name));
        Assert.Equal(default, world.create(name, name));
        return players.enter(players.find(name)!.Value);
    }

    /// <summary>All that the client would get, the answer last.</summary>
    public List<Message> send(Message request)
    {
        world.answer(player, request);
        return heard();
    }

    /// <summary>The client has shown what comes with this window.</summary>
    public void see(WINDOW_ID window) => send(C_SAVE_SETTING.CreateBuilder().SetKey(runtime.reward.Seen.setting).SetValue($"{window}").Build());

    /// <summary>What has come since the last question, by whomever it was caused.</summary>
    public List<Message> heard() => [.. player.takeUnsent()];

    /// <param name="last">Whether nothing may follow the answer.</param>
    public T ask<T>(Message request, bool last = true) where T : Message => last ? Assert.IsType<T>(send(request)[^1]) : send(request).OfType<T>().Single();

    /// <summary>What a second brings by itself.</summary>
    public List<Message> tick()
    {
        world.tick();
        return heard();
    }

    /// <summary>The server knows no more than what is stored.</summary>
    public void restart()
    {
        (players, world) = open();
        player = players.enter(player.id);
    }

    /// <summary>The server knows all that it knew, but the player is another object.</summary>
    public void logInAgain()
    {
        world.leave(player);
        player = players.enter(player.id);
    }

    /// <summary>Prepares the player for a test, without a word to the client.</summary>
    public void give(Action<Player> gift)
    {
        store.change(() => gift(player));
        player.forget();
    }

    public T give<T>(Func<Player, T> gift)
    {
        T given = default!;
        give(player => { given = gift(player); });
        return given;
    }

    public S_INIT user => player.user;

    /// <summary>What a login tells.</summary>
    public IEnumerable<Message> initial => world.initial(player);

    /// <summary>What a server finds that starts now.</summary>
    public Player stored => players.read(player.id)!;

    public void Dispose() => store.Dispose();
}
