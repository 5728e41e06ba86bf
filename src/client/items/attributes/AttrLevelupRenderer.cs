/*
 * Shows a monster's attribute with the value it grows to. upgradeValue is a new total, not a
 * difference: against a value of 100, 120 is green with an arrow up and 90 red with an arrow down.
 * Zero stands for no upgrade and turns the sign off.
 */
using runtime.monster;

/// <summary>An attribute before and after a monster has grown.</summary>
public sealed class AttrLevelupRenderer : AttrRow
{
    [Part] Box upgradeSign;
    [Part] Image upgradeUpIcon, upgradeDownIcon;
    [Part] Text upgradeLabel;

    public override void refresh()
    {
        if (data is not DisplayAttr attr) return;
        show(attr);
        valueLabel.color = valueColor(attr);
        upgradeSign.active = attr.upgradeValue != 0;
        upgradeLabel.text = attr.upgradeValue == 0 ? "" : attr.absUpgradestr;
        upgradeLabel.color = attr.upgradeValue < attr.value ? Config.color.fontRed : Config.color.fontGreen;
        arrows(upgradeUpIcon, upgradeDownIcon, attr.upgradeValue < attr.value ? -1 : 1);
    }
}
