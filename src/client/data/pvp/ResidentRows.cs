using client.data;
using commdef;

namespace dbc;

/// <summary>Somebody who lives on every server and plays by himself.</summary>
public class Resident
{
    /// <summary>Above that of every player.</summary>
    public int id;
    public string name;
    public int level;
    [Refers(DBCFiles.RESIDENT_GUILD)] public int guild;
    public GUILD_OFFICIAL office;
    /// <summary>Most are here now and then. Whoever is away for days does nothing at all.</summary>
    public int daysAway;
    [Refers(DBCFiles.MONSTER_TEMPLATE, needed = true)] public int[] monsters = [];
}

/// <summary>A guild of residents, as it was founded.</summary>
public class ResidentGuild
{
    public int id;
    [Localized] public string name, introduction;
    public bool isAutoJoin;
}
