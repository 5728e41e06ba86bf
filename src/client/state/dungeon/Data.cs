using commdef;

namespace runtime.dungeon;

public sealed partial class Data
{
    /// <summary>How far the player may repeat each battle of this mode by itself.</summary>
    public readonly Dictionary<DUNGEON_TYPE, int> multiLevels = [];

    public int getMultiCount(DUNGEON_TYPE type) => MultiBattles.count(multiLevels.GetValueOrDefault(type));
}
