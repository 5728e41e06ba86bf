using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using server;

namespace desktop;

/// <summary>Runs the game server alone, for clients that are told its address.</summary>
static class Listen
{
    const int usualPort = 8077, farewell = 2;

    /// <param name="port">Of its pages, and the game takes the next one; 0 for any that are free.</param>
    /// <param name="folder">Where it keeps its players.</param>
    public static int run(string? port, string? folder)
    {
        try
        {
            LocalServer server;
            using (server = start(port == null ? usualPort : read(port), folder ?? Device.dataFolder)) wait(server);
            server.sayGoodbye(TimeSpan.FromSeconds(farewell));
            return 0;
        }
        catch (Exception e) when (e is HttpListenerException or SocketException)
        {
            engine.Log.error($"The game server cannot start at port {port ?? $"{usualPort}"}: {e.Message}. Another port may be free: --listen {usualPort + 10}");
            return 1;
        }
        catch (Exception e)
        {
            engine.Log.error($"The game server cannot start: {e.Message}");
            return 1;
        }
    }

    static int read(string port) => int.TryParse(port, NumberStyles.None, CultureInfo.InvariantCulture, out int number) && number < IPEndPoint.MaxPort ? number
        : throw new InvalidDataException($"A port is a number below {IPEndPoint.MaxPort}, since the game takes the next one.");

    static LocalServer start(int port, string folder)
    {
        string content = Path.Combine(AppContext.BaseDirectory, "bundles");
        LocalServer.loadTables(content);
        return LocalServer.start(new(content, Path.Combine(folder, "players.db"), port, tellsStory: true));
    }

    static void wait(LocalServer server)
    {
        if (!OperatingSystem.IsWindows()) foreach (int use in terminalUse) signal(use, ignored);
        if (OperatingSystem.IsWindows() && !Console.IsOutputRedirected) Console.OutputEncoding = System.Text.Encoding.Unicode;
        Console.WriteLine($"The game server listens at {server.address}. Ctrl+C ends it; 'help' tells what else it understands.");
        using var end = new ManualResetEventSlim();
        // The second is how a machine that shuts down asks for it.
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, finish);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, finish);
        using var closed = OperatingSystem.IsWindows() ? PosixSignalRegistration.Create(PosixSignal.SIGHUP, finishFirst) : null;
        server.resting.ContinueWith(_ => end.Set(), TaskScheduler.Default);
        new Thread(() => obey(server)) { Name = "terminal", IsBackground = true }.Start();
        end.Wait();

        void finish(PosixSignalContext signal)
        {
            signal.Cancel = true;
            end.Set();
        }

        // Windows ends a program whose terminal is closed as soon as this returns; the server ends the program itself when it has said goodbye.
        void finishFirst(PosixSignalContext signal)
        {
            finish(signal);
            Thread.Sleep(Timeout.Infinite);
        }
    }

    /// <summary>Without a terminal there is no line, and the server goes on. In the background it waits until it is in front again.</summary>
    static void obey(LocalServer server)
    {
        // A terminal of Windows has letters of its own unless it is asked for all of them.
        bool typed = OperatingSystem.IsWindows() && !Console.IsInputRedirected;
        if (typed) Console.InputEncoding = System.Text.Encoding.Unicode;
        using var terminal = new StreamReader(Console.OpenStandardInput(), typed ? System.Text.Encoding.Unicode : System.Text.Encoding.UTF8);
        while (true)
        {
            try
            {
                if (terminal.ReadLine() is not { } line) return;
                if (!string.IsNullOrWhiteSpace(line)) Console.WriteLine(server.command(line).GetAwaiter().GetResult());
            }
            catch (IOException)
            {
                Thread.Sleep(1000);
            }
        }
    }

    /// <summary>SIGTTIN and SIGTTOU would stop a program that uses its terminal in the background; without them reading fails.</summary>
    static readonly int[] terminalUse = [21, 22];
    const nint ignored = 1;

    [DllImport("libc")] static extern nint signal(int number, nint handler);
}
