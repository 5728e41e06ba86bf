/*
 * Takes over the numbers of an update message and reports, one by one, which quest conditions they
 * touch. It is an iterator, so nothing is stored until the caller loops over the result, and a
 * caller who stops early leaves the rest of the message unapplied. Each number is written before
 * its condition is yielded, so the caller can ask get for the new value inside the loop.
 */
using pb_quest;
using static commdef.WEEKLY_QUEST_CONDITION;

namespace runtime.quest;

public sealed partial class WeeklyStatistic
{
    /// <summary>What is sent are sums of the week too. What is not sent stays.</summary>
    /// <returns>The quests that have to be looked at, as soon as each number is there.</returns>
    public IEnumerable<commdef.WEEKLY_QUEST_CONDITION> update(WeeklyAccumulateUpdate sent)
    {
        // The Has flag tells a zero that was sent from a number that was left out: the first is
        // stored and reported, the second is skipped.
        if (sent.HasMonsterLevelup)
        {
            monsterLevelup = sent.MonsterLevelup;
            yield return WQC_MONSTER_LEVELUP;
        }
        if (sent.HasMonsterEvolve)
        {
            monsterEvolve = sent.MonsterEvolve;
            yield return WQC_MONSTER_EVOLVE;
        }
        if (sent.HasMonsterSummon)
        {
            monsterSummon = sent.MonsterSummon;
            yield return WQC_SUMMON_TIMES;
        }
        if (sent.HasAidTimes)
        {
            aidUsed = sent.AidTimes;
            yield return WQC_AID_USE_TIMES;
        }
        if (sent.HasArenaEnter)
        {
            arenaEnter = sent.ArenaEnter;
            yield return WQC_ARENA_TIEMS;
        }
        if (sent.HasRunePowerup)
        {
            runePowerup = sent.RunePowerup;
            yield return WQC_RUNE_POWERUP;
        }
        if (sent.HasRuneLoot)
        {
            runeLoot = sent.RuneLoot;
            yield return WQC_LOOT_RUNE_TIMES;
        }
        if (sent.HasScenarioClear)
        {
            scenarioClear = sent.ScenarioClear;
            yield return WQC_SCENARIO_CLEAR_TIMES;
        }
        if (sent.HasDiamondCost)
        {
            diamondCost = sent.DiamondCost;
            yield return WQC_COST_DIAMOND;
        }
        // A list has no Has flag, so an empty one counts as not sent.
        if (sent.DungeonCount > 0)
        {
            // Replaces the entries that were sent and keeps the others. With 3 and 2 stored and a
            // 4 sent for the first, the dictionary holds 4 and 2.
            foreach (var dungeon in sent.DungeonList) dungeonClear[dungeon.Type] = dungeon.ClearTimes;
            // Must run before the yields, because get answers WQC_DUNGEON_CLEAR_TIMES from the
            // sum, which would still be 5 instead of 6.
            updateDungeon();
            yield return WQC_DUNGEON_X_CLEAR_TIMES;
            yield return WQC_DUNGEON_CLEAR_TIMES;
        }
        if (sent.RiftCount > 0)
        {
            // Two conditions follow from one list: the quests for a certain boss read this entry,
            // those for any boss read the sum.
            foreach (var rift in sent.RiftList) riftClear[rift.BossId] = rift.ClearTimes;
            updateRift();
            yield return WQC_RIFT_X_ENTER_TIMES;
            yield return WQC_RIFT_ENTER_TIMES;
        }
        if (sent.AttrgeonCount > 0)
        {
            foreach (var attrgeon in sent.AttrgeonList) attrgeonClear[attrgeon.School] = attrgeon.ClearTimes;
            // Without this the quests for any school would be checked against the old sum.
            updateAttrgeon();
            yield return WQC_ATTRGEON_CLEAR_TIMES;
            yield return WQC_ATTRGEON_SCHOOL_CLEAR_TIMES;
        }
    }
}
