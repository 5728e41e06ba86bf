/// <summary>
/// The base of every window. `View` opens and closes it; the window reads <see cref="initParam"/> in <see cref="onOpen"/>, asks
/// by events for what it needs, and ends in <see cref="onClose"/> what it began.
/// </summary>
public abstract partial class WindowBase : ViewBase
{
    /// <summary>Its own music; an empty number for none.</summary>
    public Guid music;

    /// <summary>Plays how the window comes up, and how it shakes.</summary>
    [Part] protected Animator? panelAnim;
    [Part] protected Button? closeBtn;

    /// <summary>What the opener handed over.</summary>
    public object? initParam;
    public WINDOW_ID windowId;
    /// <summary>Under which it is registered while it is open.</summary>
    public int windowIndex;
    /// <summary>The escape key closes it.</summary>
    public bool canEsc;
    /// <summary>Nothing of the hall is to be seen behind it.</summary>
    public bool blockScenery;

    bool ownsMusic;

    /// <summary>0 for the window in front, 1 for the one behind it, and so on.</summary>
    public int stackIndex { get; private set; }

    public bool openAnimateComplete { get; private set; }
    public bool hasMusic => music != default;

    /// <summary>Reads the parameter and builds the screen.</summary>
    protected abstract void onOpen();
    protected virtual void onClose() { }

    /// <summary>One step after the opening.</summary>
    protected virtual void afterOpen() { }
    public virtual void onSaved() { }
    public virtual void onReleased() { }
    protected virtual void onStackChanged() { }
    public virtual int getTabIndex() => 0;
    public virtual bool isChildrenPanelClosed() => true;

    protected override void onAwake() => innerBlocker?.active = false;

    public override void start()
    {
        // It may have been closed while it waited.
        unblockAll();
        // What plays already belongs to a window below.
        ownsMusic = hasMusic && !AudioManager.isMusicPlaying(music);
        if (ownsMusic) AudioManager.addMusic(music);
        if (closeBtn != null) (closeBtn.onClick, closeBtn.isWayOut) = (Close, true);
        prepareModalLayer();
        playOpening();
        // Lists begin at their start again; a map stays where it was left.
        if (openings > 0)
            foreach (var scroll in node.below<ScrollView>(hidden: true))
                if (scroll.horizontal != scroll.vertical) scroll.position = Vector2.UnitY;
        onOpen();
        // The window may have closed itself again by then.
        int opening = ++openings;
        UIClock.callLater(() => { if (added && opening == openings) afterOpen(); });
    }

    public override void dispose()
    {
        if (ownsMusic) AudioManager.removeMusic(music);
        cancel(checkAnimeComplete);
        onClose();
        // A card that was open would stand there again next time.
        foreach (var panel in node.below<PanelBase>(hidden: true).ToArray())
            if (panel.visible) panel.visible = false;
        runningTimers.clearAll();
        awaited.Clear();
    }

    /// <summary>What the escape key does. What lies above the window goes first: a list that has popped up, then a card.</summary>
    public virtual void Escape()
    {
        if (View.isPoping) View.hidePopui();
        else if (node.below<PanelBase>().LastOrDefault(static panel => panel is { visible: true, isCard: true }) is { } card) card.onTryClose();
        else Close();
    }

    /// <summary>What the close button does.</summary>
    public virtual void Close() => close();

    public void close()
    {
        if (isBlocking) return;
        if (isGuideLock)
        {
            GuideManager.guideBoard?.shake();
            return;
        }
        initParam = null;
        View.closeAt(windowIndex);
    }

    public bool isFront() => View.getFirstWindowId() == windowId;

    public void setStackIndex(int index)
    {
        stackIndex = index;
        onStackChanged();
    }

    /// <summary>Off: the window takes no input.</summary>
    public bool interactive
    {
        get => node.get<Canvas>()?.input ?? true;
        set
        {
            if (node.get<Canvas>() is { } canvas) canvas.input = value;
        }
    }

    protected override void onVisibleChanged() => interactive = visiblity;
}
