using commdef;

namespace runtime.quest;

/// <summary>What the player has done this week.</summary>
public sealed class WeeklyStatistic
{
    public int monsterLevelup, monsterSummon, monsterEvolve, runePowerup, runeLoot, arenaEnter, scenarioClear, aidUsed, diamondCost;
    public readonly Dictionary<DUNGEON_TYPE, int> dungeonClear = [];
    /// <summary>Battles, won or not, by the boss.</summary>
    public readonly Dictionary<int, int> riftClear = [];
    public readonly Dictionary<SCHOOL, int> attrgeonClear = [];
    /// <summary>The sums of these.</summary>
    public int dungeonTimes, riftTimes, attrgeonTimes;

    public WeeklyStatistic() { }

    public WeeklyStatistic(pb_quest.WeeklyAccumulateData message)
    {
        (monsterLevelup, monsterSummon, monsterEvolve) = (message.MonsterLevelup, message.MonsterSummon, message.MonsterEvolve);
        (runePowerup, runeLoot, aidUsed, diamondCost) = (message.RunePowerup, message.RuneLoot, message.AidTimes, message.DiamondCost);
        (arenaEnter, scenarioClear) = (message.ArenaEnter, message.ScenarioClear);
        foreach (var dungeon in message.DungeonList) dungeonClear[dungeon.Type] = dungeon.ClearTimes;
        foreach (var rift in message.RiftList) riftClear[rift.BossId] = rift.ClearTimes;
        foreach (var attrgeon in message.AttrgeonList) attrgeonClear[attrgeon.School] = attrgeon.ClearTimes;
        updateDungeon();
        updateRift();
        updateAttrgeon();
    }

    public void updateDungeon() => dungeonTimes = Received.sum(dungeonClear.Values);
    public void updateRift() => riftTimes = Received.sum(riftClear.Values);
    public void updateAttrgeon() => attrgeonTimes = Received.sum(attrgeonClear.Values);
}
