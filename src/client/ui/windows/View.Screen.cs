/// <summary>The screen: how finely it is drawn, what shape it has, and the key that leads back.</summary>
public sealed partial class View
{
    /// <summary>Nearly 16 to 9, which itself is no tablet.</summary>
    const float widestTablet = 1.777f;

    /// <summary>An answer of the server is awaited; the main canvas then covers everything.</summary>
    public static bool isWaitingOpcode;

    public static float screenRate => Screen.size.X / Screen.size.Y;
    public static bool isTablet => screenRate < widestTablet;

    static void initScreen()
    {
        var device = Setting.device;
        if (device.resolutionLevel == RESOLUTION_LEVEL.NONE)
        {
            device.resolutionLevel = RESOLUTION_LEVEL.P1080;
            device.save();
        }
        updateResolution();
        if (device.cutoffInited) return;
        device.cutoffInited = true;
        device.bottomCutoffPct = 0;
        device.save();
    }

    /// <summary>At the highest step text and interface are as fine as the screen.</summary>
    public static void updateResolution()
    {
        var device = Setting.device;
        (Render.height, Render.worldHeight) = (device.resolutionLevel == RESOLUTION_LEVEL.P720 ? device.getResolution() : 0, device.getResolution());
    }

    /// <summary>As the sides of the screen lie now.</summary>
    public static bool isFlipped { get; private set; }

    protected override void onFrame()
    {
        if (Screen.flipped != isFlipped) applyOrientation(Screen.flipped);
        if (heldBack.Count > 0) showHeldBack();
    }

    static void applyOrientation(bool flipped)
    {
        isFlipped = flipped;
        updateRatio();
    }

    /// <summary>The player has set how much of the sides of the screen stays clear.</summary>
    public static void updateRatio()
    {
        foreach (var window in openedWindows.Values) window.updateCutout();
        foreach (var loader in LevelManager.loaders.Values) loader.canvas?.updateCutout();
    }

    /// <summary>When something else came to the front, by <see cref="Time.seen"/>.</summary>
    static double lastChange;

    protected override void onEnable() => Input.released += onKey;
    protected override void onDisable() => Input.released -= onKey;

    static void onKey(Key key)
    {
        bool isNotice = CanvasMain.isAsking || getFirstWindowId() == WINDOW_ID.ALERT;
        // The key was meant for what was there before.
        if (isNotice && Time.seen - lastChange < LastClick.glance) return;
        // A notice has one answer only.
        if (key == Key.escape || key == Key.enter && isNotice) checkEsc();
    }

    static void checkEsc()
    {
        if (GuideManager.isMasking || isWaitingOpcode || CanvasMain.escape()) return;
        // In a battle the key belongs to its menu, unless a window that can go lies over it. At the login such windows lie over the loading view.
        bool isLoading = loadingScreen is { isShown: true };
        var front = !isLoading && LevelManager.curScene == SCENE.UI ? stackedWindows.LastOrDefault() : getFirstWindow() is { canEsc: true } over ? over : null;
        if (front == null)
        {
            if (!isLoading) sys.dispatch(GameEvent.ESC);
            return;
        }
        // One that has not come up yet knows nobody whom it would have to tell that it is closed.
        if (!front.canEsc || !front.added) return;
        AudioManager.playUISound(Config.audio.quitClick);
        front.Escape();
    }
}
