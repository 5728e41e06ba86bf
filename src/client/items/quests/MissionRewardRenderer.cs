/*
 * Draws one step of a mission group's rewards and answers a touch on it. refresh reads progress
 * and claimed state from Runtime.quest.mission and leaves canClaim behind, by which touch later
 * chooses between asking for the reward and opening the item help.
 */
using dbc;

/// <summary>A reward for so many missions, and the way from the one before it.</summary>
public sealed class MissionRewardRenderer : ListItem
{
    [Part] ItemCell itemCell;
    [Part] Text progressLabel, claimedLabel;
    [Part] Progresser progressBar;
    [Part] Box completeObj1, completeObj2;

    MissionGroupReward? reward;
    bool canClaim;

    protected override void onAwake() => itemCell.button?.onClick = touch;

    public override void refresh()
    {
        reward = data as MissionGroupReward;
        if (reward == null) return;
        var mission = Runtime.quest.mission;
        int progress = Math.Min(mission.getProgress(reward.groupId), reward.requireCount);
        bool claimed = mission.isGroupClaimed(reward.id);
        // The bar measures the stretch since the step before: with prevCount 10, requireCount 30
        // and progress 15 it stands at 5/20 = 0.25, while the label reads 15/30.
        progressBar.percentage = (float)(progress - reward.prevCount) / (reward.requireCount - reward.prevCount);
        progressLabel.text = $"{progress}/{reward.requireCount}";
        itemCell.data = reward.reward;
        itemCell.refresh();
        (claimedLabel.node.active, progressLabel.node.active) = (claimed, !claimed);
        canClaim = completeObj1.active = completeObj2.active = !claimed && progress >= reward.requireCount;
    }

    void touch()
    {
        if (reward == null) return;
        if (canClaim) sys.dispatch(QuestEvent.GET_MISSION_GROUP, reward.id);
        else View.open(WINDOW_ID.ITEMHELP, reward.reward);
    }
}
