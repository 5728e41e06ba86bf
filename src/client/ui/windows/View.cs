using dbc;

/// <summary>
/// The window manager: `View.open(WINDOW_ID.MAIL, parameter)`. Every window of the game is opened, stacked, hidden, parked and
/// closed here, and prompts and alerts begin here. It sits on the node under which all windows stand.
/// </summary>
public sealed partial class View : Component
{
    public const float REFER_WIDTH = 1920, REFER_HEIGHT = 1080;
    const int BASE_ORDER = 10, ORDER_GAP = 10;

    /// <summary>The layers of the interface. Its cameras draw the first two only.</summary>
    public const string uiLayer = "UI", uiEfxLayer = "UIEffect", hiddenLayer = "Hidden";

    /// <summary>Windows that are kept for their next opening.</summary>
    static Dictionary<WINDOW_ID, WindowBase> cachedWindows = [];
    /// <summary>By their index; parked ones too.</summary>
    static SortedDictionary<int, WindowBase> openedWindows = [];
    static List<WindowBase> lowerWindows = [], upperWindows = [];
    /// <summary>From the back to the front.</summary>
    static List<WindowBase> stackedWindows = [];
    static int curOrder = BASE_ORDER, curIndex, lift;

    public static Node container { get; private set; }
    public static Camera UI_CAMERA { get; private set; }
    /// <summary>For windows that lie above all others.</summary>
    public static Camera TOP_CAMERA { get; private set; }

    /// <summary>The canvas above everything, and its transition mask.</summary>
    public static Canvas mainCanvas;
    public static WidgetMasker masker;

    /// <summary>What covers the screen now; the other two are what may stand here.</summary>
    public static ILoadingView loadingScreen;
    public static ILoadingView FULLSCREEN_LOADER, BANPICK_LOADER;

    /// <summary>Windows can be opened.</summary>
    public static bool inited;

    /// <summary>Whether the windows that are open go together with a battle in the background.</summary>
    public static BACKGROUND_COMPATIBLE backgroundComp { get; private set; } = BACKGROUND_COMPATIBLE.NONE;

    /// <summary>New copies awake here, but do not begin.</summary>
    static Node nursery;

    protected override void onAwake()
    {
        container = node;
        node.layer = uiLayer;
        nursery = new("nursery", node) { active = false };
        UI_CAMERA = addCamera("ui_camera", 10);
        TOP_CAMERA = addCamera("top_camera", 20);
    }

    Camera addCamera(string name, int order)
    {
        var camera = new Node(name, node).add<Camera>();
        camera.flat = true;
        camera.order = order;
        camera.layers = [uiLayer, uiEfxLayer];
        return camera;
    }

    /// <summary>Begins with no window at all, at the start and after each restart.</summary>
    public static void init()
    {
        (inited, isPoping) = (true, false);
        foreach (var window in cachedWindows.Values)
            if (window.alive) window.node.destroy();
        initScreen();
        backgroundComp = BACKGROUND_COMPATIBLE.NONE;
        curOrder = BASE_ORDER;
        curIndex = 0;
        lift = 0;
        lastHeldBack = 0;
        heldBack.Clear();
        cachedWindows = [];
        openedWindows = [];
        stackedWindows = [];
        lowerWindows = [];
        upperWindows = [];
        LogReceiver.window = showError;
    }

    /// <summary>One at a time. If its own window is faulty, errors only go to the makers of the game.</summary>
    static void showError(string text)
    {
        // Until the tables are there, no window can open.
        if (inited && rowOf(WINDOW_ID.ERROR) != null)
        {
            if (!isOpen(WINDOW_ID.ERROR)) open(WINDOW_ID.ERROR, text);
            if (isOpen(WINDOW_ID.ERROR)) return;
            LogReceiver.window = null;
        }
        LogReceiver.report(text);
    }

    static WindowTemplate? rowOf(WINDOW_ID id) => DBC.windows.GetValueOrDefault(id);
}
