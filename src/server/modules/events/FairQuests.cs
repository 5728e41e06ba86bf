using commdef;
using dbc;
using pb_loopevent;
using server.game;
using static commdef.LOOPEVENT_QUEST_CONDITION;
using Fault = pb_loopevent.S_GET_QUEST_REWARD.Types.ERROR_CODE;

namespace server.modules.events;

/// <summary>What can be done for the fair, each day and all along.</summary>
static class FairQuests
{
    /// <summary>Whoever lets players do something that quests ask for says so here.</summary>
    /// <param name="detail">The school, the star or whatever else a quest insists on.</param>
    /// <param name="times">Below 0 if the player takes back what he has done.</param>
    public static void count(Player player, LOOPEVENT_QUEST_CONDITION done, int detail = 0, int times = 1)
    {
        if (times == 0) return;
        var now = Fair.renew(player);
        foreach (int id in now.row.quests)
        {
            if (!DBC.loopeventQuests.TryGetValue(id, out var quest) || quest.conditionType != done) continue;
            int asked = isOfSchool(done) ? (int)now.school : quest.conditionParam;
            if (asked != 0 && asked != detail) continue;
            var state = of(player, quest);
            player.all<QuestData>().put(id, state.ToBuilder().SetCurrentValue(add(state.CurrentValue, times)).Build());
        }
    }

    /// <summary>It goes on beyond the goal: who takes back a part of what he has done may still have done enough.</summary>
    public static int add(int done, int times) => (int)Math.Clamp((long)done + times, 0, int.MaxValue);

    /// <summary>The school is that of the event.</summary>
    static bool isOfSchool(LOOPEVENT_QUEST_CONDITION kind) => kind.ToString().Contains("_BY_THEME_SCHOOL_", StringComparison.Ordinal);

    /// <summary>A battle was won.</summary>
    public static void countWin(Player player, BATTLE_TYPE battle)
    {
        if (battle is BATTLE_TYPE.BTL_SCENARIO or BATTLE_TYPE.BTL_RAID) count(player, LAC_CLEAR_SCENARIO_RAID_TIMES);
        else if (battle is BATTLE_TYPE.BTL_DUNGEON or BATTLE_TYPE.BTL_RIFT) count(player, LAC_CLEAR_DUNGEON_RIFT_TIMES);
    }

    static QuestData of(Player player, LoopeventQuest quest) =>
        player.all<QuestData>().find(quest.id) ?? QuestData.CreateBuilder().SetQuestId(quest.id).SetCurrentValue(0).SetIsCollected(false).Build();

    /// <summary>Their time is over.</summary>
    /// <returns>What the player had earned and not collected.</returns>
    public static List<LoopeventQuestReward> end(Player player, Func<LoopeventQuest, bool> ends)
    {
        List<LoopeventQuestReward> earned = [];
        foreach (var (id, state) in player.all<QuestData>().ToList())
        {
            var quest = DBC.loopeventQuests.GetValueOrDefault(id);
            if (quest != null && !ends(quest)) continue;
            if (quest != null && !state.IsCollected && state.CurrentValue >= quest.conditionCount) earned.Add(quest.reward);
            player.all<QuestData>().remove(id);
        }
        return earned;
    }

    /// <summary>The quest is collected from now on.</summary>
    public static LoopeventQuest collect(Player player, int id)
    {
        if (!Fair.renew(player).row.quests.Contains(id) || !DBC.loopeventQuests.TryGetValue(id, out var quest)) throw new Refused(Fault.INVALID_ID);
        var state = of(player, quest);
        if (state.IsCollected) throw new Refused(Fault.ALREADY_GETTED);
        if (state.CurrentValue < quest.conditionCount) throw new Refused(Fault.NOT_COMPLETE);
        player.all<QuestData>().put(id, state.ToBuilder().SetIsCollected(true).Build());
        return quest;
    }
}
