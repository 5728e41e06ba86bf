/*
 * Shows an attribute with its bonus and the change that other gear would bring. A RuneAttr gets
 * just its full name and value; for a DisplayAttr the extra part opens when there is a bonus or a
 * change.
 */
using System.Globalization;
using runtime.monster;
using runtime.rune;

/// <summary>An attribute while the player changes what the monster wears.</summary>
public sealed class AttrManageRenderer : AttrRow
{
    [Part] Box extraObj;
    [Part] Text extraLabel, changeLabel;
    [Part] Image changeUpIcon, changeDownIcon;

    public override void refresh()
    {
        extraObj.active = false;
        if (data is RuneAttr rune) show(rune, rune.fullname);
        if (data is not DisplayAttr attr) return;
        var colors = Config.color;
        show(attr);
        valueLabel.color = attr.valueImproved ? colors.fontYellow : colors.white;
        // Both bonuses become one number: 10 and 5 read +15, while 10 and -10 cancel out and leave
        // the label empty.
        int extra = attr.extraValue + attr.battleValue;
        extraObj.active = extra != 0 || attr.changeValue != 0;
        extraLabel.text = extra == 0 ? "" : string.Create(CultureInfo.InvariantCulture, $" {(extra > 0 ? "+" : "")}{extra}");
        // A loss is red whatever its source; otherwise a battle bonus of 1 or more turns the whole
        // sum yellow.
        extraLabel.color = extra < 0 ? colors.fontRed : attr.battleValue >= 1 ? colors.fontYellow : colors.fontGreen;
        arrows(changeUpIcon, changeDownIcon, attr.changeValue);
        changeLabel.text = attr.changeValue == 0 ? "" : attr.absChangestr;
        changeLabel.color = attr.changeValue < 1 ? colors.fontRed : colors.fontGreen;
    }
}
