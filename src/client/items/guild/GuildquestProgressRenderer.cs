/*
 * Draws one section of the weekly chest track, from the previous threshold to its own, and handles
 * the click on its chest. The refresh measures the week's points against that section and stores
 * in canClaim whether the chest is ready, which onChestClick later reads.
 */
using dbc;

/// <summary>A stretch of the way to the guild's next chest.</summary>
public sealed class GuildquestProgressRenderer : ListItem
{
    [Part] Image chestIcon;
    [Part] Button chestButton;
    [Part] Text progressLabel, claimedLabel;
    [Part] Progresser progressBar;
    [Part] Box completeObj1, completeObj2;

    GuildQuestProgress? reward;
    bool canClaim;

    protected override void onAwake() => chestButton.onClick = onChestClick;

    public override void refresh()
    {
        reward = data as GuildQuestProgress;
        if (reward == null) return;
        int points = Runtime.gquest?.point ?? 0, reached = Math.Min(points, reward.point);
        // Only the part beyond the previous threshold counts: with thresholds 100 and 300 and 150
        // points, the bar gets 50 / 200 = 0.25, while the label shows 150 of 300.
        progressBar.update((float)(reached - reward.prevPoint) / (reward.point - reward.prevPoint));
        progressLabel.text = reached - reward.prevPoint >= 1 && points < reward.point ? strutil.progress(reached, reward.point) : strutil.brief(reward.point);
        if (DBC.guildChests.TryGetValue(reward.chestId, out var chest)) chestIcon.sprite = Atlas.symbol?.get(chest.icon);
        bool claimed = Runtime.gquest?.isClaimed(reward.id) == true;
        (claimedLabel.enabled, progressLabel.enabled) = (claimed, !claimed);
        canClaim = !claimed && points >= reward.point;
        completeObj1.active = completeObj2.active = canClaim;
    }

    void onChestClick()
    {
        if (reward == null) return;
        // This comes before canClaim, so points from a week of another guild open the alert
        // instead of sending a claim.
        if (Runtime.gquest is { } week && week.guildId != Runtime.guild.id) View.open(WINDOW_ID.ALERT, DBC.text.gquest_guild_not_match);
        else if (canClaim) sys.dispatch(GuildQuestEvent.GET_PROGRESS_REWARD, reward.id);
        else View.open(WINDOW_ID.ITEMHELP, reward);
    }
}
