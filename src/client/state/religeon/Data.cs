using runtime.common;

namespace runtime.religeon;

/// <summary>The dungeons where relics drop, by id.</summary>
public sealed class Data : StageData<int>
{
    /// <summary>Those that the player has read about since the start.</summary>
    public readonly HashSet<int> infoChecked = [];
    /// <summary>How far the player may repeat each battle of this mode by itself.</summary>
    public readonly Dictionary<int, int> multiLevels = [];

    public int getMultiCount(int id) => MultiBattles.count(multiLevels.GetValueOrDefault(id));
}

/// <summary>A row in the list of floors.</summary>
public sealed class ReligeonFloorInfo
{
    public int id, floor;
    /// <summary>How far it is from the last one cleared.</summary>
    public int clearOffset;
}
