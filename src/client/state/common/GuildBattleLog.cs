namespace runtime.common;

/// <summary>A fight between guilds, in a war or a siege.</summary>
public abstract class GuildBattleLog
{
    public string attackerName, defenserName;
    public bool attackWin, isDefenseLog;
    public long time;
    /// <summary>By template. -1 is a monster that only the two sides of the battle know.</summary>
    public List<int> attackMonsters, defenseMonsters;
    /// <summary>One of the two sides is the player's.</summary>
    public bool myGuildRelated;
    /// <summary>0 if there is nothing to watch.</summary>
    public long replayId;

    protected void keep(IEnumerable<int> attackers, IEnumerable<int> defenders)
    {
        attackMonsters = [.. attackers.Where(static id => id != 0).Select(id => myGuildRelated ? id : -1)];
        defenseMonsters = [.. defenders];
    }
}
