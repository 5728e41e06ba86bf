/*
 * Draws rows of a list that mixes headings with entries: a string is written as a heading, while a
 * group or a single affix is written by its name.
 */
using dbc;

/// <summary>Affixes that belong together, or a heading.</summary>
public sealed class AffixGroupRenderer : ChoiceItem
{
    [Part] Image iconImage;
    [Part] Text nameLabel;

    public override void refresh()
    {
        if (data is string heading) (nameLabel.text, iconImage.node.active) = (heading, false);
        if (data is not RelicAffixGroup group) return;
        (nameLabel.text, iconImage.sprite) = (group.name, Atlas.getSprite(group.icon));
        // A heading hides the icon, so a group must show it again.
        iconImage.node.active = true;
    }
}

/// <summary>One kind of affix, or a heading.</summary>
public sealed class AffixInfoRenderer : ChoiceItem
{
    [Part] Text nameLabel;

    public override void refresh()
    {
        if (data is string heading) nameLabel.text = heading;
        if (data is RelicAffixInfo affix) nameLabel.text = strutil.format(affix.name);
    }
}
