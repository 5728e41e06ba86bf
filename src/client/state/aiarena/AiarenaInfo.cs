/*
 * Holds one war of the player: the rivals to attack and the logs of battles, built from received
 * messages. AiarenaInfo owns the list of rivals; sortUsers has to run after rivals are added or
 * their scores change, since the list does not number them by itself. AiaHistory and
 * AiarenaBattleLog copy messages into the fields they inherit from DuelHistory and DuelLog.
 */
using runtime.common;
using runtime.monster;

namespace runtime.aiarena;

/// <summary>The current war.</summary>
public sealed class AiarenaInfo
{
    public readonly List<AiarenaRival> users = [];
    /// <summary>The newest first.</summary>
    public readonly List<AiarenaBattleLog> attackLogs = [], defenseLogs = [];

    /// <summary>
    /// The lowest score comes first and gets number 1: scores of 900, 700 and 800 are numbered 3, 1
    /// and 2.
    /// </summary>
    public void sortUsers()
    {
        users.Sort(AiarenaRival.comparer);
        for (int i = 0; i < users.Count; i++) users[i].number = i + 1;
    }

    public AiarenaRival? getUser(long userId) => users.Find(user => user.userId == userId);
}

public sealed class AiarenaRival
{
    public long userId;
    public string name;
    public int level, score;
    /// <summary>The place in the list, from 1.</summary>
    public int number;
    public int winCount, loseCount;
    public bool alreadyAttacked, isVictory;
    /// <summary>By position; null where nobody stands.</summary>
    public Monster?[] monsters;

    public AiarenaRival(pb_aiarena.RivalUser message)
    {
        userId = message.UserId;
        name = message.Name;
        level = message.Level;
        score = message.Score;
        (winCount, loseCount) = (message.WinCount, message.LoseCount);
        // There is a result only after the attack, be it won or lost.
        (alreadyAttacked, isVictory) = (message.HasIsVictory, message.IsVictory);
        updateFormation(message.FormationList);
    }

    /// <summary>
    /// Entries without a template are dropped before a Monster is built from them. The whole array
    /// is replaced, so the formation passed in must be complete, not just the changes.
    /// </summary>
    public void updateFormation(IReadOnlyList<pb_aiarena.RivalMonster> formation) => monsters = Received.place(
        [.. formation.Where(static monster => monster.HasTemplate)], DBC.arenaConstants.battleMonsterMax, static monster => monster.Position, static monster => new Monster(monster));

    /// <summary>
    /// The user id settles equal scores. List.Sort is not stable, so without it such rivals could
    /// trade numbers from one sort to the next.
    /// </summary>
    public static int comparer(AiarenaRival a, AiarenaRival b) => a.score != b.score ? a.score.CompareTo(b.score) : a.userId.CompareTo(b.userId);
}

public sealed class AiaHistory(PVP_HISTORY_TYPE type) : DuelHistory(type)
{
    /// <summary>
    /// Null leaves the values as they are.
    /// </summary>
    public void update(pb_aiarena.ArenaHistory? message)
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

public sealed class AiarenaBattleLog : DuelLog
{
    public AiarenaBattleLog(pb_aiarena.BattleRecord message, bool isAttack)
    {
        isAttackLog = isAttack;
        utc = message.Utc;
        replayId = message.ReplayId;
        attackerId = message.AttackerId;
        attackerName = message.AttackerName;
        attackerTier = message.AttackerTier;
        defenserId = message.DefenserId;
        defenserName = message.DefenserName;
        defenserTier = message.DefenserTier;
        // Seen from the attacker in both kinds of log, so in a defence log true means that the
        // player lost. Every result but BR_WIN gives false.
        attackSuccess = message.Result == commdef.BATTLE_RESULT.BR_WIN;
        (attackMonsters, defenseMonsters) = ([.. message.AttackFormationList], [.. message.DefenseFormationList]);
    }
}
