/*
 * Shows the icon and title of the emoji package whose id is in data; without a known id the row
 * keeps its look.
 */
using dbc;

/// <summary>A package of emojis.</summary>
public sealed class EmojiPackRenderer : ListItem
{
    [Part] Image iconImage;
    [Part] Text nameLabel;

    EmojiPackage? _data;

    public override void refresh()
    {
        if (data is not int id || !DBC.emojiPackages.TryGetValue(id, out _data)) return;
        iconImage.sprite = Atlas.getSprite(_data.icon);
        nameLabel.text = _data.title;
    }

    protected override void updateSelect(bool value) => button?.selected = value;
}
