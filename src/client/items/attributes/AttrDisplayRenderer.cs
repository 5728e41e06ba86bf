/*
 * Shows a RuneAttr as name and value, and a DisplayAttr with at most one of two panels beside it.
 * refresh hides both panels, then picks: showExtra for a bonus or a change, else showUpgrade for a
 * random or a known new value.
 */
using runtime.monster;
using runtime.rune;

/// <summary>An attribute with what gear and team add to it, or what a change would do.</summary>
public sealed class AttrDisplayRenderer : AttrRow
{
    [Part] Box changeObj, upgradeObj;
    [Part] Text extraLabel, changeLabel, upgradeLabel, battleLabel;
    [Part] Image changeUpIcon, changeDownIcon, upgradeUpIcon, upgradeDownIcon;

    public override void refresh()
    {
        changeObj.active = upgradeObj.active = false;
        if (data is RuneAttr rune)
        {
            show(rune, rune.name);
            valueLabel.color = Config.color.white;
        }
        if (data is not DisplayAttr attr) return;
        show(attr);
        valueLabel.color = valueColor(attr);
        // One of the three is enough, and then an upgrade is not shown even if there is one.
        if (attr.extraValue != 0 || attr.battleValue != 0 || attr.changeValue != 0) showExtra(attr);
        else if (attr.randomValue) showUpgrade("???", 1, Config.color.fontGreen);
        else if (attr.upgradeValue != 0) showUpgrade(attr.absUpgradestr, attr.upgradeValue >= attr.value ? 1 : -1,
            attr.upgradeValue == attr.value ? Config.color.white : attr.upgradeValue < attr.value ? Config.color.fontRed : Config.color.fontGreen);
    }

    void showExtra(DisplayAttr attr)
    {
        changeObj.active = true;
        extraLabel.text = attr.extraValue == 0 ? "" : attr.extraValue > 0 ? "+" + attr.extrastr : attr.extrastr;
        extraLabel.color = attr.extraValue > 0 ? Config.color.fontGreen : Config.color.fontRed;
        battleLabel.text = attr.battleValue >= 1 ? "+" + attr.battlestr : "";
        arrows(changeUpIcon, changeDownIcon, attr.changeValue);
        changeLabel.text = attr.changeValue == 0 ? "" : attr.absChangestr;
        // Red for 0 is not seen, since the text is empty then.
        changeLabel.color = attr.changeValue < 1 ? Config.color.fontRed : Config.color.fontGreen;
    }

    void showUpgrade(string text, int way, Color color)
    {
        upgradeObj.active = true;
        arrows(upgradeUpIcon, upgradeDownIcon, way);
        (upgradeLabel.text, upgradeLabel.color) = (text, color);
    }
}
