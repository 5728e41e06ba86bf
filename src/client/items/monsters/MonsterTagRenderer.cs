/*
 * Looks up a tag by the int in data and shows its name, colour and symbol.
 */
using dbc;

/// <summary>What a monster is good at.</summary>
public sealed class MonsterTagRenderer : ListItem
{
    [Part] Image background, icon;
    [Part] Text nameLabel;

    MonsterTag? _tag;

    public override void refresh()
    {
        if (data is not int id) return;
        _tag = DBC.montags[id];
        nameLabel.text = _tag.name;
        // The id indexes the colours as well, so each tag shown needs one there.
        background.color = Config.color.monsterTags[id];
        icon.sprite = Atlas.symbol?.get(_tag.icon);
    }
}
