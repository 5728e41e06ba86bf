/*
 * Fills a row with the icon, description and benefit of one heroic option, and hands selection and
 * the inactive mark on to its button.
 */
using commdef;
using runtime.dungeon;

/// <summary>What makes the heroic floor harder, and what that is worth.</summary>
public sealed class DungeonHeroicOptionRenderer : ListItem
{
    [Part] Image iconImage;
    [Part] Text optionLabel, benefitLabel;

    public override void refresh()
    {
        if (data is not DungeonHeroicOptionVO option) return;
        updateSelect(option.enabled);
        iconImage.sprite = Atlas.symbol?.get(option.template.icon);
        optionLabel.text = option.template.description;
        string benefit = DBC.getDefname(DEFNAMES.DUNGEON_HEROIC_BENEFIT_NAME, option.template.benefitType);
        // For this benefit the name is a pattern that takes the name of a rune. benefitParam1 is
        // then the rune's id and must exist in DBC.runes.
        benefitLabel.text = option.template.benefitType == DUNGEON_HEROIC_BENEFIT.DHB_RUNE_TYPE_INCREASE_RATE10000
            ? strutil.param(benefit, DBC.runes[option.template.benefitParam1].name) : benefit;
    }

    protected override void updateSelect(bool value)
    {
        if (button != null) button.selected = value;
    }

    public override void decorate(string decorater, int value)
    {
        // A value of 0 makes the button usable again; other decorations are passed over.
        if (decorater == "inactive" && button != null) button.disabled = value != 0;
    }
}
