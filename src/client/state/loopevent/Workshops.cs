using commdef;
using runtime.monster;
using runtime.rune;

namespace runtime.loopevent;

// Games that end with a rune or a monster of the player's choice.

/// <summary>A rune whose kind, slot and main attribute are chosen, and whose other attributes are rolled.</summary>
public sealed class RunecustomInfo
{
    public SCHOOL themeSchool;
    public dbc.LoopeventTemplate template;
    public readonly RunecustomSet set = new();
    /// <summary>Null before the first roll.</summary>
    public List<RuneAttr>? subAttr;
    /// <summary>New ones that the player may take or leave; null if there is nothing to decide.</summary>
    public List<RuneAttr>? newSubAttr;
    public bool getted;
}

public sealed class RunecustomSet
{
    public int type;
    public RUNE_SLOT position;
    public RUNE_ATTR mainAttr;
}

/// <summary>A copy of one of the player's runes that is strengthened as often as the points last.</summary>
public sealed class RunepowerupInfo
{
    public SCHOOL themeSchool;
    public dbc.LoopeventTemplate template;
    public Rune? rune;
    public bool getted;
    public List<RUNE_ATTR> lockedAttrs = [];
}

/// <summary>Summoned monsters, of which the player takes one. Their ids are those of the summonings.</summary>
public sealed class MonstercustomInfo
{
    public SCHOOL themeSchool;
    public dbc.LoopeventTemplate template;
    public readonly List<Monster> monsters = [];
    /// <summary>The one taken; 0 for none.</summary>
    public int gettedId;
}

/// <summary>An offer to summon one of them again.</summary>
public sealed class RepeatMonster
{
    public dbc.MonsterTemplate template;
    public int cost;
}
