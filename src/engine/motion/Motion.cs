namespace engine;

/// <summary>The states that an animator can be in; the first one is its rest. Many animators may share a motion.</summary>
public sealed class Motion
{
    readonly Dictionary<int, MotionState> byId = [];

    public IReadOnlyList<MotionState> states { get; }

    /// <summary>Plays instead of a state that is missing; none ignores such triggers.</summary>
    public MotionState? otherwise { get; }

    public Motion(IReadOnlyList<MotionState> states, string? otherwise = null)
    {
        if (states.Count == 0) throw new FormatException("a motion needs a state");
        this.states = states;
        foreach (var state in states)
            if (!byId.TryAdd(state.id, state)) throw new FormatException($"there are two states '{state.name}'");
        foreach (string name in states.SelectMany(s => s.then.Append(s.next ?? "")).Append(otherwise ?? ""))
            if (name != "" && find(Animator.id(name)) == null) throw new FormatException($"there is no state '{name}'{Guess.among(name, states.Select(s => s.name))}");
        this.otherwise = otherwise == null ? null : find(Animator.id(otherwise));
    }

    public MotionState? find(int id) => byId.GetValueOrDefault(id);

    /// <summary>Names of the flags and numbers that it listens to.</summary>
    public IEnumerable<string> numbers => states.SelectMany(s => new[] { s.when?.name, s.phase, s.speed }).OfType<string>().Distinct();
}
