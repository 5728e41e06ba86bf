/*
 * Shows the windows for missions, weekly quests, challenges and the battle pass half way through.
 * prepare() builds one quest state with things finished, claimed and still open, and the samples
 * just open a window on it.
 */
using pb_quest;

namespace samples;

/// <summary>What is to be done, for somebody who is on the way.</summary>
sealed class GoalSamples : Samples
{
    protected internal override void prepare()
    {
        // Group 1 needs at least three missions: the first two are claimed, and the third becomes
        // the current one.
        int[] missions = [.. DBC.missionByGroup[1].Select(static mission => mission.id)];
        int[] challenges = [.. DBC.challenges.Keys];
        // The current mission stands at its full count, ready but not claimed. Of two challenges
        // the first is unclaimed and the second claimed on both tracks, so both looks appear. The
        // last quest of weekday 3 is already collected.
        Runtime.quest = new(S_INIT.CreateBuilder().AddBattlepass(1)
            .SetMission(MissionData.CreateBuilder().SetQuestId(missions[2]).SetQuestValue(DBC.missions[missions[2]].conditionCount).AddRangeClaimedQuestReward(missions[..2]))
            .SetWeekly(WeeklyQuestData.CreateBuilder().SetWeekday(3).SetPointRewardId(1).SetPoint(21).AddQuestCollected(DBC.weeklySchedules[3].quests[^1])
                .SetData(WeeklyAccumulateData.CreateBuilder().SetMonsterLevelup(12).SetScenarioClear(11).SetRunePowerup(6).SetMonsterSummon(3)))
            .AddChallengeClaim(ChallengeClaim.CreateBuilder().SetId(challenges[0]).SetFreeClaimed(false).SetBattlepassClaimed(false))
            .AddChallengeClaim(ChallengeClaim.CreateBuilder().SetId(challenges[1]).SetFreeClaimed(true).SetBattlepassClaimed(true)).Build());
        (Runtime.rift, Runtime.dungeon, Runtime.attrgeon, Runtime.religeon, Runtime.shop, Runtime.arena, Runtime.tower) = (new(), new(), new(), new(), new(), new(), new());
        // Sent last, when the quest state and the other fresh objects exist, so that listeners
        // count from complete data.
        foreach (string all in (string[])[QuestNotification.RECHECK_BATTLEPASS_ALL, QuestNotification.RECHECK_WEEKLY_ALL]) sys.dispatch(all);
    }

    public void mission() => open(WINDOW_ID.MISSION);
    public void weeklyquest() => open(WINDOW_ID.WEEKLYQUEST);
    public void challenge() => open(WINDOW_ID.CHALLENGE);
    public void battlepass() => open(WINDOW_ID.BATTLEPASS, 1);
}
