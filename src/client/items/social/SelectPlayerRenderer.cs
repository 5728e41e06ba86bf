/*
 * Shows a player with presence, portrait and a hint number that is hidden at 0 or below. Data of
 * another type leaves the row as it was.
 */
using runtime.user;

/// <summary>A player among whom one is chosen.</summary>
public sealed class SelectPlayerRenderer : ListItem
{
    [Part] Image avatarIcon;
    [Part] Text nameLabel, hintLabel;
    [Part] Node onlineLabel, offlineLabel, hintObj;

    public override void refresh()
    {
        if (data is not PlayerData player) return;
        nameLabel.text = player.name;
        (onlineLabel.active, offlineLabel.active) = (player.isOnline, !player.isOnline);
        // The lookup decides whether the portrait is visible and also yields the template, so an
        // unknown monster id hides it.
        avatarIcon.node.active = DBC.monsters.TryGetValue(player.repMonsterId, out var template);
        if (template != null) avatarIcon.sprite = Atlas.chara?.get(template.display);
        (hintObj.active, hintLabel.text) = (player.hint > 0, $"{player.hint}");
    }

    protected override void updateSelect(bool selected) => button?.selected = selected;
}
