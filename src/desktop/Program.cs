using System.Net;

namespace desktop;

static class Program
{
    static int Main(string[] arguments)
    {
        Heap.keepLittle();
        if (OperatingSystem.IsWindows() && arguments is not ["--listen", ..] && GetConsoleProcessList(new uint[2], 2) == 1) FreeConsole();
        try
        {
            // A server must not lose its players: it rather does not start.
            if (arguments is not ["--listen", ..]) Folder.prepare();
            Journal.open(arguments is ["--listen", _, var folder, ..] ? folder : Device.dataFolder);
            if (arguments is ["--walk", var picture]) return Walk.run(picture);
            if (arguments is ["--listen", ..]) return Listen.run(arguments.ElementAtOrDefault(1), arguments.ElementAtOrDefault(2));
            SystemLanguage.take();
            using var window = new Window("Glimmerfold", 1600, 900);
            using var game = new Game(window, arguments is ["--server", var address] ? address : null);
            Warmup.begin();
            new Pace(window, game.loop).run();
            return window.failed ? 1 : 0;
        }
        catch (Exception e)
        {
            // Windows opens pages by a service of its own, and names a path when that does not run.
            if (e is HttpListenerException && OperatingSystem.IsWindows()) e = new DeviceException($"Windows cannot open the pages of the game's own server: {e.Message} Its service 'HTTP' has to run.");
            // Only the innermost fault names the library, and in its second line if it is another one than the program has asked for.
            if (e.GetBaseException() is DllNotFoundException missing) e = new DeviceException($"A library is missing. {missing.Message.Split('\n').ElementAtOrDefault(1) ?? missing.Message}");
            bool isPlain = e is DeviceException or IOException or InvalidDataException or UnauthorizedAccessException or HttpListenerException;
            engine.Log.error(isPlain ? e.Message : $"The program ends: {e}");
            // Who has clicked an icon does not see the terminal.
            if (arguments is not ["--walk", ..]) Window.complain(e.Message);
            return 1;
        }
        finally
        {
            Folder.clean();
            Journal.close();
        }
    }

    [System.Runtime.InteropServices.DllImport("kernel32")] static extern uint GetConsoleProcessList([System.Runtime.InteropServices.Out] uint[] processes, uint count);
    [System.Runtime.InteropServices.DllImport("kernel32")] static extern int FreeConsole();
}
