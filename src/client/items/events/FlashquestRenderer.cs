/*
 * Shows one repeatable flash event quest with its progress and point reward, and dispatches
 * GET_QUEST_REWARD from its button. refresh works out the state from the quest's collect count,
 * the event's points and its two countdowns: endTime closes the quest, rewardTime closes the
 * claiming.
 */
using runtime.flashevent;
using runtime.user;

/// <summary>A quest of a short event, which can be done several times.</summary>
public sealed class FlashquestRenderer : ListItem
{
    const float overAlpha = 0.8f;

    [Part] Node completeGroup, ongoingGroup, rewardGroup;
    [Part] Text nameLabel, descLabel, progressLabel, ongoingLabel, expiredLabel, completeLabel;
    [Part] DataListVirtual rewardList;
    [Part] Button getBtn;

    FlashQuestVO? flashQuest => data as FlashQuestVO;

    protected override void onAwake()
    {
        getBtn.onClick = onGetClick;
        rewardList.onClick = onRewardClick;
    }

    void onGetClick()
    {
        if (flashQuest != null) sys.dispatch(FlasheventEvent.GET_QUEST_REWARD, flashQuest.id);
    }

    void onRewardClick(int index) => View.open(WINDOW_ID.ITEMHELP, rewardList.datas![index]);

    public override void refresh()
    {
        if (flashQuest is not { } quest) return;
        var row = quest.template;
        nameLabel.text = quest.name;
        descLabel.text = row.condition.getDesc(quest.nextTimes);
        progressLabel.text = $"{strutil.grouped(quest.curValue)}/{strutil.grouped(quest.maxValue)}";
        rewardList.fill([new UserCurrency { type = CURRENCY_TYPE.FLASHPOINT, id = row.eventId, count = row.rewardPoint }]);

        var flash = Runtime.flashevent.getEvent(row.eventId);
        // A missing event counts as both not running and too late.
        bool isRunning = flash is { endTime.expired: false }, isLate = flash is not { rewardTime.expired: false };
        // Done means collected as often as nextTimes says, such as 3 of 3, or an event already at
        // its maximum points. Either one also blocks the claim.
        bool isDone = quest.collectTimes >= quest.nextTimes || flash != null && flash.accumulatePoint >= flash.maxPoint, canClaim = quest.canClaim && !isDone && !isLate;
        getBtn.node.active = canClaim;
        completeLabel.node.active = isDone;
        // Between endTime and rewardTime, a quest that can still be claimed shows this label
        // together with the claim button.
        expiredLabel.node.active = !isDone && !isRunning;
        ongoingLabel.node.active = !isDone && isRunning && !canClaim;
        // After endTime an unfinished quest fades only if there is nothing left to claim.
        bool isOver = isDone || !canClaim && !isRunning;
        (completeGroup.active, ongoingGroup.active) = (isDone, !isOver && !canClaim);
        (rewardGroup.get<Fader>() ?? rewardGroup.add<Fader>()).alpha = isOver ? overAlpha : 1;
    }
}
