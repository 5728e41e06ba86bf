/*
 * Writes one choice of a rune filter, whose meaning follows from the type of its data. textOf is
 * static, so the same words can be had without a row.
 */
using System.Globalization;
using commdef;
using dbc;

/// <summary>One thing that a filter asks for: a kind, a quality, stars, a slot, a value, or some levels.</summary>
public sealed class RuneCheckRenderer : ChoiceItem
{
    [Part] Text nameLabel;

    public override void refresh()
    {
        if (textOf(data) is { } text) nameLabel.text = text;
    }

    /// <summary>
    /// A boxed enum does not match int, so a plain int can stand for stars. Levels from 3 to 6 read
    /// 3~6, and from 3 to 3 just 3. Null or an unlisted type gives null, and refresh then keeps the
    /// old text.
    /// </summary>
    public static string? textOf(object? choice) => choice switch
    {
        RUNE_SLOT slot => ((int)slot).ToString(CultureInfo.InvariantCulture),
        RUNE_QUALITY quality => strutil.warp(DBC.getDefname(DEFNAMES.RUNE_QUALITY, quality), Config.color.fontQualities[(int)quality]),
        int star => strutil.star + star.ToString(CultureInfo.InvariantCulture),
        Vector2 levels => levels.X == levels.Y ? levels.X.ToString(CultureInfo.InvariantCulture) : string.Create(CultureInfo.InvariantCulture, $"{levels.X}~{levels.Y}"),
        RuneTemplate kind => kind.name,
        RUNE_ATTR attr => RuneHelper.getAttrName(attr),
        string text => text,
        _ => null,
    };

    /// <summary>
    /// A row without a button can be selected too.
    /// </summary>
    public override bool canSelect() => button is not { disabled: true };

    public override void decorate(string decorater, int value)
    {
        if (decorater == "inactive" && button != null) button.disabled = value == 1;
    }
}
