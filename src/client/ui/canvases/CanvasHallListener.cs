using runtime.flashevent;
using runtime.guildquest;
using runtime.loopevent;
using runtime.quest;
using runtime.social;

namespace module.listener;

/// <summary>Keeps the numbers of the hall up to date, and lets the next waiting window come when the last one has closed.</summary>
public sealed class CanvasHallListener : ListenerBase
{
    [Inject] readonly CanvasHall view = null!;

    public override void start()
    {
        sys.listen(ViewEvent.EMPTY, checkSchedule);
        sys.listen(GameEvent.CHECK_SCHEDULE, checkSchedule);
        sys.listen(UserNotification.UPDATE, view.updateUser);
        sys.listen(UserNotification.BUFF_UPDATE, view.updateBuffs);
        sys.listen(ChatNotification.NEW_CHAT, view.showNewChat);
        sys.listen(ChatNotification.IMPORTANT_CHAT, view.showImportantChat);
        sys.listen(QuestNotification.CHALLENGE_UPDATE, onChallenge);
        sys.listen(QuestNotification.BATTLEPASS_ACTIVE, onBattlepass);
        sys.listen(MailNotification.REFRESH, view.checkMailHint);
        sys.listen(LootNotification.LOOTED, view.checkMailHint);
        sys.listen(WelfareNotification.UPDATE_COUNT, view.checkWelfareHint);
        sys.listen(RewardNotification.CHECKIN_UPDATE, view.checkWelfareHint);
        sys.listen(MissionNotification.UPDATE, view.checkMissionHint);
        sys.listen(FlasheventNotification.QUEST_COMPLETE, onFlashQuest);
        sys.listen(FlasheventNotification.BOUNTY_COMPLETE, onBounty);
        sys.listen(FlasheventNotification.BOUNTY_NEW, onBounty);
        sys.listen(LoopeventNotification.NOTIFY_COMPELTE, onEventQuest);
        sys.listen(FestivalNotification.QUEST_UPDATE, view.checkEventHint);
        sys.listen(FestivalNotification.POINT_UPDATE, view.checkEventHint);
        sys.listen(WeeklyQuestNotification.QUEST_UPDATE, onWeeklyQuest);
        sys.listen(WeeklyQuestNotification.POINT_UPDATE, view.checkQuestHint);
        sys.listen(WeeklyQuestNotification.POINT_REWARD_GETTED, view.checkQuestHint);
        sys.listen(WeeklyQuestNotification.NEW_DAY, view.checkQuestHint);
        sys.listen(WeeklyQuestNotification.OPEN, view.checkQuestHint);
        sys.listen(PaymentNotification.GIFT_UPDATE, view.checkPaymentHint);
        sys.listen(PaymentEvent.NEW_GOODS_VIEWED, view.checkPaymentHint);
        sys.listen(ShopNotification.REFRESH, view.checkEventHint);
        sys.listen(GuildQuestNotification.REFRESH, view.checkGuildHint);
        sys.listen(GuildQuestNotification.QUEST_UPDATE, onGuildQuest);
        sys.listen(GuildQuestNotification.UPDATE_PROGRESS, view.checkGuildHint);
        sys.listen(GuildNotification.REFRESH_REQUESTING_USER, view.checkGuildHint);
        sys.listen(GuildNotification.SELF_OFFICIAL_CHANGED, view.checkGuildHint);
        sys.listen(GuildNotification.INIT, view.checkGuildHint);
        sys.listen(SocialNotification.FRIEND_REQUEST_ADD, view.checkSocialHint);
        sys.listen(SocialNotification.MENTEE_REQUEST_ADD, view.checkSocialHint);
        sys.listen(SocialNotification.FRIEND_REQUEST_UPDATE, view.checkSocialHint);
        sys.listen(SocialNotification.MENTEE_REQUEST_UPDATE, view.checkSocialHint);
        sys.listen(SocialNotification.QUEST_UPDATE, onSocialQuest);
        // The energy of lessons comes and goes with those who give and take them.
        sys.listen(SocialNotification.UPDATE, view.checkSocialHint);
        sys.listen(SocialNotification.MENTOR_UPDATE, view.checkSocialHint);
        sys.listen(SocialNotification.MENTEE_UPDATE, view.checkSocialHint);
        sys.listen(NewbieNotification.CONTENT_OPEN, view.openContent);
        sys.listen(DialogEvent.SHOW_DIALOG, view.hideUI);
        sys.listen(DialogEvent.DIALOG_COMPLETE, onDialogComplete);
    }

    void checkSchedule()
    {
        if (LevelManager.curScene == SCENE.BATTLE || !View.empty) return;
        // Many windows lead to the chat, and in others the player has taken what waited.
        view.showImportantChat();
        view.checkAllHints();
        view.checkSchedule();
    }

    void onChallenge(ChallengeVO challenge) => view.checkChallengeHint();
    void onBattlepass(int id) => view.checkChallengeHint();
    void onFlashQuest(FlashQuestVO quest) => view.checkEventHint();
    void onBounty(FlashBountyVO bounty) => view.checkEventHint();
    void onEventQuest(EventQuestVO quest) => view.checkEventHint();
    void onWeeklyQuest(WeeklyQuestVO quest) => view.checkQuestHint();
    void onGuildQuest(GuildQuestVO quest) => view.checkGuildHint();
    void onSocialQuest(SocialQuestVO quest) => view.checkSocialHint();
    void onDialogComplete(int id) => view.showUI();
}
