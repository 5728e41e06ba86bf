/*
 * Shows one guild's place, tier, resources and change of score in a past siege, leaving the row
 * alone if the data isn't a Camp.
 */
using runtime.siege;

/// <summary>How one guild did in a past siege.</summary>
public sealed class SiegeLogCamp : ListItem
{
    [Part] Image placeIcon, campBar;
    [Part] Text nameLabel;
    [Part] Progresser resourceBar;
    [Part] TierStar tierStar;
    [Part] HorizontalGroup horizontalGroup;

    public override void refresh()
    {
        if (data is not Camp camp) return;
        campBar.color = SiegeHelper.getRealColorByCamp(camp.campType);
        var sprites = Config.sprite;
        // Only the first three places have a trophy; another place keeps the sprite that is there.
        placeIcon.sprite = camp.place switch { 1 => sprites.trophyGold, 2 => sprites.trophySliver, 3 => sprites.trophyCopper, _ => placeIcon.sprite };
        tierStar.setTier(camp.tier);
        resourceBar.percentage = (float)camp.resource / DBC.siegeConstants.resourcePointVictory;
        int gained = DBC.siegeConstants.getScoreDelta(camp.place);
        // A gain needs its plus written out, while a loss brings its own minus: 12 gives " (+12)",
        // -8 gives " (-8)", and 0 adds nothing.
        nameLabel.text = camp.guildName + (gained > 0 ? $" (+{gained})" : gained < 0 ? $" ({gained})" : "");
        horizontalGroup.layout();
    }
}
