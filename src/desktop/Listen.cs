using System.Globalization;
using System.Net;
using System.Net.Sockets;
using server;

namespace desktop;

/// <summary>Runs the game server alone, for clients that are told its address.</summary>
static class Listen
{
    const int usualPort = 8077;

    /// <param name="port">Of its pages, and the game takes the next one; 0 for any that are free.</param>
    /// <param name="folder">Where it keeps its players.</param>
    public static int run(string? port, string? folder)
    {
        try
        {
            using var server = start(port == null ? usualPort : int.Parse(port, CultureInfo.InvariantCulture), folder ?? Device.dataFolder);
            wait(server);
            return 0;
        }
        catch (Exception e)
        {
            engine.Log.error($"The game server cannot start: {e.Message}");
            return 1;
        }
    }

    static LocalServer start(int port, string folder)
    {
        string content = Path.Combine(AppContext.BaseDirectory, "bundles");
        LocalServer.loadTables(content);
        return LocalServer.start(new(content, Path.Combine(folder, "players.db"), port, tellsStory: true));
    }

    static void wait(LocalServer server)
    {
        Console.WriteLine($"The game server listens at {server.address}. Ctrl+C ends it.");
        using var end = new ManualResetEventSlim();
        Console.CancelKeyPress += (_, pressed) =>
        {
            pressed.Cancel = true;
            end.Set();
        };
        end.Wait();
    }
}
