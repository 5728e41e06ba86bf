/*
 * Turns one round of a guild war battle into a log entry. Names, ids and time come from the whole
 * battle, the result and monsters from the round that rd picks, so showing both rounds takes two
 * entries.
 */
using runtime.common;

namespace runtime.gwar;

/// <summary>One round of an attack on a keep.</summary>
public sealed class GwarBattleLog : GuildBattleLog
{
    public long attackerId, defenserId;
    /// <summary>1 or 2.</summary>
    public int round;

    public GwarBattleLog(pb_guildwar.BattleLog log, bool isDef, int rd)
    {
        attackerId = log.AttackerId;
        defenserId = log.DefenserId;
        attackerName = log.AttackerName;
        defenserName = log.DefenserName;
        time = log.Time;
        replayId = Replays.available(log.ReplayId, log.Time);
        isDefenseLog = isDef;
        round = rd;
        // Any rd other than 1 reads the second round.
        var fight = rd == 1 ? log.Round1 : log.Round2;
        attackWin = fight.AttackerWin;
        myGuildRelated = Runtime.guild != null && (Runtime.guild.isMember(attackerId) || Runtime.guild.isMember(defenserId));
        keep(fight.AttackMonsterList, fight.DefenseMonsterList);
    }

    /// <summary>
    /// Newest battle first; at equal times round 1 precedes round 2.
    /// </summary>
    public static int compare(GwarBattleLog a, GwarBattleLog b) => a.time != b.time ? b.time.CompareTo(a.time) : a.round - b.round;
}
