using commdef;
using dbc;
using pb_kept;
using pb_quest;
using protocol;
using server.game;
using static pb_quest.S_MISSION_GET_QUEST_REWARD.Types.ERROR_CODE;
using Group = pb_quest.S_MISSION_GET_GROUP_REWARD.Types.ERROR_CODE;

namespace server.modules.quests;

/// <summary>Tasks that lead a player through the game, one at a time. The next one begins when the reward was taken.</summary>
sealed class MissionModule : IServerModule
{
    public void register(Router router)
    {
        router.tell<MissionData>(tell);
        router.tell<MissionAhead>(static (id, _, after) => after == null ? null : S_MISSION_UPDATE.CreateBuilder().SetAhead(told(id, after)).Build());
        router.on<C_MISSION_GET_QUEST_REWARD>(takeReward);
        router.on<C_MISSION_GET_GROUP_REWARD>(takeGroupReward);
    }

    /// <summary>A new mission always comes with its value, or it would keep the one that it had.</summary>
    static Message? tell(int id, MissionData? before, MissionData? after)
    {
        if (before == null || after == null || (before.QuestId, before.QuestValue) == (after.QuestId, after.QuestValue)) return null;
        var update = S_MISSION_UPDATE.CreateBuilder().SetQuestValue(after.QuestValue);
        if (after.QuestId != before.QuestId) update.SetQuestId(after.QuestId);
        return update.Build();
    }

    static MissionCount told(int mission, MissionAhead ahead) => MissionCount.CreateBuilder().SetQuestId(mission).SetValue(ahead.Value).Build();

    public void welcome(Player player) => player.set(begin(player, MissionData.CreateBuilder(), road.First()).Build());

    public IEnumerable<Message> initial(Player player)
    {
        int reached = DBC.missions.GetValueOrDefault(player.get<MissionData>().QuestId)?.number ?? 0;
        yield return S_INIT.CreateBuilder().SetMission(player.get<MissionData>())
            .AddRangeMissionAhead(player.all<MissionAhead>().Where(ahead => DBC.missions.GetValueOrDefault(ahead.Key)?.number > reached)
                .Select(static ahead => told(ahead.Key, ahead.Value)))
            .SetWeekly(WeeklyModule.renew(player))
            .AddRangeTrophy(player.all<pb_common.Trophy>().Select(static t => t.Value))
            .AddRangeBattlepass(player.all<S_BATTLEPASS_ADD>().Select(static pass => pass.Key))
            .AddRangeChallengeClaim(player.all<ChallengeClaim>().Select(static claim => claim.Value)).Build();
    }

    static IOrderedEnumerable<MissionTemplate> road => DBC.missions.Values.OrderBy(static mission => mission.number);

    /// <summary>Some missions are done before they begin.</summary>
    static MissionData.Builder begin(Player player, MissionData.Builder state, MissionTemplate mission) =>
        state.SetQuestId(mission.id).SetQuestValue(Math.Min(mission.goal, Standing.of(player, mission) ?? player.all<MissionAhead>().find(mission.id)?.Value ?? 0));

    /// <summary>Whoever lets players do something that missions ask for says so here.</summary>
    /// <param name="detail">The kind, the floor or whatever else a mission may insist on.</param>
    public static void count(Player player, MISSION_CONDITION done, int detail = 0, int times = 1)
    {
        WeeklyModule.count(player, done, detail, times);
        var state = player.get<MissionData>();
        if (!DBC.missions.TryGetValue(state.QuestId, out var current)) return;
        foreach (var mission in DBC.missions.Values)
        {
            if (mission.number < current.number || mission.conditionType != done || mission.conditionParam1 != 0 && mission.conditionParam1 != detail) continue;
            if (Standing.of(player, mission) != null) continue;
            if (mission == current) player.set(state.ToBuilder().SetQuestValue(Math.Min(mission.goal, state.QuestValue + times)).Build());
            else countAhead(player, mission, times);
        }
    }

    /// <summary>Who has strengthened his only monster already would have nothing left to do it with when he is asked to.</summary>
    static void countAhead(Player player, MissionTemplate mission, int times)
    {
        int value = player.all<MissionAhead>().find(mission.id)?.Value ?? 0;
        if (value < mission.goal) player.all<MissionAhead>().put(mission.id, MissionAhead.CreateBuilder().SetValue(Math.Min(mission.goal, value + times)).Build());
    }

    static S_MISSION_GET_QUEST_REWARD takeReward(Player player, C_MISSION_GET_QUEST_REWARD request)
    {
        var state = player.get<MissionData>();
        if (!DBC.missions.TryGetValue(request.Id, out var mission)) throw new Refused(INVALID_ID);
        if (state.ClaimedQuestRewardList.Contains(mission.id)) throw new Refused(ALREADY_COLLECTED);
        if (mission.id != state.QuestId) throw new Refused(QUEST_LOCKED);
        if ((Standing.of(player, mission) ?? state.QuestValue) + Standing.unheard(player, mission) < mission.goal) throw new Refused(NOT_COMPLETE);
        var claimed = state.ToBuilder().AddClaimedQuestReward(mission.id);
        if (road.FirstOrDefault(next => next.number > mission.number) is { } next) begin(player, claimed, next);
        player.set(claimed.Build());
        var answer = S_MISSION_GET_QUEST_REWARD.CreateBuilder().SetId(mission.id);
        if (Prizes.give(player, mission.rewards) is { } born) answer.SetNewMonster(born);
        return answer.Build();
    }

    static S_MISSION_GET_GROUP_REWARD takeGroupReward(Player player, C_MISSION_GET_GROUP_REWARD request)
    {
        var state = player.get<MissionData>();
        if (!DBC.missionGroupRewards.TryGetValue(request.Id, out var row)) throw new Refused(Group.INVALID_ID);
        if (state.ClaimedGroupRewardList.Contains(row.id)) throw new Refused(Group.ALREADY_COLLECTED);
        if (state.ClaimedQuestRewardList.Count(id => DBC.missions.GetValueOrDefault(id)?.groupId == row.groupId) < row.requireCount)
            throw new Refused(Group.NOT_ENOUGH_QUEST_COUNT);
        player.set(state.ToBuilder().AddClaimedGroupReward(row.id).Build());
        var answer = S_MISSION_GET_GROUP_REWARD.CreateBuilder().SetId(row.id);
        if (Prizes.give(player, row.reward) is { } born) answer.SetNewMonster(born);
        return answer.Build();
    }
}
