/// <summary>A loaded scene with places to fight.</summary>
public sealed class BattleSceneVariant(string name, TerrainList? terrains, Node? baseObjects)
{
    public readonly string name = name;

    public TerrainConfig? setNumber(int number)
    {
        var terrain = terrains?.setNumber(number);
        if (baseObjects != null) baseObjects.active = terrain != null;
        return terrain;
    }
}
