using commdef;
using runtime.common;

namespace runtime.dungeon;

public sealed class Data : StageData<DUNGEON_TYPE>
{
    /// <summary>Floors whose reward for the first time the player has.</summary>
    public readonly Dictionary<DUNGEON_TYPE, HashSet<int>> clearRewards = [];
    /// <summary>Dungeons that the player has read about since the start.</summary>
    public readonly HashSet<DUNGEON_TYPE> infoChecked = [];
    /// <summary>How far the player may repeat each battle of this mode by itself.</summary>
    public readonly Dictionary<DUNGEON_TYPE, int> multiLevels = [];
    public readonly Dictionary<DUNGEON_TYPE, DungeonHeroicVO> heroicDict = [];

    public int getMultiCount(DUNGEON_TYPE type) => MultiBattles.count(multiLevels.GetValueOrDefault(type));

    public bool isOpen(DUNGEON_TYPE type) => DungeonHelper.isOpen(type, getFloor(DUNGEON_TYPE.DUNG_GIANT));

    public void addReward(DUNGEON_TYPE type, int floor)
    {
        if (!clearRewards.TryGetValue(type, out var floors)) clearRewards[type] = floors = [];
        floors.Add(floor);
    }

    public bool rewardHasReceived(DUNGEON_TYPE type, int floor) => clearRewards.GetValueOrDefault(type)?.Contains(floor) == true;
}

/// <summary>A row in the list of floors.</summary>
public sealed class DungeonFloorInfo
{
    public DUNGEON_TYPE dungeonType;
    public int floor;
    /// <summary>How far it is from the last one cleared.</summary>
    public int clearOffset;
    /// <summary>The reward for the first time was given.</summary>
    public bool clearRewardGetted;
}

/// <summary>The same for an attribute dungeon.</summary>
public sealed class AttrdungeonFloorInfo
{
    public SCHOOL school;
    public int floor, clearOffset;
}
