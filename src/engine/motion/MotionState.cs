namespace engine;

/// <summary>One state of a motion: what moves, for how long, and what may follow.</summary>
public sealed class MotionState(string name, float length = 0)
{
    public string name { get; } = name;
    public int id { get; } = Animator.id(name);
    /// <summary>Seconds at normal speed.</summary>
    public float length { get; } = length;
    public bool loop { get; init; }

    /// <summary>Triggers of these names wait until this state has ended.</summary>
    public string[] then { get; init; } = [];
    /// <summary>The state that follows by itself. An empty name stands for the one that the conditions ask for.</summary>
    public string? next { get; init; }

    /// <summary>The state holds as long as this is so.</summary>
    public Condition? when { get; init; }
    /// <summary>The name of a number that chooses the moment, from 0 to 1, instead of the clock.</summary>
    public string? phase { get; init; }
    /// <summary>The name of a number by which the state runs faster.</summary>
    public string? speed { get; init; }

    public Track[] tracks { get; init; } = [];
    /// <summary>In the order of their times.</summary>
    public KeyCall[] calls { get; init; } = [];
}

/// <summary>A number of the animator has a value; flags are 0 or 1.</summary>
public sealed record Condition(string name, float value = 1);
