/*
 * Shows name and value of an attribute, and for a DisplayAttr opens changeObj if there is a bonus
 * or a change; a RuneAttr keeps it closed.
 */
using runtime.monster;
using runtime.rune;

/// <summary>An attribute in a tooltip.</summary>
public sealed class AttrTooltipRenderer : AttrRow
{
    [Part] Box changeObj;
    [Part] Text extraLabel;

    public override void refresh()
    {
        changeObj.active = false;
        if (data is RuneAttr rune) show(rune, rune.name);
        if (data is not DisplayAttr attr) return;
        show(attr);
        changeObj.active = attr.extraValue != 0 || attr.battleValue != 0 || attr.changeValue != 0;
        extraLabel.text = attr.extraValue >= 1 ? "+" + attr.extrastr : "";
    }
}
