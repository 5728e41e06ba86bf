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
    readonly World world;

    public Player player { get; }

    public TestGame(int seed = 1)
    {
        var players = new Players(store);
        world = new(store, players, Modules.create(players, new Random(seed)));
        store.execute("INSERT INTO account VALUES ('someone', x'00')");
        Assert.Equal(default, world.create("someone", "Somebody"));
        player = players.open(players.find("someone")!.Value)!;
    }

    /// <summary>All that the client would get, the answer last.</summary>
    public List<Message> send(Message request) => [.. world.answer(player, request)];

    public T ask<T>(Message request) where T : Message => Assert.IsType<T>(send(request)[^1]);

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
    public Player stored => new Players(store).open(player.id)!;

    public void Dispose() => store.Dispose();
}
