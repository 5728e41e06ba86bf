/*
 * Sends the player's requests about friends, mentors, mentees and social quests and reacts to the
 * answers. listenToAnswers, called at the end of start, binds each answer type; where something
 * follows an answer, it follows only if succeeded returned true. That is an alert, a closed window
 * or a notification of something received. The lists of people stay untouched here and follow the
 * server's news. Two pieces of state are used: asked, kept from a friend request until its answer,
 * and mentorEnergies, from which a collected entry is removed.
 */
using op;
using pb_social;

namespace module.service;

/// <summary>What the player can ask of others and of the server. The news behind an answer bring what it changes.</summary>
public sealed partial class SocialService
{
    void listenToAnswers()
    {
        recv<S_FRIEND_REQUEST_SEND>(friendRequestHandler);
        recv<S_FRIEND_REQUEST_CANCEL>(static message => succeeded(message, message.Result));
        recv<S_FRIEND_REQUEST_ANSWER>(static message => succeeded(message, message.Result));
        // No result is read from this answer. Single entries leave friendRequests through
        // S_FRIEND_REQUEST_REMOVE.
        recv<S_FRIEND_REQUEST_DELETE_ALL>(static _ => { });
        recv<S_FRIEND_DELETE>(static message => succeeded(message, message.Result));
        recv<S_MENTEE_REQUEST_SEND>(static message => alertIf(succeeded(message, message.Result), DBC.text.add_mentee_proposal));
        recv<S_MENTEE_REQUEST_CANCEL>(static message => succeeded(message, message.Result));
        recv<S_MENTEE_REQUEST_ANSWER>(static message => succeeded(message, message.Result));
        recv<S_MENTEE_DISBAND>(static message => succeeded(message, message.Result));
        recv<S_MENTEE_DAILY_ENERGY>(menteeEnergyHandler);
        recv<S_MENTOR_DELETE>(static message => succeeded(message, message.Result));
        recv<S_MENTOR_GIFT>(giftHandler);
        recv<S_MENTOR_DAILY_ENERGY>(mentorEnergyHandler);
        recv<S_QUEST_COLLECT>(questCollectHandler);
    }

    /// <summary>
    /// Wraps succeeded, so that an answer with no other effect than an alert fits in one lambda.
    /// </summary>
    static void alertIf(bool done, string text)
    {
        if (done) View.open(WINDOW_ID.ALERT, text);
    }

    /// <summary>With whom the player would like to be friends.</summary>
    long asked;

    public void sendFriendRequest(long userId)
    {
        // Stored before sending because friendRequestHandler looks this id up among the friends to
        // choose its text. If S_FRIEND_ADD for 42 came before the answer, isFriend(42) is true and
        // friends_now is shown.
        asked = userId;
        send(OPCODE.SOCIAL_C_FRIEND_REQUEST_SEND, C_FRIEND_REQUEST_SEND.CreateBuilder().SetUserId(userId).Build());
    }

    /// <summary>Two who ask each other are friends before the second one gets his answer.</summary>
    void friendRequestHandler(S_FRIEND_REQUEST_SEND message) =>
        alertIf(succeeded(message, message.Result), Runtime.social?.isFriend(asked) == true ? DBC.text.friends_now : DBC.text.add_friend_proposal);

    public void cancelFriendRequest(long userId) => send(OPCODE.SOCIAL_C_FRIEND_REQUEST_CANCEL, C_FRIEND_REQUEST_CANCEL.CreateBuilder().SetUserId(userId).Build());
    /// <summary>
    /// One message serves both ways; accept false turns the request down.
    /// </summary>
    public void answerFriendRequest(long userId, bool accept) =>
        send(OPCODE.SOCIAL_C_FRIEND_REQUEST_ANSWER, C_FRIEND_REQUEST_ANSWER.CreateBuilder().SetUserId(userId).SetAccept(accept).Build());
    public void clearFriendRequest() => send(OPCODE.SOCIAL_C_FRIEND_REQUEST_DELETE_ALL, C_FRIEND_REQUEST_DELETE_ALL.DefaultInstance);
    public void deleteFriend(long userId) => send(OPCODE.SOCIAL_C_FRIEND_DELETE, C_FRIEND_DELETE.CreateBuilder().SetUserId(userId).Build());

