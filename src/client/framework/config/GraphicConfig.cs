/// <summary>How the picture of a rune lies on the icon of a random stone, by the kind of the stone.</summary>
public sealed class GraphicConfig
{
    public List<Vector3> stonePositions = [], stonePositionsOld = [], stoneRotations = [], stoneRotationsOld = [];
}
