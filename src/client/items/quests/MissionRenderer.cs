/*
 * Draws a mission with its progress and rewards, and dispatches an event when the reward button is
 * tapped. refresh stores the quest, fills texts and list, and leaves to showStatus what depends on
 * the status and on the claimed and completed flags. The handlers set in onAwake work on the quest
 * and list of the latest refresh.
 */
using runtime.quest;

/// <summary>A mission. What the lamp above it shows: done, ready to be collected, under way, or still to come.</summary>
public sealed class MissionRenderer : ListItem
{
    [Part] Text nameLabel, descLabel, numLabel, progressLabel;
    [Part] Image iconImage;
    [Part] Box endObj, ongoingObj, completeObj, futureObj, litLamp, prevArrow, progressObj;
    [Part] Progresser progressBar;
    [Part] DataListVirtual rewardList;
    [Part] public Button rewardBtn;

    MissionQuestVO? quest;

    protected override void onAwake()
    {
        rewardBtn.onClick = collect;
        rewardList.onClick = explain;
    }

    public override void refresh()
    {
        quest = data as MissionQuestVO;
        if (quest == null) return;
        var row = quest.template;
        prevArrow.active = row.number > 1;
        nameLabel.text = quest.name;
        descLabel.text = strutil.format(quest.description);
        // Counts from 1 for the player: index 0 reads "1".
        numLabel.text = $"{row.index + 1}";
        iconImage.sprite = Atlas.challenge?.get($"mission_{row.category}");
        // Empty rewards are dropped, so the index that explain gets counts in this shorter list
        // and not in row.rewards.
        rewardList.fill(row.rewards.Where(static reward => reward.type != commdef.MISSION_REWARD_TYPE.MRT_NONE).ToArray());
        progressBar.percentage = quest.progress;
        progressLabel.text = strutil.progress(quest.curValue, quest.maxValue);
        showStatus(quest);
    }

    void showStatus(MissionQuestVO quest)
    {
        bool isCurrent = quest.status == QUEST_STATUS.ACTIVE, isPast = quest.status == QUEST_STATUS.EXPIRED, isFuture = quest.status == QUEST_STATUS.LOCKED;
        // Once claimed, a mission is no longer open even while active, so neither ongoingObj nor
        // completeObj is lit.
        bool isOpen = isCurrent && !quest.claimed;
        ongoingObj.active = isOpen && !quest.completed;
        completeObj.active = isOpen && quest.completed;
        endObj.active = isPast || quest.claimed;
        futureObj.active = isFuture;
        litLamp.active = !isFuture;
        progressObj.active = !isPast && !quest.claimed;
        // && binds before ||: an expired mission that is unclaimed gets the button whatever
        // completed says, an active one only when completed.
        rewardBtn.node.active = !quest.claimed && (isPast || isCurrent && quest.completed);
        // An expired, unclaimed mission has lit endObj above; the reward button takes its place.
        if (rewardBtn.node.active) endObj.active = false;
        if (button == null) return;
        // This is the cell's own button, apart from rewardBtn: on an expired mission it is
        // disabled while rewardBtn may still be shown.
        button.disabled = isPast || quest.claimed;
        button.inactive = isFuture;
        button.highlighted = isOpen;
    }

    void collect()
    {
        if (quest != null) sys.dispatch(QuestEvent.GET_MISSION_REWARD, quest.id);
    }

    void explain(int index) => View.open(WINDOW_ID.ITEMHELP, rewardList.datas![index]);
}
