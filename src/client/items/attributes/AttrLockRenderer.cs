/*
 * Shows a rune's attribute as a row that can be picked and locked. If convertStat is set, its name
 * and range take the place of the present ones, in green.
 */
using runtime.rune;

/// <summary>An attribute of a rune that can be kept while the others change.</summary>
public sealed class AttrLockRenderer : AttrRow
{
    [Part] Image selectMark, checkerBg;

    public override void refresh()
    {
        var attr = (RuneAttr)data!;
        if (attr.convertStat is { } stat) show(stat.attr, DBC.runeAttrs[stat.attr].name, stat.range);
        else show(attr, attr.name);
        nameLabel.color = attr.convertStat != null ? Config.color.fontGreen : nameColor(attr);
        valueLabel.color = attr.convertStat != null ? Config.color.fontGreen : Config.color.white;
    }

    protected override void updateSelect(bool value) => turn(selectMark, value);

    public override void decorate(string decorater, int value)
    {
        bool off = value >= 1;
        if (decorater == "locked") checkerBg.color = off ? lockedColor : Color.white;
        else if (decorater == "inactive") turn(checkerBg, !off);
        else return;
        // Reached for locked and inactive alone, as other names have returned; rows without a
        // button change only their look.
        if (button != null) button.disabled = off;
    }
}
