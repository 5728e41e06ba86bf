using runtime.common;

namespace runtime.gwar;

/// <summary>One round of an attack on a keep.</summary>
public sealed class GwarBattleLog
{
    public long attackerId, defenserId;
    public string attackerName, defenserName;
    public bool attackWin, isDefenseLog;
    public long time;
    /// <summary>By template. -1 is a monster that only the two guilds of the battle know.</summary>
    public List<int> attackMonsters, defenseMonsters;
    /// <summary>1 or 2.</summary>
    public int round;
    /// <summary>One of the two is in the player's guild.</summary>
    public bool myGuildRelated;
    /// <summary>0 if there is nothing to watch.</summary>
    public long replayId;

    public GwarBattleLog(pb_guildwar.BattleLog log, bool isDef, int rd)
    {
        (attackerId, defenserId, attackerName, defenserName) = (log.AttackerId, log.DefenserId, log.AttackerName, log.DefenserName);
        (time, replayId, isDefenseLog, round) = (log.Time, Replays.available(log.ReplayId, log.Time), isDef, rd);
        var fight = rd == 1 ? log.Round1 : log.Round2;
        attackWin = fight.AttackerWin;
        myGuildRelated = Runtime.guild != null && (Runtime.guild.isMember(attackerId) || Runtime.guild.isMember(defenserId));
        attackMonsters = [.. fight.AttackMonsterList.Where(static id => id != 0).Select(id => myGuildRelated ? id : -1)];
        defenseMonsters = [.. fight.DefenseMonsterList];
    }

    public static int compare(GwarBattleLog a, GwarBattleLog b) => a.time != b.time ? b.time.CompareTo(a.time) : a.round - b.round;
}
