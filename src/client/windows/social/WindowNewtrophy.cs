/*
 * Shows the trophy given as initParam and clears its isNew flag on opening; any other parameter
 * leaves everything as it was.
 */
using runtime.quest;

/// <summary>A trophy that the player has just earned.</summary>
public sealed class WindowNewtrophy : WindowBase
{
    [Part] Text titleLabel, nameLabel, descLabel;
    [Part] Image iconImage;

    protected override void onOpen()
    {
        if (initParam is not TrophyVO trophy) return;
        trophy.isNew = false;
        // Priority 1 is announced as a new trophy, 2 and above as an upgrade.
        titleLabel.text = trophy.template.priority > 1 ? DBC.text.trophy_upgrade : DBC.text.trophy_new;
        iconImage.sprite = Atlas.trophy?.get(trophy.template.icon);
        (nameLabel.text, descLabel.text) = (trophy.template.fullname, trophy.template.description);
    }
}
