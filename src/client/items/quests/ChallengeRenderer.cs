/*
 * Draws a challenge with its rewards and lets the player collect them. refresh stores the
 * challenge, fills the list and switches the boxes for progress, reward and completion. A tap on
 * the reward button dispatches an event for each reward still open to the player. isPaid is worked
 * out anew at each use and decides whether the paid reward takes part.
 */
using runtime.quest;

/// <summary>A challenge with its reward, or both of them for somebody who has the pass.</summary>
public sealed class ChallengeRenderer : ListItem
{
    [Part] Text nameLabel, descLabel, iconNumLabel;
    [Part] Image iconImage;
    [Part] HorizontalGroup hgroup2;
    [Part] Button infoBtn, rewardBtn;
    [Part] Box infoObj, completeObj, normalObj, progressObj, rewardObj;
    [Part] DataListVirtual rewardList;

    ChallengeVO? challenge;

    /// <summary>
    /// Needs challenge to be set; a pass that isn't found counts as not paid.
    /// </summary>
    bool isPaid => Runtime.quest.getBattlepass(challenge!.battlepassId)?.paymentActive == true;

    protected override void onAwake()
    {
        rewardBtn.onClick = onRewardClick;
        rewardList.onClick = onShowItem;
    }

    public override void refresh()
    {
        challenge = data as ChallengeVO;
        if (challenge == null) return;
        var row = challenge.template;
        (nameLabel.text, descLabel.text) = (row.name, strutil.format(row.description));
        iconImage.sprite = Atlas.challenge?.get(row.icon);
        iconNumLabel.text = row.iconNum >= 1 ? $"{row.iconNum}" : "";
        infoObj.active = !string.IsNullOrEmpty(row.tips);
        // Null takes away the tooltip that a former challenge may have left.
        infoBtn.tooltip = infoObj.active ? new() { position = TOOLTIP_POSITION.TOP, text = row.tips } : null;
        rewardList.fill(isPaid ? [challenge.freeReward, challenge.payReward] : [challenge.freeReward]);
        // With the pass the paid reward decides: somebody who collected the free one before paying
        // still sees the reward box, not the completed one.
        bool isClaimed = (isPaid ? challenge.payReward : challenge.freeReward).claimed, isDone = challenge.isComplete && isClaimed;
        progressObj.active = !challenge.isComplete;
        (normalObj.active, completeObj.active) = (!isDone, isDone);
        rewardObj.active = challenge.isComplete && !isClaimed;
        hgroup2.layout();
    }

    /// <summary>One tap collects both.</summary>
    void onRewardClick()
    {
        if (challenge == null) return;
        // The last argument tells the free reward (false) from the paid one (true).
        if (!challenge.freeReward.claimed) sys.dispatch(QuestEvent.GET_CHALLENGE_REWARD, challenge.id, false);
        if (!challenge.payReward.claimed && isPaid) sys.dispatch(QuestEvent.GET_CHALLENGE_REWARD, challenge.id, true);
    }

    /// <summary>
    /// The index follows the order in which refresh filled the list: 0 is the free reward, 1 the
    /// paid one.
    /// </summary>
    void onShowItem(int index) => View.open(WINDOW_ID.ITEMHELP, ((ChallengeRewardVO)rewardList.datas![index]!).template);
}
