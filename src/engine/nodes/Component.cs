using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace engine;

/// <summary>
/// A piece of behaviour on a node. Its hooks run children first when it awakes, is switched on or starts, and parents
/// first when it is switched off or removed.
/// </summary>
public abstract class Component
{
    [Flags]
    enum Wants { nothing = 0, step = 1, frame = 2, animate = 4, late = 8, parent = 16 }

    static readonly ConcurrentDictionary<Type, Wants> wantsOf = new();

    bool isEnabled = true, isAwake, live, started, removed;
    List<Calls.Call>? calls;

    public Node node { get; internal set; } = null!;

    /// <summary>Its own switch; hooks run only while the node is shown as well.</summary>
    public bool enabled
    {
        get => isEnabled;
        set
        {
            if (isEnabled == value) return;
            isEnabled = value;
            settle();
        }
    }

    /// <summary>False once its node has been destroyed.</summary>
    public bool alive => !removed;

    /// <summary>Switched on, on a node that is shown, and awake.</summary>
    public bool running => live;

    /// <summary>Once, when the branch is complete, also on nodes that are not shown. Only wire parts here.</summary>
    protected virtual void onAwake() { }
    /// <summary>At once, each time component, node and all ancestors are on.</summary>
    protected virtual void onEnable() { }
    /// <summary>Once, before the first step or frame, if still on.</summary>
    protected virtual void onStart() { }
    /// <summary>Each fixed step.</summary>
    protected virtual void onStep() { }
    /// <summary>Each frame, after input.</summary>
    protected virtual void onFrame() { }
    /// <summary>Each frame, when time has moved animations.</summary>
    protected virtual void onAnimate() { }
    /// <summary>Each frame, after everything has moved.</summary>
    protected virtual void onLate() { }
    /// <summary>At once when component, node or an ancestor goes off, and before removal.</summary>
    protected virtual void onDisable() { }
    /// <summary>At once when the node, or one above it, has got another parent.</summary>
    protected virtual void onNewParent() { }
    /// <summary>When the node is destroyed, also if it was never shown.</summary>
    protected virtual void onRemoved() { }

    /// <summary>Calls once after some seconds, also while the node is off. The call ends with the node.</summary>
    protected void later(double seconds, Action call) => remember(Calls.add(this, seconds, 0, call));

    protected void every(double first, double interval, Action call) => remember(Calls.add(this, first, interval, call));

    protected void cancel(Action call)
    {
        if (calls == null) return;
        foreach (var waiting in calls)
            if (waiting.todo?.work == call) waiting.cancel();
        calls.RemoveAll(static waiting => waiting.todo == null);
    }

    protected void cancelAll()
    {
        if (calls == null) return;
        foreach (var waiting in calls) waiting.cancel();
        calls.Clear();
    }

    protected Routine routine(IEnumerator steps) => Routine.start(this, steps);

    void remember(Calls.Call call) => (calls ??= []).Add(call);
    internal void forget(Calls.Call call) => calls?.Remove(call);

    internal void awake()
    {
        if (isAwake || removed) return;
        isAwake = true;
        Guard.run(this, "awake", onAwake);
    }

    /// <summary>Brings the hooks in line with the switches. They come in pairs, however often the switches turn meanwhile.</summary>
    internal void settle()
    {
        bool wanted = isAwake && isEnabled && !removed && node.shown;
        if (wanted == live) return;
        live = wanted;
        if (live)
        {
            if (started) join();
            else Life.askStart(this);
            Guard.run(this, "enable", onEnable);
        }
        else
        {
            if (started) leave();
            Guard.run(this, "disable", onDisable);
        }
    }

    internal void start()
    {
        if (started || !live) return;
        started = true;
        join();
        Guard.run(this, "start", onStart);
    }

    internal void hang()
    {
        if (isAwake && wantsOf.GetOrAdd(GetType(), find).HasFlag(Wants.parent)) Guard.run(this, "new parent", onNewParent);
    }

    internal void remove()
    {
        if (removed) return;
        removed = true;
        settle();
        cancelAll();
        Routine.stopAll(this);
        if (isAwake) Guard.run(this, "removal", onRemoved);
    }

    void join()
    {
        var wants = wantsOf.GetOrAdd(GetType(), find);
        if (wants.HasFlag(Wants.step)) Loop.steps.add(this);
        if (wants.HasFlag(Wants.frame)) Loop.frames.add(this);
        if (wants.HasFlag(Wants.animate)) Loop.animations.add(this);
        if (wants.HasFlag(Wants.late)) Loop.lates.add(this);
    }

    void leave()
    {
        var wants = wantsOf.GetOrAdd(GetType(), find);
        if (wants.HasFlag(Wants.step)) Loop.steps.remove(this);
        if (wants.HasFlag(Wants.frame)) Loop.frames.remove(this);
        if (wants.HasFlag(Wants.animate)) Loop.animations.remove(this);
        if (wants.HasFlag(Wants.late)) Loop.lates.remove(this);
    }

    /// <summary>Only types that override a hook are called, so thousands of quiet components cost nothing.</summary>
    static Wants find(Type type)
    {
        bool has(string hook) => type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != typeof(Component);
        return (has(nameof(onStep)) ? Wants.step : 0) | (has(nameof(onFrame)) ? Wants.frame : 0)
            | (has(nameof(onAnimate)) ? Wants.animate : 0) | (has(nameof(onLate)) ? Wants.late : 0) | (has(nameof(onNewParent)) ? Wants.parent : 0);
    }

    internal void runStep() => onStep();
    internal void runFrame() => onFrame();
    internal void runAnimate() => onAnimate();
    internal void runLate() => onLate();
}
