/*
 * Holds the week's counters and answers, through get, how far a quest condition has come. The
 * constructor fills it from the full message, and update later overwrites single numbers.
 * Dungeons, rifts and schools are counted per kind in dictionaries, with a separate sum for quests
 * that accept any of them. The sums are not kept in step by themselves: whoever changes a
 * dictionary has to call the matching update method before get is asked again.
 */
using commdef;

namespace runtime.quest;

/// <summary>What the player has done this week.</summary>
public sealed partial class WeeklyStatistic
{
    /// <summary>
    /// Each answers one condition in get directly, without a param.
    /// </summary>
    public int monsterLevelup, monsterSummon, monsterEvolve, runePowerup, runeLoot, arenaEnter, scenarioClear, aidUsed, diamondCost;
    /// <summary>
    /// A dungeon without an entry counts as 0 in get, not as null, since null there means an
    /// unknown condition.
    /// </summary>
    public readonly Dictionary<DUNGEON_TYPE, int> dungeonClear = [];
    /// <summary>Battles, won or not, by the boss.</summary>
    public readonly Dictionary<int, int> riftClear = [];
    /// <summary>
    /// By school, and read with param cast to SCHOOL, so the param of such a quest must be the
    /// number of a school.
    /// </summary>
    public readonly Dictionary<SCHOOL, int> attrgeonClear = [];
    /// <summary>The sums of these.</summary>
    public int dungeonTimes, riftTimes, attrgeonTimes;

    /// <summary>
    /// Everything starts at 0 with empty dictionaries, so the sums are right without being
    /// computed.
    /// </summary>
    public WeeklyStatistic() { }

    /// <summary>
    /// The message carries totals, so the numbers are taken over and not added up.
    /// </summary>
    public WeeklyStatistic(pb_quest.WeeklyAccumulateData message)
    {
        monsterLevelup = message.MonsterLevelup;
        monsterSummon = message.MonsterSummon;
        monsterEvolve = message.MonsterEvolve;
        runePowerup = message.RunePowerup;
        runeLoot = message.RuneLoot;
        aidUsed = message.AidTimes;
        diamondCost = message.DiamondCost;
        (arenaEnter, scenarioClear) = (message.ArenaEnter, message.ScenarioClear);
        // Should a type appear twice, the later entry wins.
        foreach (var dungeon in message.DungeonList) dungeonClear[dungeon.Type] = dungeon.ClearTimes;
        foreach (var rift in message.RiftList) riftClear[rift.BossId] = rift.ClearTimes;
        foreach (var attrgeon in message.AttrgeonList) attrgeonClear[attrgeon.School] = attrgeon.ClearTimes;
        // The sums are not read from the message but computed here, so this has to come after the
        // three loops.
        updateDungeon();
        updateRift();
        updateAttrgeon();
    }

    /// <summary>How far a quest is, whatever it asks for. Null for a kind that nobody counts.</summary>
    /// <param name="param">Which dungeon, boss or school, for quests that insist on one.</param>
    public int? get(WEEKLY_QUEST_CONDITION condition, int param) => condition switch
    {
        WEEKLY_QUEST_CONDITION.WQC_MONSTER_LEVELUP => monsterLevelup,
        WEEKLY_QUEST_CONDITION.WQC_DUNGEON_X_CLEAR_TIMES => dungeonClear.GetValueOrDefault((DUNGEON_TYPE)param),
        WEEKLY_QUEST_CONDITION.WQC_RIFT_X_ENTER_TIMES => riftClear.GetValueOrDefault(param),
        WEEKLY_QUEST_CONDITION.WQC_DUNGEON_CLEAR_TIMES => dungeonTimes,
        WEEKLY_QUEST_CONDITION.WQC_RIFT_ENTER_TIMES => riftTimes,
        WEEKLY_QUEST_CONDITION.WQC_SUMMON_TIMES => monsterSummon,
        WEEKLY_QUEST_CONDITION.WQC_ARENA_TIEMS => arenaEnter,
        WEEKLY_QUEST_CONDITION.WQC_SCENARIO_CLEAR_TIMES => scenarioClear,
        WEEKLY_QUEST_CONDITION.WQC_RUNE_POWERUP => runePowerup,
        WEEKLY_QUEST_CONDITION.WQC_AID_USE_TIMES => aidUsed,
        WEEKLY_QUEST_CONDITION.WQC_MONSTER_EVOLVE => monsterEvolve,
        WEEKLY_QUEST_CONDITION.WQC_LOOT_RUNE_TIMES => runeLoot,
        WEEKLY_QUEST_CONDITION.WQC_COST_DIAMOND => diamondCost,
        WEEKLY_QUEST_CONDITION.WQC_ATTRGEON_SCHOOL_CLEAR_TIMES => attrgeonClear.GetValueOrDefault((SCHOOL)param),
        WEEKLY_QUEST_CONDITION.WQC_ATTRGEON_CLEAR_TIMES => attrgeonTimes,
        _ => null,
    };

    /// <summary>
    /// Adds up the whole dictionary anew instead of adding a difference, so it can be called again
    /// without counting anything twice.
    /// </summary>
    public void updateDungeon() => dungeonTimes = Received.sum(dungeonClear.Values);
    public void updateRift() => riftTimes = Received.sum(riftClear.Values);
    public void updateAttrgeon() => attrgeonTimes = Received.sum(attrgeonClear.Values);
}
