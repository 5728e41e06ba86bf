/*
 * Holds one festival's points, key, timers, rewards, quests and battles. The constructor fills it
 * from the full message, joining table rows with the sent state; later S_UPDATE messages change
 * only the parts they carry. Both go through the same private helpers, which push points and times
 * down into the reward and quest objects. The helpers read pointToday and walk the reward and
 * quest collections, so the constructor has to set those first. A battle is made on the first
 * message about it and updated in place afterwards.
 */
using commdef;
using dbc;
using pb_festival;

namespace runtime.festival;

/// <summary>An event of a season, with points, quests and battles of its own.</summary>
public sealed class FestivalVO
{
    public int id;
    public int day;
    public int pointAccumulated, pointToday, pointUsed;
    /// <summary>The day whose reward can be earned now.</summary>
    public int pointProgressDay;
    /// <summary>Some battles cost one.</summary>
    public int key;
    public FestivalTemplate template;
    public readonly OrderedDictionary<int, FestivalBattleVO> battles = [];
    public readonly Dictionary<int, FestivalQuestVO> quests;
    /// <summary>For the points of a day.</summary>
    public readonly Dictionary<int, FestivalDailyRewardVO> dailyRewards;
    /// <summary>One for each day of the festival.</summary>
    public readonly Dictionary<int, FestivalProgressRewardVO> progressRewards = [];
    /// <summary>Until the festival, the time for its rewards and its day end.</summary>
    public Countdown endTime, rewardTime, dayEndTime;
    /// <summary>The midnight from which quests that open later are counted.</summary>
    public long exactUTC;

    public int pointRemain => pointAccumulated - pointUsed;

    public FestivalVO(FestivalInfo message)
    {
        id = message.Id;
        day = message.Day;
        key = message.Key;
        template = DBC.festivals[message.Id];
        pointAccumulated = message.PointGainAccumulate;
        // Has to be set before updateDaily and updateProgress run, as both copy it into the
        // rewards.
        pointToday = message.PointGainToday;
        pointUsed = message.PointUsed;
        endTime = Runtime.time.until(message.EndUtc);
        rewardTime = Runtime.time.until(message.RewardUtc);
        dayEndTime = Runtime.time.until(message.DayEndUtc);

        dailyRewards = DBC.festivalPointDailyRewards.Values.Where(row => row.festivalId == id)
            .ToDictionary(static row => row.id, static row => new FestivalDailyRewardVO(row.id));
        updateDaily(message.PointRewardDaily);
        // updateProgress walks these entries, so they are made before it; a festival without rows
        // gets none.
        foreach (var row in DBC.festivalPointProgressRewards.GetValueOrDefault(id) ?? []) progressRewards[row.day] = new(row);
        updateProgress(message.PointRewardProgress);

        foreach (var battle in message.LinearBattleList) update(battle, battle.Id, static (held, sent) => held.update(sent));
        if (message.HasSurvivalBattle) update(message.SurvivalBattle, message.SurvivalBattle.Id, static (held, sent) => held.update(sent));
        if (message.HasTagteamBattle) update(message.TagteamBattle, message.TagteamBattle.Id, static (held, sent) => held.update(sent));

        // updateExactTime walks the quests, so they have to exist before it runs. A quest that the
        // message leaves out starts with no progress.
        quests = DBC.festivalQuests.Values.Where(row => row.festivalId == id).ToDictionary(static row => row.id, static row => new FestivalQuestVO(row));
        updateExactTime(message.ExactUtc);
        // A quest id without a row for this festival is skipped.
        foreach (var quest in message.QuestList) getQuest(quest.Id)?.update(quest);
    }

