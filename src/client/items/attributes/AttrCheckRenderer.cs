/*
 * Draws a rune's attribute and, when a stone's effect is given as amplifyStat or convertStat, a
 * panel with the range it could bring. refresh fills the row from data, while decorate sets the
 * two states that decide whether it can be chosen.
 */
using runtime.rune;

/// <summary>An attribute of a rune that a stone could change, and what would come of it.</summary>
public sealed class AttrCheckRenderer : AttrRow
{
    [Part] Image selectMark, checkerBg, convertIcon;
    [Part] Text amplifyLabel, changeTitle, changeLabel;
    [Part] Box changeObj;

    /// <summary>
    /// Kept because decorate tells of one state at a time, yet the button is disabled if either
    /// holds.
    /// </summary>
    bool isInactive, isLock;

    public override void refresh()
    {
        var attr = (RuneAttr)data!;
        show(attr, attr.name);
        (nameLabel.color, valueLabel.color) = (nameColor(attr), Config.color.white);
        amplifyLabel.text = attr.amplifyValue >= 1 ? "+" + write(attr.amplifyValue, attr) : "";
        turn(convertIcon, attr.isConverted);
        changeObj.active = attr.amplifyStat != null || attr.convertStat != null;
        // With both given, amplifyStat wins; with neither, the panel stays hidden and its old
        // texts do not matter.
        if ((attr.amplifyStat ?? attr.convertStat) is not { } stat) return;
        // Above its neighbours, over which the change reaches.
        node.index = node.parent!.children.Count - 1;
        changeTitle.text = DBC.runeAttrs[stat.attr].name;
        changeLabel.text = (attr.amplifyStat != null ? "+" : "") + stat.range;
        // Turning into another attribute blanks the present bonus; a conversion within the same
        // attribute leaves it.
        if (attr.amplifyStat == null && stat.attr != attr.type) amplifyLabel.text = "";
    }

    protected override void updateSelect(bool value) => turn(selectMark, value);

    public override void decorate(string decorater, int value)
    {
        if (decorater == "locked") isLock = value >= 1;
        if (decorater == "inactive") isInactive = value >= 1;
        checkerBg.color = isLock ? lockedColor : Color.white;
        turn(checkerBg, !isInactive);
        if (button != null) button.disabled = isLock || isInactive;
    }
}
