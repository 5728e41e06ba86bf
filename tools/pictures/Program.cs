/*
 * Draws the chosen views one after another into an offscreen window, saves a PNG of each and
 * gathers them on a contact sheet. Main reads the order, counts logged errors and turns the
 * outcome into an exit code; draw does the work.
 */
using desktop;

namespace pictures;

static class Program
{
    static int Main(string[] arguments)
    {
        Heap.keepLittle();
        int faults = 0;
        // Attached before anything is read, so errors from loading count too. An error doesn't
        // stop the drawing but makes the exit code 1; a warning is printed and leaves it at 0.
        engine.Log.written += (level, text) =>
        {
            if (level < LogLevel.warning) return;
            if (level == LogLevel.error) faults++;
            Console.Error.WriteLine(text);
        };
        try
        {
            draw(Order.read(arguments));
            return faults == 0 ? 0 : 1;
        }
        catch (Exception e) when (e is FormatException or DeviceException or IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }
    }

    static void draw(Order order)
    {
        Views.load(order.language);
        string[] names = order.views.Length > 0 ? order.views : Views.names, known = [.. Views.names, .. Templates.names];
        // Checks the whole list before a folder or window is made, so a mistyped name leaves
        // nothing half done.
        foreach (string name in names)
            if (!known.Contains(name)) throw new FormatException($"There is no view '{name}'{Guess.among(name, known)}");
        Directory.CreateDirectory(order.folder);
        using var window = Window.offscreen(order.width, order.height);
        var sheet = new ContactSheet(order.width, order.height);
        // False sorts before true: views without the game's tables come first, because loading
        // those tables changes the templates for the rest of the run.
        foreach (string name in names.OrderBy(Views.isGame))
        {
            string file = Path.Combine(order.folder, name + ".png");
            // A name such as level/chara holds a slash and needs a folder of its own.
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            window.drawing.refresh();
            Views.open(name, window, order.away);
            window.renderer.save(file);
            sheet.add(name, file);
        }
        sheet.save(Path.Combine(order.folder, "all.png"));
        Console.WriteLine($"{names.Length} pictures are in {order.folder}");
    }
}
