/*
 * Hands out festival rewards on request. Each handler finds the running festival, reads the
 * player's record, refuses with a code of its own message if the reward is unknown, taken or not
 * yet earned, then marks it as collected, gives it and answers. Marking comes before giving
 * throughout. What counts as open after a new day or after the end is decided in FestivalDays,
 * which changes the same marks that are tested here.
 */
using pb_festival;
using server.game;
using Daily = pb_festival.S_POINT_DAILY_REWARD_COLLECT.Types.ERROR_CODE;
using Progress = pb_festival.S_POINT_PROGRESS_REWARD_COLLECT.Types.ERROR_CODE;
using Quest = pb_festival.S_QUEST_COLLECT.Types.ERROR_CODE;
using Survival = pb_festival.S_SURVIVAL_REWARD_COLLECT.Types.ERROR_CODE;
using Tagteam = pb_festival.S_TAGTEAM_REWARD_COLLECT.Types.ERROR_CODE;

namespace server.modules.events;

/// <summary>What quests, points, waves and stages of a festival bring.</summary>
static class FestivalRewards
{
    public static void register(Router router)
    {
        router.on<C_QUEST_COLLECT>(collectQuest);
        router.on<C_POINT_DAILY_REWARD_COLLECT>(collectDaily);
        router.on<C_POINT_PROGRESS_REWARD_COLLECT>(collectProgress);
        router.on<C_SURVIVAL_REWARD_COLLECT>(collectWaves);
        router.on<C_TAGTEAM_REWARD_COLLECT>(collectStage);
    }

    static T answer<T>(Player player, T answer)
    {
        // Called after the record has changed, so the client is told the new state along with the
        // answer.
        Festivals.tell(player);
        return answer;
    }

    static S_QUEST_COLLECT collectQuest(Player player, C_QUEST_COLLECT request)
    {
        if (!DBC.festivalQuests.TryGetValue(request.Id, out var row) || Festivals.dateOf(row.festivalId) is not { } date) throw new Refused(Quest.INVALID_ID);
        var info = Festivals.of(player, date);
        // The place found here is used again in the change below, so the list of quests must keep
        // its order. It does, because quests are replaced in place and never removed.
        int place = info.QuestList.ToList().FindIndex(quest => quest.Id == row.id);
        if (place < 0) throw new Refused(Quest.INVALID_ID);
        if (info.GetQuest(place).IsCollected) throw new Refused(Quest.ALREADY_COLLECTED);
        if (info.GetQuest(place).CurValue < row.conditionCount) throw new Refused(Quest.NOT_COMPLETE);
        // Such a quest opens a number of hours after the festival began, even if it was fulfilled
        // sooner. With a delay of 24 it is refused until a full 24 hours have gone by.
        if (row.collectType == commdef.FESTIVAL_QUEST_COLLECT_TYPE.FQCT_AFTER_FESTIVAL_MIDNIGHT && Now.seconds < info.ExactUtc + row.collectDelayHour * timeutil.HOUR_SECOND)
            throw new Refused(Quest.WRONG_TIME);
        Festivals.change(player, info.Id, state => state.SetQuest(place, state.GetQuest(place).ToBuilder().SetIsCollected(true)));
        Festivals.give(player, info.Id, row.rewards);
        return answer(player, S_QUEST_COLLECT.CreateBuilder().SetId(row.id).Build());
    }

    static S_POINT_DAILY_REWARD_COLLECT collectDaily(Player player, C_POINT_DAILY_REWARD_COLLECT request)
    {
        if (!DBC.festivalPointDailyRewards.TryGetValue(request.Id, out var row) || Festivals.dateOf(row.festivalId) is not { } date) throw new Refused(Daily.INVALID_ID);
        var info = Festivals.of(player, date);
        if (info.PointRewardDaily.CollectedList.Contains(row.id)) throw new Refused(Daily.ALREADY_COLLECTED);
        // Measured by the points of today, not by the total. The list of collected ids is emptied
        // each new day, so a row can be taken once a day.
        if (info.PointGainToday < row.requirePoint) throw new Refused(Daily.NOT_COMPLETE);
        Festivals.change(player, info.Id, state => state.SetPointRewardDaily(state.PointRewardDaily.ToBuilder().AddCollected(row.id)));
        Festivals.give(player, info.Id, row.reward);
        return answer(player, S_POINT_DAILY_REWARD_COLLECT.CreateBuilder().SetId(row.id).Build());
    }

