using runtime.rune;

/// <summary>A sub-attribute in little room: with a bar that tells how good it is, or as plain text.</summary>
public sealed class AttrTinyRenderer : ListItem
{
    /// <summary>As often as a rune can raise one attribute.</summary>
    const int mostRolls = 6;

    [Part] Box styleObj, flatObj;
    [Part] Text label, value, flatLabel;
    [Part] Image convertIcon, flatConvIcon;
    [Part] Progresser progresser;

    public override void refresh()
    {
        if (data is not RuneAttr attr) return;
        bool stylish = Setting.user.stylishAttr;
        (styleObj.active, flatObj.active) = (stylish, !stylish);
        (stylish ? convertIcon : flatConvIcon).node.active = attr.isConverted;
        string number = numberOf(attr);
        if (!stylish)
        {
            flatLabel.text = $"{strutil.warp(attr.name, Config.color.milk)} {number}";
            return;
        }
        (label.text, value.text) = (attr.name, number);
        float best = attr.template!.maxValue;
        var colors = Config.color.attrQualities;
        progresser.setColor(colors[Math.Clamp((int)MathF.Ceiling(attr.value / best) - 1, 0, colors.Count - 1)]);
        progresser.set(attr.value / (mostRolls * best));
    }

    /// <summary>What stones have added stands apart, if the player wants it so.</summary>
    static string numberOf(RuneAttr attr)
    {
        string write(int number) => "+" + strutil.percentize(number, attr.isPercentType, false);
        if (attr.amplifyValue == 0) return write(attr.value);
        return Setting.device.divideRuneAttr ? write(attr.value) + strutil.warp(write(attr.amplifyValue), Config.color.cyan)
            : strutil.warp(write(attr.finalValue), Config.color.cyan);
    }
}
