/// <summary>The numbered variants of a place, of which one is there.</summary>
[Templated]
public sealed class TerrainList : Component
{
    [Part] public TerrainConfig[] terrains = [];

    public TerrainConfig? setNumber(int number)
    {
        for (int i = 0; i < terrains.Length; i++) terrains[i].node.active = i == number - 1;
        var chosen = terrains.ElementAtOrDefault(number - 1);
        if (chosen != null) node.below<ChangeLightmap>(hidden: true).FirstOrDefault()?.Load(chosen.lighting);
        return chosen;
    }
}
