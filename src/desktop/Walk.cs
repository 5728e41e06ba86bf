using System.Diagnostics;
using System.Globalization;

namespace desktop;

/// <summary>
/// Plays without a display as far as the way through the game is built: starts with an empty folder, signs in as a guest, takes a
/// name, enters the town, looks for the first stage on the map, wins it and goes on to the next. Keeps a picture of where it ends.
/// </summary>
sealed class Walk
{
    public const string login = "Login window after ";
    const int limit = 300;
    /// <summary>The game drops what a frame takes longer.</summary>
    const double longest = 0.1;

    readonly WalkHost host;
    readonly Loop loop;
    readonly string picture;
    readonly Stopwatch clock = Stopwatch.StartNew();
    string place = "the start";
    /// <summary>Seconds of the game in one of ours.</summary>
    double pace = 1;

    Walk(WalkHost host, Loop loop, string picture) => (this.host, this.loop, this.picture) = (host, loop, picture);

    /// <summary>Fails if it does not get there in time, or if anything was logged as an error.</summary>
    /// <param name="picture">Of the end; in a folder there will be one of every place on the way.</param>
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
            walk = new(host, game.loop, picture);
            arrived = walk.toTheTown() && walk.toTheFirstBattle() && walk.toTheResult() && walk.toTheNextBattle();
            walk.draw(Directory.Exists(picture) ? Path.Combine(picture, "end.png") : picture);
        }
        Directory.Delete(Device.dataFolder, recursive: true);
        Console.WriteLine($"The walk got to {walk.place} with {errors} errors; {picture} shows it");
        return arrived && errors == 0 ? 0 : 1;
    }

    bool toTheTown()
    {
        // Splash and pauses are there for people.
        pace = double.PositiveInfinity;
        if (!reach("the login window", static () => View.isAnimateOpen(WINDOW_ID.LOGIN))) return false;
        pace = 1;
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
        if (!reach("the map", () =>
        {
            // Whoever comes home may be greeted first.
            if (View.getFirstWindow() is { } greeting && find("closeBtn") is { } close) tap(close);
            else if (find("mapBtn") is { } map) tap(map);
            return View.isAnimateOpen(WINDOW_ID.WORLDMAP);
        })) return false;
        if (!reach("the signs on the map", static () => View.isAnimateOpen(WINDOW_ID.WORLDUI))) return false;
        tap("areas");
        if (!reach("the first chapter", static () => find("actList") != null)) return false;
        tap("battleBtn");
        if (!reach("the choice of a team", static () => View.isAnimateOpen(WINDOW_ID.PREPARE))) return false;
        foreach (var monster in all(find("monsterList")!).Where(static node => node.get<Button>() != null).Take(3).ToArray()) tap((Box)monster);
        tap("startBtn");
        return reach("the first battle", static () => LevelManager.curScene == SCENE.BATTLE && !View.loadingScreen.isShown);
    }

    bool toTheResult()
    {
        // Faster, and the line to the server would seem to be dead.
        pace = 8;
        // The monsters play by themselves as soon as their buttons can be seen.
        if (!reach("the first turn", static () => Runtime.battle.operatingUnit != null && find("autoBtn") != null)) return false;
        tap("autoBtn");
        return reach("the result", static () => View.isAnimateOpen(WINDOW_ID.RESULT));
    }

    bool toTheNextBattle()
    {
        if (!reach("the ways on", () =>
        {
            // Experience, then the chest, then what was in it, and at any time somebody with something to say.
            if (find("runeGetBtn") is { } keep) tap(keep);
            else host.tap(host.size * new Vector2(0.5f, 0.9f));
            return find("townBtn") != null && !View.isOpen(WINDOW_ID.DIALOG);
        })) return false;
        return reach("the next stage", () =>
        {
            if (View.isOpen(WINDOW_ID.ALERT)) tap("okBtn");
            else if (View.isOpen(WINDOW_ID.DIALOG)) host.tap(host.size * new Vector2(0.5f, 0.9f));
            else if (find("nextBtn") is { } next) tap(next);
            return View.isAnimateOpen(WINDOW_ID.PREPARE);
        });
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
        if (Directory.Exists(picture)) draw(Path.Combine(picture, next.Replace(' ', '_') + ".png"));
        return true;
    }

    /// <summary>Frames in real time: the server has to answer in between.</summary>
    void pass(double seconds)
    {
        double last = clock.Elapsed.TotalSeconds, end = last + seconds;
        while (last < end)
        {
            Thread.Sleep(double.IsFinite(pace) ? 5 : 0);
            double now = clock.Elapsed.TotalSeconds;
            loop.frame(Math.Min((now - last) * pace, longest));
            last = now;
        }
    }

    void draw(string file)
    {
        host.watched = true;
        // Art is painted when it is first seen.
        pass(0.5);
        host.renderer!.save(file);
        host.watched = false;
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
