/*
 * Leads a player along the missions in order of their number and hands out the rewards for single
 * missions and for groups of them. One stored MissionData holds the current mission, its progress
 * and what was already claimed. Other code reports deeds through count, which raises the progress;
 * takeReward then checks it, marks the mission as claimed and moves on to the next. Group rewards
 * depend only on the claimed missions, so they leave the current one alone.
 */
using commdef;
using dbc;
using pb_quest;
using protocol;
using server.game;
using static pb_quest.S_MISSION_GET_QUEST_REWARD.Types.ERROR_CODE;

namespace server.modules;

/// <summary>Tasks that lead a player through the game, one at a time. The next one begins when the reward was taken.</summary>
sealed class MissionModule : IServerModule
{
    public void register(Router router)
    {
        // Silent for the first value and when neither mission nor progress moved, as when only a
        // group reward was added to the claimed ones.
        router.tell<MissionData>(static (_, before, after) => before == null || (before.QuestId, before.QuestValue) == (after!.QuestId, after.QuestValue) ? null
            : Difference.fill(S_MISSION_UPDATE.CreateBuilder(), before, after).Build());
        // The stored entry is itself the message, so it goes out as it is.
        router.tell<S_BATTLEPASS_ADD>(static (_, _, after) => after);
        router.on<C_MISSION_GET_QUEST_REWARD>(takeReward);
        router.on<C_MISSION_GET_GROUP_REWARD>(takeGroupReward);
    }

    public void welcome(Player player) => player.set(MissionData.CreateBuilder().SetQuestId(road.First().id).SetQuestValue(0).Build());

    public IEnumerable<Message> initial(Player player)
    {
        yield return S_INIT.CreateBuilder().SetMission(player.get<MissionData>()).SetWeekly(WeeklyModule.renew(player)).AddRangeTrophy(player.all<pb_common.Trophy>().Select(static t => t.Value))
            .AddRangeBattlepass(player.all<S_BATTLEPASS_ADD>().Select(static pass => pass.Key)).Build();
    }

    /// <summary>
    /// Sorted by number, which need not follow the ids; with no missions at all, welcome fails on
    /// First.
    /// </summary>
    static IOrderedEnumerable<MissionTemplate> road => DBC.missions.Values.OrderBy(static mission => mission.number);

    /// <summary>Whoever lets players do something that missions ask for says so here.</summary>
    /// <param name="detail">The kind, the floor or whatever else a mission may insist on.</param>
    public static void count(Player player, MISSION_CONDITION done, int detail = 0, int times = 1)
    {
        // Comes before the returns below, so that weekly tasks count even when the current mission
        // asks for something else.
        WeeklyModule.count(player, done, detail, times);
        var state = player.get<MissionData>();
        if (!DBC.missions.TryGetValue(state.QuestId, out var mission) || mission.conditionType != done) return;
        // A parameter of 0 accepts any detail; another value must match exactly.
        if (mission.conditionParam1 != 0 && mission.conditionParam1 != detail) return;
        // Progress stops at the goal: with 2 of 3 done, 5 more times give 3.
        player.set(state.ToBuilder().SetQuestValue(Math.Min(mission.conditionCount, state.QuestValue + times)).Build());
    }

    static S_MISSION_GET_QUEST_REWARD takeReward(Player player, C_MISSION_GET_QUEST_REWARD request)
    {
        var state = player.get<MissionData>();
        if (!DBC.missions.TryGetValue(request.Id, out var mission)) throw new Refused(INVALID_ID);
        // Must come before the comparison with the current mission: after the last mission QuestId
        // stays where it is, and only this check keeps its reward from being taken twice.
        if (state.ClaimedQuestRewardList.Contains(mission.id)) throw new Refused(ALREADY_COLLECTED);
        if (mission.id != state.QuestId) throw new Refused(QUEST_LOCKED);
        if (state.QuestValue < mission.conditionCount) throw new Refused(NOT_COMPLETE);
        var claimed = state.ToBuilder().AddClaimedQuestReward(mission.id);
        // After the last mission id and value stay. A next mission for a scenario floor that is
        // already won starts at 1, others at 0.
        if (road.FirstOrDefault(next => next.number > mission.number) is { } next) claimed.SetQuestId(next.id)
            .SetQuestValue(next.conditionType == MISSION_CONDITION.MC_SCENARIO_X_PROGRESS && hasWon(player, next.conditionParam1) ? 1 : 0);
        // Stored before the goods are given, because count reads the stored state: whatever is
        // counted from here on belongs to the next mission.
        player.set(claimed.Build());
        foreach (var reward in mission.rewards) Goods.give(player, reward.type, reward.param, reward.count);
        return S_MISSION_GET_QUEST_REWARD.CreateBuilder().SetId(mission.id).Build();
    }

    /// <summary>
    /// Difficulty is compared first, then floor: progress at difficulty 2, floor 1 covers floor 10
    /// of difficulty 1. An unknown floor counts as not won.
    /// </summary>
    static bool hasWon(Player player, int floorId) => DBC.scenarioFloors.GetValueOrDefault(floorId) is { } floor
        && player.get<pb_scenario.S_INIT>().ProgressList.Any(road => road.ScenarioId == floor.chapterId && (road.Difficulty, road.Floor).CompareTo((floor.difficulty, floor.floor)) >= 0);

    static S_MISSION_GET_GROUP_REWARD takeGroupReward(Player player, C_MISSION_GET_GROUP_REWARD request)
    {
        var state = player.get<MissionData>();
        if (!DBC.missionGroupRewards.TryGetValue(request.Id, out var row)) throw new Refused(S_MISSION_GET_GROUP_REWARD.Types.ERROR_CODE.INVALID_ID);
        if (state.ClaimedGroupRewardList.Contains(row.id)) throw new Refused(S_MISSION_GET_GROUP_REWARD.Types.ERROR_CODE.ALREADY_COLLECTED);
        // Counts missions whose reward was taken, not those merely completed. A claimed id that is
        // missing from the table yields null and fits no group.
        if (state.ClaimedQuestRewardList.Count(id => DBC.missions.GetValueOrDefault(id)?.groupId == row.groupId) < row.requireCount)
            throw new Refused(S_MISSION_GET_GROUP_REWARD.Types.ERROR_CODE.NOT_ENOUGH_QUEST_COUNT);
        player.set(state.ToBuilder().AddClaimedGroupReward(row.id).Build());
        Goods.give(player, row.reward.type, row.reward.param, row.reward.count);
        return S_MISSION_GET_GROUP_REWARD.CreateBuilder().SetId(row.id).Build();
    }
}
