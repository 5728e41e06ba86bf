/*
 * Shows a mentor quest with its progress and reward, in one of three states: ongoing, claimable or
 * ended. An ended quest has its reward paled through a Fader, which is added when the group has
 * none and reused afterwards.
 */
using runtime.social;

/// <summary>Something that mentors can do for others, and what it brings them.</summary>
public sealed class SocialQuestRenderer : ListItem
{
    const float paleness = 0.8f;

    [Part] Text nameLabel, descLabel, progressLabel;
    [Part] Node completeGroup, ongoingGroup, ongoingLabel, completeLabel;
    [Part] Box rewardGroup;
    [Part] ItemCell rewardCell;
    [Part] Button getBtn;

    SocialQuestVO? quest => data as SocialQuestVO;

    protected override void onAwake()
    {
        // The quest is read at the click, so a reused row opens the reward it shows now.
        EventTriggerListener.Get(rewardGroup).onClick = () => View.open(WINDOW_ID.ITEMHELP, quest!.template.reward);
        getBtn.onClick = () => sys.dispatch(SocialEvent.GET_QUEST_REWARD, quest!.id);
    }

    public override void refresh()
    {
        if (quest is not { } shown) return;
        (nameLabel.text, descLabel.text) = (shown.name, shown.description);
        rewardCell.data = shown.template.reward;
        rewardCell.refresh();
        bool isEnd = shown.isEnd();
        progressLabel.text = strutil.progress(shown.curValue, shown.maxValue);
        // A claimable quest that has not ended shows this button and neither label, though it
        // still sits in the ongoing group. Once ended, the button goes even if canClaim is still
        // true.
        getBtn.node.active = shown.canClaim && !isEnd;
        (ongoingLabel.active, completeLabel.active) = (!isEnd && !shown.canClaim, isEnd);
        (ongoingGroup.active, completeGroup.active) = (!isEnd, isEnd);
        (rewardGroup.get<Fader>() ?? rewardGroup.add<Fader>()).alpha = isEnd ? paleness : 1;
    }
}
