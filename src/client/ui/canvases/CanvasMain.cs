/// <summary>
/// The surface above every window, level and battle, from the start of the program to its end: splash, loading view, messages,
/// tooltips and lists that pop up. It only hears and shows; what follows from a touch others decide.
/// </summary>
public sealed partial class CanvasMain : CanvasBase
{
    /// <summary>Windows count up from far below.</summary>
    const int front = 10000;
    /// <summary>The loading view lies behind all windows: those of the login come while it is up, and the others close before levels load.</summary>
    const int behindWindows = 10;

    static CanvasMain? _instance;
    /// <summary>The splash plays once, also if the application starts anew.</summary>
    static bool splashOnce;

    [Part] SplashView splash;
    [Part] Text splashLabel;
    [Part] Box content;
    [Part] LoadingScreen loading;
    [Part] WidgetMasker masker;
    [Part] WidgetCurrency currency;
    [Part] WidgetRequest request;
    [Part] Node lagIcon;
    [Part] GmConsole console;
    [Part] Text frameLabel, serverLabel;
    [Part] WidgetGuide guide;
    [Part] GuideBoard guideBoard;

    Node? loadingSurface;
    bool isLag;

    public static ILoadingView? getLoadingScreen() => _instance?.loading;

    protected override void onAwake()
    {
        base.onAwake();
        _instance = this;
        (surface.camera, surface.order) = (View.TOP_CAMERA, front);
        View.mainCanvas = surface;
        View.masker = masker;
        View.loadingScreen = View.FULLSCREEN_LOADER = loading;
        loading.node.active = masker.node.active = splash.node.active = content.active = false;
        (GuideManager.guider, GuideManager.guideBoard) = (guide, guideBoard);
        splashLabel.text = DBC.getBootText("kestrunevale");
        alertBtn.label = DBC.getBootText("ok");
        alertBtn.onClick = onAlertClick;
        quitBtn.label = DBC.getBootText("quit");
        quitBtn.onClick = Device.quit;
        EventTriggerListener.Get(popupLayer).setClick(View.hidePopui);
        bindBackground();
        applyResolution(View.REFER_WIDTH, View.REFER_HEIGHT);
    }

    public override void start()
    {
        // What was asked before a restart is never answered.
        View.isWaitingOpcode = false;
        alertNode.active = maintainNode.active = lagIcon.active = popupLayer.active = console.node.active = false;
        resetBackground();
        putLoadingBehindWindows();
        if (splashOnce)
        {
            showContent();
            return;
        }
        splashOnce = true;
        splash.onComplete = showContent;
        splash.node.active = true;
    }

    void putLoadingBehindWindows()
    {
        loadingSurface = new Box("loading", node.parent) { layer = node.layer };
        var own = loadingSurface.add<Canvas>();
        (own.camera, own.order) = (View.UI_CAMERA, behindWindows);
        loadingSurface.add<CanvasScalerAuto>();
        loading.node.setParent(loadingSurface);
    }

    void showContent()
    {
        if (splash.alive) splash.node.destroy();
        content.active = true;
        sys.dispatch(ViewEvent.START);
    }

    public override void dispose()
    {
        // A restart may have made the next one already.
        if (_instance == this) _instance = null;
        loadingSurface?.destroy();
    }

    protected override void onFrame()
    {
        placeBackground();
        checkTooltip();
        if (serverLabel.text == "" && Config.server is { name.Length: > 0 } server) showServer(server.name);
        if (Runtime.console is not { } state || state.isLag == isLag) return;
        lagIcon.active = isLag = state.isLag;
    }

    /// <summary>Nobody should take the real players for those of a test.</summary>
    void showServer(string name) => (serverLabel.text, serverLabel.node.active) = (name, Config.bases.connectExternal);

    public void showCurrPop(POPITEM_TYPE type, int value, int param) => currency.show(type, value, param);
    public void showRequest(runtime.common.ConfirmData data)
    {
        hideTooltip();
        request.show(data);
    }
    public void hideRequest() => request.hide();

    /// <summary>The banner and the loading view lead to what the makers have to say.</summary>
    public void onNoticeClick() => View.open(WINDOW_ID.NOTICE);
}
