/*
 * Holds the numbers of one attribute row and turns them into text. The string properties format on
 * each read, so a field may be set late and still show. The row's type picks the title and,
 * together with attr, the number format; attr only matters for ATTR rows.
 */
using System.Globalization;
using commdef;
using dbc;
using runtime.rune;

namespace runtime.monster;

public enum DISPLAY_TYPE { ATTR, LEVEL, MAX_LEVEL, COUNT, TALENT_POINT }

/// <summary>A row in a list of attributes: the value, what is added, and what a change would do.</summary>
public sealed class DisplayAttr(DISPLAY_TYPE type)
{
    public DISPLAY_TYPE type = type;
    public RUNE_ATTR attr;
    public RuneAttrTemplate? template;
    public int value, extraValue, changeValue, upgradeValue;
    /// <summary>What leader and auras of the team add.</summary>
    public int battleValue;
    public bool randomValue, valueImproved, valueMaxed;

    public string? typestr => type switch
    {
        DISPLAY_TYPE.ATTR => DBC.runeAttrs[attr].title,
        DISPLAY_TYPE.LEVEL => DBC.text.level,
        DISPLAY_TYPE.MAX_LEVEL => DBC.text.maxlevel,
        DISPLAY_TYPE.COUNT => DBC.text.own_count,
        DISPLAY_TYPE.TALENT_POINT => DBC.text.talent_pts,
        _ => null
    };

    /// <summary>
    /// The percent arm has to come first, because the range below it covers ATTR too and would
    /// print a bare number. That range follows the declared order of the enum. A type outside it
    /// throws here, whereas typestr gives null.
    /// </summary>
    public static string getStr(DISPLAY_TYPE type, RUNE_ATTR attr, int value) => type switch
    {
        DISPLAY_TYPE.ATTR when RuneAttr.isPercent(attr) => strutil.percentize(value, true, false),
        >= DISPLAY_TYPE.ATTR and <= DISPLAY_TYPE.TALENT_POINT => value.ToString(CultureInfo.InvariantCulture),
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, "No such row")
    };

    public string valuestr => getStr(type, attr, value);
    public string extrastr => getStr(type, attr, extraValue);
    public string battlestr => getStr(type, attr, battleValue);
    public string absUpgradestr => getStr(type, attr, Math.Abs(upgradeValue));
    public string absChangestr => Math.Abs(changeValue).ToString(CultureInfo.InvariantCulture);
}
