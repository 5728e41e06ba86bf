namespace desktop;

static class Program
{
    static int Main(string[] arguments)
    {
        Journal.open();
        try
        {
            using var window = new Window("Glimmerfold", 1600, 900);
            var loop = new Loop(window);
            Art.load(Path.Combine(AppContext.BaseDirectory, "content"));
            Title.show();
            new Pace(window, loop).run();
            return 0;
        }
        catch (DeviceException e)
        {
            engine.Log.error(e.Message);
            return 1;
        }
    }
}
