using commdef;
using runtime.battle;

/// <summary>The best time for the battle that was fought, wherever its mode keeps it. The server has its own.</summary>
static class ClearTimes
{
    static BattleInfo info => Runtime.battle.info;

    /// <summary>It stands beside the time of a single battle.</summary>
    public static bool isShown => info.battleType is BATTLE_TYPE.BTL_SCENARIO or BATTLE_TYPE.BTL_DUNGEON or BATTLE_TYPE.BTL_RAID or BATTLE_TYPE.BTL_ATTRGEON or BATTLE_TYPE.BTL_RELIGEON;

    /// <summary>In milliseconds; the largest number where there is none. Nobody beats that of the tower.</summary>
    public static int best => info.battleType switch
    {
        BATTLE_TYPE.BTL_SCENARIO => Runtime.scenario.records.GetValueOrDefault(info.scenarioFloorId, int.MaxValue),
        BATTLE_TYPE.BTL_DUNGEON => Runtime.dungeon.getRecord(info.dungeonType, info.floor),
        BATTLE_TYPE.BTL_RIFT => Runtime.rift.getClearMs(info.riftBossId),
        BATTLE_TYPE.BTL_RAID => Runtime.raid.getClearMs(info.raidSchool),
        BATTLE_TYPE.BTL_ATTRGEON => Runtime.attrgeon.getRecord(info.attrgeonSchool, info.floor),
        BATTLE_TYPE.BTL_RELIGEON => Runtime.religeon.getRecord(info.religeonId, info.floor),
        BATTLE_TYPE.BTL_TOWER => 0,
        _ => int.MaxValue,
    };

    public static void store(int ms)
    {
        switch (info.battleType)
        {
            case BATTLE_TYPE.BTL_SCENARIO: Runtime.scenario.records[info.scenarioFloorId] = ms; break;
            case BATTLE_TYPE.BTL_DUNGEON: Runtime.dungeon.setRecord(info.dungeonType, info.floor, ms); break;
            case BATTLE_TYPE.BTL_RIFT: Runtime.rift.setRecord(info.riftBossId, ms); break;
            case BATTLE_TYPE.BTL_RAID: Runtime.raid.setRecord(info.raidSchool, ms); break;
            case BATTLE_TYPE.BTL_ATTRGEON: Runtime.attrgeon.setRecord(info.attrgeonSchool, info.floor, ms); break;
            case BATTLE_TYPE.BTL_RELIGEON: Runtime.religeon.setRecord(info.religeonId, info.floor, ms); break;
        }
    }
}
