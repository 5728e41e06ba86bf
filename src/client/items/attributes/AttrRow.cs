using commdef;
using runtime.monster;
using runtime.rune;

/// <summary>A row with the name and the value of one attribute, of a monster or of a rune.</summary>
public abstract class AttrRow : ListItem
{
    protected static readonly Color lockedColor = new(0.5f, 0.5f, 0.5f);

    [Part] protected Text nameLabel, valueLabel;
    [Part] Image? attrIcon = null;

    /// <summary>A number as this attribute has it, without a plus.</summary>
    protected static string write(int value, RuneAttr attr) => strutil.percentize(value, attr.isPercentType, false);

    protected void show(RUNE_ATTR attr, string name, string value)
    {
        (nameLabel.text, valueLabel.text) = (name, value);
        if (attrIcon == null) return;
        attrIcon.sprite = ThingIcons.attribute(attr);
        attrIcon.node.active = attrIcon.sprite != null;
    }

    protected void show(RuneAttr attr, string name) => show(attr.type, name, write(attr.value, attr));
    protected void show(DisplayAttr attr) => show(attr.type == DISPLAY_TYPE.ATTR ? attr.attr : RUNE_ATTR.RA_NONE, attr.typestr ?? "", attr.valuestr);

    /// <summary>Names of attributes that a stone has put in the place of another stand out.</summary>
    protected static Color nameColor(RuneAttr attr) => attr.isConverted ? Config.color.fontConvert : Config.color.fontBlue;

    protected static Color valueColor(DisplayAttr attr) =>
        attr.valueMaxed ? Config.color.fontFull : attr.valueImproved ? Config.color.yellow : Config.color.white;

    protected static void turn(Component part, bool on) => part.node.active = on;

    protected static void arrows(Image up, Image down, int way) => (up.node.active, down.node.active) = (way > 0, way < 0);
}
