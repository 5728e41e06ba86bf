using protocol;
using server;
using server.game;
using server.net;
using tests.server;

namespace tests.together;

/// <summary>
/// A server and its players, each with a whole client. After each step of a feature, what every client knows has to be what a new
/// login would tell: this finds what was not told, was told to the wrong one, or in the wrong order.
/// </summary>
sealed class Neighbours : IDisposable
{
    /// <summary>Time goes as fast for the server as for the clients, whose frames take a tenth of a second.</summary>
    const int framesInSecond = 10;

    readonly LocalServer server;
    readonly List<Neighbour> all = [];
    readonly Newcomer newcomer;

    public Neighbours()
    {
        TestDay.begin();
        server = LocalServer.start(new(GameTables.content));
        newcomer = new(server.address);
        setClock(newcomer);
    }

    public Neighbour join(string name)
    {
        var neighbour = new Neighbour(server.address);
        setClock(neighbour);
        neighbour.signIn(server.address, name);
        all.Add(neighbour);
        return neighbour;
    }

    /// <summary>Closes his client. The server waits for him a while.</summary>
    public void leave(Neighbour neighbour)
    {
        all.Remove(neighbour);
        neighbour.Dispose();
    }

    /// <summary>Lets the server do something for a player, with all that follows.</summary>
    public void give(Neighbour neighbour, Action<Player> gift) => server.ask(world =>
    {
        world.router.act(() => gift(world.players.open(neighbour.id)!));
        return true;
    }).Wait();

    /// <summary>Sets the clock of the server's machine. Those of the players go as the server's own does.</summary>
    public void setClock(DateTime local)
    {
        Now.shift = (long)(local - DateTime.Now).TotalMilliseconds;
        foreach (var neighbour in all.Append(newcomer)) setClock(neighbour);
    }

    /// <summary>What a client knows that has heard this and nothing else.</summary>
    public Dictionary<string, string> hear(List<Message> told) => newcomer.hear(told.ConvertAll(Wire.write));

    static void setClock(Neighbour neighbour)
    {
        long utc = Now.milliseconds;
        neighbour.setClock(utc - DateTimeOffset.UtcNow.ToUnixTimeMilliseconds(), utc);
    }

    public void runUntil(Func<bool> done, Func<string>? missing = null)
    {
        int frame = 0;
        Patience.until(done, () =>
        {
            if (frame++ % framesInSecond == 0) server.tick().Wait();
            all.ForEach(static neighbour => neighbour.goOn());
        }, missing);
    }

    /// <summary>Goes on until all clients know what a new login would tell.</summary>
    /// <param name="about">The records that matter; all if none is named.</param>
    public void agree(params string[] about)
    {
        server.tick().Wait();
        all.ForEach(static neighbour => neighbour.goOn());
        foreach (var neighbour in all)
        {
            List<string> different = [];
            runUntil(() => (different = differences(neighbour).FindAll(line => about.Length == 0 || Array.Exists(about, line.StartsWith))).Count == 0, () => string.Join('\n', different.Take(20)));
        }
    }

    List<string> differences(Neighbour neighbour)
    {
        var login = server.ask(world => rehearse(world, neighbour.id)).Result;
        return Knowledge.compare(neighbour.ask(Knowledge.describe), newcomer.hear(login.ConvertAll(Wire.write)));
    }

    /// <summary>Nothing comes of this login but what it tells.</summary>
    static List<Message> rehearse(World world, long id)
    {
        List<Message> told = [];
        Assert.Throws<OperationCanceledException>(() => world.store.change(() =>
        {
            var visitor = world.players.read(id)!;
            visitor.audience = world.players.audience;
            told.AddRange(world.initial(visitor));
            told.Add(pb_login.S_LOGON.DefaultInstance);
            world.follow(visitor);
            told.AddRange(visitor.takeUnsent());
            throw new OperationCanceledException();
        }));
        return told;
    }

    public void Dispose()
    {
        all.ForEach(static neighbour => neighbour.Dispose());
        newcomer.Dispose();
        server.Dispose();
    }
}
