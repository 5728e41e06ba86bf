/*
 * Works out the festival record of a player for the present moment from the kept one, the dates
 * and his level. at() is the way in: it starts a new record if the kept one belongs to another
 * run, catches up on the days that passed, closes the battles after the end and raises the level
 * quests. The private helpers list what is earned but not yet taken, and close, beginDay and lost
 * share them, so that they agree on what is still open. Records are immutable messages, and each
 * step returns a new one or the one it was given.
 */
using commdef;
using pb_festival;
using server.game;
using FestivalReward = dbc.FestivalReward;
using FestivalSurvivalLoopReward = dbc.FestivalSurvivalLoopReward;
using FestivalTagteamReward = dbc.FestivalTagteamReward;

namespace server.modules.events;

/// <summary>What a festival makes of a player's record as time goes by. It changes nothing, so that a login can look at days which nobody has written down yet.</summary>
static class FestivalDays
{
    const int keysADay = 2;

    public static FestivalInfo at(FestivalInfo? kept, FestivalDate date, int level)
    {
        // The end of the rewards identifies a run of the festival. With no record kept the
        // comparison is false too, and a new one begins.
        var info = kept?.RewardUtc == date.rewards ? kept : begin(date);
        // A new record has the beginning of the festival as its DayEndUtc, so it passes through
        // beginDay at once and gets its first keys there.
        if (info.DayEndUtc < Now.tomorrow) info = beginDay(info, date);
        if (Now.seconds >= date.end) info = close(info);
        // These quests hold the level itself, not a count, so the value is set to the level and
        // never lowered. If none has to grow, the record goes back as it is.
        var reached = info.QuestList.Index().Where(quest => DBC.festivalQuests[quest.Item.Id] is { conditionType: FESTIVAL_QUEST_CONDITION.FQC_PLAYER_LEVEL_REACH_N } && quest.Item.CurValue < level).ToList();
        if (reached.Count == 0) return info;
        var grown = info.ToBuilder();
        foreach (var (place, quest) in reached) grown.SetQuest(place, quest.ToBuilder().SetCurValue(level));
        return grown.Build();
    }

    /// <summary>Clients can enter only battles that they know, so all are listed.</summary>
    static FestivalInfo begin(FestivalDate date)
    {
        var info = FestivalInfo.CreateBuilder().SetId(date.row.id).SetKey(0).SetPointUsed(0).SetPointGainAccumulate(0).SetPointGainToday(0).SetDay(0)
            .SetPointRewardDaily(PointRewardDaily.DefaultInstance).SetPointRewardProgress(PointRewardProgress.CreateBuilder().SetDay(1).SetTodayCollected(false))
            .SetDayEndUtc(date.begin).SetExactUtc(date.begin).SetEndUtc(date.end).SetRewardUtc(date.rewards)
            .AddRangeQuest(DBC.festivalQuests.Values.Where(quest => quest.festivalId == date.row.id)
                .Select(static quest => FestivalQuest.CreateBuilder().SetId(quest.id).SetCurValue(0).SetIsCollected(false).Build()))
            .AddRangeLinearBattle(date.row.getLinearBattles().Select(static id => FestivalLinearBattle.CreateBuilder().SetId(id).SetIsClear(false).Build()));
        // A festival whose other battle has no row, or is of another type, gets neither message.
        // Later steps therefore ask HasSurvivalBattle and HasTagteamBattle first.
        int other = date.row.otherBattle;
        switch (DBC.festivalBattles.GetValueOrDefault(other)?.type)
        {
            case FESTIVAL_BATTLE_TYPE.FBT_SURVIVAL: info.SetSurvivalBattle(FestivalSurvivalBattle.CreateBuilder().SetId(other).SetAccumulateWave(0).SetRewardRound(0).SetRewardCollectedTimes(0)); break;
            case FESTIVAL_BATTLE_TYPE.FBT_TAGTEAM: info.SetTagteamBattle(FestivalTagteamBattle.CreateBuilder().SetId(other)); break;
        }
        return info.Build();
    }

    /// <summary>The reward of a day moves on only when it was earned, so who stays away loses none.</summary>
    static FestivalInfo beginDay(FestivalInfo before, FestivalDate date)
    {
        // DayEndUtc is the midnight at which the recorded day ended, so it already lies in the
        // next day. If it falls on day 10 and today is day 12, then 12 - 10 + 1 = 3 days have
        // passed.
        int passed = Now.day - Now.dayOf(before.DayEndUtc) + 1;
        // Keys grow up to keyMax, but a player who holds more keeps them. With 1 key, 3 days and a
        // keyMax of 5, min(5, 1 + 6) gives 5; with 8 keys it stays at 8.
        var info = before.ToBuilder().SetKey(Math.Max(before.Key, Math.Min(date.row.keyMax, before.Key + passed * keysADay))).SetDay(before.Day + passed).SetDayEndUtc(Now.tomorrow)
            .SetPointGainToday(0).SetPointRewardDaily(PointRewardDaily.DefaultInstance);
        // Asks the old record, since the points of the day are already zero in the new one. A
        // reward that was earned but not taken moves on as well, and lost() reports it.
        if (before.PointRewardProgress.TodayCollected || rewardOfDay(before) != null)
            info.SetPointRewardProgress(PointRewardProgress.CreateBuilder().SetDay(before.PointRewardProgress.Day + 1).SetTodayCollected(false));
        // The ladder starts afresh each day, with no stage cleared and none collected. The stand
        // below keeps its total of waves and its place among the rewards.
        if (before.HasTagteamBattle) info.SetTagteamBattle(FestivalTagteamBattle.CreateBuilder().SetId(before.TagteamBattle.Id).SetClearStage(0));
        if (before.HasSurvivalBattle)
            info.SetSurvivalBattle(before.SurvivalBattle.ToBuilder()
                .SetEnemySet(DBC.festivalSurvivalEnemySets.Keys.ElementAt(Now.day % DBC.festivalSurvivalEnemySets.Count)).SetTodayWave(0));
        return info.Build();
    }

