/*
 * Turns messages about the arena into the records that Data keeps: histories, opponents, battle
 * logs and the world ranking. Most records copy their message once, on construction, while an
 * ArenaHistory starts without one and is filled in place by update, as often as news comes.
 * MatchUser and RankUser bring the comparers that order their lists. UserFormation takes no
 * message; whoever creates it sets its fields.
 */
using commdef;
using dbc;
using runtime.common;
using runtime.monster;

namespace runtime.arena;

public sealed class ArenaHistory(PVP_HISTORY_TYPE type) : DuelHistory(type)
{
    /// <summary>
    /// Null keeps the earlier values instead of clearing them.
    /// </summary>
    public void update(pb_arena.ArenaHistory? message)
    {
        if (message == null) return;
        tier = message.Tier;
        rank = message.Rank;
        rankRate10000 = message.RankRate10000;
        score = message.Score;
        (offenseTotal, offenseVictory) = (message.OffenseCountTotal, message.OffenseCountVictory);
        (defenseTotal, defenseVictory) = (message.DefenseCountTotal, message.DefenseCountVictory);
    }
}

/// <summary>An opponent on offer.</summary>
public sealed class MatchUser(pb_arena.ChallengeUser message)
{
    public long userId = message.UserId;
    public string name = message.Name;
    public int level = message.Level, score = message.Score;
    /// <summary>The player has beaten him.</summary>
    public bool isVictory = message.IsVictory;
    public TIER tier = message.Tier;

    /// <summary>
    /// The weakest comes first: by score, then level, then user id. Of two with a score of 1200,
    /// level 38 stands before level 40. The id keeps the order fixed where both are equal, as
    /// List.Sort is not stable.
    /// </summary>
    public static int comparer(MatchUser a, MatchUser b) =>
        a.score != b.score ? a.score.CompareTo(b.score)
        : a.level != b.level ? a.level.CompareTo(b.level)
        : a.userId.CompareTo(b.userId);
}

public sealed class ArenaBattleLog : DuelLog
{
    /// <summary>Before the battle, and what it changed.</summary>
    public int attackerScore, attackerDelta, defenserScore, defenserDelta;

    /// <summary>
    /// The message gives the score after the battle, so the one before it is found by taking the
    /// change away: a final 1210 with a change of 15 gives 1195, and a final 985 with -15 gives
    /// 1000.
    /// </summary>
    public ArenaBattleLog(pb_arena.BattleRecord message, bool isAttack)
    {
        isAttackLog = isAttack;
        utc = message.Utc;
        // Unlike in AiarenaBattleLog, the id is not stored as it comes but passes through
        // Replays.available with the time of the battle.
        replayId = Replays.available(message.ReplayId, message.Utc);
        attackerId = message.AttackerId;
        attackerName = message.AttackerName;
        attackerTier = message.AttackerTier;
        defenserId = message.DefenserId;
        defenserName = message.DefenserName;
        defenserTier = message.DefenserTier;
        (attackerDelta, attackerScore) = (message.AttackerDeltaScore, message.AttackerFinalScore - message.AttackerDeltaScore);
        (defenserDelta, defenserScore) = (message.DefenserDeltaScore, message.DefenserFinalScore - message.DefenserDeltaScore);
        // The attacker's result, also in a defence log, where true is a loss for the player.
        attackSuccess = message.Result == BATTLE_RESULT.BR_WIN;
        (attackMonsters, defenseMonsters) = ([.. message.AttackFormationList], [.. message.DefenseFormationList]);
    }
}

/// <summary>An opponent played by the computer.</summary>
public sealed class NpcUser(pb_arena.Npc message)
{
    public int npcId = message.Id;
    /// <summary>
    /// Looked up without a fallback, so the id must have a row in DBC.arenaNpcs.
    /// </summary>
    public ArenaNpc template = DBC.arenaNpcs[message.Id];
    /// <summary>Since the last reset, and ever.</summary>
    public bool isDefeated = message.IsVictory, isFirstCleared = message.FirstClear;
}

/// <summary>A player in the world ranking.</summary>
public sealed class RankUser(pb_arena.RankInfo message)
{
    public long userId = message.UserId;
    public string name = message.Name;
    public int level = message.Level, score = message.Score, rank = message.Rank;
    public TIER tier = message.Tier;

    /// <summary>
    /// Rank 1 comes first; equal ranks compare as equal.
    /// </summary>
    public static int comparer(RankUser a, RankUser b) => a.rank.CompareTo(b.rank);
}

/// <summary>A defence that the player tries his team on.</summary>
public sealed class UserFormation
{
    /// <summary>Whose it is; 0 for one that was shared in the chat.</summary>
    public long userId;
    public int shareId;
    /// <summary>By position; null where nobody stands.</summary>
    public Monster?[] monsters = [];
}
