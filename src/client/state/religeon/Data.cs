namespace runtime.religeon;

public sealed partial class Data
{
    /// <summary>How far the player may repeat each battle of this mode by itself.</summary>
    public readonly Dictionary<int, int> multiLevels = [];

    public int getMultiCount(int id) => MultiBattles.count(multiLevels.GetValueOrDefault(id));
}
