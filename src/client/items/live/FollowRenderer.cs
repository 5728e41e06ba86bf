/*
 * Shows a player with name, level and tier, and one button that toggles following. The unfavorated
 * flag decides which of the two buttons is visible, so a player just unfollowed stays in the row
 * and can be followed again.
 */
using runtime.rtawatch;

/// <summary>Somebody whom the player follows, or has followed until a moment ago.</summary>
public sealed class FollowRenderer : ListItem
{
    [Part] Text nameLabel, levelLabel;
    [Part] TierStar tierStar;
    [Part] Button unfollowBtn, followBtn;

    /// <summary>
    /// Cast anew from the row's data at each use, so the click handlers act on the current player
    /// without a stored copy.
    /// </summary>
    RTAFavoratePlayer? player => data as RTAFavoratePlayer;

    protected override void onAwake() => (unfollowBtn.onClick, followBtn.onClick) = (onUnfollowClick, onFollowClick);

    public override void refresh()
    {
        if (player == null) return;
        (nameLabel.text, levelLabel.text) = (player.name, strutil.param(DBC.text.level_n, player.level));
        (unfollowBtn.node.active, followBtn.node.active) = (!player.unfavorated, player.unfavorated);
        tierStar.setTier(player.tier);
    }

    void onUnfollowClick() => sys.dispatch(RTAEvent.UNFOLLOW_USER, player!.id);
    void onFollowClick() => sys.dispatch(RTAEvent.FOLLOW_USER, player!.id);
}
