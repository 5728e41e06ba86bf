/// <summary>What lies in front of what, and what follows from it for the scenery behind the windows.</summary>
public sealed partial class View
{
    static void rebuildStack()
    {
        stackedWindows = [.. lowerWindows, .. upperWindows];
        lastChange = Time.seen;
    }

    static void checkEmpty()
    {
        if (openedWindows.Count > 0) return;
        curOrder = BASE_ORDER;
        sys.dispatch(ViewEvent.EMPTY);
    }

    /// <summary>A window that fills the screen hides all behind it and chooses the scenery.</summary>
    public static void checkOverlap()
    {
        if (LevelManager.curScene != SCENE.UI || loadingScreen is { isShown: true }) return;
        var (covered, scenery, index) = (false, UI_LEVEL.HALL, 0);
        // Windows may open and close others when they learn their new place.
        var stack = stackedWindows;
        for (int i = stack.Count - 1; i >= 0; i--)
        {
            var window = stack[i];
            if (window.saved || !window.alive) continue;
            window.visiblity = !covered;
            if (!covered && rowOf(window.windowId) is { isFullscreen: true } row)
            {
                covered = true;
                scenery = window.blockScenery ? UI_LEVEL.NONE : row.scenery;
            }
            window.setStackIndex(index++);
            // The new stack has been checked by whoever made it.
            if (stack != stackedWindows) return;
        }
        sys.dispatch(ViewEvent.OVERLAPED, covered);
        sys.dispatch(ViewEvent.SHOW_UI_SCENE, scenery);
    }

    static void checkBackground()
    {
        var worst = BACKGROUND_COMPATIBLE.OK;
        foreach (var window in stackedWindows)
            if (!window.saved && rowOf(window.windowId) is { } row && row.backgroundComp > worst) worst = row.backgroundComp;
        if (worst == backgroundComp) return;
        backgroundComp = worst;
        sys.dispatch(GameEvent.CHECK_BACKGROUND);
    }

    /// <summary>The room for the button of the battles behind the screen in what fills the screen; none if it has its usual place.</summary>
    public static Box? backgroundPlace
    {
        get
        {
            for (int i = stackedWindows.Count - 1; i >= 0; i--)
            {
                var window = stackedWindows[i];
                if (window.saved || !window.alive) continue;
                if (window.backgroundPlace is { } place) return place;
                if (rowOf(window.windowId) is { isFullscreen: true }) return null;
            }
            return LevelManager.loaders.GetValueOrDefault(Scenes.active.name)?.canvas?.backgroundPlace;
        }
    }

    public static bool isOpen(WINDOW_ID id) => first(id) != null;

    /// <summary>It has also finished coming up.</summary>
    public static bool isAnimateOpen(WINDOW_ID id) => first(id) is { openAnimateComplete: true };

    public static bool hasBeenOpened(WINDOW_ID id) => cachedWindows.ContainsKey(id);

    static WindowBase? first(WINDOW_ID id) => openedWindows.Values.FirstOrDefault(window => !window.saved && window.windowId == id);

    public static WindowBase? getFirstWindow() => stackedWindows.FindLast(static window => !window.saved);
    public static WINDOW_ID getFirstWindowId() => getFirstWindow()?.windowId ?? WINDOW_ID.NONE;

    /// <summary>The front one of this kind.</summary>
    public static WindowBase? getOpenedWindow(WINDOW_ID id) => stackedWindows.FindLast(window => !window.saved && window.windowId == id);

    /// <summary>Only the scenery is to be seen.</summary>
    public static bool empty => !openedWindows.Values.Any(static window => !window.saved) && loadingScreen is not { isShown: true };

    /// <summary>A battle or a film is on its way. What opened by itself now would lie over that.</summary>
    public static bool isCovered => masker is { node.active: true } || loadingScreen is { isShown: true };

    /// <summary>Some window lies over what stands in space.</summary>
    public static bool hasUIOverlap => openedWindows.Values.Any(static window => !window.saved && window.visiblity);
}
