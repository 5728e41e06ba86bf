/*
 * Paints a tab with the name, icon and tag colour of its talent tree, and leaves it unchanged when
 * data is something else.
 */
using runtime.monster;

/// <summary>The tab of one tree of talents.</summary>
public sealed class TalentTabRenderer : ChoiceItem
{
    [Part] Image bgImage, iconImage;
    [Part] Text nameLabel;

    public override void refresh()
    {
        if (data is not TalentGroup group) return;
        nameLabel.text = group.template.name;
        bgImage.color = Config.color.monsterTags[group.template.id];
        iconImage.sprite = Atlas.symbol?.get(group.template.icon);
    }
}
