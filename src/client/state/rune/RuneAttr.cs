using commdef;
using dbc;

namespace runtime.rune;

/// <summary>One attribute of a rune. Rates are in whole percent.</summary>
public sealed class RuneAttr
{
    public RUNE_ATTR type;
    /// <summary>Null for a type that this version does not know.</summary>
    public RuneAttrTemplate? template;
    public int value;
    /// <summary>What amplifier stones have added.</summary>
    public int amplifyValue;
    /// <summary>A converter stone has put it in the place of another.</summary>
    public bool isConverted;
    /// <summary>For display: what the chosen stone would add, or could give instead.</summary>
    public StoneStat? amplifyStat, convertStat;

    public RuneAttr(RUNE_ATTR type) => setType(type);

    public static RuneAttr fromProto(pb_common.RuneAttr message)
    {
        var attr = new RuneAttr(message.AttrType);
        attr.update(message);
        return attr;
    }

    public static RuneAttr fromProto(pb_common.RuneBaseAttr message) => new(message.AttrType) { value = message.Value };

    public void update(pb_common.RuneAttr message)
    {
        setType(message.AttrType);
        value = message.Value;
        amplifyValue = message.AmplifyValue;
        isConverted = message.Converted;
    }

    public void update(pb_common.RuneBaseAttr message)
    {
        setType(message.AttrType);
        value = message.Value;
    }

    void setType(RUNE_ATTR type) => (this.type, template) = (type, DBC.runeAttrs.GetValueOrDefault(type));

    public int finalValue => value + amplifyValue;
    public string name => template?.name ?? "";
    public string fullname => template?.title ?? "";
    public bool isPercentType => isPercent(type);

    public bool equal(RuneAttr other) => type == other.type && value == other.value && amplifyValue == other.amplifyValue;

    public RuneAttr clone() => new(type) { template = template, value = value, amplifyValue = amplifyValue, isConverted = isConverted };

    public static bool isPercent(RUNE_ATTR type) => !isMainProperty(type);

    /// <summary>Whether it is an amount and no rate.</summary>
    public static bool isMainProperty(RUNE_ATTR type) =>
        type is RUNE_ATTR.RA_ATTACK_VALUE or RUNE_ATTR.RA_DEFENSE_VALUE or RUNE_ATTR.RA_HP_VALUE or RUNE_ATTR.RA_SPEED_VALUE;

    /// <summary>More would bring nothing.</summary>
    public static bool isMaxed(RUNE_ATTR type, int value) => type == RUNE_ATTR.RA_CRIT_RATE100 && value >= 100;
}
