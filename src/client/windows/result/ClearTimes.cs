using commdef;
using runtime.battle;

/// <summary>The best time for a battle, wherever its mode keeps it. The server has its own, and tells it with the next login only.</summary>
static class ClearTimes
{
    /// <summary>It stands beside the time of a single battle.</summary>
    public static bool isShown(BattleInfo info) =>
        info.battleType is BATTLE_TYPE.BTL_SCENARIO or BATTLE_TYPE.BTL_DUNGEON or BATTLE_TYPE.BTL_RAID or BATTLE_TYPE.BTL_ATTRGEON or BATTLE_TYPE.BTL_RELIGEON;

    /// <summary>In milliseconds; the largest number where there is none. Nobody beats that of the tower.</summary>
    public static int best(BattleInfo info) => info.battleType switch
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

    public static void store(BattleInfo info, int ms)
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

    /// <summary>For battles whose best time is not shown beside their own.</summary>
    public static void raise(BattleInfo info, BattleResult run)
    {
        if (run.result == BATTLE_RESULT.BR_WIN && run.clearMs < best(info)) store(info, run.clearMs);
        if (info.battleType != BATTLE_TYPE.BTL_RIFT) return;
        Runtime.rift.getBest(info.riftBossId, out int score, out var rank);
        if ((run.rank, run.score).CompareTo((rank, score)) > 0) Runtime.rift.setRankRecord(info.riftBossId, run.score, run.rank);
    }
}
