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
            new Pace(window, start(window)).run();
            return 0;
        }
        catch (DeviceException e)
        {
            engine.Log.error(e.Message);
            return 1;
        }
    }

    public static Loop start(IHost host)
    {
        var loop = new Loop(host);
        ContentFolder.load(Path.Combine(AppContext.BaseDirectory, "content"));
        _ = new Preview("login");
        return loop;
    }
}
