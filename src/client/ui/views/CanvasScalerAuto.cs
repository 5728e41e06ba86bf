/// <summary>
/// Fits a layout of 1920 x 1080 to the screen. On a wide screen the height always fits and on one like a tablet's the
/// width, so that nothing is cut off.
/// </summary>
[Templated]
public sealed class CanvasScalerAuto : Component
{
    public enum SCREEN_MATCH_MODE { FULLSCREEN, WINDOW, FILM }

    public SCREEN_MATCH_MODE matchMode;

    /// <summary>0 fits the width and 1 the height. A mode that is none of the known ones keeps what is set here.</summary>
    public float matchRatioTablet, matchRatioPhone = 1;

    Canvas? _scaler;

    protected override void onAwake()
    {
        _scaler = node.get<Canvas>();
        changeCanvasMatch();
    }

    // A window of the desktop changes its shape at any time.
    protected override void onEnable()
    {
        Screen.resized += changeCanvasMatch;
        changeCanvasMatch();
    }

    protected override void onDisable() => Screen.resized -= changeCanvasMatch;

    public void changeCanvasMatch()
    {
        if (_scaler == null) return;
        (matchRatioTablet, matchRatioPhone) = matchMode switch
        {
            SCREEN_MATCH_MODE.FULLSCREEN => (0, 1),
            SCREEN_MATCH_MODE.WINDOW => (0.5f, 0.5f),
            SCREEN_MATCH_MODE.FILM => (0, 0),
            _ => (matchRatioTablet, matchRatioPhone),
        };
        _scaler.match = View.isTablet ? matchRatioTablet : matchRatioPhone;
    }

    public void setResolution(float x, float y)
    {
        if (_scaler != null) _scaler.reference = new(x, y);
    }
}
