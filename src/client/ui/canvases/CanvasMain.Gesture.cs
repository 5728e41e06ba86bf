/// <summary>The gesture that opens the console.</summary>
public partial class CanvasMain
{
    const int MULTI_TOUCH_COUNT = 3, MULTI_TOUCH_TIMES = 10;
    const double MULTI_TOUCH_DELAY = 0.3;

    double lastMultiTouchTime;
    int curMultiTouchCount;
    /// <summary>Three fingers are awaited; else that all are lifted.</summary>
    bool waitingDown = true;

    protected override void onEnable()
    {
        base.onEnable();
        Input.touched += onTouched;
        Input.released += onKey;
    }

    protected override void onDisable()
    {
        base.onDisable();
        Input.touched -= onTouched;
        Input.released -= onKey;
    }

    static bool allowed => Runtime.user is { isGm: true };

    void onTouched(Touch touch)
    {
        if (!allowed) return;
        if (waitingDown)
        {
            waitingDown = touch.count != MULTI_TOUCH_COUNT;
            return;
        }
        if (touch.phase != TouchPhase.ended || touch.count > 1) return;
        waitingDown = true;
        curMultiTouchCount = Time.real - lastMultiTouchTime <= MULTI_TOUCH_DELAY ? curMultiTouchCount + 1 : 1;
        lastMultiTouchTime = Time.real;
        if (curMultiTouchCount < MULTI_TOUCH_TIMES) return;
        curMultiTouchCount = 0;
        openConsole();
    }

    /// <summary>The line of figures stays when the console closes.</summary>
    void openConsole()
    {
        if (frameLabel.node.get<FPSDisplayer>() == null) frameLabel.node.add(new FPSDisplayer { label = frameLabel });
        frameLabel.node.active = true;
        console.open();
    }

    /// <summary>A mouse has one finger only.</summary>
    void onKey(Key key)
    {
        if (key == Key.console && allowed) openConsole();
    }
}
