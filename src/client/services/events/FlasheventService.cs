/*
 * Holds the running events and the previews in Runtime.flashevent and keeps them current. S_INIT
 * builds both dictionaries anew, S_NEW_PREVIEW adds a preview, and S_OPEN turns it into a running
 * event. Update messages carry only what has changed, so each field is tested before it is
 * written, and the notification follows once the data is in place. Claims only send a request;
 * their answers announce the reward but do not touch the events.
 */
using op;
using pb_flashevent;
using runtime.flashevent;

namespace module.service;

/// <summary>Events of a few days. Points, quests and bounties come as changes; the answers only tell what was won.</summary>
public sealed class FlasheventService : ServiceBase
{
    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_NEW_PREVIEW>(newPreviewHandler);
        recv<S_OPEN>(openHandler);
        recv<S_QUEST_UPDATE>(questUpdateHandler);
        recv<S_QUEST_COLLECT>(questCollectHandler);
        recv<S_PROGRESS_COLLECT>(progressCollectHandler);
        recv<S_BOUNTY_UPDATE>(bountyUpdateHandler);
        recv<S_BOUNTY_REFRESH>(bountyRefreshHandler);
        recv<S_BOUNTY_COLLECT>(bountyCollectHandler);
    }

    public void claimQuest(int id) => send(OPCODE.FLASHEVENT_C_QUEST_COLLECT, C_QUEST_COLLECT.CreateBuilder().SetQuestId(id).Build());
    public void claimBounty(int evtId, int slot) => send(OPCODE.FLASHEVENT_C_BOUNTY_COLLECT, C_BOUNTY_COLLECT.CreateBuilder().SetEventId(evtId).SetSlot(slot).Build());
    public void refreshBounty(int evtId, int slot) => send(OPCODE.FLASHEVENT_C_BOUNTY_REFRESH, C_BOUNTY_REFRESH.CreateBuilder().SetEventId(evtId).SetSlot(slot).Build());

    /// <param name="param">The monster that the player has chosen, if there is a choice.</param>
    public void claimProgress(int eventId, int point, int param)
    {
        var request = C_PROGRESS_COLLECT.CreateBuilder().SetEventId(eventId).SetPoint(point);
        // Without a choice the field stays unset, rather than being sent as 0.
        if (param > 0) request.SetParam(param);
        send(OPCODE.FLASHEVENT_C_PROGRESS_COLLECT, request.Build());
    }

    static void initHandler(S_INIT message)
    {
        // Everything held before is dropped, so this must come before the handlers that look up
        // events. No notification follows.
        Runtime.flashevent = new();
        foreach (var flash in Received.read(message.EventList, static sent => new FlashEventVO(sent))) Runtime.flashevent.eventDict[flash.id] = flash;
        foreach (var preview in Received.read(message.PreviewList, static sent => new FlashPreviewVO(sent))) Runtime.flashevent.previewDict[preview.id] = preview;
    }

    static void newPreviewHandler(S_NEW_PREVIEW message)
    {
        // A message without a readable preview changes nothing.
        if (Received.part(message.Preview, static sent => new FlashPreviewVO(sent)) is not { } preview) return;
        Runtime.flashevent.previewDict[preview.id] = preview;
        sys.dispatch(FlasheventNotification.EVENT_REFRESH);
    }

    static void openHandler(S_OPEN message)
    {
        if (Received.part(message.Event, static sent => new FlashEventVO(sent)) is not { } flash) return;
        Runtime.flashevent.eventDict[flash.id] = flash;
        // Event and preview share one id, so the preview goes as soon as the event is there. If
        // there was none, Remove does nothing. The refresh comes after both steps, so no listener
        // sees the event in both places.
        Runtime.flashevent.previewDict.Remove(flash.id);
        sys.dispatch(FlasheventNotification.EVENT_REFRESH);
    }

    static void updateHandler(S_UPDATE message)
    {
        // Changes for an event that is not running are dropped.
        if (Runtime.flashevent.getEvent(message.Id) is not { } flash) return;
        // Absent fields keep their old value, which is why a plain copy of the message would wipe
        // data. Points are totals and overwrite; they are not added up.
        if (message.HasAccumulatePoint) flash.accumulatePoint = message.AccumulatePoint;
        if (message.HasConsumedPoint) flash.consumedPoint = message.ConsumedPoint;
        // The message names one reward, which joins those already collected.
        if (message.HasCollectProgressReward) flash.collectedProgress.Add(message.CollectProgressReward);
        if (message.HasEndUtc) flash.endTime = Runtime.time.until(message.EndUtc);
        if (message.HasRewardUtc) flash.rewardTime = Runtime.time.until(message.RewardUtc);
        sys.dispatch(FlasheventNotification.EVENT_UPDATE, flash.id);
    }

    /// <summary>Whether it is complete depends on how often it was collected before.</summary>
    static void questUpdateHandler(S_QUEST_UPDATE message)
    {
        // The message has only the quest id; the table row leads to the event, and the event to
        // the quest. If any of the three is not found, the message is dropped.
        if (!DBC.flasheventQuests.TryGetValue(message.QuestId, out var row)
            || Runtime.flashevent.getEvent(row.eventId)?.questDict.GetValueOrDefault(row.id) is not { } quest) return;
        if (message.HasCurrentValue)
        {
            // Comparing before and after announces only the step into completion. For a quest that
            // needs 10, going from 9 to 10 dispatches, while a later message with 10 or 11 does
            // not.
            bool before = quest.canClaim;
            quest.curValue = message.CurrentValue;
            if (!before && quest.canClaim) sys.dispatch(FlasheventNotification.QUEST_COMPLETE, quest);
        }
        // Written after the check above, so completion is judged by the count held until now.
        if (message.HasCollectTimes) quest.collectTimes = message.CollectTimes;
        sys.dispatch(FlasheventNotification.QUEST_UPDATE, quest.id);
    }

    static void bountyUpdateHandler(S_BOUNTY_UPDATE message)
    {
        // A bounty is known by its event and slot; the quest in that slot can change.
        if (Runtime.flashevent.getEvent(message.EventId)?.bountyDict.GetValueOrDefault(message.Slot) is not { } bounty) return;
        if (message.HasQuestId)
        {
            // The quest is exchanged first, so that the other fields of the same message land on
            // the new one. Moved down, the reset would come after values meant for the new quest.
            bounty.reset(message.QuestId);
            sys.dispatch(FlasheventNotification.BOUNTY_NEW, bounty);
        }
        if (message.HasCollected) bounty.collected = message.Collected;
        if (message.HasCurrentValue)
        {
            // Read after a possible reset, so a new quest that arrives already complete is
            // announced too, provided the reset left it incomplete.
            bool before = bounty.completed;
            bounty.curValue = message.CurrentValue;
            if (!before && bounty.completed) sys.dispatch(FlasheventNotification.BOUNTY_COMPLETE, bounty);
        }
        if (message.HasNextUtc) bounty.nextTime = Runtime.time.until(message.NextUtc);
        if (message.HasRefreshTimes) bounty.refreshTimes = message.RefreshTimes;
        // Sent last, when all fields are in; BOUNTY_NEW above goes out before the rest of the
        // message has been written.
        sys.dispatch(FlasheventNotification.BOUNTY_UPDATE, bounty.slot);
    }

    void questCollectHandler(S_QUEST_COLLECT message)
    {
        if (succeeded(message, message.Result)) sys.dispatch(GetItemNotification.FLASH_QUEST, message.QuestId);
    }

    void progressCollectHandler(S_PROGRESS_COLLECT message)
    {
        if (!succeeded(message, message.Result)) return;
        // A monster in the answer takes precedence: its window opens and no reward notification is
        // sent. Otherwise the point names the reward, and without a point nothing is shown.
        if (Received.part(message.Monster, static born => new runtime.monster.Monster(born)) is { } monster) View.open(WINDOW_ID.FISSION, monster);
        else if (message.HasPoint) sys.dispatch(GetItemNotification.FLASH_PROGRESS, message.EventId, message.Point);
    }

    /// <summary>The new one comes as a change.</summary>
    void bountyRefreshHandler(S_BOUNTY_REFRESH message) => succeeded(message, message.Result);

    void bountyCollectHandler(S_BOUNTY_COLLECT message)
    {
        // The quest id tells which reward to show, so a success without it stays silent.
        if (succeeded(message, message.Result) && message.HasQuestId) sys.dispatch(GetItemNotification.FLASH_BOUNTY, message.QuestId);
    }
}
