/// <summary>
/// What windows, panels, canvases and scenes have in common. A view announces itself when it comes and when it goes, so that
/// its listener lives exactly as long; and it can be hidden while everything in it goes on.
/// </summary>
[Templated]
public abstract partial class ViewBase : Component
{
    /// <summary>It has announced itself and has not gone since.</summary>
    public bool added { get; private set; }

    /// <summary>Parked for the time of a battle: it does not leave when it is switched off.</summary>
    public bool saved;

    bool firstStart = true;

    /// <summary>The view is up and its listener hears it.</summary>
    public abstract void start();

    /// <summary>The view goes; its listener has gone already.</summary>
    public abstract void dispose();

    /// <summary>A parked view was destroyed.</summary>
    protected virtual void onDestroy() { }

    // The first time a view starts when all its parts are ready, later as soon as it is switched on.

    protected override void onStart()
    {
        firstStart = false;
        if (!added) onStartEvent();
    }

    protected override void onEnable()
    {
        if (!saved && !firstStart && !added) onStartEvent();
    }

    protected override void onDisable()
    {
        if (!saved && added) leave();
    }

    protected override void onRemoved()
    {
        if (!added) return;
        leave();
        onDestroy();
    }

    protected virtual void onStartEvent()
    {
        added = true;
        sys.dispatch(ViewEvent.ADDED, (object)this);
        updateCutout();
        start();
    }

    void leave()
    {
        added = false;
        sys.unlistenOf(this);
        sys.dispatch(ViewEvent.REMOVED, (object)this);
        dispose();
    }
}
