using System.Diagnostics;
using System.Globalization;

namespace desktop;

/// <summary>
/// Plays the beginning without a display: starts with an empty folder, signs in as a guest, takes a name, is met by the story and wins
/// its battle, looks for the first stage on the map, wins it and goes on to the next. Keeps a picture of where it ends.
/// </summary>
sealed class Walk
{
    public const string login = "Login window after ";
    /// <summary>In seconds, for each part of the way.</summary>
    const int patience = 120, limit = 450;

    readonly Walker walker;
    readonly string picture;
    string place = "the start";

    Walk(Walker walker, string picture) => (this.walker, this.picture) = (walker, picture);

    /// <summary>Fails if it does not get there in time, or if anything was logged as an error.</summary>
    /// <param name="picture">Of the end; in a folder there will be one of every place on the way.</param>
    public static int run(string picture)
    {
        // Also if a frame never ends.
        using var alarm = new System.Threading.Timer(static _ => Environment.Exit(2), null, TimeSpan.FromSeconds(limit), Timeout.InfiniteTimeSpan);
        int errors = 0;
        engine.Log.written += (level, _) =>
        {
            if (level == LogLevel.error) errors++;
        };
        Device.dataFolder = Directory.CreateTempSubdirectory("glimmerfold").FullName;
        using var window = Window.offscreen(1920, 1080);
        var host = new WalkHost(window);
        bool arrived = true;
        Walk walk;
        using (var game = new Game(host))
        {
            var walker = new Walker(host, game.loop, patience);
            walk = new(walker, picture);
            try
            {
                walk.toTheStory();
                walk.throughTheStory();
                walk.toTheFirstBattle();
                walk.toTheResult();
                walk.toTheNextBattle();
            }
            catch (Lost e)
            {
                Console.WriteLine(e.Message);
                arrived = false;
            }
            walker.draw(Directory.Exists(picture) ? Path.Combine(picture, "end.png") : picture);
        }
        Directory.Delete(Device.dataFolder, recursive: true);
        Console.WriteLine($"The walk got to {walk.place} with {errors} errors; {picture} shows it");
        return arrived && errors == 0 ? 0 : 1;
    }

    void toTheStory()
    {
        // Splash and pauses are there for people.
        walker.pace = double.PositiveInfinity;
        reach("the login window", static () => View.isAnimateOpen(WINDOW_ID.LOGIN));
        walker.pace = 1;
        double start = (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{login}{start:0.00} s"));
        walker.tap("agreeBtn");
        walker.tap("guestBtn");
        reach("the choice of a name", static () => View.isAnimateOpen(WINDOW_ID.NAME));
        walker.type("Wanderer");
        walker.tap("doneBtn");
        reach("the question about the name", static () => View.isAnimateOpen(WINDOW_ID.CONFIRM));
        walker.tap("yesBtn");
        reach("the gate of the town", static () => Runtime.dataInited && LevelManager.levelStack.Count > 0);
        reach("the story", () =>
        {
            // The gate opens to a touch.
            walker.tap(0.5f, 0.5f);
            return LevelManager.curScene == SCENE.STORY && !View.loadingScreen.isShown;
        });
    }

    void throughTheStory()
    {
        reach("the greeting", static () => View.isAnimateOpen(WINDOW_ID.DIALOG));
        reach("the battle of the story", () =>
        {
            if (Walker.find("replyList")?.children.OfType<Box>().FirstOrDefault(static reply => reply.shown) is { } reply) walker.tap(reply);
            else if (View.isOpen(WINDOW_ID.DIALOG)) walker.tap(0.6f, 0.2f);
            return LevelManager.curScene == SCENE.BATTLE && !View.loadingScreen.isShown;
        });
        reach("the first victory", () =>
        {
            // There is one enemy, and the hint goes with any touch.
            walker.tap(0.75f, 0.55f);
            return View.isAnimateOpen(WINDOW_ID.RESULT);
        });
        reach("the town", () =>
        {
            if (Walker.find("townBtn") is { } home) walker.tap(home);
            else walker.tap(0.5f, 0.9f);
            return LevelManager.curScene == SCENE.UI;
        });
    }

    void toTheFirstBattle()
    {
        reach("the map", () =>
        {
            // Whoever comes home may be greeted first.
            if (View.isOpen(WINDOW_ID.DIALOG)) walker.tap(0.6f, 0.2f);
            else if (View.getFirstWindow() is { } && Walker.find("closeBtn") is { } close) walker.tap(close);
            else if (Walker.find("mapBtn") is { } map) walker.tap(map);
            return View.isAnimateOpen(WINDOW_ID.WORLDMAP);
        });
        reach("the signs on the map", static () => View.isAnimateOpen(WINDOW_ID.WORLDUI));
        walker.tap("areas");
        reach("the first chapter", static () => Walker.find("actList") != null);
        walker.tap("battleBtn");
        reach("the choice of a team", static () => View.isAnimateOpen(WINDOW_ID.PREPARE));
        foreach (var monster in Walker.within(Walker.find("monsterList")!).Where(static box => box.get<Button>() != null).Take(3).ToArray()) walker.tap(monster);
        walker.tap("startBtn");
        reach("the first battle", static () => LevelManager.curScene == SCENE.BATTLE && !View.loadingScreen.isShown);
    }

    void toTheResult()
    {
        // Faster, and the line to the server would seem to be dead.
        walker.pace = 8;
        // The monsters play by themselves as soon as their buttons can be seen.
        reach("the first turn", static () => Runtime.battle.operatingUnit != null && Walker.find("autoBtn") != null);
        walker.tap("autoBtn");
        reach("the result", static () => View.isAnimateOpen(WINDOW_ID.RESULT));
    }

    void toTheNextBattle()
    {
        reach("the ways on", () =>
        {
            // Experience, then the chest, then what was in it, and at any time somebody with something to say.
            if (Walker.find("runeGetBtn") is { } keep) walker.tap(keep);
            else walker.tap(0.5f, 0.9f);
            return Walker.find("townBtn") != null && !View.isOpen(WINDOW_ID.DIALOG);
        });
        reach("the next stage", () =>
        {
            if (View.isOpen(WINDOW_ID.ALERT)) walker.tap("okBtn");
            else if (View.isOpen(WINDOW_ID.DIALOG)) walker.tap(0.5f, 0.9f);
            else if (Walker.find("nextBtn") is { } next) walker.tap(next);
            return View.isAnimateOpen(WINDOW_ID.PREPARE);
        });
    }

    void reach(string next, Func<bool> there)
    {
        walker.reach(next, there);
        place = next;
        if (Directory.Exists(picture)) walker.draw(Path.Combine(picture, next.Replace(' ', '_') + ".png"));
    }
}
