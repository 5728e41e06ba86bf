using System.Collections;

public delegate void VoidDelegate();
public delegate void EventDelegate(Touch touch);

/// <summary>
/// Decides what a touch on its node means: a click, a double click or a drag. The handlers may be set by anybody who has
/// the node; a <see cref="Button"/> uses them itself and offers its own.
/// </summary>
[Templated]
public partial class EventTriggerListener : Component, IPointer
{
    /// <summary>In pixels: farther from the press a release is no click, and a drag begins.</summary>
    const float CLICK_DISTANCE_THRESHOLD = 30;
    const double CLICK_TIME_THRESHOLD = 0.3, DOUBLECLICK_DELAY = 0.5;

    static bool dragBlocked;

    /// <summary>Something of the interface is being pressed, so what stands behind it must not hear the touch.</summary>
    public static bool isPointDown { get; private set; }

    public VoidDelegate? onClick, onDoubleClick, onSelect, onUpdateSelect;
    public EventDelegate? onDown, onEnter, onExit, onUp, onDrag, onEndDrag;

    /// <summary>Small movements are no drag, and after larger ones the release is no click.</summary>
    public bool useMoveLimit;
    /// <summary>A long press is no click.</summary>
    public bool useTimeLimit;
    /// <summary>A drag ends the press at once.</summary>
    public bool upWhenDrag;

    /// <summary>It closes what it stands on.</summary>
    public bool isWayOut;

    /// <summary>What it says yes to, where that changes while the button stays. A button in a row of a list is about the row's data.</summary>
    public object? subject;

    /// <summary>When it came up, by <see cref="Time.seen"/>.</summary>
    public double shownAt { get; private set; }
    int hiddenIn;

    Vector2 downPosition;
    double lastClickTime = double.NegativeInfinity, pointDownTime;
    bool pointerExited, pointerIsDown, dragStarted, moveLimitBroken, isSelected, cameTooSoon;
    Touch lastTouch;

    /// <summary>The listener of a node, which gets one if it has none.</summary>
    public static EventTriggerListener Get(Node node)
    {
        if (node.get<EventTriggerListener>() is { } found) return found;
        TouchArea.cover(node);
        return node.add<EventTriggerListener>();
    }

    public static EventTriggerListener Get(Component component) => Get(component.node);

    /// <summary>Nothing is dragged until the finger has lifted from the drag that is under way.</summary>
    public static void blockDragOnce() => dragBlocked = true;
    public static void unblockDrag() => dragBlocked = false;

    void IPointer.down(Touch touch)
    {
        cameTooSoon = !LastClick.allows(this, touch.position);
        if (!cameTooSoon) LastClick.remember(this, touch.position);
        isPointDown = pointerIsDown = true;
        // A drag that ended elsewhere must not cost the next click.
        pointerExited = moveLimitBroken = false;
        lastTouch = touch;
        downPosition = touch.position;
        pointDownTime = Time.seen;
        onDown?.Invoke(touch);
    }

    void IPointer.enter(Touch touch) => onEnter?.Invoke(touch);

    void IPointer.exit(Touch touch)
    {
        pointerExited = true;
        onExit?.Invoke(touch);
    }

    void IPointer.up(Touch touch)
    {
        lastTouch = touch;
        isPointDown = false;
        bool allowed = isClick(touch), isDouble = false;
        if (allowed) LastClick.remember(this, touch.position);
        if (allowed && onDoubleClick != null)
        {
            isDouble = Time.now - lastClickTime <= DOUBLECLICK_DELAY;
            lastClickTime = isDouble ? double.NegativeInfinity : Time.now;
        }
        onUp?.Invoke(touch);
        // A handler may have taken the node away, or the press may have ended with the start of a drag.
        if (allowed && pointerIsDown) onClick?.Invoke();
        if (isDouble && pointerIsDown) onDoubleClick?.Invoke();
        pointerIsDown = false;
    }

    bool isClick(Touch touch)
    {
        bool allowed = !IsBlockedByOther(touch);
        if (useMoveLimit || pointerExited)
        {
            if (moveLimitBroken) allowed = moveLimitBroken = false;
            if (Vector2.Distance(touch.position, downPosition) > CLICK_DISTANCE_THRESHOLD) allowed = false;
        }
        return allowed && !isSecondHalf && !(useTimeLimit && isHeld);
    }

    protected bool isHeld => Time.seen - pointDownTime > CLICK_TIME_THRESHOLD;

    /// <summary>The press belongs to a double click on what was here before. Whoever holds it down means what is here now.</summary>
    public bool isSecondHalf => cameTooSoon && !isHeld;

    /// <summary>Something else lies in front where the finger lifts.</summary>
    bool IsBlockedByOther(Touch touch) => Input.hits(touch.position) is [var front, ..] && !node.holds(front.node);

    void IPointer.drag(Touch touch)
    {
        lastTouch = touch;
        if (dragBlocked) return;
        if (!dragStarted)
        {
            if (useMoveLimit && Vector2.Distance(touch.position, downPosition) < CLICK_DISTANCE_THRESHOLD) return;
            dragStarted = moveLimitBroken = true;
            if (upWhenDrag) ((IPointer)this).up(touch);
        }
        onDrag?.Invoke(touch);
    }

    void IPointer.endDrag(Touch touch)
    {
        if (dragBlocked)
        {
            dragBlocked = dragStarted = false;
            return;
        }
        dragStarted = false;
        onEndDrag?.Invoke(touch);
    }

    void IPointer.select(bool on)
    {
        isSelected = on;
        if (!on) return;
        onSelect?.Invoke();
        if (onUpdateSelect != null) routine(updateSelect());
    }

    IEnumerator updateSelect()
    {
        while (isSelected)
        {
            onUpdateSelect?.Invoke();
            yield return null;
        }
    }

    /// <summary>What is hidden and shown again within a frame has never been away.</summary>
    protected override void onEnable()
    {
        if (hiddenIn != Time.frame) shownAt = Time.seen;
    }

    /// <summary>The press goes on, since a list may refresh its rows under a finger; but whoever waits for its end hears of one.</summary>
    protected override void onDisable()
    {
        hiddenIn = Time.frame;
        if (!pointerIsDown) return;
        isPointDown = false;
        onUp?.Invoke(lastTouch);
    }
}
