/*
 * Shows a stone type by its name and its RQ_GENERAL icon; other data leaves the cell unchanged.
 */
using commdef;

/// <summary>A kind of stone to filter by.</summary>
public sealed class StoneFilterRenderer : ChoiceItem
{
    [Part] Image iconImage;
    [Part] Text nameLabel;

    public override void refresh()
    {
        if (data is STONE_TYPE type)
            (iconImage.sprite, nameLabel.text) = (Config.sprite.getStoneIcon(type, RUNE_QUALITY.RQ_GENERAL), DBC.getDefname(DEFNAMES.STONE_TYPE, type));
    }
}
