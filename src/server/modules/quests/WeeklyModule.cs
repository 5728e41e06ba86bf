using commdef;
using pb_quest;
using protocol;
using server.game;
using WeeklyData = runtime.quest.WeeklyData;
using WeeklyQuestVO = runtime.quest.WeeklyQuestVO;

namespace server.modules.quests;

/// <summary>What a player does in a week, and what he gets for it. Weeks begin on Monday; each day opens more quests.</summary>
sealed class WeeklyModule : IServerModule
{
    public const int pointsForQuest = 3;

    public void register(Router router)
    {
        router.tell<WeeklyQuestData>(tell);
        router.on<C_WEEKLY_GET_REWARD>(takeReward);
        router.on<C_WEEKLY_GET_POINT_REWARD>(takePointReward);
    }

    static Message? tell(int week, WeeklyQuestData? before, WeeklyQuestData? after)
    {
        if (after == null) return null;
        if (before == null) return S_WEEKLY_OPEN.CreateBuilder().SetWeekday(after.Weekday).SetPointRewardId(after.PointRewardId).Build();
        var update = S_WEEKLY_UPDATE.CreateBuilder();
        if (after.Weekday != before.Weekday) update.SetDay(after.Weekday);
        if (after.Point != before.Point) update.SetPoint(after.Point);
        if (!after.Data.Equals(before.Data))
            update.SetAccumulateUpdate(Difference.fill(WeeklyAccumulateUpdate.CreateBuilder(), before.Data, after.Data)
                .AddRangeDungeon(after.Data.DungeonList.Except(before.Data.DungeonList)).AddRangeRift(after.Data.RiftList.Except(before.Data.RiftList))
                .AddRangeAttrgeon(after.Data.AttrgeonList.Except(before.Data.AttrgeonList)));
        return update.Build() is var told && told.Equals(S_WEEKLY_UPDATE.DefaultInstance) ? null : told;
    }

    public void arrive(Player player) => renew(player);
    public void tick(Player player) => renew(player);

    /// <summary>Kept under the number of the week, so that an old one is not taken for this one.</summary>
    public static WeeklyQuestData renew(Player player)
    {
        int week = Now.week, weekday = Now.weekday;
        var weeks = player.all<WeeklyQuestData>();
        var known = weeks.find(week);
        if (known == null)
        {
            foreach (var (old, left) in weeks.ToList())
            {
                weeks.remove(old);
                Prizes.forward(player, notCollected(new(left)));
            }
            int[] rewards = [.. DBC.weeklyPoints.Keys];
            known = WeeklyQuestData.CreateBuilder().SetPointRewardId(rewards[week % rewards.Length]).Build();
        }
        if (!known.HasWeekday || known.Weekday != weekday) weeks.put(week, known = known.ToBuilder().SetWeekday(weekday).Build());
        return known;
    }

    /// <summary>Its quests, and its present if they bring enough points for it.</summary>
    static IEnumerable<object> notCollected(WeeklyData week)
    {
        var done = week.quests.Values.Where(quest => !quest.getted && isDone(week, quest)).ToList();
        foreach (var quest in done) yield return quest.template.reward;
        if (!week.pointRewardGot && DBC.weeklyPoints.GetValueOrDefault(week.pointRewardId) is { } row && week.point + done.Count * pointsForQuest >= row.needPoint)
            yield return row.reward;
    }

    static bool isDone(WeeklyData week, WeeklyQuestVO quest) => week.statistic.get(quest.template.conditionType, quest.template.conditionParam) >= quest.maxValue;

    static void change(Player player, Action<WeeklyQuestData.Builder> change)
    {
        var week = renew(player).ToBuilder();
        change(week);
        player.all<WeeklyQuestData>().put(player.all<WeeklyQuestData>().Single().Key, week.Build());
    }

    /// <summary>For what missions ask for too.</summary>
    public static void count(Player player, MISSION_CONDITION done, int detail, int times)
    {
        if (alike.TryGetValue(done, out var condition)) count(player, condition, detail, times);
    }

    static readonly Dictionary<MISSION_CONDITION, WEEKLY_QUEST_CONDITION> alike = new()
    {
        [MISSION_CONDITION.MC_SCENARIO_X_PROGRESS] = WEEKLY_QUEST_CONDITION.WQC_SCENARIO_CLEAR_TIMES,
        [MISSION_CONDITION.MC_DUNGEON_X_FLOOR_Y_PROGRESS] = WEEKLY_QUEST_CONDITION.WQC_DUNGEON_CLEAR_TIMES,
        [MISSION_CONDITION.MC_MONSTER_LEVELUP_N_TIMES] = WEEKLY_QUEST_CONDITION.WQC_MONSTER_LEVELUP,
        [MISSION_CONDITION.MC_MONSTER_EVOLVE_N_TIMES] = WEEKLY_QUEST_CONDITION.WQC_MONSTER_EVOLVE,
        [MISSION_CONDITION.MC_MONSTER_SUMMON_N_TIMES] = WEEKLY_QUEST_CONDITION.WQC_SUMMON_TIMES,
        [MISSION_CONDITION.MC_RUNE_POWERUP_X_TYPE_N_TIMES] = WEEKLY_QUEST_CONDITION.WQC_RUNE_POWERUP,
        [MISSION_CONDITION.MC_RUNE_LOOT_X_TYPE_N_TIMES] = WEEKLY_QUEST_CONDITION.WQC_LOOT_RUNE_TIMES,
        [MISSION_CONDITION.MC_ARENA_BATTLE_N_TIMES] = WEEKLY_QUEST_CONDITION.WQC_ARENA_TIEMS,
    };

