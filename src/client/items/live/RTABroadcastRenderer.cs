/*
 * Shows one live broadcast with its host, title and audience counts, and lets the player enter it.
 * The refresh fills the labels, and onEnter reads the row's data again at the click and refuses
 * before anything is sent.
 */
using System.Globalization;
using runtime.rtawatch;

/// <summary>Somebody who lets others watch his duels.</summary>
public sealed class RTABroadcastRenderer : ListItem
{
    [Part] Text nameLabel, levelLabel, titleLabel, spctatorLabel, favoriteLabel;
    [Part] HorizontalGroup hgroup;
    [Part] TierStar medal;
    [Part] Button enterBtn;

    protected override void onAwake() => enterBtn.onClick = onEnter;

    public override void refresh()
    {
        if (data is not RTALive room) return;
        nameLabel.text = room.name;
        titleLabel.text = room.title;
        levelLabel.text = strutil.param(DBC.text.lv_n, room.level);
        (spctatorLabel.text, favoriteLabel.text) =
            (room.spectatorCount.ToString(CultureInfo.InvariantCulture), room.favoriteCount.ToString(CultureInfo.InvariantCulture));
        medal.setTier(room.tier);
        hgroup.layout();
    }

    void onEnter()
    {
        if (data is not RTALive room) return;
        // Being in a broadcast is tested first, so its prompt also wins when the row is the
        // player's own room. Only another's room is entered.
        if (Runtime.rtawatch.inBroadcast) View.prompt(DBC.text.close_your_liveroom_first);
        else if (room.id == Runtime.user.id) View.prompt(DBC.text.cannot_enter_yours_liveroom);
        else sys.dispatch(RTAEvent.ENTER_LIVE, room.id);
    }
}
