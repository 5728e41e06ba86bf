using dbc;

namespace runtime.quest;

/// <summary>A trophy that a player holds.</summary>
public sealed class TrophyVO(int id, long utc)
{
    public int id = id;
    public TrophyTemplate template = DBC.trophies[id];
    /// <summary>The day it was won.</summary>
    public string date = timeutil.datefmt(utc, false, true, ' ');
    /// <summary>Won just now and not yet shown.</summary>
    public bool isNew;

    /// <summary>The best of each group first.</summary>
    public static int compare(TrophyVO a, TrophyVO b) =>
        a.template.groupId != b.template.groupId ? a.template.groupId - b.template.groupId : b.template.priority - a.template.priority;
}

/// <summary>A trophy in the file with the player's data, which other programs read. The names are its keys.</summary>
public sealed class TrophyDump(TrophyVO trophy)
{
    public int id = trophy.id;
    public string date = trophy.date;
}
