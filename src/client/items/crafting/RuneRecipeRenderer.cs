/*
 * Shows a group of recipes with its name, label, icon and quality, all written anew by refresh.
 */
using dbc;

/// <summary>Things that can be made alike, and how good they become.</summary>
public sealed class RuneRecipeRenderer : ChoiceItem
{
    [Part] Text nameLabel, starLabel, qualityLabel;
    [Part] Image iconImage;

    public override void refresh()
    {
        if (data is not CraftRecipeGroup group) return;
        nameLabel.text = group.name;
        starLabel.text = group.label;
        iconImage.sprite = Atlas.symbol?.get(group.icon);
        // Only the lowest quality is named: alone if it is also the highest, otherwise with the
        // text for that quality and above.
        qualityLabel.text = strutil.param(group.minQuality == group.maxQuality ? DBC.text.n_quality : DBC.text.n_quality_above,
            DBC.getDefname(DEFNAMES.RUNE_QUALITY, group.minQuality));
        qualityLabel.color = Config.color.qualities[(int)group.minQuality];
        updateSelect(selected);
    }
}
