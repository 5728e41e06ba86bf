using System.Net;

namespace desktop;

static class Program
{
    static int Main(string[] arguments)
    {
        Journal.open();
        try
        {
            if (arguments is ["--walk", var picture]) return Walk.run(picture);
            if (arguments is ["--listen", ..]) return Listen.run(arguments.ElementAtOrDefault(1), arguments.ElementAtOrDefault(2));
            using var window = new Window("Glimmerfold", 1600, 900);
            using var game = new Game(window, arguments is ["--server", var address] ? address : null);
            new Pace(window, game.loop).run();
            return 0;
        }
        catch (Exception e) when (e is DeviceException or IOException or UnauthorizedAccessException or HttpListenerException)
        {
            engine.Log.error(e.Message);
            // Who has clicked an icon does not see the terminal.
            if (arguments is not ["--walk", ..]) Window.complain(e.Message);
            return 1;
        }
    }
}
