using System.Globalization;
using commdef;
using dbc;

namespace runtime.relic;

public sealed class RelicAffix
{
    /// <summary>0 for one that was merged.</summary>
    public int id;
    public RelicAffixTemplate template;
    public RelicAffixInfo? info;
    public RELIC_AFFIX_TYPE type;
    /// <summary>For a spell its place among the template's spells, from 1.</summary>
    public int value;
    public AFFIX_DECORATOR decorator;
    /// <summary>Merged from more than one.</summary>
    public bool isCombined;
    string? _description;

    public RelicAffix(pb_common.RelicAffix message) : this(DBC.relicAffixes[message.Id]) => (id, value) = (message.Id, message.Value);

    public RelicAffix(RELIC_AFFIX_TYPE type, List<int> values) : this(DBC.relicAffixesByType[type]) =>
        (value, isCombined) = (values.Sum(), values.Count > 1);

    RelicAffix(RelicAffixTemplate template)
    {
        this.template = template;
        type = template.type;
        info = DBC.relicAffixInfoes.GetValueOrDefault(template.type);
    }

    public string description => _description ??= type == RELIC_AFFIX_TYPE.RAT_SPELL ? describeSpell() : describe();

    string describeSpell() =>
        value > 0 && value <= template.spells.Length && DBC.skills.TryGetValue(template.spells[value - 1], out var skill) ? skill.description : "";

    string describe()
    {
        string pattern = DBC.nameBuffs(DBC.getDefname(DEFNAMES.RELIC_AFFIX_NAME, type));
        string number = type is RELIC_AFFIX_TYPE.RAT_FINAL_DMG_BY_HP_RATE1000 or RELIC_AFFIX_TYPE.RAT_SPELL_1_FINAL_DMG_BY_HP_RATE1000
            ? (value / 10f).ToString(CultureInfo.InvariantCulture) : value.ToString(CultureInfo.InvariantCulture);
        // Sums of opposed affixes stay plain: they may be smaller than their parts.
        if (isCombined && info?.positiveType is null or RELIC_AFFIX_TYPE.RAT_NONE) number = strutil.warp(number, Config.color.lime);
        return strutil.param(pattern, number);
    }

    /// <summary>Plain ones first, then prefixes and suffixes, each in the order of the tables.</summary>
    public static int comparer(RelicAffix a, RelicAffix b) =>
        a.decorator != b.decorator ? a.decorator - b.decorator
        : (a.info?.group ?? 0) != (b.info?.group ?? 0) ? (a.info?.group ?? 0) - (b.info?.group ?? 0)
        : (a.info?.sortingIndex ?? 0) != (b.info?.sortingIndex ?? 0) ? (a.info?.sortingIndex ?? 0) - (b.info?.sortingIndex ?? 0)
        : a.type - b.type;
}
