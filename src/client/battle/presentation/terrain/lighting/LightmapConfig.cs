using lighting;

/// <summary>The lights in which a place can be seen, beside its own.</summary>
[Templated]
public sealed class LightmapConfig : Component
{
    public LightingScenarioData[] lightmaps { get; private set; } = [];

    protected override void onAwake() => lightmaps = [.. node.below<LightingScenarioData>(hidden: true)];
}
