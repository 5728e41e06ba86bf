/*
 * Shows the chest of a tagteam stage and handles its tap. refresh sets the marks from cleared and
 * collected, and onTap claims the chest by event or explains it.
 */
using System.Globalization;
using runtime.festival;

/// <summary>The chest that waits behind a team.</summary>
public sealed class TagteamRewardRenderer : ListItem
{
    [Part] Node endObj, completeObj;
    [Part] Text progressLabel;
    [Part] Image iconImage;

    protected override void onAwake() => button!.onClick = onTap;

    public override void refresh()
    {
        if (data is not TagteamRewardVO reward) return;
        // A stage not yet cleared shows neither mark. Once cleared, it is lit until collected and
        // inactive afterwards.
        progressLabel.text = reward.template.stage.ToString(CultureInfo.InvariantCulture);
        iconImage.sprite = Config.sprite.getLootChest(reward.template.rewardRuneQuality);
        (completeObj.active, endObj.active) = (reward is { cleared: true, collected: false }, reward is { cleared: true, collected: true });
        (button!.highlighted, button.inactive) = (completeObj.active, endObj.active);
    }

    void onTap()
    {
        if (data is not TagteamRewardVO reward) return;
        // Only a chest that is cleared and not collected can be claimed; the event needs battle
        // and stage to find it.
        if (!reward.cleared || reward.collected) View.open(WINDOW_ID.ITEMHELP, reward.template);
        else sys.dispatch(FestivalEvent.GET_TAGTEAM_REWARD, reward.template.battleId, reward.template.stage);
    }
}
