using server;

namespace tour;

/// <summary>A player who knows where he wants to go, but nothing that the screen does not offer him. Talks and lessons on his way he follows.</summary>
sealed partial class Traveller(Walker walker)
{
    /// <summary>In seconds. Other programs may keep the machine busy.</summary>
    public const double patience = 20;
    /// <summary>Seconds of the game in one of ours.</summary>
    const double pace = 20;
    /// <summary>In seconds of the game. Whoever touches sooner what has just come up has not meant it, and is refused.</summary>
    const double glance = 0.3;
    const float stillness = 0.5f, longestDrag = 400;
    const int calm = 5, doubt = 6 * calm;

    static readonly string[] ways = ["closeBtn", "runeGetBtn", "townBtn", "okBtn", "yesBtn", "doneBtn", "exitBtn", "quitBtn"];

    /// <summary>What opens by itself when there is something to tell.</summary>
    static readonly WINDOW_ID[] greetings =
    [
        WINDOW_ID.ALERT, WINDOW_ID.PUNCHIN, WINDOW_ID.CHECKIN, WINDOW_ID.LEVELUP, WINDOW_ID.NEWTROPHY, WINDOW_ID.LOOT,
        WINDOW_ID.TALLYARENA, WINDOW_ID.TALLYGWAR, WINDOW_ID.TALLYSIEGE, WINDOW_ID.TALLYGUILDBOSS, WINDOW_ID.TALLYRTA,
    ];

    /// <summary>All windows that were open so far.</summary>
    public HashSet<WINDOW_ID> met { get; } = [];

    public void signIn(LocalServer server)
    {
        toLogin();
        Veteran.settle(server, Native.getGuestID().ToLowerInvariant());
        toTown("agreeBtn guestBtn");
    }

    /// <summary>Leaves the game, and comes back when some time has passed.</summary>
    public void stayAway(Action pass)
    {
        press("settingBtn btnLogout yesBtn");
        toLogin();
        pass();
        toTown("agreeBtn guestBtn");
    }

    void toLogin()
    {
        // Splash and pauses are there for people.
        walker.pace = double.PositiveInfinity;
        reach("the login window", static () => View.isAnimateOpen(WINDOW_ID.LOGIN));
        walker.pace = pace;
        met.Add(WINDOW_ID.LOGIN);
        sys.listen(ViewEvent.ADDED, onOpened);
    }

    void toTown(string login)
    {
        press(login);
        reach("the gate of the town", static () => Runtime.dataInited && LevelManager.levelStack.Count > 0);
        reach("the town", () =>
        {
            // The gate opens to a touch.
            walker.tap(0.5f, 0.5f);
            return LevelManager.curScene == SCENE.UI && !View.loadingScreen.isShown;
        });
        // By the game's clock the server takes long to answer.
        Network.ignorePong = true;
    }

    public void reach(string what, Func<bool> there, Func<string>? hindrance = null) => walker.reach(what, there, () => hindrance?.Invoke() + describe());

    void onOpened(ViewBase view)
    {
        if (view is WindowBase window) met.Add(window.windowId);
    }

    /// <summary>Touches one after the other, each as soon as a finger can get at it.</summary>
    /// <param name="buttons">Their names, with blanks between them. "list/2/getBtn" is what is called so in the third row of the list.</param>
    public void press(string buttons) => press(buttons, walker.tap);

    /// <summary>The same, and the finger stays for a while.</summary>
    public void hold(string button) => press(button, walker.hold);

    void press(string buttons, Action<Vector2> touch)
    {
        string? before = null;
        foreach (string button in buttons.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            Vector2 at = default;
            double since = 0;
            int tries = 0;
            reach($"'{button}'", () =>
            {
                var last = at;
                if (Sight.find(button) is not { } box)
                {
                    // What the server has to tell first is not worth a search.
                    if (!listen() && ++tries % calm == 0) search(button);
                    // Whoever sees that his touch has changed nothing touches again.
                    if (tries == doubt && before != null && Sight.find(before) is { } same) walker.tap(same.toScreen(same.rect.center));
                    return false;
                }
                at = box.toScreen(box.rect.center);
                if (Vector2.Distance(at, last) >= stillness) since = Time.seen;
                return Time.seen - since >= glance && !View.isWaitingOpcode;
            }, () => Sight.named(button).FirstOrDefault() is { } hidden ? $": {Sight.frontAt(hidden)?.path ?? "nothing"} lies in front of it" : ": there is none");
            touch(at);
            before = button;
        }
    }