    /// <summary>Whatever the message carries replaces what was known.</summary>
    public void update(S_UPDATE message)
    {
        if (message.HasKey) key = message.Key;
        if (message.HasPointUsed) pointUsed = message.PointUsed;
        if (message.HasPointGainAccumulate) pointAccumulated = message.PointGainAccumulate;
        // Runs before the reward parts, so that they copy the new points and not the old ones.
        if (message.HasPointGainToday) updateToday(message.PointGainToday);
        if (message.HasPointRewardDaily) updateDaily(message.PointRewardDaily);
        if (message.HasPointRewardProgress) updateProgress(message.PointRewardProgress);
        if (message.HasDay) day = message.Day;
        if (message.HasDayEndUtc) dayEndTime = Runtime.time.until(message.DayEndUtc);
        if (message.HasEndUtc) endTime = Runtime.time.until(message.EndUtc);
        if (message.HasRewardUtc) rewardTime = Runtime.time.until(message.RewardUtc);
        if (message.HasExactUtc) updateExactTime(message.ExactUtc);
        if (message.HasLinearBattle) update(message.LinearBattle, message.LinearBattle.Id, static (held, sent) => held.update(sent));
        if (message.HasSurvivalBattle) update(message.SurvivalBattle, message.SurvivalBattle.Id, static (held, sent) => held.update(sent));
        if (message.HasTagteamBattle) update(message.TagteamBattle, message.TagteamBattle.Id, static (held, sent) => held.update(sent));
        if (message.HasQuest) getQuest(message.Quest.Id)?.update(message.Quest);
    }

    void updateToday(int point)
    {
        pointToday = point;
        foreach (var reward in dailyRewards.Values) reward.update(point);
        // Of the progress rewards only the current one follows today's points; past ones stay full
        // and later ones stay at 0.
        if (getTodayProgressReward() is { } today) today.curValue = point;
    }

    void updateDaily(PointRewardDaily message)
    {
        foreach (var reward in dailyRewards.Values)
        {
            reward.update(pointToday);
            reward.isCollected = message.CollectedList.Contains(reward.id);
        }
    }

    void updateProgress(PointRewardProgress message)
    {
        pointProgressDay = message.Day;
        // With day 3 sent and 40 points today, day 2 shows its full points as collected, day 3
        // shows 40 and day 4 shows 0.
        foreach (var reward in progressRewards.Values) reward.update(message.Day, message.TodayCollected, pointToday);
    }

    void updateExactTime(long utc)
    {
        exactUTC = utc;
        // The difference turns negative after that midnight and shortens the wait: one hour past
        // it, a quest with a delay of 2 hours has one hour left.
        foreach (var quest in quests.Values) quest.updateExactTime(utc - Runtime.time.utc);
    }

    /// <summary>A battle that the tables don't know is left out.</summary>
    void update<M>(M message, int battleId, Action<FestivalBattleVO, M> update) where M : notnull
    {
        // A known battle keeps its object and only its record changes. Inside this method, update
        // means the delegate parameter, which hides the methods of that name.
        if (getBattle(battleId) is { } held) update(held, message);
        else if (Received.read([message], create) is [var battle]) addBattle(battle);

        FestivalBattleVO create(M first)
        {
            var battle = new FestivalBattleVO(id, battleId);
            update(battle, first);
            return battle;
        }
    }

    public FestivalBattleVO? getBattle(int battleId) => battles.GetValueOrDefault(battleId);
    public FestivalQuestVO? getQuest(int questId) => quests.GetValueOrDefault(questId);

    /// <summary>There is one survival and one tag-team battle at most.</summary>
    public void addBattle(FestivalBattleVO battle)
    {
        // A new survival or tag-team battle pushes out the old one even if their ids differ; other
        // battles are replaced only by the same id.
        if (battle.template.type is FESTIVAL_BATTLE_TYPE.FBT_SURVIVAL or FESTIVAL_BATTLE_TYPE.FBT_TAGTEAM) removeBattleByType(battle.template.type);
        battles[battle.id] = battle;
    }

    public void removeBattleByType(FESTIVAL_BATTLE_TYPE type)
    {
        // The matches are copied to an array first, because removing from the dictionary while
        // walking it would throw.
        foreach (var battle in battles.Values.Where(battle => battle.template.type == type).ToArray()) battles.Remove(battle.id);
    }

    /// <summary>
    /// Null if no reward row has the day that the server sent.
    /// </summary>
    public FestivalProgressRewardVO? getTodayProgressReward() => progressRewards.Values.FirstOrDefault(static reward => reward.isCurrent);

    /// <summary>
    /// Past progress rewards are marked as collected and so don't count here. A complete quest
    /// counts only once its openTime has run out.
    /// </summary>
    public bool hasReward() =>
        dailyRewards.Values.Any(static reward => reward.isComplete && !reward.isCollected)
        || progressRewards.Values.Any(static reward => reward.isComplete && !reward.isCollected)
        || quests.Values.Any(static quest => quest.isComplete && !quest.isCollected && quest.openTime.expired);
}
