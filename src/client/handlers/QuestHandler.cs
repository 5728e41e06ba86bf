using module.service;
using runtime.flashevent;
using runtime.guildquest;
using runtime.loopevent;
using runtime.quest;

namespace module.handler;

/// <summary>
/// Counts the goals that follow from what the client knows already, whenever that has changed, and tells in the chat when one is reached.
/// Counting again changes nothing and tells nothing.
/// </summary>
public sealed partial class QuestHandler : HandlerBase
{
    [Inject] readonly QuestService service = null!;

    public override void start()
    {
        sys.listen(QuestNotification.RECHECK_BATTLEPASS_ALL, recheckBattlepassAllHandler);
        sys.listen(QuestNotification.RECHECK_BATTLEPASS, recheckBattlepassHandler);
        sys.listen(QuestNotification.RECHECK_CLIENT_CHALLENGE, recheckChallengeClientHandler);
        sys.listen(QuestEvent.GET_CHALLENGE_REWARD, onGetChallengeReward);
        sys.listen(QuestEvent.GET_MISSION_REWARD, onGetMissionReward);
        sys.listen(QuestEvent.GET_MISSION_GROUP, onGetMissionGroupReward);
        sys.listen(QuestNotification.RECHECK_WEEKLY_ALL, recheckWeeklyAllHandler);
        sys.listen(QuestNotification.RECHECK_WEEKLY, recheckWeeklyHandler);
        sys.listen(QuestNotification.MISSION_SERVER_COMPLETE, missionCompleteHandler);
        sys.listen(QuestNotification.RECHECK_MISSION_ALL, recheckMissionAllHandler);
        sys.listen(QuestNotification.RECHECK_MISSION, recheckMissionHandler);
        sys.listen(QuestNotification.RECHECK_MISSION_BY_CATEGORY, recheckMissionCategoryHandler);
        sys.listen(ChallengeNotification.NOTIFY_COMPELTE, challengeCompleteHandler);
        sys.listen(LoopeventNotification.NOTIFY_COMPELTE, eventCompleteHandler);
        sys.listen(FlasheventNotification.QUEST_COMPLETE, flashCompleteHandler);
        sys.listen(FlasheventNotification.BOUNTY_COMPLETE, flashBountyCompleteHandler);
        sys.listen(GuildQuestNotification.RECHECK_ALL, recheckGuildQuestAllHandler);
        sys.listen(GuildQuestNotification.RECHECK, recheckGuildQuestHandler);
        sys.listen(GuildQuestNotification.QUEST_COMPLETE, guildQuestCompleteHandler);
    }

    void onGetChallengeReward(int id, bool isBattlepass) => service.collectChallenge(id, isBattlepass);
    void onGetMissionReward(int id) => service.collectMission(id);
    void onGetMissionGroupReward(int rewardId) => service.collectMissionGroup(rewardId);

    static void tell(string kind, string? name) => sys.dispatch(ChatNotification.QUEST_NOTIFY, strutil.param(DBC.text.quest_compelete_notify, kind, name));

    void missionCompleteHandler(MissionQuestVO quest) => tell(DBC.text.mission, quest.name);
    void eventCompleteHandler(EventQuestVO quest) => tell(DBC.text.event_quest, quest.template.name);
    void flashCompleteHandler(FlashQuestVO quest) => tell(DBC.text.event_quest, quest.name);
    void flashBountyCompleteHandler(FlashBountyVO bounty) => tell(DBC.text.event_quest, bounty.quest?.name);
    void guildQuestCompleteHandler(GuildQuestVO quest) => tell(DBC.text.guild_task, quest.template?.name);

    void recheckWeeklyAllHandler()
    {
        foreach (var quest in Runtime.quest.weekly?.quests.Values ?? Enumerable.Empty<WeeklyQuestVO>()) recheckWeekly(quest, notify: false);
    }

    void recheckWeeklyHandler(commdef.WEEKLY_QUEST_CONDITION condition)
    {
        foreach (var quest in Runtime.quest.weekly?.questsByCondition.GetValueOrDefault(condition) ?? []) recheckWeekly(quest, notify: true);
    }

    static void recheckWeekly(WeeklyQuestVO quest, bool notify)
    {
        var (value, completed) = (quest.curValue, quest.completed);
        quest.curValue = Math.Min(quest.maxValue, Runtime.quest.weekly!.statistic.get(quest.template.conditionType, quest.template.conditionParam) ?? quest.curValue);
        if (quest.curValue != value) sys.dispatch(WeeklyQuestNotification.QUEST_UPDATE, quest);
        if (notify && !quest.isFurture && quest.completed != completed) tell(DBC.text.weekly_quest, quest.template.condition.name);
    }
}
