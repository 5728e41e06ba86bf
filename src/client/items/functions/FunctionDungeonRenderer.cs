/*
 * Shows an entrance with its picture and text, and blocks it while the player's level is below
 * openLevel.
 */
using dbc;

/// <summary>A gate to places below the ground.</summary>
public sealed class FunctionDungeonRenderer : ListItem
{
    [Part] Image iconImage;
    [Part] Text nameLabel, descLabel, requireLabel;
    [Part] Box blockObj;

    public override void refresh()
    {
        if (data is not WindowRef way) return;
        iconImage.sprite = Art.find(way.display);
        (nameLabel.text, descLabel.text) = (way.name, way.description);
        blockObj.active = Runtime.user.level < way.openLevel;
        // An openLevel below 1 asks for nothing, so no requirement is written.
        requireLabel.text = way.openLevel < 1 ? "" : strutil.param(DBC.text.open_at_level_n, way.openLevel);
    }
}
