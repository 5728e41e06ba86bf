using commdef;
using dbc;

/// <summary>A buff or a set of runes, and what it does.</summary>
public sealed class HelpbuffRenderer : ListItem
{
    [Part] Image iconImage;
    [Part] Text descLabel;

    /// <summary>The line begins with its icon, on whichever side that is.</summary>
    protected override void onAwake()
    {
        if (Setting.device.isArabic) iconImage.node.index = 1;
    }

    public override void refresh()
    {
        if ((data as BuffTemplate ?? (data is BUFF_TYPE type ? DBC.buffs.GetValueOrDefault(type) : null)) is { } buff)
        {
            iconImage.sprite = Atlas.symbol?.get(buff.icon);
            show(buff.name, buff.description);
        }
        else if (data is RuneTemplate rune)
        {
            iconImage.sprite = Atlas.rune?.get(rune.icon);
            show(rune.setCount > 0 ? strutil.aside(rune.name, rune.setCount) : rune.name, strutil.param(rune.instruction, rune.setAttr.value1, rune.setAttr.value2));
        }
    }

    void show(string name, string description) => descLabel.text = $"<color=#FFFFFFFF>[{name}]</color>{strutil.space}{description}";
}
