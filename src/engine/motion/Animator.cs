using System.Collections.Concurrent;

namespace engine;

/// <summary>
/// Moves its node and those below through the states of a <see cref="Motion"/>. A trigger starts the state of its name,
/// also when that is running already; if the running state names it under "then", it waits for the end. Being shown begins
/// with the first state; switching only the animator off holds everything as it is.
/// </summary>
public sealed partial class Animator : Component
{
    Motion? played;
    MotionState? current, waiting;
    readonly List<int> early = [];
    Moving[] moving = [];
    float time;
    int nextCall, run;
    bool ended, held;

    /// <summary>How fast it runs; 0 holds it.</summary>
    public float speed { get; set; } = 1;

    public Motion? motion
    {
        get => played;
        set
        {
            if (played == value) return;
            leave();
            bound.Clear();
            played = value;
            if (running) begin();
        }
    }

    /// <summary>The name of the state that it is in; empty before it was first shown.</summary>
    public string state => current?.name ?? "";
    public MotionState? playing => current;
    /// <summary>All states with the names, lengths and loops of their clips.</summary>
    public IReadOnlyList<MotionState> clips => played?.states ?? [];
    /// <summary>How much of the state is over, from 0 to 1.</summary>
    public float phase => current is not { length: > 0 } ? 1 : Math.Min(1, time / current.length);

    /// <summary>The number that stands for a name. It is the same in every run of the program.</summary>
    public static int id(string name)
    {
        uint hash = 2166136261;
        foreach (char letter in name) hash = (hash ^ letter) * 16777619;
        names.TryAdd((int)hash, name);
        return (int)hash;
    }

    static readonly ConcurrentDictionary<int, string> names = [];

    /// <summary>A fault: whoever is not sure asks first whether it <see cref="has"/> the state.</summary>
    void tellMissing(int id)
    {
        if (played != null) Log.error($"{node.path} has no motion '{names.GetValueOrDefault(id)}', only {string.Join(", ", clips.Select(static state => state.name))}");
    }

    /// <summary>There is a state of this name, or a number that it listens to.</summary>
    public bool has(string name) => played != null && (played.find(id(name)) != null || played.numbers.Contains(name));

    public void trigger(string name) => trigger(id(name));

    public void trigger(int id)
    {
        if ((played?.find(id) ?? played?.otherwise) is not { } wanted)
        {
            tellMissing(id);
            return;
        }
        if (!node.shown) return;
        // While a branch is being shown, triggers may come before the animator itself has been switched on.
        if (!running) early.Add(id);
        else if (!ended && current!.then.Contains(wanted.name)) waiting = wanted;
        else start(wanted, 0);
    }

    /// <summary>Jumps to a moment of a state; calls before that moment are left out. An empty name stands for its rest.</summary>
    public void play(string state, float phase = 0) => play(state == "" && played != null ? resting.id : id(state), phase);

    public void play(int state, float phase = 0)
    {
        if (played?.find(state) is not { } wanted)
        {
            tellMissing(state);
            return;
        }
        start(wanted, phase);
        held |= !running;
    }

    protected override void onEnable()
    {
        if (!held) begin();
        held = false;
        foreach (int id in early) trigger(id);
        early.Clear();
    }

    protected override void onDisable()
    {
        held = node.shown && current != null;
        early.Clear();
        if (!held) tellRest();
    }

    protected override void onAnimate() => advance(Time.delta);

    void begin()
    {
        if (played != null) start(resting, 0);
    }

    void start(MotionState state, float phase)
    {
        run++;
        tellRest();
        current = state;
        waiting = null;
        ended = false;
        time = Math.Clamp(phase, 0, 1) * state.length;
        nextCall = 0;
        while (phase > 0 && nextCall < state.calls.Length && state.calls[nextCall].at <= time) nextCall++;

        // The new state takes over what both move, and the old one gives back the rest.
        var before = moving;
        moving = bind(state);
        foreach (var move in moving) move.begin();
        show();
        if (before == moving) return;
        foreach (var move in before) move.release();
    }

    void leave()
    {
        tellRest();
        foreach (var move in moving) move.release();
        moving = [];
        current = null;
        waiting = null;
    }

    void show()
    {
        float now = phase;
        foreach (var move in moving) move.show(now);
    }

    /// <summary>Goes on by some seconds at once; with 0 it only shows the present moment.</summary>
    public void advance(float seconds)
    {
        if (current is not { } state || ended) return;
        if (state.phase != null)
        {
            time = Math.Clamp(getFloat(id(state.phase)), 0, 1) * state.length;
            show();
            return;
        }
        time += Math.Max(0, seconds * speed * (state.speed == null ? 1 : numbers.GetValueOrDefault(id(state.speed), 1)));
        if (time < state.length)
        {
            show();
            call(state);
        }
        else
        {
            finish(state);
        }
    }

    void finish(MotionState state)
    {
        int mine = run;
        if (state.loop && state.length > 0)
        {
            float over = time % state.length;
            time = state.length;
            call(state);
            if (mine != run) return;
            (time, nextCall) = (over, 0);
            show();
            call(state);
            return;
        }
        // The last key comes first: whoever is called finds everything in its place.
        (time, ended) = (state.length, true);
        show();
        call(state);
        if (mine != run) return;
        if (waiting != null) start(waiting, 0);
        else if (state.next != null) start(state.next == "" ? resting : played!.find(id(state.next))!, 0);
    }

    /// <summary>
    /// The state is cut short. Whoever waits for one of its calls is told in the next frame, when everybody has done what he is at;
    /// sounds that come late would only be wrong.
    /// </summary>
    void tellRest()
    {
        if (current is not { } state) return;
        for (; nextCall < state.calls.Length; nextCall++)
        {
            var missed = state.calls[nextCall];
            if (missed.sure) later(0, () => missed.run(node));
        }
    }

    /// <summary>A call may start another state or end the node; the calls that are left are then forgotten.</summary>
    void call(MotionState state)
    {
        int mine = run;
        while (mine == run && alive && nextCall < state.calls.Length && state.calls[nextCall].at <= time) state.calls[nextCall++].run(node);
    }
}
