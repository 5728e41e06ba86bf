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

    public bool isComplete => type != 0 && position != 0 && mainAttr != 0;

    public RunecustomSet clone() => new() { type = type, position = position, mainAttr = mainAttr };

    /// <summary>What can be ordered for a slot. Where rates are possible, nobody wants the plain values.</summary>
    public static RUNE_ATTR[] attrsOf(RUNE_SLOT slot) => !DBC.runeMainAttrs.TryGetValue(slot, out var row) ? []
        : [.. row.attrs.Where(attr => attr != RUNE_ATTR.RA_NONE
            && !(slot is RUNE_SLOT.RS_2 or RUNE_SLOT.RS_4 or RUNE_SLOT.RS_6
                && attr is RUNE_ATTR.RA_ATTACK_VALUE or RUNE_ATTR.RA_DEFENSE_VALUE or RUNE_ATTR.RA_HP_VALUE))];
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

    /// <summary>For somebody new, and for another one of a kind.</summary>
    public static (int summon, int repeat) prices(dbc.LoopeventTemplate row, SCHOOL school)
    {
        var prices = DBC.loopeventMonsterCustomConstants;
        return row.isAnniversary ? (prices.summonCostAnniversary, prices.repeatSummonCostAnniversary)
            : school is SCHOOL.SCH_LIGHT or SCHOOL.SCH_DARK ? (prices.summonCostDarklight, prices.repeatSummonCostDarklight)
            : (prices.summonCost, prices.repeatSummonCost);
    }
}

/// <summary>An offer to summon one of them again.</summary>
public sealed class RepeatMonster
{
    public dbc.MonsterTemplate template;
    public int cost;
}
