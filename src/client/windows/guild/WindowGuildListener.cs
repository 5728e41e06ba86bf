using module.service;
using runtime.guild;
using runtime.guildquest;

namespace module.listener;

public sealed class WindowGuildListener : ListenerBase
{
    [Inject] readonly GuildService service = null!;
    [Inject] readonly GuildquestService questService = null!;
    [Inject] readonly WindowGuild view = null!;

    public override void start()
    {
        _ = service;
        sys.listen(GuildNotification.INIT, initHandler);
        sys.listen(GuildNotification.QUIT, initHandler);
        sys.listen(GuildNotification.UPDATE_PROFILE, view.refreshProfile);
        sys.listen(GuildNotification.REFRESH_MEMBER, view.refreshMember);
        sys.listen(GuildNotification.REFRESH_REQUESTING_GUILD, refreshRequestingGuildHandler);
        sys.listen(GuildNotification.REFRESH_REQUESTING_USER, view.refreshRequest);
        sys.listen(GuildNotification.UPDATE_MEMBER, updateMemberHandler);
        sys.listen(GuildNotification.RECOMMEND_RESULT, view.refreshRecommendGuild);
        sys.listen(GuildNotification.SELF_OFFICIAL_CHANGED, officialChangedHandler);
        sys.listen(GuildNotification.MEMBER_MODIFIED, view.clearMemberModify);
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
        sys.listen(MonsterNotification.REP_CHANGED, view.updateRepMonster);
        sys.listen(GuildQuestEvent.GET_QUEST_REWARD, onGetQuestReward);
        sys.listen(GuildQuestEvent.GET_PROGRESS_REWARD, onGetQuestProgress);
        sys.listen(GuildQuestNotification.REFRESH, view.refreshQuest);
        sys.listen(GuildQuestNotification.QUEST_UPDATE, gquestUpdateHandler);
        sys.listen(GuildQuestNotification.UPDATE_PROGRESS, view.updateQuestProgress);
        sys.listen(ChatNotification.NEW_CHAT, view.showNewChat);
        sys.listen(ChatNotification.IMPORTANT_CHAT, view.showImportantChat);
    }

    void initHandler()
    {
        view.endSearch();
        view.refreshTabs();
        view.refreshGuild();
        view.refreshRequestingGuild();
        view.refreshRecommendGuild();
    }

    void refreshRequestingGuildHandler()
    {
        view.refreshRequestingGuild();
        view.refreshRecommendGuild();
    }

    /// <summary>An office brings pages of its own.</summary>
    void officialChangedHandler()
    {
        view.refreshTabs();
        view.checkOfficial();
    }

    void updateMemberHandler(GuildMember member) => view.updateMember(member);
    void gquestUpdateHandler(GuildQuestVO quest) => view.updateQuest(quest);
    void onGetQuestReward(int id) => questService.getQuestReward(id);
    void onGetQuestProgress(int id) => questService.getProgressReward(id);
}
