/*
 * Puts the reward's template into an inner item cell and lights two boxes while the reward can be
 * collected. A tap on the cell only opens help about the item.
 */
using runtime.quest;

/// <summary>A reward of a challenge. It shines while it can be collected.</summary>
public sealed class ChallengeRewardRenderer : ListItem
{
    [Part] ItemCell itemCell;
    [Part] Box completeObj1, completeObj2;

    ChallengeRewardVO? _reward;

    protected override void onAwake() => itemCell.button?.onClick = onRewardClick;

    public override void refresh()
    {
        _reward = data as ChallengeRewardVO;
        // The reward doesn't know whether its challenge is complete, so that is looked up by id;
        // without a challenge nothing is redrawn.
        if (_reward == null || Runtime.quest.getChallenge(_reward.challengeId) is not { } challenge) return;
        itemCell.data = _reward.template;
        itemCell.refresh();
        completeObj1.active = completeObj2.active = !_reward.claimed && challenge.isComplete;
    }

    void onRewardClick()
    {
        if (_reward != null) View.open(WINDOW_ID.ITEMHELP, _reward.template);
    }
}
