using runtime.rune;

/// <summary>An attribute of a rune in one line.</summary>
public sealed class AttrCommonRenderer : ListItem
{
    /// <summary>Of values that stones have raised.</summary>
    public Color grindColor = Art.colors.get("mint");

    [Part] Text label;
    [Part] Image convertIcon;

    public override void refresh()
    {
        var attr = (RuneAttr)data!;
        string value = "+" + strutil.percentize(attr.finalValue, attr.isPercentType, false);
        label.text = $"{attr.name} {(attr.amplifyValue >= 1 ? strutil.warp(value, grindColor) : value)}";
        convertIcon.node.active = attr.isConverted;
    }
}

/// <summary>An attribute of a rune that was found.</summary>
public sealed class AttrLootRenderer : ListItem
{
    [Part] Text label;

    public override void refresh()
    {
        if (data is not RuneAttr attr) return;
        string text = $"{strutil.warp(attr.name, Config.color.milk)} +{strutil.percentize(attr.value, attr.isPercentType, false)}";
        if (attr.amplifyValue >= 1) text += " " + strutil.warp("+" + strutil.percentize(attr.amplifyValue, attr.isPercentType, false), Config.color.lime);
        label.text = text;
    }
}
