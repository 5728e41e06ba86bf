/*
 * Connects social, user and chat notifications with the social window. Those that touch one list
 * go straight to the view, while the handlers below also renew the tab hints when the change can
 * alter them. The view reads Runtime.social itself, so most notifications serve only as a signal
 * to read again.
 */
using runtime.social;

namespace module.listener;

public sealed class WindowSocialListener : ListenerBase
{
    [Inject] readonly WindowSocial view = null!;

    public override void start()
    {
        sys.listen(SocialNotification.UPDATE, updateHandler);
        sys.listen(SocialNotification.MENTEE_UPDATE, menteeUpdateHandler);
        sys.listen(SocialNotification.QUEST_UPDATE, questUpdateHandler);
        sys.listen(SocialNotification.MENTOR_UPDATE, mentorUpdateHandler);
        // No hint is derived from the friends themselves, so the list alone is refreshed.
        sys.listen(SocialNotification.FRIEND_UPDATE, view.refreshFriend);
        sys.listen(SocialNotification.PLAYER_UPDATE, view.updatePlayer);
        sys.listen(SocialNotification.FRIEND_REQUEST_ADD, requestUpdateHandler);
        sys.listen(SocialNotification.FRIEND_REQUEST_UPDATE, requestUpdateHandler);
        // Proposals are not counted in the hints, unlike the requests around them.
        sys.listen(SocialNotification.FRIEND_PROPOSAL_UPDATE, view.refreshProposal);
        sys.listen(SocialNotification.MENTEE_REQUEST_ADD, requestUpdateHandler);
        sys.listen(SocialNotification.MENTEE_REQUEST_UPDATE, requestUpdateHandler);
        sys.listen(SocialNotification.MENTEE_PROPOSAL_UPDATE, view.refreshProposal);
        sys.listen(UserNotification.LEVELUP, view.refreshHint);
        sys.listen(UserNotification.UPDATE, view.updateUser);
        sys.listen(ChatNotification.NEW_CHAT, view.showNewChat);
        sys.listen(ChatNotification.IMPORTANT_CHAT, view.showImportantChat);
    }

    /// <summary>
    /// Both refreshes can be called blindly: one returns early for newbies and the other for
    /// everybody else, so at most one fills its list.
    /// </summary>
    void updateHandler()
    {
        view.refreshHint();
        view.refreshMentee();
        view.refreshMentor();
    }

    void menteeUpdateHandler()
    {
        view.refreshMentee();
        view.refreshHint();
    }

    void mentorUpdateHandler()
    {
        view.refreshMentor();
        view.refreshHint();
    }

    void questUpdateHandler(SocialQuestVO quest)
    {
        view.updateQuest(quest);
        // The quest tab's hint depends on hasReward, which a changed quest can alter.
        view.refreshHint();
    }

    /// <summary>
    /// Serves friend and pupil requests alike, because they share one list and one count.
    /// </summary>
    void requestUpdateHandler()
    {
        view.refreshRequest();
        view.refreshHint();
    }
}
