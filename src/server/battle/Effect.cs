using commdef;
using dbc;
using server.battle.effects;

namespace server.battle;

/// <summary>Something that stays with a fighter for some of its turns.</summary>
sealed class Effect(int id, BUFF_TYPE type, int duration)
{
    public int id { get; } = id;
    public BUFF_TYPE type { get; } = type;
    public BuffTemplate row { get; } = DBC.buffs[type];
    public Manner manner { get; } = Manner.of(type);
    public int duration = duration;

    /// <summary>The next count is left out: the turn in which it comes to whoever acts is not one of those that it lasts.</summary>
    public bool hasExtra;

    /// <summary>Who brought it, and with which skill.</summary>
    public Fighter? caster;
    public int skill;

    /// <summary>What it was worth when it was set, or what it remembers.</summary>
    public int worth;

    public bool helps => row.category == BUFF_CATEGORY.BFC_BUFF;
    public bool harms => row.category == BUFF_CATEGORY.BFC_DEBUFF;

    /// <summary>True when it is over.</summary>
    public bool count()
    {
        if (hasExtra) hasExtra = false;
        else duration--;
        return duration < 1;
    }
}
