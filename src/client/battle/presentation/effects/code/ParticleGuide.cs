/// <summary>Draws sparks to itself or to something else: power that gathers in a fighter.</summary>
[Templated]
public sealed class ParticleGuide : Component
{
    const float lastMoment = 0.1f;

    [Part] public Node? target;
    /// <summary>Half the width and height of the field in which they end.</summary>
    public float[] rect = [0, 0];
    /// <summary>Nearer ones feel it, by the share of the way that is left, divided by the factor.</summary>
    public float affectRange = 1, attractFactor = 100;

    readonly Dictionary<int, Vector3> particleTargets = [];
    SpaceSparkle? system;
    SpaceSparkle.Guide? way;

    protected override void onFrame()
    {
        system ??= node.get<SpaceSparkle>() ?? node.below<SpaceSparkle>(hidden: true).FirstOrDefault();
        system?.guide(way ??= attract);
    }

    Vector3 attract(Vector3 place, int seed, float remaining)
    {
        if (remaining < lastMoment)
        {
            particleTargets.Remove(seed);
            return place;
        }
        if (!particleTargets.TryGetValue(seed, out var goal))
            particleTargets[seed] = goal = (target ?? node).position + new Vector3(rect[0] * spread(), rect[^1] * spread(), 0);
        float distance = Vector3.Distance(place, goal);
        return distance < affectRange ? Vector3.Lerp(place, goal, Math.Clamp((affectRange - distance) / attractFactor, 0, 1)) : place;
    }

    static float spread() => Random.Shared.NextSingle() * 2 - 1;
}
