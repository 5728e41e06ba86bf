using commdef;

namespace server.battle;

/// <summary>Something that stays with a fighter for some of its turns.</summary>
sealed class Effect(int id, BUFF_TYPE type, int duration)
{
    public int id { get; } = id;
    public BUFF_TYPE type { get; } = type;
    public int duration = duration;

    /// <summary>The next count is left out: the turn in which a fighter helps itself is not one of those it paid for.</summary>
    public bool hasExtra;

    /// <summary>Whose burning it is.</summary>
    public Fighter? caster;

    public bool harms => DBC.buffs[type].category == BUFF_CATEGORY.BFC_DEBUFF;

    /// <summary>These act and count at the start of a turn, all others at its end.</summary>
    public bool countsAtStart => type is BUFF_TYPE.BUFF_HOT or BUFF_TYPE.DEBUFF_DOT or BUFF_TYPE.DEBUFF_BOMB or BUFF_TYPE.DEBUFF_POISON;
    public bool countsAtEnd => !countsAtStart && !DBC.buffs[type].stackable;

    /// <summary>True when it is over.</summary>
    public bool count()
    {
        if (hasExtra) hasExtra = false;
        else duration--;
        return duration < 1;
    }
}
