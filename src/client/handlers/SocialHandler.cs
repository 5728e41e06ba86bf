using module.service;

namespace module.handler;

/// <summary>Passes on what players want of each other.</summary>
public sealed class SocialHandler : HandlerBase
{
    [Inject] readonly SocialService service = null!;

    public override void start()
    {
        sys.listen(SocialEvent.FRIEND_SEND, onFriendSend);
        sys.listen(SocialEvent.FRIEND_CANCEL, onFriendCancel);
        sys.listen(SocialEvent.FRIEND_ANSWER, onFriendAnswer);
        sys.listen(SocialEvent.FRIEND_DELETE, onFriendDelete);
        sys.listen(SocialEvent.MENTEE_SEND, onMenteeSend);
        sys.listen(SocialEvent.MENTEE_CANCEL, onMenteeCancel);
        sys.listen(SocialEvent.MENTEE_ANSWER, onMenteeAnswer);
        sys.listen(SocialEvent.MENTEE_DELETE, onMenteeDelete);
        sys.listen(SocialEvent.MENTEE_ENERGY, onMenteeEnergy);
        sys.listen(SocialEvent.MENTOR_DELETE, onMentorDelete);
        sys.listen(SocialEvent.MENTOR_GIFT, onMentorGift);
        sys.listen(SocialEvent.MENTOR_ENERGY, onMentorEnergy);
        sys.listen(SocialEvent.CLEAR_REQUEST, onClearRequest);
        sys.listen(SocialEvent.GET_QUEST_REWARD, onGetQuestReward);
    }

    void onFriendSend(long userId) => service.sendFriendRequest(userId);
    void onFriendCancel(long userId) => service.cancelFriendRequest(userId);
    void onFriendAnswer(long userId, bool accept) => service.answerFriendRequest(userId, accept);
    void onFriendDelete(long userId) => service.deleteFriend(userId);
    void onClearRequest() => service.clearFriendRequest();

    void onMenteeSend(long mentorId) => service.sendMenteeRequest(mentorId);
    void onMenteeCancel(long mentorId) => service.cancelMenteeRequest(mentorId);
    void onMenteeAnswer(long userId, bool accept) => service.answerMenteeRequest(userId, accept);
    void onMenteeDelete(long menteeId) => service.mentorDelete(menteeId);
    void onMenteeEnergy() => service.menteeEnergy();

    /// <summary>There is one mentor at most.</summary>
    void onMentorDelete(long mentorId) => service.menteeDisband();

    void onMentorGift(long menteeId, int runeId) => service.mentorGiveRune(menteeId, runeId);
    void onMentorEnergy(long menteeId) => service.mentorEnergy(menteeId);
    void onGetQuestReward(int questId) => service.questCollect(questId);
}