    /// <summary>The same, and it has to change something.</summary>
    public void change<T>(Func<T> what, string buttons)
    {
        var before = what();
        press(buttons);
        reach($"any effect of '{buttons}'", () => !EqualityComparer<T>.Default.Equals(what(), before));
    }

    /// <summary>The same, and it has to open a window.</summary>
    public void open(WINDOW_ID window, string buttons)
    {
        press(buttons);
        reach($"{window}", () => listen() ? false : View.isAnimateOpen(window));
    }

    public void type(string letters) => walker.type(letters);

    /// <summary>Drags what is out of sight to the middle of its view, and a list on until it has the row.</summary>
    void search(string path)
    {
        if (Sight.named(path).FirstOrDefault() is { } hidden) drag(hidden, middle => middle - hidden.toScreen(hidden.rect.center));
        else if (Sight.named(path[..Math.Max(0, path.IndexOf('/'))]).FirstOrDefault() is { } list) drag(list, static _ => new(-longestDrag, longestDrag));
    }

    void drag(Box box, Func<Vector2, Vector2> way)
    {
        if (box.above<ScrollView>() is not { } scroll) return;
        var (middle, free) = (scroll.view.toScreen(scroll.view.rect.center), new Vector2(scroll.horizontal ? 1 : 0, scroll.vertical ? 1 : 0));
        walker.drag(middle, middle + free * Vector2.Clamp(way(middle), new(-longestDrag), new(longestDrag)));
    }

    /// <summary>Somebody talks, explains or tells something. True if there was anything to do about it.</summary>
    bool listen()
    {
        if (greetings.Contains(View.getFirstWindowId()) && way(out var button)) walker.tap(button);
        else if (Sight.find("alertBtn") is { } notice) walker.tap(notice);
        else if (View.isAnimateOpen(WINDOW_ID.DIALOG)) walker.tap(0.6f, 0.2f);
        // A film can be skipped as soon as somebody touches it.
        else if (View.isAnimateOpen(WINDOW_ID.VIDEO)) walker.tap(Sight.find("endBtn") is { } skip ? skip.toScreen(skip.rect.center) : new(300, 300));
        else if (GuideManager.isMasking) walker.tap(Walker.find("cursorIcon") is { } hand ? hand.toScreen(default) : new Vector2(10, 10));
        else return false;
        return true;
    }

    /// <summary>Closes whatever is open.</summary>
    public void goHome()
    {
        // Somebody may be about to say something.
        int quiet = 0;
        reach("the town", () => (quiet = isHome() && !View.isWaitingOpcode ? quiet + 1 : 0) > calm);
    }

    bool isHome()
    {
        listen();
        if (LevelManager.curScene == SCENE.UI && View.empty && !GuideManager.isMasking && Sight.find("mapBtn") != null) return true;
        if (way(out var button)) walker.tap(button);
        // What has been won is shown until somebody touches it.
        else walker.tap(0.5f, 0.9f);
        return false;
    }

    /// <summary>The button that leads out of the window in front.</summary>
    static bool way(out Box button)
    {
        var front = View.getFirstWindow()?.node;
        button = (front == null ? null : Walker.within(front).Where(static box => ways.Contains(box.name) && Sight.isInReach(box))
            .MinBy(static box => Array.IndexOf(ways, box.name)))!;
        return button != null;
    }

    public void draw(string file) => walker.draw(file);

    static string describe()
    {
        string masks = (GuideManager.isMasking ? ", a lesson" : "") + (View.isWaitingOpcode ? ", waiting for the server" : "") + (View.loadingScreen.isShown ? ", loading" : "");
        return $"; open: {string.Join(' ', DBC.windows.Keys.Where(View.isOpen))}{masks}, scene {LevelManager.curScene}";
    }
}