    /// <summary>
    /// The player asks as the future mentee, so the message's UserId is the mentor.
    /// </summary>
    public void sendMenteeRequest(long mentorId) => send(OPCODE.SOCIAL_C_MENTEE_REQUEST_SEND, C_MENTEE_REQUEST_SEND.CreateBuilder().SetUserId(mentorId).Build());
    public void cancelMenteeRequest(long mentorId) => send(OPCODE.SOCIAL_C_MENTEE_REQUEST_CANCEL, C_MENTEE_REQUEST_CANCEL.CreateBuilder().SetUserId(mentorId).Build());
    public void answerMenteeRequest(long userId, bool accept) =>
        send(OPCODE.SOCIAL_C_MENTEE_REQUEST_ANSWER, C_MENTEE_REQUEST_ANSWER.CreateBuilder().SetUserId(userId).SetAccept(accept).Build());
    /// <summary>
    /// Needs no id, as the record has room for one mentor only. mentorDelete, from the other side,
    /// must name the mentee.
    /// </summary>
    public void menteeDisband() => send(OPCODE.SOCIAL_C_MENTEE_DISBAND, C_MENTEE_DISBAND.DefaultInstance);
    public void menteeEnergy() => send(OPCODE.SOCIAL_C_MENTEE_DAILY_ENERGY, C_MENTEE_DAILY_ENERGY.DefaultInstance);

    public void mentorDelete(long menteeId) => send(OPCODE.SOCIAL_C_MENTOR_DELETE, C_MENTOR_DELETE.CreateBuilder().SetUserId(menteeId).Build());
    public void mentorGiveRune(long menteeId, int runeId) =>
        send(OPCODE.SOCIAL_C_MENTOR_GIFT, C_MENTOR_GIFT.CreateBuilder().SetMenteeId(menteeId).SetRuneId(runeId).Build());
    public void mentorEnergy(long menteeId) => send(OPCODE.SOCIAL_C_MENTOR_DAILY_ENERGY, C_MENTOR_DAILY_ENERGY.CreateBuilder().SetMenteeId(menteeId).Build());
    public void questCollect(int questId) => send(OPCODE.SOCIAL_C_QUEST_COLLECT, C_QUEST_COLLECT.CreateBuilder().SetQuestId(questId).Build());

    /// <summary>
    /// The amount shown comes from the constants table, not from the answer. menteeEnergyCollected
    /// is left for S_UPDATE to change.
    /// </summary>
    static void menteeEnergyHandler(S_MENTEE_DAILY_ENERGY message)
    {
        if (succeeded(message, message.Result)) sys.dispatch(GetItemNotification.MENTORSHIP_ENERGY, DBC.socialConstants.menteeDailyEnergy);
    }

    static void giftHandler(S_MENTOR_GIFT message)
    {
        // After a failure the window for choosing a rune stays open.
        if (!succeeded(message, message.Result)) return;
        View.close(WINDOW_ID.SEND_RUNE);
        View.open(WINDOW_ID.ALERT, DBC.text.rune_gift_sent);
    }

    static void mentorEnergyHandler(S_MENTOR_DAILY_ENERGY message)
    {
        if (!succeeded(message, message.Result)) return;
        // Taken out here because S_UPDATE can only add to this set, not say that an entry is gone.
        // Without this the energy would still look collectable. An id that is not in the set does
        // no harm.
        Runtime.social?.mentorEnergies.Remove(message.MenteeId);
        sys.dispatch(SocialNotification.UPDATE);
        sys.dispatch(GetItemNotification.MENTORSHIP_ENERGY, DBC.socialConstants.mentorDailyEnergy);
    }

    /// <summary>
    /// The quest id is optional, and a success without it announces nothing. The quest's own
    /// numbers come with S_QUEST_UPDATE.
    /// </summary>
    static void questCollectHandler(S_QUEST_COLLECT message)
    {
        if (succeeded(message, message.Result) && message.HasQuestId) sys.dispatch(GetItemNotification.SOCIAL_QUEST, message.QuestId);
    }
}
