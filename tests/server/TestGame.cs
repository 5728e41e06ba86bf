using pb_user;
using protocol;
using server.game;
using server.modules;
using server.store;

namespace tests.server;

/// <summary>One player in a game that is kept in memory, without any line between them.</summary>
sealed class TestGame : IDisposable
{
    readonly Store store = new(null);
    readonly Players players;
    readonly World world;

    public Player player { get; private set; }

    public TestGame(int seed = 1)
    {
        players = new(store);
        world = new(store, players, Modules.create(players, new Random(seed)));
        store.execute("INSERT INTO account VALUES ('someone', x'00')");
        Assert.Equal(default, world.create("someone", "Somebody"));
        player = players.open(players.find("someone")!.Value)!;
    }

    /// <summary>All that the client would get, the answer last.</summary>
    public List<Message> send(Message request) => [.. world.answer(player, request)];

    /// <param name="last">Whether nothing may follow the answer.</param>
    public T ask<T>(Message request, bool last = true) where T : Message => last ? Assert.IsType<T>(send(request)[^1]) : send(request).OfType<T>().Single();

    /// <summary>What a second brings by itself.</summary>
    public List<Message> tick() => [.. world.tick(player)];

    /// <summary>The server knows no more than what is stored.</summary>
    public void restart() => player = players.open(player.id)!;

    /// <summary>Prepares the player for a test, without a word to the client.</summary>
    public void give(Action<Player> gift)
    {
        store.change(() => gift(player));
        player.takeNews();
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
    public Player stored => players.open(player.id)!;

    public void Dispose() => store.Dispose();
}
