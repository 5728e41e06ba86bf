using System.Net;
using System.Net.Sockets;
using runtime.common;
using server;
using tests.boot;

namespace tests.services;

/// <summary>The whole client, and a server that keeps its players when it starts anew.</summary>
public abstract class Session : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("glimmer").FullName;
    private protected readonly WholeClient client;
    private protected LocalServer server;

    protected Session()
    {
        server = start();
        client = new(server.address);
    }

    /// <summary>Where it is found again after a restart.</summary>
    readonly int port = freePort();

    /// <summary>The server takes two of them. Nobody gets one of these by chance, but another test may have it.</summary>
    static int freePort()
    {
        while (true)
        {
            int port = Random.Shared.Next(10000, 15000) * 2;
            try
            {
                using TcpListener pages = new(IPAddress.Loopback, port), game = new(IPAddress.Loopback, port + 1);
                pages.Start();
                game.Start();
                return port;
            }
            catch (SocketException) { }
        }
    }

    private protected LocalServer start() => LocalServer.start(new(GameTables.content, Path.Combine(folder, "players"), port));

    protected void restart()
    {
        server.Dispose();
        server = start();
    }

    public void Dispose()
    {
        client.Dispose();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>What the window in front says, as soon as it can be read.</summary>
    protected string read(WINDOW_ID window)
    {
        client.runUntil(() => View.isAnimateOpen(window));
        return View.getOpenedWindow(window)!.initParam switch
        {
            SelectionData data => data.content,
            AlertData data => data.content,
            var text => text!.ToString()!,
        };
    }
}
