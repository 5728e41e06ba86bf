/*
 * Shows one step of the arena reward chain as claimed, current or still to come, and sends the
 * claim request from its button. refresh finds the current step by comparing its number with
 * Runtime.aiarena.rewardData.number, so it has to run again when that data moves on.
 */
using runtime.aiarena;

/// <summary>A step of the rewards for quiet duels. They are claimed one after the other.</summary>
public sealed class QuestAiaReward : ListItem
{
    const float claimedAlpha = 0.8f;

    [Part] Box completeGroup, normalGroup, ongoingGroup, rewardGroup;
    [Part] Text nameLabel, descLabel, progressLabel;
    [Part] Button getBtn;
    [Part] ItemCell itemCell;

    protected override void onStart()
    {
        itemCell.button!.onClick = () => View.open(WINDOW_ID.ITEMHELP, (data as AiarenaRewardVO)?.template);
        // The request names no step; refresh shows this button just for the current, completed
        // one.
        getBtn.onClick = static () => sys.dispatch(AiarenaEvent.GET_REWARD);
    }

    public override void refresh()
    {
        if (data is not AiarenaRewardVO reward) return;
        (nameLabel.text, descLabel.text) = ($"{reward.number:00}. {reward.name}", reward.description);
        itemCell.data = reward.template;
        itemCell.refresh();
        progressLabel.text = strutil.progress(reward.curValue, reward.maxValue);
        bool isCurrent = reward.number == Runtime.aiarena.rewardData.number;
        completeGroup.active = reward.isClaimed;
        ongoingGroup.active = !reward.isClaimed && isCurrent;
        normalGroup.active = !reward.isClaimed && !isCurrent;
        (rewardGroup.get<Fader>() ?? rewardGroup.add<Fader>()).alpha = reward.isClaimed ? claimedAlpha : 1;
        if (button != null) (button.disabled, button.highlighted) = (reward.isClaimed, !reward.isClaimed && isCurrent);
        getBtn.node.active = isCurrent && reward.completed;
        // The claim button takes the place of the progress text, and a claimed step hides that
        // text as well.
        progressLabel.node.active = !getBtn.node.active && !reward.isClaimed;
        itemCell.enableShine(!isCurrent);
    }
}
