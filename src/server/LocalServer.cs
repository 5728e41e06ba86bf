using System.Net;
using System.Net.Sockets;
using server.game;
using server.http;
using server.modules;
using server.modules.payment;
using server.net;
using server.store;

namespace server;

/// <summary>
/// A game server for one machine: its pages and its game are open to programs of this machine only. The client finds all
/// the rest through <see cref="address"/>, as it would with any other server.
/// </summary>
public sealed class LocalServer : ILineOwner, IDoorkeeper, ITill, IDisposable
{
    readonly Store store;
    readonly World world;
    readonly Reception reception;
    readonly Till till;
    readonly GameThread game;
    readonly TcpListener listener;
    readonly WebServer web;
    readonly HouseModule house;
    readonly TaskCompletionSource rest = new(TaskCreationOptions.RunContinuationsAsynchronously);
    /// <summary>Those that are open, and the server itself.</summary>
    readonly CountdownEvent lines = new(1);
    bool hasEnded;

    /// <summary>Ends when it is time to end the server, as it was told to everybody.</summary>
    public Task resting => rest.Task;

    /// <summary>Belongs into the client's list of configuration addresses.</summary>
    public string address => web.address;

    int gamePort => ((IPEndPoint)listener.LocalEndpoint).Port;

    LocalServer(ServerSettings settings)
    {
        store = new(settings.store);
        // A server with a port of its own is found again after a restart, by those who still play too.
        listener = new(IPAddress.Loopback, settings.port == 0 ? 0 : settings.port + 1);
        listener.Start();
        var random = new Random();
        var players = new Players(store, random);
        var modules = Modules.create(store, players, random, settings.tellsStory);
        house = modules.OfType<HouseModule>().Single();
        world = new(store, players, modules);
        reception = new(store, players, world, gamePort);
        till = new(players, new(store));
        game = new(() =>
        {
            reception.tick();
            if (house.rests) rest.TrySetResult();
        });
        _ = listen();
        web = new(settings.port, address => new Pages(address, gamePort, new ContentShare(settings.content), this, this));
    }

    /// <summary>Returns as soon as clients can connect. The tables of the game have to be there before the first player is.</summary>
    /// <exception cref="IOException">Another server has the players' file, or a newer version of the game has written it.</exception>
    public static LocalServer start(ServerSettings settings) => new(settings);

    /// <summary>Reads the tables for a program that is nothing but a server.</summary>
    public static void loadTables(string content)
    {
        AssetBundleLoader.assetPath = content;
        Config.bases = new();
        DBC.boot();
        DBC.init(commdef.LANGUAGE_TYPE.LANG_EN);
        DBC.initSensitive();
        DBC.initNames();
    }

    async Task listen()
    {
        while (true)
        {
            try
            {
                var socket = await listener.AcceptSocketAsync().ConfigureAwait(false);
                if (lines.TryAddCount()) _ = new Line(socket, this);
                else socket.Dispose();
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException or InvalidOperationException)
            {
                if (!listener.Server.IsBound) return;
            }
        }
    }

    /// <summary>What cannot be read ends the line, but nothing else.</summary>
    Task ILineOwner.received(Line line, int opcode, byte[] payload)
    {
        try
        {
            if (Wire.read(opcode, payload) is { } message) return game.post(() => reception.receive(line, message));
        }
        catch (protocol.MalformedMessageException e)
        {
            engine.Log.warning($"A client sent an unreadable message {opcode}: {e.Message}");
            line.close();
        }
        return Task.CompletedTask;
    }

    /// <summary>Between two requests of players.</summary>
    internal Task<T> ask<T>(Func<World, T> question) => game.ask(() => question(world));

    /// <summary>All that happens each second, now.</summary>
    internal Task tick() => game.post(reception.tick);

    Task<string> IDoorkeeper.signIn(string account) => game.ask(() => reception.signIn(account));
    Task<string?> IDoorkeeper.whoIs(string account, string token) => game.ask(() => reception.whoIs(account, token));

    Task<List<(string account, string player)>> IDoorkeeper.linked() => game.ask(reception.linked);

    Task<(string? order, string reason)> ITill.order(long player, string product, int choice) => game.ask(() => till.order(player, product, choice));
    Task<Bill> ITill.look(string order) => game.ask(() => till.look(order));
    Task<Bill> ITill.pay(string order) => game.ask(() => till.pay(order));

    void ILineOwner.ended(Line line)
    {
        game.post(() => reception.leave(line));
        lines.Signal();
    }

    /// <summary>Does what whoever runs the server has typed, and says what has become of it. No client can ask for this.</summary>
    public Task<string> command(string line) => game.ask(() => world.attempt(() => house.command(line)) ?? "That has failed. The log says why.");

    /// <summary>After the end: lets the clients hear why.</summary>
    public void sayGoodbye(TimeSpan longest) => lines.Wait(longest);

    /// <summary>Whoever plays has closed his game, and so this server too.</summary>
    public void dismiss() => game.post(reception.dismiss);

    /// <summary>Whoever plays is cut off; everything is stored already.</summary>
    public void Dispose()
    {
        if (hasEnded) return;
        hasEnded = true;
        web.Dispose();
        listener.Dispose();
        game.post(reception.close);
        game.Dispose();
        lines.Signal();
        store.Dispose();
    }
}
