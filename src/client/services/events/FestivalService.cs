/*
 * Keeps the festivals in Runtime.festival and tells listeners what has changed. S_INIT replaces
 * the whole set and must come first, since S_START and S_UPDATE use it without a check. S_START
 * then puts in one festival, and S_UPDATE changes one in place. The public methods only send
 * requests; the answers to them announce rewards and leave the festival data alone. The battle
 * messages are registered here too, next to the rest.
 */
using op;
using pb_festival;
using runtime.festival;

namespace module.service;

/// <summary>Festivals, which may run side by side. All that changes comes as updates; the answers only tell what was won.</summary>
public sealed partial class FestivalService : ModeService
{
    public override void start()
    {
        // A message type is heard only once it is registered here, the battle ones included.
        recv<S_INIT>(initHandler);
        recv<S_START>(startHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_QUEST_COLLECT>(questCollectHandler);
        recv<S_POINT_DAILY_REWARD_COLLECT>(pointDailyRewardHandler);
        recv<S_POINT_PROGRESS_REWARD_COLLECT>(pointProgressRewardHandler);
        recv<S_SURVIVAL_REWARD_COLLECT>(survivalRewardHandler);
        recv<S_TAGTEAM_REWARD_COLLECT>(tagteamRewardHandler);
        recv<S_START_BATTLE>(battleStartHandler);
        recv<S_ENTER_BATTLE>(battleEnterHandler);
        recv<S_BATTLE_RESULT>(battleResultHandler);
        recv<S_ENTER_REPLAY>(replayHandler);
        recv<S_REPLAY_RESULT>(replayResultHandler);
    }

    public void getQuestReward(int questId) => send(OPCODE.FESTIVAL_C_QUEST_COLLECT, C_QUEST_COLLECT.CreateBuilder().SetId(questId).Build());
    public void getDaily(int id) => send(OPCODE.FESTIVAL_C_POINT_DAILY_REWARD_COLLECT, C_POINT_DAILY_REWARD_COLLECT.CreateBuilder().SetId(id).Build());
    public void getProgress(int festivalId) =>
        send(OPCODE.FESTIVAL_C_POINT_PROGRESS_REWARD_COLLECT, C_POINT_PROGRESS_REWARD_COLLECT.CreateBuilder().SetFestivalId(festivalId).Build());
    public void getSurvivalReward(int battleId) =>
        send(OPCODE.FESTIVAL_C_SURVIVAL_REWARD_COLLECT, C_SURVIVAL_REWARD_COLLECT.CreateBuilder().SetBattleId(battleId).Build());
    public void getTagteamReward(int battleId, int stage) =>
        send(OPCODE.FESTIVAL_C_TAGTEAM_REWARD_COLLECT, C_TAGTEAM_REWARD_COLLECT.CreateBuilder().SetBattleId(battleId).SetStage(stage).Build());

    static void initHandler(S_INIT message)
    {
        // The set is filled before it is published, so nobody sees half of it. If an id comes
        // twice, the later festival stays. Nothing is dispatched.
        var all = new Data();
        foreach (var festival in Received.read(message.FestivalList, static sent => new FestivalVO(sent))) all.festivals[festival.id] = festival;
        Runtime.festival = all;
    }

    static void startHandler(S_START message)
    {
        if (Received.part(message.Festival, static sent => new FestivalVO(sent)) is not { } festival) return;
        // A festival with the same id is replaced by a new object, so a reference kept from before
        // no longer follows the updates.
        Runtime.festival.festivals[festival.id] = festival;
        // Somebody may still be looking at the one before.
        foreach (string part in (string[])[FestivalNotification.POINT_UPDATE, FestivalNotification.QUEST_UPDATE, FestivalNotification.UPDATE_BATTLE,
            FestivalNotification.UPDATE, FestivalNotification.CHANGE]) sys.dispatch(part);
    }

    /// <summary>Each part has listeners of its own; by the time they hear of one, all of it is known.</summary>
    static void updateHandler(S_UPDATE message)
    {
        // An update for a festival that is not in the set is dropped without a notification.
        if (Runtime.festival.getFestival(message.Id) is not { } festival) return;
        festival.update(message);
        tell(FestivalNotification.POINT_UPDATE, message.HasPointGainToday, message.HasPointRewardDaily, message.HasPointRewardProgress);
        // CHANGE can go out twice for one message: here for the times and again below for the
        // tagteam battle.
        tell(FestivalNotification.CHANGE, message.HasEndUtc || message.HasRewardUtc);
        tell(FestivalNotification.QUEST_UPDATE, message.HasExactUtc);
        tell(FestivalNotification.UPDATE_BATTLE, message.HasLinearBattle, message.HasSurvivalBattle, message.HasTagteamBattle);
        tell(FestivalNotification.CHANGE, message.HasTagteamBattle);
        tell(FestivalNotification.QUEST_UPDATE, message.HasQuest);
        // Goes out for every update of a known festival, even if none of the parts above came.
        sys.dispatch(FestivalNotification.UPDATE);
    }

    /// <summary>
    /// Dispatches once for each true flag, not once for the group: true, false, true gives two
    /// notifications. Listeners must bear being called again with nothing new.
    /// </summary>
    static void tell(string notification, params ReadOnlySpan<bool> parts)
    {
        foreach (bool came in parts)
            if (came) sys.dispatch(notification);
    }

    static void questCollectHandler(S_QUEST_COLLECT answer)
    {
        if (!succeeded(answer, answer.Result)) return;
        // The quest view is refreshed before the reward is announced; the reward's content is
        // looked up by the id that the answer repeats.
        sys.dispatch(FestivalNotification.QUEST_UPDATE);
        sys.dispatch(GetItemNotification.FESTIVAL_QUEST, answer.Id);
    }

    static void pointDailyRewardHandler(S_POINT_DAILY_REWARD_COLLECT answer)
    {
        if (!succeeded(answer, answer.Result)) return;
        sys.dispatch(FestivalNotification.QUEST_UPDATE);
        sys.dispatch(GetItemNotification.FESTIVAL_POINT_DAILY, answer.Id);
    }

    static void pointProgressRewardHandler(S_POINT_PROGRESS_REWARD_COLLECT answer)
    {
        if (!succeeded(answer, answer.Result)) return;
        // With an id, the festival must still be known, or the method ends without any
        // notification. Without an id, only the quest view is refreshed.
        if (answer.HasFestivalId)
        {
            if (Runtime.festival.getFestival(answer.FestivalId) is not { } festival) return;
            // The day is the one held by the festival here, not one from the answer, so it is only
            // as fresh as the last update.
            sys.dispatch(GetItemNotification.FESTIVAL_POINT_PROGRESS, festival.id, festival.pointProgressDay);
        }
        sys.dispatch(FestivalNotification.QUEST_UPDATE);
    }

    static void survivalRewardHandler(S_SURVIVAL_REWARD_COLLECT answer)
    {
        // Both fields are needed to show the reward; a success that lacks one of them passes
        // silently.
        if (succeeded(answer, answer.Result) && answer is { HasBattleId: true, HasRewardNum: true })
            sys.dispatch(GetItemNotification.FESTIVAL_SURVIVAL, answer.BattleId, answer.RewardNum);
    }

    /// <summary>What is in the chest comes by itself.</summary>
    static void tagteamRewardHandler(S_TAGTEAM_REWARD_COLLECT answer) => succeeded(answer, answer.Result);
}
