namespace engine;

/// <summary>The flags and numbers of an animator, by the numbers of their names, and the nodes that it moves.</summary>
public sealed partial class Animator
{
    readonly Dictionary<int, float> numbers = [];
    readonly Dictionary<MotionState, Moving[]> bound = [];
    readonly List<Slot> slots = [];

    public float getFloat(int id) => numbers.GetValueOrDefault(id);
    public int getInt(int id) => (int)getFloat(id);
    public bool getBool(int id) => getFloat(id) != 0;

    public void setBool(int id, bool value) => setFloat(id, value ? 1 : 0);
    public void setInt(int id, int value) => setFloat(id, value);

    /// <summary>For who wants to bring them back later.</summary>
    public void copyNumbers(List<(int id, float value)> into)
    {
        into.Clear();
        foreach (var (id, value) in numbers) into.Add((id, value));
    }

    public void setFloat(int id, float value)
    {
        if (played == null || getFloat(id) == value)
        {
            numbers[id] = value;
            return;
        }
        var before = resting;
        numbers[id] = value;
        // A state that goes back to rest by itself is not cut short.
        if (running && resting != before && (ended || current!.next != "")) start(resting, 0);
    }

    /// <summary>The last state whose condition is met, else the first of all.</summary>
    MotionState resting
    {
        get
        {
            var states = played!.states;
            for (int i = states.Count - 1; i > 0; i--)
                if (states[i].when is { } condition && getFloat(id(condition.name)) == condition.value) return states[i];
            return states[0];
        }
    }

    Moving[] bind(MotionState state)
    {
        if (!bound.TryGetValue(state, out var found)) bound[state] = found = [.. state.tracks.Select(t => t.bind(this)).OfType<Moving>()];
        return found;
    }

    /// <summary>The nearest node of this name below the animator; its own for an empty name.</summary>
    internal Node? find(string name) => name == "" ? node : below(node, name);

    static Node? below(Node branch, string name)
    {
        if (branch.find(name) is { } found) return found;
        foreach (var child in branch.children)
            if (below(child, name) is { } deeper) return deeper;
        return null;
    }

    internal Slot slot(Node of, Channel channel)
    {
        var known = slots.Find(s => s.node == of && s.channel == channel);
        if (known == null) slots.Add(known = new(of, channel));
        return known;
    }
}