    /// <param name="detail">The dungeon, the boss or the school.</param>
    public static void count(Player player, WEEKLY_QUEST_CONDITION done, int detail = 0, int times = 1) => change(player, week =>
    {
        var sum = week.Data.ToBuilder();
        switch (done)
        {
            case WEEKLY_QUEST_CONDITION.WQC_SCENARIO_CLEAR_TIMES: sum.ScenarioClear += times; break;
            case WEEKLY_QUEST_CONDITION.WQC_MONSTER_LEVELUP: sum.MonsterLevelup += times; break;
            case WEEKLY_QUEST_CONDITION.WQC_MONSTER_EVOLVE: sum.MonsterEvolve += times; break;
            case WEEKLY_QUEST_CONDITION.WQC_SUMMON_TIMES: sum.MonsterSummon += times; break;
            case WEEKLY_QUEST_CONDITION.WQC_RUNE_POWERUP: sum.RunePowerup += times; break;
            case WEEKLY_QUEST_CONDITION.WQC_LOOT_RUNE_TIMES: sum.RuneLoot += times; break;
            case WEEKLY_QUEST_CONDITION.WQC_ARENA_TIEMS: sum.ArenaEnter += times; break;
            case WEEKLY_QUEST_CONDITION.WQC_AID_USE_TIMES: sum.AidTimes += times; break;
            case WEEKLY_QUEST_CONDITION.WQC_COST_DIAMOND: sum.DiamondCost += times; break;
            case WEEKLY_QUEST_CONDITION.WQC_DUNGEON_CLEAR_TIMES:
                var dungeon = sum.DungeonList.FirstOrDefault(dungeon => (int)dungeon.Type == detail);
                sum.ClearDungeon().AddRangeDungeon(week.Data.DungeonList.Where(other => other != dungeon))
                    .AddDungeon(WeeklyDungeonData.CreateBuilder().SetType((DUNGEON_TYPE)detail).SetClearTimes(times + (dungeon?.ClearTimes ?? 0)));
                break;
            case WEEKLY_QUEST_CONDITION.WQC_RIFT_ENTER_TIMES:
                var rift = sum.RiftList.FirstOrDefault(rift => rift.BossId == detail);
                sum.ClearRift().AddRangeRift(week.Data.RiftList.Where(other => other != rift))
                    .AddRift(WeeklyRiftData.CreateBuilder().SetBossId(detail).SetClearTimes(times + (rift?.ClearTimes ?? 0)));
                break;
            case WEEKLY_QUEST_CONDITION.WQC_ATTRGEON_CLEAR_TIMES:
                var grotto = sum.AttrgeonList.FirstOrDefault(grotto => (int)grotto.School == detail);
                sum.ClearAttrgeon().AddRangeAttrgeon(week.Data.AttrgeonList.Where(other => other != grotto))
                    .AddAttrgeon(WeeklyAttrgeonData.CreateBuilder().SetSchool((SCHOOL)detail).SetClearTimes(times + (grotto?.ClearTimes ?? 0)));
                break;
        }
        week.SetData(sum);
    });

    static S_WEEKLY_GET_REWARD takeReward(Player player, C_WEEKLY_GET_REWARD request)
    {
        var week = new WeeklyData(renew(player));
        var quest = week.quests.GetValueOrDefault(request.QuestId) ?? throw new Refused(S_WEEKLY_GET_REWARD.Types.ERROR_CODE.INVALID_QUEST);
        if (quest.day > week.day) throw new Refused(S_WEEKLY_GET_REWARD.Types.ERROR_CODE.NOT_OPENED);
        if (quest.getted) throw new Refused(S_WEEKLY_GET_REWARD.Types.ERROR_CODE.ALREADY_COLLECTED);
        if (!isDone(week, quest)) throw new Refused(S_WEEKLY_GET_REWARD.Types.ERROR_CODE.NOT_COMPLETED);
        change(player, week => week.AddQuestCollected(quest.id).SetPoint(week.Point + pointsForQuest));
        Prizes.give(player, quest.template.reward);
        return S_WEEKLY_GET_REWARD.CreateBuilder().SetQuestId(quest.id).Build();
    }

    static S_WEEKLY_GET_POINT_REWARD takePointReward(Player player, C_WEEKLY_GET_POINT_REWARD request)
    {
        var week = renew(player);
        var row = DBC.weeklyPoints[week.PointRewardId];
        if (week.PointRewardCollected) throw new Refused(S_WEEKLY_GET_POINT_REWARD.Types.ERROR_CODE.ALREADY_COLLECTED);
        if (week.Point < row.needPoint) throw new Refused(S_WEEKLY_GET_POINT_REWARD.Types.ERROR_CODE.NOT_ENOUGH_POINT);
        change(player, static week => week.SetPointRewardCollected(true));
        Prizes.give(player, row.reward);
        return S_WEEKLY_GET_POINT_REWARD.DefaultInstance;
    }
}
