using dbc;

/// <summary>How windows are made and opened.</summary>
public sealed partial class View
{
    /// <summary>Puts the window in front. Nothing happens if it cannot be opened now.</summary>
    public static void open(WINDOW_ID id, object? param = null)
    {
        if (mayWait(id, param) && holdBack(() => open(id, param)) || createWindow(id, param) is not { } window) return;
        place(window, curOrder += ORDER_GAP);
        if (window.saved) unstack(window);
        else register(window, atBottom: false);
        show(window);
    }

    /// <summary>Behind all windows that are open.</summary>
    public static void openAtBottom(WINDOW_ID id, object? initParam = null)
    {
        if (createWindow(id, initParam) is not { } window) return;
        place(window, 0);
        // It would stand in the stack twice.
        if (window.saved) forget(window);
        unstack(window);
        register(window, atBottom: true);
        show(window);
    }

    public static void reopen(WINDOW_ID id, object? param = null)
    {
        if (isOpen(id)) close(id);
        open(id, param);
    }

    public static WindowBase? createWindow(WINDOW_ID id, object? initParam)
    {
        if (rowOf(id) is not { } row)
        {
            Log.printError($"{id} cannot open without a row in content/tables/windows.txt");
            return null;
        }
        var same = row.isSingleton ? first(id) : null;
        if (same is { visiblity: true }) return null;
        if (row.battleConflict && LevelManager.curScene == SCENE.BATTLE)
        {
            prompt(DBC.text.cannot_prepare_battle);
            return null;
        }
        // What lies below a full screen is seen by nobody. So it comes anew, with what is asked for now.
        if (same != null) closeAt(same.windowIndex);
        var window = (row.isSingleton ? cachedWindows.GetValueOrDefault(id) : null) ?? instantiate(row);
        if (window == null) return null;
        if (row.isSingleton) cachedWindows[id] = window;
        // A parked one is there again as it was, unless it is to show something else.
        if (window.saved && !Equals(window.initParam, initParam)) discard(window);
        endOlder(window);
        window.windowId = id;
        window.initParam = initParam;
        window.canEsc = row.canEsc;
        window.applyResolution(REFER_WIDTH, REFER_HEIGHT);
        return window;
    }

    /// <summary>
    /// Two listeners of one kind would send each request twice. So a window that has one takes the place of an older one of its
    /// class, also of one that is parked.
    /// </summary>
    static void endOlder(WindowBase window)
    {
        if (!module.GameContext.hasListener(window.GetType())) return;
        foreach (var older in openedWindows.Values.Where(other => other != window && other.GetType() == window.GetType()).ToArray())
            discard(older);
    }

    static void discard(WindowBase window)
    {
        forget(window);
        end(window);
    }

    /// <summary>Makes a window ahead, so that its first opening is quick.</summary>
    public static void prepare(WINDOW_ID id)
    {
        if (rowOf(id) is not { } row || cachedWindows.ContainsKey(id)) return;
        Log.print(row.prefab);
        if (instantiate(row) is { } window) cachedWindows[id] = window;
    }

    /// <summary>A faulty template has told its mistakes in the log; the player only learns that the window does not open.</summary>
    static WindowBase? instantiate(WindowTemplate row)
    {
        if (!string.IsNullOrEmpty(row.atlas)) Atlas.loadAndMap(row.atlas);
        if (copy(row) is { } node)
        {
            if (node.get<WindowBase>() is { } window) return window;
            node.destroy();
        }
        Log.printWarning($"The window '{row.prefab}' cannot be opened");
        prompt(DBC.text.not_open);
        return null;
    }

    static Node? copy(WindowTemplate row)
    {
        string name = "window/" + row.prefab;
        if (!Templates.names.Contains(name) || Templates.find(name) is not { } template || Templates.copy(template, nursery) is not { } node) return null;
        node.active = false;
        node.name = row.prefab;
        node.setParent(container);
        return node;
    }

    static void place(WindowBase window, int order)
    {
        var canvas = window.node.get<Canvas>()!;
        bool isTop = rowOf(window.windowId)!.isTop;
        canvas.camera = isTop ? TOP_CAMERA : UI_CAMERA;
        canvas.order = isTop ? order + lift : order;
    }

    /// <summary>What has to be answered is seen also while the screen is covered.</summary>
    internal static void liftQuestions(bool isCovered)
    {
        int before = lift;
        lift = isCovered ? mainCanvas?.order ?? 0 : 0;
        foreach (var window in upperWindows)
            if (window.alive) window.node.get<Canvas>()!.order += lift - before;
    }

    static void register(WindowBase window, bool atBottom)
    {
        window.windowIndex = ++curIndex;
        openedWindows[curIndex] = window;
        if (atBottom) lowerWindows.Insert(0, window);
        else (rowOf(window.windowId)!.isTop ? upperWindows : lowerWindows).Add(window);
    }

    static void show(WindowBase window)
    {
        // A list that has popped up lies above all windows.
        if (isPoping) hidePopui();
        rebuildStack();
        checkOverlap();
        checkBackground();
        window.node.active = true;
    }
}
