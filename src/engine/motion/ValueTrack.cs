namespace engine;

/// <summary>
/// Leads one value of a node from key to key. A single key is reached from whatever the value is when the state begins, so
/// that a button follows the finger without a jump.
/// </summary>
/// <param name="node">The name of a node below the animator; empty for its own.</param>
/// <param name="times">When each key is reached, in parts of the state from 0 to 1; none spreads them evenly.</param>
public sealed class ValueTrack(string node, Channel channel, Vector4[] keys, Pace pace = Pace.smooth, float[]? times = null) : Track
{
    public string node { get; } = node;
    public Channel channel { get; } = channel;

    public ValueTrack(string node, Channel channel, Pace pace, params float[] keys) : this(node, channel, [.. keys.Select(k => new Vector4(k))], pace) { }

    public override Moving? bind(Animator animator)
    {
        if (animator.find(node) is { } found) return new Leading(this, animator.slot(found, channel));
        Log.warning($"{animator.node.path}: an animation needs a node '{node}'");
        return null;
    }

    float time(int key) => times != null ? times[key] : keys.Length > 1 ? key / (keys.Length - 1f) : 1;

    Vector4 at(float phase, Vector4 start)
    {
        // Ends are given exactly: others wait until a scale is 1 and not nearly 1.
        if (phase >= time(keys.Length - 1)) return keys[^1];
        int next = 0;
        while (time(next) <= phase) next++;
        if (next == 0 && keys.Length > 1) return keys[0];
        var (from, begun) = next == 0 ? (start, 0) : (keys[next - 1], time(next - 1));
        return Vector4.Lerp(from, keys[next], pace.at((phase - begun) / (time(next) - begun)));
    }

    sealed class Leading(ValueTrack track, Slot slot) : Moving
    {
        Vector4 start;

        public override void begin() => start = slot.present;
        public override void show(float phase) => slot.write(this, track.at(phase, start));
        public override void release() => slot.release(this);
    }
}
