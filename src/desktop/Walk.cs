using System.Diagnostics;
using System.Globalization;

namespace desktop;

/// <summary>
/// Plays without a display as far as the way through the game is built: starts with an empty folder, signs in as a guest, takes a
/// name, enters the town, looks for the first stage on the map and begins to fight. Keeps a picture of where it ends.
/// </summary>
sealed class Walk
{
    public const string login = "Login window after ";
    const int limit = 120;

    readonly WalkHost host;
    readonly Loop loop;
    readonly Stopwatch clock = Stopwatch.StartNew();
    string place = "the start";
    bool hurry;

    Walk(WalkHost host, Loop loop) => (this.host, this.loop) = (host, loop);

    /// <summary>Fails if it does not get there in time, or if anything was logged as an error.</summary>
    public static int run(string picture)
    {
        // Also if a frame never ends.
        using var alarm = new System.Threading.Timer(static _ => Environment.Exit(2), null, TimeSpan.FromSeconds(limit * 1.5), Timeout.InfiniteTimeSpan);
        int errors = 0;
        engine.Log.written += (level, _) =>
        {
            if (level == LogLevel.error) errors++;
        };
        Device.dataFolder = Directory.CreateTempSubdirectory("glimmerfold").FullName;
        using var window = Window.offscreen(1920, 1080);
        var host = new WalkHost(window);
        bool arrived;
        Walk walk;
        using (var game = new Game(host))
        {
            walk = new(host, game.loop);
            arrived = walk.toTheTown() && walk.toTheFirstBattle();
            // Art is painted when it is first seen.
            host.watched = true;
            walk.pass(2);
            window.renderer.save(picture);
        }
        Directory.Delete(Device.dataFolder, recursive: true);
        Console.WriteLine($"The walk got to {walk.place} with {errors} errors; {picture} shows it");
        return arrived && errors == 0 ? 0 : 1;
    }

    bool toTheTown()
    {
        // Splash and pauses are there for people.
        hurry = true;
        if (!reach("the login window", static () => View.isAnimateOpen(WINDOW_ID.LOGIN))) return false;
        hurry = false;
        double start = (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{login}{start:0.00} s"));
        tap("agreeBtn");
        tap("guestBtn");
        if (!reach("the choice of a name", static () => View.isAnimateOpen(WINDOW_ID.NAME))) return false;
        host.type("Wanderer");
        pass(0.2);
        tap("doneBtn");
        if (!reach("the question about the name", static () => View.isAnimateOpen(WINDOW_ID.CONFIRM))) return false;
        tap("yesBtn");
        if (!reach("the gate of the town", static () => Runtime.dataInited && LevelManager.levelStack.Count > 0)) return false;
        return reach("the town", () =>
        {
            // The gate opens to a touch.
            host.tap(host.size / 2);
            return LevelManager.curScene == SCENE.UI && !View.loadingScreen.isShown;
        });
    }

    bool toTheFirstBattle()
    {
        pass(1);
        if (!reach("the end of the first talk", () =>
        {
            if (View.isOpen(WINDOW_ID.DIALOG)) host.tap(host.size * new Vector2(0.6f, 0.2f));
            return !View.isOpen(WINDOW_ID.DIALOG);
        })) return false;
        tap("mapBtn");
        if (!reach("the map", static () => View.isAnimateOpen(WINDOW_ID.WORLDMAP))) return false;
        if (!reach("the signs on the map", static () => View.isAnimateOpen(WINDOW_ID.WORLDUI))) return false;
        tap("areas");
        if (!reach("the first chapter", static () => find("actList") != null)) return false;
        tap("battleBtn");
        if (!reach("the choice of a team", static () => View.isAnimateOpen(WINDOW_ID.PREPARE))) return false;
        foreach (var monster in all(find("monsterList")!).Where(static node => node.get<Button>() != null).Take(3).ToArray()) tap((Box)monster);
        tap("startBtn");
        if (!reach("the first battle", static () => LevelManager.curScene == SCENE.BATTLE && !View.loadingScreen.isShown)) return false;
        // The fighters have to come in, and somebody begins.
        pass(6);
        return true;
    }

    bool reach(string next, Func<bool> there)
    {
        while (!there())
        {
            if (clock.Elapsed.TotalSeconds > limit)
            {
                Console.WriteLine($"The way to {next} takes too long");
                return false;
            }
            pass(0.1);
        }
        place = next;
        return true;
    }

    /// <summary>Frames in real time: the server has to answer in between.</summary>
    void pass(double seconds)
    {
        double last = clock.Elapsed.TotalSeconds, end = last + seconds;
        while (last < end)
        {
            Thread.Sleep(hurry ? 0 : 5);
            double now = clock.Elapsed.TotalSeconds;
            loop.frame(hurry ? 0.1 : now - last);
            last = now;
        }
    }

    static Box? find(string name) => Scenes.all.SelectMany(static scene => scene.roots).SelectMany(all).OfType<Box>().FirstOrDefault(box => box.shown && box.name == name);

    /// <summary>The first one of that name that can be seen.</summary>
    void tap(string button)
    {
        var box = find(button);
        if (box == null) Console.WriteLine($"There is no '{button}' at {place}");
        else tap(box);
    }

    void tap(Box box)
    {
        host.tap(box.toScreen(box.rect.center));
        pass(0.3);
    }

    static IEnumerable<Node> all(Node node) => node.children.SelectMany(all).Prepend(node);
}