    /// <summary>The battles have closed, and nobody can collect there any more.</summary>
    static FestivalInfo close(FestivalInfo before)
    {
        var info = before.ToBuilder();
        // Marking the open stages as collected leaves nothing to take, so closing a record again
        // adds nothing.
        if (before.HasTagteamBattle) info.SetTagteamBattle(before.TagteamBattle.ToBuilder().AddRangeCollctedStage(stagesToCollect(before)));
        if (before.HasSurvivalBattle) info.SetSurvivalBattle(collect(before.SurvivalBattle, wavesToCollect(before).Count()));
        return info.Build();
    }

    /// <summary>
    /// With stage 4 cleared and stages 1 and 3 collected, this gives 2 and 4.
    /// </summary>
    static IEnumerable<int> stagesToCollect(FestivalInfo info) => Enumerable.Range(1, info.TagteamBattle.ClearStage).Except(info.TagteamBattle.CollctedStageList);

    /// <summary>The rewards for waves that wait, in the order in which they are taken. After the last they begin anew.</summary>
    public static IEnumerable<FestivalSurvivalLoopReward> wavesToCollect(FestivalInfo info)
    {
        var battle = info.SurvivalBattle;
        if (DBC.festivalSurvivalLoopRewards.GetValueOrDefault(battle.Id) is not { Count: > 0 } rows) yield break;
        // next counts rewards across all rounds. With rows at waves 5, 10 and 20 and a loop of 20,
        // round 1 with 1 taken gives next = 4, due at wave 20 + 10 = 30. At 45 waves the rewards
        // due at 30, 40 and 45 wait. The walk stops at the first that is not due, so rows must be
        // in rising order of wave.
        for (int next = battle.RewardRound * rows.Count + battle.RewardCollectedTimes; next / rows.Count * DBC.getSurvivalLoopMax(battle.Id) + rows[next % rows.Count].wave <= battle.AccumulateWave; next++)
            yield return rows[next % rows.Count];
    }

    public static FestivalSurvivalBattle collect(FestivalSurvivalBattle battle, int count)
    {
        // With 4 rows, round 1, 3 taken and 2 more, taken is 4 + 3 + 2 = 9, which becomes round 2
        // with 1 taken.
        int rows = DBC.festivalSurvivalLoopRewards[battle.Id].Count, taken = battle.RewardRound * rows + battle.RewardCollectedTimes + count;
        return battle.ToBuilder().SetRewardRound(taken / rows).SetRewardCollectedTimes(taken % rows).Build();
    }

    static IEnumerable<FestivalReward> questsToCollect(FestivalInfo info) => info.QuestList.Where(static quest => !quest.IsCollected)
        .Select(static quest => (quest, row: DBC.festivalQuests[quest.Id])).Where(static one => one.quest.CurValue >= one.row.conditionCount).SelectMany(static one => one.row.rewards);

    static IEnumerable<FestivalReward> pointsToCollect(FestivalInfo info) => DBC.festivalPointDailyRewards.Values
        .Where(row => row.festivalId == info.Id && row.requirePoint <= info.PointGainToday && !info.PointRewardDaily.CollectedList.Contains(row.id)).Select(static row => row.reward);

    /// <summary>Null if it was taken, or is still to be earned.</summary>
    static FestivalReward? rewardOfDay(FestivalInfo info) => info.PointRewardProgress.TodayCollected ? null
        : DBC.festivalPointProgressRewards.GetValueOrDefault(info.Id)?.Find(row => row.day == info.PointRewardProgress.Day && row.requirePoint <= info.PointGainToday)?.reward;

    /// <summary>What a player had earned and can take no more.</summary>
    public static (IEnumerable<FestivalReward> rewards, IEnumerable<FestivalTagteamReward> stages) lost(FestivalInfo kept, FestivalInfo now)
    {
        // Quests and waves last for the whole run, while points, the reward of the day and stages
        // last for one day. Hence the two tests.
        bool isSame = kept.RewardUtc == now.RewardUtc, isToday = isSame && kept.DayEndUtc == now.DayEndUtc;
        // Waves are taken from the front, so those still open are the last ones of the kept list
        // and are skipped: 3 waiting before and 3 now means none lost, while 3 before and 0 after
        // closing means all three.
        return ([
            .. wavesToCollect(kept).SkipLast(isSame ? wavesToCollect(now).Count() : 0).Select(static wave => wave.reward),
            .. isSame ? [] : questsToCollect(kept),
            .. isToday ? [] : pointsToCollect(kept),
            .. !isToday && rewardOfDay(kept) is { } reward ? [reward] : Array.Empty<FestivalReward>(),
        ], stagesToCollect(kept).Except(isToday ? stagesToCollect(now) : []).Select(stage => DBC.festivalTagteamRewards[kept.TagteamBattle.Id][stage]));
    }
}
