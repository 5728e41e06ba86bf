/// <summary>
/// The base of what windows show and hide within themselves: details, filters, games. The window makes a panel from its
/// template, places it with <see cref="setParent"/> or <see cref="setAnchor"/>, and says what lies behind it.
/// </summary>
public abstract partial class PanelBase : ViewBase
{
    const float openingTime = 0.5f;

    [Part] protected Button? closeBtn;

    /// <summary>Darken what lies behind while the panel is shown.</summary>
    public bool modal;
    /// <summary>A click beside the panel closes it.</summary>
    public bool modalClose;
    public float modalAlpha = 0.3f;

    /// <summary>A card that the player can close. Others belong to what the window always shows.</summary>
    public bool isCard => modalClose || closeBtn != null;

    public Callback? onPanelHide, onPanelShow;

    readonly RunningTimers runningTimers = new();
    Node? modalRect;
    bool _visible, _completeShow;

    Animator? anim => node.get<Animator>();

    /// <summary>What the close button and a click beside the panel do.</summary>
    public virtual void onTryClose() => hide();
    protected virtual void onOpen() { }
    protected virtual void onClose() { }

    public override void start()
    {
        if (closeBtn != null) (closeBtn.onClick, closeBtn.isWayOut) = (onTryClose, true);
    }

    public override void dispose()
    {
        modalRect?.destroy();
        modalRect = null;
        clearTimer();
        onClose();
    }

    public bool visible
    {
        get => _visible;
        set
        {
            bool wasUp = added;
            _visible = _completeShow = value;
            node.active = value;
            if (value)
            {
                showModal();
                onOpen();
            }
            // Leaving has closed it already.
            else if (!wasUp)
            {
                modalRect?.destroy();
                modalRect = null;
                onClose();
            }
        }
    }

    /// <summary>Its opening is over as well.</summary>
    public bool completlyVisible => _visible && _completeShow;

    public void show()
    {
        visible = true;
        onPanelShow?.Invoke();
    }

    public void hide()
    {
        visible = false;
        onPanelHide?.Invoke();
    }

    /// <summary>Shows it with its opening motion.</summary>
    public void popup()
    {
        visible = true;
        if (anim == null) return;
        anim.trigger(Trigger.Popup);
        _completeShow = false;
        cancel(onPopupComplete);
        later(openingTime, onPopupComplete);
        onPanelShow?.Invoke();
    }

    void onPopupComplete()
    {
        _completeShow = _visible;
        GuideManager.refresh();
    }

    /// <summary>A later call that ends with the panel; gives the id to clear it with.</summary>
    protected int invoke(double delay, Callback callback) => runningTimers.invoke(delay, callback);
    protected int invoke<T1>(double delay, Callback<T1> callback, T1 a1) => invoke(delay, () => callback(a1));
    protected int invoke<T1, T2>(double delay, Callback<T1, T2> callback, T1 a1, T2 a2) => invoke(delay, () => callback(a1, a2));
    protected int invoke<T1, T2, T3>(double delay, Callback<T1, T2, T3> callback, T1 a1, T2 a2, T3 a3) => invoke(delay, () => callback(a1, a2, a3));

    /// <summary>In the next step, whatever happens to the panel.</summary>
    protected static void delayCall(Callback callback) => UIClock.callLater(callback);

    public void clearTimer() => runningTimers.clearAll();
}
