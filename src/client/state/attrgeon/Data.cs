namespace runtime.attrgeon;

public sealed partial class Data
{
    /// <summary>How far the player may repeat a battle of this mode by itself.</summary>
    public int multiLevel;

    public int getMultiCount() => MultiBattles.count(multiLevel);
}
