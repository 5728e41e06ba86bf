/// <summary>
/// The button of every interface: what it does when it is pressed, clicked or held, its sound, its texts, the number of
/// its badge and its tooltip. How its states look is told by <see cref="ButtonStatus"/>.
/// </summary>
[Templated]
public partial class Button : EventTriggerListener
{
    const double KEEP_DELAY = 0.4;

    /// <summary>Templates call the badge of a button "hint".</summary>
    const string hintName = "hint";

    static readonly Guid usualSound = Sounds.numberOf("event:/ui/click");

    public new Callback? onClick;
    public Callback? onDisableClick, onKeep, onTooltip;
    public Callback<Touch>? onPress, onRelease;
    /// <summary>Handed to the group of a radio button.</summary>
    public new Callback<int>? onSelect;

    /// <summary>Shown while the button is pressed. If it is good for nothing else, a click is enough.</summary>
    public runtime.common.TooltipData? tooltip;

    /// <summary>An empty number is silence.</summary>
    public Guid soundEvt = usualSound;
    public bool soundOnPress;

    /// <summary>A motion of its own instead of the one that all buttons share.</summary>
    public Motion? controller;

    bool keepTriggered;

    protected override void onAwake()
    {
        // One by one, so that they replace what a template or a pool left there.
        setDown(onPressed);
        setUp(onReleased);
        setClick(onClicked);
        setExit(onExited);
        addDrag(onDraged);
        initStatus();
        hintObj = node.find(hintName);
        if (hintObj != null) hintObj.active = false;
    }

    protected override void onRemoved()
    {
        onClick = null;
        onKeep = null;
        onSelect = null;
        (onPress, onRelease) = (null, null);
    }

    /// <summary>Cards and cells that stand outside of lists may only show something, and then do not press.</summary>
    public bool hasUse => onClick != null || onPress != null || onTooltip != null || tooltip != null || node.get<ListItem>() == null;

    /// <summary>A click does nothing else. No list cares who chooses a row that explains itself.</summary>
    bool onlyExplains => tooltip != null && (onClick == null || node.above<ListItem>()?.listThatChooses(this) != null);

    void onPressed(Touch touch)
    {
        if (!disabled && hasUse)
        {
            pressed = true;
            onPress?.Invoke(touch);
            onTooltip?.Invoke();
            if (tooltip != null) sys.dispatch(GameEvent.SHOW_TOOLTIP, node, tooltip);
            if (soundOnPress) AudioManager.playUISound(soundEvt);
        }
        keepTriggered = false;
        if (onKeep != null) later(KEEP_DELAY, onKeeped);
    }

    void onReleased(Touch touch)
    {
        cancel(onKeeped);
        // Also if the press has disabled the button.
        if (pressed && tooltip != null) sys.dispatch(GameEvent.HIDE_TOOLTIP);
        pressed = false;
        if (!disabled) onRelease?.Invoke(touch);
    }

    void onExited(Touch touch) => cancel(onKeeped);
    void onDraged(Touch touch) => cancel(onKeeped);

    void onKeeped()
    {
        onKeep?.Invoke();
        keepTriggered = true;
    }

    /// <summary>What a click does. A press that was held has had its effect already.</summary>
    protected virtual void onClicked()
    {
        if (keepTriggered) return;
        if (disabled)
        {
            onDisableClick?.Invoke();
            return;
        }
        if (!soundOnPress && hasUse) AudioManager.playUISound(soundEvt);
        onClick?.Invoke();
        // The release has hidden it, and nobody reads it in the time that a click takes. Now it stays until the player turns to something else.
        if (onlyExplains && !isHeld) sys.dispatch(GameEvent.SHOW_TOOLTIP, node, tooltip);
    }
}
