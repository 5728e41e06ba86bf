using tests.boot;

namespace tests.together;

/// <summary>A player with a whole client of his own. What happens in it is written as lambdas that take all they need as values.</summary>
class Neighbour : IDisposable
{
    /// <summary>The one of this world.</summary>
    protected static WholeClient client { get; private set; } = null!;

    readonly OwnWorld world;

    public long id { get; private set; }

    /// <summary>Stands in front of the login.</summary>
    public Neighbour(string server, OwnWorld? world = null)
    {
        this.world = world ?? OwnWorld.take();
        run(static (string server) =>
        {
            client = new(server);
            client.startWhole();
            faults.Clear();
            global::engine.Log.written += onWritten;
        }, server);
    }

    static readonly List<string> faults = [];

    static void onWritten(global::engine.LogLevel level, string text)
    {
        if (level == global::engine.LogLevel.error) faults.Add(text);
    }

    /// <summary>What went wrong in his client since the last time.</summary>
    public string[] takeFaults() => ask(static () =>
    {
        string[] all = [.. faults];
        faults.Clear();
        return all;
    });

    public void signIn(string server, string name)
    {
        run(static (string server, string name) => client.signIn(server, name), server, name);
        id = ask(static () => Runtime.user.id);
    }

    public void run(Action lines) => world.run(lines);
    public void run<A>(Action<A> lines, A value) => world.run(lines, value);
    public void run<A, B>(Action<A, B> lines, A first, B second) => world.run(lines, first, second);
    public T ask<T>(Func<T> lines) => (T)world.run(lines)!;
    public T ask<A, T>(Func<A, T> lines, A value) => (T)world.run(lines, value)!;
    public T ask<A, B, T>(Func<A, B, T> lines, A first, B second) => (T)world.run(lines, first, second)!;

    /// <summary>One frame.</summary>
    public void goOn() => run(static () => client.run());

    /// <summary>Touches what has this name on the screen.</summary>
    public void tap(string name) => run(static (string name) => client.tap(name), name);

    /// <summary>Within his world.</summary>
    public static void touch(Vector2 at) => client.touch(at);
    public static void goBack() => client.goBack();

    /// <summary>The device's clock and the server's have been moved.</summary>
    public void setClock(long shift, long utc) => run(static (long shift, long utc) =>
    {
        WallClock.source = new MovedClock(shift);
        Runtime.time ??= new();
        var zone = DateTimeOffset.Now.Offset;
        Runtime.time.init(utc, zone.Hours, zone.Minutes);
    }, shift, utc);

    sealed class MovedClock(long shift) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => base.GetUtcNow().AddMilliseconds(shift);
    }

    public void Dispose()
    {
        run(static () =>
        {
            client.Dispose();
        });
        world.leave();
    }
}
