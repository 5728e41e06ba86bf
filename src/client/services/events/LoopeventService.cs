/*
 * Mirrors the server's event in Runtime.loopevent, and the expired one in
 * Runtime.loopevent_expired. S_INIT and S_OPEN replace both, and S_UPDATE then changes the running
 * one in place. Both of the former check the type against the tables, set type and school, prepare
 * the state of the game and create the quests, in that order, since the later steps read the type
 * and the school. A reward is only asked for here: its answer raises notifications, while the
 * quest's own state arrives with the quest lists.
 */
using commdef;
using op;
using pb_loopevent;
using runtime.loopevent;

namespace module.service;

/// <summary>The event of the fair: one runs at a time, and what was made in the last one may still be taken.</summary>
public sealed partial class LoopeventService : ServiceBase
{
    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_OPEN>(openHandler);
        recv<S_GET_QUEST_REWARD>(getQuestRewardHandler);
        listenToWorkshops();
        listenToChance();
    }

    public void getQuestReward(int id) => send(OPCODE.LOOPEVENT_C_GET_QUEST_REWARD, C_GET_QUEST_REWARD.CreateBuilder().SetId(id).Build());

    void initHandler(S_INIT message)
    {
        var info = message.Info;
        // A new object is stored even when no event runs, so that nothing of an earlier one
        // remains. The type is checked only if there is an event, which keeps the warning for
        // types that are really missing. An unknown type counts as no event, because the lookups
        // below index DBC.loopevents directly and would throw.
        var state = Runtime.loopevent = new() { hasEvent = message.HasInfo && isKnown(info.Type) };
        if (state.hasEvent)
        {
            state.type = info.Type;
            state.duration = Runtime.time.until(info.ExpireTime);
            state.activepointUsed = info.UsedActivepoint;
            state.activepointToday = info.TodayActivepoint;
            state.activepointAccumulate = info.AccumulateActivepoint;
            // Only these three games have a school.
            state.themeSchool = DBC.loopevents[info.Type].game switch
            {
                LOOPEVENT_TYPE.LET_CUSTOM_RUNE => info.RuneCustom.ThemeSchool,
                LOOPEVENT_TYPE.LET_POWERUP_RUNE => info.RunePowerup.ThemeSchool,
                LOOPEVENT_TYPE.LET_CUSTOM_MONSTER => info.MonsterCustom.ThemeSchool,
                _ => SCHOOL.SCH_ALONE
            };
            prepareGame(state, info);
            createQuests(state.themeSchool);
            // This must follow createQuests, as updateQuest passes over ids that have no quest
            // yet. Quests that were already complete are not announced again, hence notify is
            // false.
            updateQuest(message.QuestList, notify: false);
        }
        Runtime.loopevent_expired = message.HasExpiredInfo ? createExpired(message.ExpiredInfo) : null;
    }

    /// <summary>The tables of an older client may lack the newest event.</summary>
    static bool isKnown(LOOPEVENT_TYPE type)
    {
        if (DBC.loopevents.ContainsKey(type)) return true;
        Log.printWarning($"The server has begun {type}, which is in no table.");
        return false;
    }

    static void prepareGame(Data state, EventInfo info)
    {
        // The row's game decides, not the event's type, although both are a LOOPEVENT_TYPE. The
        // type must be in the table already. A game without a case leaves all of these states
        // unset.
        switch (DBC.loopevents[state.type].game)
        {
            case LOOPEVENT_TYPE.LET_CUSTOM_RUNE: state.runecustom = initRuneCustom(info.RuneCustom, state.themeSchool, state.type); break;
            case LOOPEVENT_TYPE.LET_POWERUP_RUNE: state.runepowerup = initRunePowerup(info.RunePowerup, state.themeSchool, state.type); break;
            case LOOPEVENT_TYPE.LET_CUSTOM_MONSTER: state.monstercustom = initMonsterCustom(info.MonsterCustom, state.themeSchool, state.type); break;
            case LOOPEVENT_TYPE.LET_PRIZE_WHEEL: state.prizewheel = initPrizeWheel(info.PrizeWheel); break;
            case LOOPEVENT_TYPE.LET_FRUIT_MACHINE: state.fruitmachine = initFruitMachine(info.FruitMachine); break;
            case LOOPEVENT_TYPE.LET_CARD_MATCHING: state.cardmatching = initCardMatching(info.CardMatching); break;
        }
    }

    /// <summary>
    /// An event that has just opened brings only its type, times and school. The game therefore
    /// starts from an empty EventInfo, the points keep their initial values, and no quest has
    /// progress to apply. The notification goes out last, when both the new and the expired event
    /// are in place.
    /// </summary>
    void openHandler(S_OPEN message)
    {
        var state = Runtime.loopevent = new() { hasEvent = isKnown(message.Type) };
        if (state.hasEvent)
        {
            state.type = message.Type;
            state.duration = Runtime.time.until(message.ExpireTime);
            state.themeSchool = message.ThemeSchool;
            prepareGame(state, EventInfo.DefaultInstance);
            createQuests(state.themeSchool);
        }
        Runtime.loopevent_expired = message.HasExpiredEvent ? createExpired(message.ExpiredEvent) : null;
        sys.dispatch(LoopeventNotification.EVENT_CHANGED);
    }

    /// <summary>
    /// A field that was not sent keeps its old value. The points are stored before updateQuest, so
    /// whoever hears of a completed quest already sees them; the general UPDATE follows at the end.
    /// </summary>
    void updateHandler(S_UPDATE message)
    {
        var state = Runtime.loopevent;
        if (message.HasUsedActivepoint) state.activepointUsed = message.UsedActivepoint;
        if (message.HasTodayActivepoint) state.activepointToday = message.TodayActivepoint;
        if (message.HasAccumulateActivepoint) state.activepointAccumulate = message.AccumulateActivepoint;
        updateQuest(message.QuestList, notify: true);
        sys.dispatch(LoopeventNotification.UPDATE);
    }

    /// <summary>They are shown in the order of the event's row.</summary>
    static void createQuests(SCHOOL themeSchool)
    {
        var quests = Runtime.loopevent.quests;
        quests.Clear();
        // The index is the count before the quest is added, so ids that are 0 or have no row leave
        // no gap: from 7, 0, 9 the quest 7 gets index 0 and 9 gets index 1.
        foreach (int id in DBC.loopevents[Runtime.loopevent.type].quests)
            if (id != 0 && DBC.loopeventQuests.TryGetValue(id, out var row)) quests[id] = new(row, themeSchool) { index = quests.Count };
    }

    static void updateQuest(IReadOnlyList<QuestData> sent, bool notify)
    {
        foreach (var change in sent)
        {
            // Those of the last event may come late.
            if (!Runtime.loopevent.quests.TryGetValue(change.QuestId, out var quest)) continue;
            // The state is read before and after the assignment, so that only a change of it is
            // announced and mere progress stays silent.
            bool before = quest.completed;
            (quest.getted, quest.curValue) = (change.IsCollected, change.CurrentValue);
            if (notify && quest.completed != before) sys.dispatch(LoopeventNotification.NOTIFY_COMPELTE, quest);
        }
    }

    /// <summary>The quest itself has changed before.</summary>
    void getQuestRewardHandler(S_GET_QUEST_REWARD message)
    {
        if (!succeeded(message, message.Result)) return;
        sys.dispatch(LoopeventNotification.QUEST_UPDATE, message.Id);
        sys.dispatch(GetItemNotification.EVENT_QUEST, message.Id);
    }

    /// <summary>
    /// Returns null for a type that the tables lack, which is the same as having nothing to claim.
    /// The duration runs to the claim time, not to the end of the event. Games other than the three
    /// below keep only type and duration.
    /// </summary>
    static ExpiredData? createExpired(ExpiredEventInfo info)
    {
        if (!isKnown(info.Type)) return null;
        var state = new ExpiredData { type = info.Type, duration = Runtime.time.until(info.ClaimTime) };
        switch (DBC.loopevents[info.Type].game)
        {
            // The school is stored in the state and handed to the game's state in one step.
            case LOOPEVENT_TYPE.LET_CUSTOM_RUNE: state.runecustom = initRuneCustom(info.RuneCustom, state.themeSchool = info.RuneCustom.ThemeSchool, info.Type); break;
            case LOOPEVENT_TYPE.LET_POWERUP_RUNE: state.runepowerup = initRunePowerup(info.RunePowerup, state.themeSchool = info.RunePowerup.ThemeSchool, info.Type); break;
            case LOOPEVENT_TYPE.LET_CUSTOM_MONSTER: state.monstercustom = initMonsterCustom(info.MonsterCustom, state.themeSchool = info.MonsterCustom.ThemeSchool, info.Type); break;
        }
        return state;
    }
}
