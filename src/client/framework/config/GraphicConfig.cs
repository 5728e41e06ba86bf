/// <summary>Materials of the interface, and how the picture of a rune lies on the icon of a random stone.</summary>
public sealed class GraphicConfig
{
    /// <summary>Each picture takes a copy of its own.</summary>
    public Material uiColorLevel, rainbowQuality;
    public Material uiGray;
    /// <summary>By the kind of the stone; angles in degrees.</summary>
    public List<Vector3> stonePositions = [], stonePositionsOld = [], stoneRotations = [], stoneRotationsOld = [];
}
