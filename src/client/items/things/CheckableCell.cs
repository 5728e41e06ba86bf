/*
 * Draws one possession in a list of choices, either an earned trophy or a UserItem. refresh first
 * hides the pictures and empties the texts, since the drawing methods only switch on what they
 * need.
 */
using dbc;
using runtime.quest;
using runtime.user;

/// <summary>Something that the player owns, in a list to choose from.</summary>
public sealed class CheckableCell : ChoiceItem
{
    [Part] Image itemIcon, fullIcon, shineBg;
    [Part] Text countLabel, starLabel;

    public override void refresh()
    {
        itemIcon.node.active = fullIcon.node.active = false;
        (countLabel.text, starLabel.text) = ("", "");
        shineBg.node.active = data != null;
        if (data is TrophyVO earned) showTrophy(earned.template);
        else if (data is UserItem item) draw(item);
    }

    void draw(UserItem item)
    {
        // With a count of 0 the label shows the percentage instead, or nothing when that is 0 as
        // well.
        countLabel.text = ItemCell.amount(item.count, item.percent);
        if (item.type == USER_ITEM_TYPE.TROPHY) showTrophy(DBC.trophies.GetValueOrDefault(item.param));
        else if (item.type == USER_ITEM_TYPE.EMOJI_PACK) show(itemIcon, Atlas.getSprite(DBC.emojiPackages.GetValueOrDefault(item.param)?.icon ?? ""));
        else show(itemIcon, ThingIcons.of(item));
    }

    void showTrophy(TrophyTemplate? trophy)
    {
        if (trophy == null) return;
        show(itemIcon, Atlas.trophy?.get(trophy.icon));
        if (!string.IsNullOrEmpty(trophy.ribbon)) show(fullIcon, Atlas.trophy?.get(trophy.ribbon));
    }

    /// <summary>
    /// A missing sprite hides the image, so no blank picture is left in the cell.
    /// </summary>
    static void show(Image image, Sprite? sprite) => (image.sprite, image.node.active) = (sprite, sprite != null);
}
