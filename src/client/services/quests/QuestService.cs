using op;
using pb_quest;

namespace module.service;

/// <summary>
/// The player's goals: challenges in their passes, trophies, the quests of the week, and the missions that lead through the game. The
/// answers to claims only tell what to show; counts and claimed rewards come as updates. What the client counts itself is up to the handler.
/// </summary>
public sealed partial class QuestService : ServiceBase
{
    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_CHALLENGE_TO_CLAIM>(challengeCompleteHandler);
        recv<S_CHALLENGE_CLAIM_UPDATE>(challengeClaimUpdateHandler);
        recv<S_CHALLENGE_CLAIM>(challengeClaimHandler);
        recv<S_BATTLEPASS_ADD>(battlepassAddHandler);
        recv<S_WEEKLY_OPEN>(weeklyOpenHandler);
        recv<S_WEEKLY_UPDATE>(weeklyUpdateHandler);
        recv<S_WEEKLY_GET_REWARD>(weeklyGetRewardHandler);
        recv<S_WEEKLY_GET_POINT_REWARD>(weeklyGetPointRewardHandler);
        recv<S_NEW_TROPHY>(newTrophyHandler);
        recv<S_MISSION_UPDATE>(missionUpdateHandler);
        recv<S_MISSION_GET_QUEST_REWARD>(missionGetQuestRewardHandler);
        recv<S_MISSION_GET_GROUP_REWARD>(missionGetGroupRewardHandler);
    }

    /// <param name="isBattlepass">The reward for those who bought the pass.</param>
    public void collectChallenge(int id, bool isBattlepass) =>
        send(OPCODE.QUEST_C_CHALLENGE_CLAIM, C_CHALLENGE_CLAIM.CreateBuilder().SetId(id).SetBattlepassClaim(isBattlepass).Build());
    public void collectMission(int id) => send(OPCODE.QUEST_C_MISSION_GET_QUEST_REWARD, C_MISSION_GET_QUEST_REWARD.CreateBuilder().SetId(id).Build());
    public void collectMissionGroup(int rewardId) => send(OPCODE.QUEST_C_MISSION_GET_GROUP_REWARD, C_MISSION_GET_GROUP_REWARD.CreateBuilder().SetId(rewardId).Build());
    public void getWeeklyQuest(int id) => send(OPCODE.QUEST_C_WEEKLY_GET_REWARD, C_WEEKLY_GET_REWARD.CreateBuilder().SetQuestId(id).Build());
    public void getWeeklyPoint() => send(OPCODE.QUEST_C_WEEKLY_GET_POINT_REWARD, C_WEEKLY_GET_POINT_REWARD.DefaultInstance);

    void initHandler(S_INIT message) => Runtime.quest = new(message);
    void newTrophyHandler(S_NEW_TROPHY message) => Runtime.quest.addTrophy(message.Trophy.Id, message.Trophy.Utc, isNew: true);

    void challengeCompleteHandler(S_CHALLENGE_TO_CLAIM message)
    {
        if (Runtime.quest.getChallenge(message.Id) is not { } challenge) return;
        challenge.isServerComplete = true;
        sys.dispatch(ChallengeNotification.NOTIFY_COMPELTE, challenge);
    }

    void challengeClaimUpdateHandler(S_CHALLENGE_CLAIM_UPDATE message)
    {
        if (Runtime.quest.getChallenge(message.Id) is not { } challenge) return;
        if (message.HasFreeClaimed) challenge.freeReward.claimed = message.FreeClaimed;
        if (message.HasBattlepassClaimed) challenge.payReward.claimed = message.BattlepassClaimed;
        sys.dispatch(QuestNotification.RECHECK_BATTLEPASS, challenge.battlepassId);
        sys.dispatch(QuestNotification.CHALLENGE_UPDATE, challenge);
    }

    void challengeClaimHandler(S_CHALLENGE_CLAIM message)
    {
        if (!succeeded(message, message.Result) || Runtime.quest.getChallenge(message.Id) is not { } challenge) return;
        sys.dispatch(QuestNotification.CHALLENGE_UPDATE, challenge);
        sys.dispatch(GetItemNotification.CHALLENGE, message.Id, message.BattlepassClaim);
        sys.dispatch(QuestNotification.RECHECK_MISSION_BY_CATEGORY, MISSION_CATEGORY.COMMON);
        if (message.HasNewMonster) present(message.NewMonster);
    }

    static void present(pb_common.MonsterBase monster) => View.open(WINDOW_ID.FISSION, new runtime.monster.Monster(monster));

    void battlepassAddHandler(S_BATTLEPASS_ADD message)
    {
        if (Runtime.quest.getBattlepass(message.Battlepass) is not { } pass) return;
        pass.paymentActive = true;
        sys.dispatch(QuestNotification.BATTLEPASS_ACTIVE, pass.id);
        View.alert(strutil.param(DBC.text.battlepass_now_active, pass.template.name));
    }

    void missionUpdateHandler(S_MISSION_UPDATE message)
    {
        var mission = Runtime.quest.mission;
        if (message.HasQuestId)
        {
            mission.setCurrent(message.QuestId);
            sys.dispatch(QuestNotification.MISSION_REFRESH);
        }
        if (message.HasQuestValue && mission.curQuest is { } quest)
        {
            quest.curValue = message.QuestValue;
            sys.dispatch(quest.curValue == quest.maxValue ? QuestNotification.MISSION_SERVER_COMPLETE : QuestNotification.RECHECK_MISSION, quest);
            sys.dispatch(QuestNotification.MISSION_QUEST_UPDATE, quest);
        }
        if (message.HasAhead && mission.setAhead(message.Ahead) is { } later) sys.dispatch(QuestNotification.MISSION_QUEST_UPDATE, later);
        sys.dispatch(MissionNotification.UPDATE);
    }

    void missionGetQuestRewardHandler(S_MISSION_GET_QUEST_REWARD message)
    {
        if (!succeeded(message, message.Result) || Runtime.quest.mission.getQuest(message.Id) is not { } quest) return;
        quest.claimed = true;
        sys.dispatch(QuestNotification.MISSION_QUEST_UPDATE, quest);
        sys.dispatch(GetItemNotification.MISSION, message.Id);
        if (message.HasNewMonster) present(message.NewMonster);
        sys.dispatch(MissionNotification.UPDATE);
        GuideManager.refresh();
    }

    void missionGetGroupRewardHandler(S_MISSION_GET_GROUP_REWARD message)
    {
        if (!succeeded(message, message.Result)) return;
        Runtime.quest.mission.claimedGroupRewards.Add(message.Id);
        sys.dispatch(QuestNotification.MISSION_GROUP_REWARD_UPDATE);
        sys.dispatch(GetItemNotification.MISSION_GROUP, message.Id);
        if (message.HasNewMonster) present(message.NewMonster);
        sys.dispatch(MissionNotification.UPDATE);
    }
}