    /// <summary>The client shows the reward of the day that it knows, so the next one comes only with the next morning.</summary>
    static S_POINT_PROGRESS_REWARD_COLLECT collectProgress(Player player, C_POINT_PROGRESS_REWARD_COLLECT request)
    {
        if (Festivals.dateOf(request.FestivalId) is not { } date || !DBC.festivalPointProgressRewards.TryGetValue(request.FestivalId, out var rows))
            throw new Refused(Progress.INVALID_ID);
        var info = Festivals.of(player, date);
        if (info.PointRewardProgress.TodayCollected) throw new Refused(Progress.TODAY_COLLECTED);
        // The days in the rows are steps of progress, not days of the calendar. When the step has
        // moved past the last row, there is nothing left to earn.
        if (rows.Find(row => row.day == info.PointRewardProgress.Day) is not { } today) throw new Refused(Progress.PROGRESS_ALL_COMPLETE);
        if (info.PointGainToday < today.requirePoint) throw new Refused(Progress.TODAY_NOT_COMPLETE);
        // The step itself stays until beginDay moves it, so a second request on the same day meets
        // TODAY_COLLECTED.
        Festivals.change(player, info.Id, static state => state.SetPointRewardProgress(state.PointRewardProgress.ToBuilder().SetTodayCollected(true)));
        Festivals.give(player, info.Id, today.reward);
        return answer(player, S_POINT_PROGRESS_REWARD_COLLECT.CreateBuilder().SetFestivalId(info.Id).SetRewardDay(today.day).Build());
    }

    static S_SURVIVAL_REWARD_COLLECT collectWaves(Player player, C_SURVIVAL_REWARD_COLLECT request)
    {
        // The id must be that of the stand in this record, since a festival has other battles
        // whose ids lead to the same date.
        if (Festivals.dateOfBattle(request.BattleId) is not { } date || Festivals.of(player, date) is not { HasSurvivalBattle: true } info
            || info.SurvivalBattle.Id != request.BattleId) throw new Refused(Survival.INVALID_BATTLE_ID);
        // The client does not choose: the first waiting reward is the next one due. It is read
        // before the change, which moves the count on by 1, so several waiting rewards take
        // several requests.
        if (FestivalDays.wavesToCollect(info).FirstOrDefault() is not { } next) throw new Refused(Survival.NOT_ENOUGH_WAVE);
        Festivals.change(player, info.Id, static state => state.SetSurvivalBattle(FestivalDays.collect(state.SurvivalBattle, 1)));
        Festivals.give(player, info.Id, next.reward);
        return answer(player, S_SURVIVAL_REWARD_COLLECT.CreateBuilder().SetBattleId(request.BattleId).SetRewardNum(next.number).Build());
    }

    static S_TAGTEAM_REWARD_COLLECT collectStage(Player player, C_TAGTEAM_REWARD_COLLECT request)
    {
        if (Festivals.dateOfBattle(request.BattleId) is not { } date || Festivals.of(player, date) is not { HasTagteamBattle: true } info
            || info.TagteamBattle.Id != request.BattleId) throw new Refused(Tagteam.INVALID_BATTLE_ID);
        // Once the festival has ended, close has put the open stages in this list, so a late
        // request for one of them is answered as already collected.
        if (info.TagteamBattle.CollctedStageList.Contains(request.Stage)) throw new Refused(Tagteam.ALREADY_COLLECTED);
        // The stage comes from the client and serves as a key below. With 4 stages cleared today,
        // 1 to 4 pass.
        if (request.Stage < 1 || request.Stage > info.TagteamBattle.ClearStage) throw new Refused(Tagteam.NO_STAGE_CLEAR);
        Festivals.change(player, info.Id, state => state.SetTagteamBattle(state.TagteamBattle.ToBuilder().AddCollctedStage(request.Stage)));
        // Stages have a reward type of their own, looked up by battle and stage.
        Festivals.give(player, DBC.festivalTagteamRewards[request.BattleId][request.Stage]);
        return answer(player, S_TAGTEAM_REWARD_COLLECT.DefaultInstance);
    }
}
