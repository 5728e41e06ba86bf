/// <summary>How a view is seen: hidden or shown, scaled to the screen, and clear of its rounded sides.</summary>
public partial class ViewBase
{
    /// <summary>What has to stay clear of the sides of the screen.</summary>
    [Part] protected Box? cutout;

    /// <summary>Room for the button of the battles behind the screen, where its usual place is taken.</summary>
    [Part] public Box? backgroundPlace;

    CanvasScalerAuto? _scaler;
    bool _visiblity = true;

    public bool isShown { get; private set; } = true;

    /// <summary>The tutorial needs this view; it must not close.</summary>
    public bool isGuideLock { get; private set; }

    /// <summary>
    /// Hides the view from the cameras by the layer of its root. It stays active: what it waits for still arrives.
    /// </summary>
    public virtual bool visiblity
    {
        get => _visiblity;
        set
        {
            if (value == _visiblity) return;
            _visiblity = isShown = value;
            node.layer = value ? View.uiLayer : View.hiddenLayer;
            // Effects stand in space, so the layer of the root does not hide them.
            foreach (var effect in node.below<UIEffect>(hidden: true)) effect.node.layer = value ? View.uiEfxLayer : View.hiddenLayer;
            if (value) onShow();
            else onHide();
            onVisibleChanged();
        }
    }

    protected virtual void onVisibleChanged() { }
    protected virtual void onShow() { }
    protected virtual void onHide() { }

    public void applyResolution(float width, float height)
    {
        _scaler ??= node.get<CanvasScalerAuto>() ?? node.add<CanvasScalerAuto>();
        _scaler.setResolution(width, height);
    }

    /// <summary>Moves what the view marks as its content in from both sides, as far as the player has set it.</summary>
    public virtual void updateCutout()
    {
        if (cutout == null || Setting.device is not { } device) return;
        var (left, right) = View.isFlipped ? (device.topCutoffPct, device.bottomCutoffPct) : (device.bottomCutoffPct, device.topCutoffPct);
        cutout.offsetMin = cutout.offsetMin with { X = left * View.REFER_WIDTH };
        cutout.offsetMax = cutout.offsetMax with { X = -right * View.REFER_WIDTH };
    }

    /// <summary>The element that a step of the tutorial points at; none if it cannot be seen now.</summary>
    public virtual Box? getGuideRect(dbc.GuideStep step) => null;
    public virtual void lockUser(bool isLock) => isGuideLock = isLock;
}
