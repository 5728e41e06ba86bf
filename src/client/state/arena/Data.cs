using pb_common;

namespace runtime.arena;

/// <summary>The player attacks defences of others, and they attack his.</summary>
public sealed class Data
{
    /// <summary>The player's defence: ids by position, 0 where nobody stands.</summary>
    public int[] defenseFormation = [];
    public readonly ArenaHistory current = new(PVP_HISTORY_TYPE.CURRENT), best = new(PVP_HISTORY_TYPE.BEST), prev = new(PVP_HISTORY_TYPE.PREV);
    /// <summary>Until the week ends, until there are new opponents, and until the computer's come back.</summary>
    public Countdown tallyRemain = new(0), refreshRemain = new(0), npcRemain = new(0);
    /// <summary>In the order of <see cref="MatchUser.comparer"/>.</summary>
    public List<MatchUser> matcheUsers = [];
    /// <summary>The newest first.</summary>
    public readonly List<ArenaBattleLog> attackLogs = [], defenseLogs = [];
    public readonly Dictionary<int, NpcUser> npcUsers = [];
    /// <summary>The world ranking as it was last asked for.</summary>
    public List<RankUser> rankUsers = [];

    public static int[] getFormation(IReadOnlyList<FormationMonster> monsters) => Received.place(
        monsters, DBC.arenaConstants.battleMonsterMax, static monster => monster.Position, static monster => monster.MonsterId);

    public void addAttackLog(ArenaBattleLog log) => add(attackLogs, log);
    public void addDefenseLog(ArenaBattleLog log) => add(defenseLogs, log);

    static void add(List<ArenaBattleLog> logs, ArenaBattleLog log)
    {
        if (logs.Count > DBC.arenaConstants.recordCount) logs.RemoveAt(logs.Count - 1);
        logs.Insert(0, log);
    }
}
