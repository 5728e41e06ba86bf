/*
 * Describes buffs, groups of them, and bubbles. Texts refer to a buff by its alias, the icon in
 * braces, which DBC.nameBuffs swaps for a coloured name, so buffs with the same icon share one
 * entry there.
 */
using client.data;
using commdef;

namespace dbc;

public class BuffTemplate
{
    public int id, index;
    public BUFF_CATEGORY category;
    public bool unaccessable, noDuration;
    [Localized] public string name, rawDescription;
    public int value1, value2;
    public bool stackable;
    public string icon, appearEffect, durativeEffect, fadeEffect;
    string? _description;

    public BUFF_TYPE type => (BUFF_TYPE)id;
    public string description => _description ??= strutil.param(rawDescription, value1, value2);
    /// <summary>What stands for the buff's name in descriptions.</summary>
    public string alias => $"{{{icon}}}";
    /// <summary>These act and count at the start of a turn, all others at its end, unless they stay.</summary>
    public bool countsAtStart => type is BUFF_TYPE.BUFF_HOT or BUFF_TYPE.DEBUFF_DOT or BUFF_TYPE.DEBUFF_BOMB or BUFF_TYPE.DEBUFF_POISON;
    /// <summary>
    /// A stackable buff that is not among those of countsAtStart counts at neither end of the turn.
    /// </summary>
    public bool countsAtEnd => !countsAtStart && !stackable;
    public static int compare(BuffTemplate b1, BuffTemplate b2) => b1.index - b2.index;
}

public class BuffGroup
{
    public int id;
    [Refers(DBCFiles.BUFF_TEMPLATE)] public BUFF_TYPE[] buffs = [];
    string? _name;

    /// <summary>
    /// BUFF_NONE is left out, and any other buff must be in DBC.buffs. Icons a and b give "{a}
    /// {b}", with the aliases still to be replaced.
    /// </summary>
    public string getName() =>
        _name ??= string.Join(' ', buffs.Where(buff => buff != BUFF_TYPE.BUFF_NONE).Select(buff => DBC.buffs[buff].alias));
}

public class BubbleTemplate
{
    public int id;
    [Localized] public string text;
    public string prefab;
    public BUBBLE_ANIM_TYPE animation;
}
