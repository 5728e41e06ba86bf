namespace lighting;

/// <summary>A place in another light: at dusk, by night. Its air stands below it, and so do the pictures that change their colour.</summary>
[Templated]
public sealed class LightingScenarioData : Component
{
    /// <summary>How bright lamps seem in it.</summary>
    public float lamps = 1;

    public string name => node.name;
    public Light light => node.below<Air>(hidden: true).First().light;
    public IEnumerable<RendererInfo> rendererInfos => node.below<RendererInfo>(hidden: true);
}

/// <summary>How something of the place is coloured in this light.</summary>
[Templated]
public sealed class RendererInfo : Component
{
    /// <summary>Names from the place down to it, joined with "/".</summary>
    public string path = "";
    public Color color = Color.white;
}
