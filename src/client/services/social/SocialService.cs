/*
 * Keeps Runtime.social, the record of friends, mentor, mentees, open requests and social quests,
 * and announces its changes. initHandler fills a new record and puts it in Runtime as its last
 * step; listen lets no update through before that. Updates to the dictionaries go through add and
 * remove, which join the change by user id with its notification, so short lambdas in start are
 * enough for them. Mentor, quest and player updates have handlers of their own, since they do more
 * than add or remove one entry.
 */
using pb_social;
using runtime.social;

namespace module.service;

/// <summary>Friends, mentors and mentees. Only the server's news change the record, never a request by itself.</summary>
public sealed partial class SocialService : ServiceBase
{
    public override void start()
    {
        // Must use recv: listen waits for a record, and this handler is what creates it.
        recv<S_INIT>(initHandler);
        listen<S_UPDATE>(updateHandler);
        listen<S_QUEST_UPDATE>(questUpdateHandler);
        // The first notification is for a sender not yet in the list, the second for one whose
        // entry is replaced. Proposals pass just one, which then serves both cases.
        listen<S_FRIEND_REQUEST_ADD>(static (data, message) => add(data.friendRequests, new(message.Request, SOCIAL_REQUEST.FRIEND_REQUEST),
            SocialNotification.FRIEND_REQUEST_ADD, SocialNotification.FRIEND_REQUEST_UPDATE));
        listen<S_FRIEND_REQUEST_REMOVE>(static (data, message) => remove(data.friendRequests, message.UserId, SocialNotification.FRIEND_REQUEST_UPDATE));
        listen<S_FRIEND_PROPOSAL_ADD>(static (data, message) => add(data.friendProposals, new(message.Player, SOCIAL_REQUEST.FRIEND_PROPOSAL),
            SocialNotification.FRIEND_PROPOSAL_UPDATE));
        listen<S_FRIEND_PROPOSAL_REMOVE>(static (data, message) => remove(data.friendProposals, message.UserId, SocialNotification.FRIEND_PROPOSAL_UPDATE));
        listen<S_MENTEE_REQUEST_ADD>(static (data, message) => add(data.menteeRequests, new(message.Player, SOCIAL_REQUEST.MENTEE_REQUEST),
            SocialNotification.MENTEE_REQUEST_ADD, SocialNotification.MENTEE_REQUEST_UPDATE));
        listen<S_MENTEE_REQUEST_REMOVE>(static (data, message) => remove(data.menteeRequests, message.UserId, SocialNotification.MENTEE_REQUEST_UPDATE));
        listen<S_MENTEE_PROPOSAL_ADD>(static (data, message) => add(data.menteeProposals, new(message.Player, SOCIAL_REQUEST.MENTEE_PROPOSAL),
            SocialNotification.MENTEE_PROPOSAL_UPDATE));
        listen<S_MENTEE_PROPOSAL_REMOVE>(static (data, message) => remove(data.menteeProposals, message.UserId, SocialNotification.MENTEE_PROPOSAL_UPDATE));
        // The dictionary's value type selects the other add here, which makes no difference
        // between a new and a known person.
        listen<S_FRIEND_ADD>(static (data, message) => add(data.friends, new(message.Friend, SOCIAL_TYPE.FRIEND), SocialNotification.FRIEND_UPDATE));
        listen<S_FRIEND_REMOVE>(static (data, message) => remove(data.friends, message.UserId, SocialNotification.FRIEND_UPDATE));
        listen<S_MENTEE_ADD>(static (data, message) => add(data.mentees, new(message.Mentee, SOCIAL_TYPE.MENTEE), SocialNotification.MENTEE_UPDATE));
        listen<S_MENTEE_REMOVE>(menteeRemoveHandler);
        listen<S_MENTOR_UPDATE>(mentorUpdateHandler);
        listen<S_PLAYER_UPDATE>(playerUpdateHandler);
        listenToAnswers();
    }

    /// <summary>News that come before the first state mean nothing yet.</summary>
    void listen<T>(Action<Data, T> handler) where T : protocol.Message => recv<T>(message =>
    {
        if (Runtime.social is { } data) handler(data, message);
    });

    /// <summary>
    /// Starts from an empty record, so nothing of an earlier one survives. It dispatches nothing
    /// itself.
    /// </summary>
    static void initHandler(S_INIT message)
    {
        var data = new Data { menteeEnergyCollected = message.MenteeEnergyCollected, giftCooldown = Runtime.time.until(message.GiftReuseUtc) };
        foreach (var friend in message.FriendList) data.friends[friend.UserId] = new(friend, SOCIAL_TYPE.FRIEND);
        foreach (var mentee in message.MenteeList) data.mentees[mentee.UserId] = new(mentee, SOCIAL_TYPE.MENTEE);
        if (message.HasMentor) data.mentor = new(message.Mentor, SOCIAL_TYPE.MENTOR);
        fill(data.friendRequests, message.FriendRequestList, SOCIAL_REQUEST.FRIEND_REQUEST);
        fill(data.friendProposals, message.FriendProposalList, SOCIAL_REQUEST.FRIEND_PROPOSAL);
        fill(data.menteeRequests, message.MenteeRequestList, SOCIAL_REQUEST.MENTEE_REQUEST);
        fill(data.menteeProposals, message.MenteeProposalList, SOCIAL_REQUEST.MENTEE_PROPOSAL);
        // Every quest in the table gets an entry first and the server's states are laid over them.
        // A quest the server does not mention thus keeps its starting values, and a state for an
        // unknown quest is skipped.
        foreach (var row in DBC.socialQuests.Values) data.quests[row.id] = new(row);
        foreach (var state in message.QuestList)
        {
            if (data.getQuest(state.QuestId) is not { } quest) continue;
            (quest.curValue, quest.collectTimes) = (state.CurrentValue, state.CollectTimes);
            // Called after both values are set, so that it works on the new pair.
            quest.refresh();
        }
        data.mentorEnergies.UnionWith(message.MentorEnergyIdList);
        Runtime.social = data;
    }

    /// <summary>
    /// Writes by key instead of calling Add, so a player listed twice leaves one entry and throws
    /// nothing.
    /// </summary>
    static void fill(Dictionary<long, SocialBrief> briefs, IEnumerable<PlayerBrief> players, SOCIAL_REQUEST type)
    {
        foreach (var player in players) briefs[player.Id] = new(player, type);
    }

    /// <summary>A request comes once more when whoever has sent it was here since. That is no new one.</summary>
    static void add(Dictionary<long, SocialBrief> briefs, SocialBrief brief, string news, string? change = null)
    {
        // Has to be asked before the write, after which the id is always there. The first request
        // from 42 gives FRIEND_REQUEST_ADD; another one replaces the entry and gives
        // FRIEND_REQUEST_UPDATE.
        bool isKnown = briefs.ContainsKey(brief.id);
        briefs[brief.id] = brief;
        sys.dispatch(isKnown ? change ?? news : news);
    }

    static void add(Dictionary<long, SocialPlayer> players, SocialPlayer player, string notification)
    {
        players[player.id] = player;
        sys.dispatch(notification);
    }

    /// <summary>
    /// An id that is not there changes nothing, so nothing is announced.
    /// </summary>
    static void remove<T>(Dictionary<long, T> people, long id, string notification)
    {
        if (people.Remove(id)) sys.dispatch(notification);
    }

    static void updateHandler(Data data, S_UPDATE message)
    {
        if (message.HasMenteeEnergyCollected) data.menteeEnergyCollected = message.MenteeEnergyCollected;
        // Brings one mentee's id, added to those already waiting. Ids leave the set when the
        // energy is collected or the mentee goes.
        if (message.HasNewMentorEnergy) data.mentorEnergies.Add(message.NewMentorEnergy);
        if (message.HasGiftReuseUtc) data.giftCooldown = Runtime.time.until(message.GiftReuseUtc);
        sys.dispatch(SocialNotification.UPDATE);
    }

    static void questUpdateHandler(Data data, S_QUEST_UPDATE message)
    {
        if (data.getQuest(message.QuestId) is not { } quest) return;
        if (message.HasCurrentValue)
        {
            // Read before the new value is stored, so QUEST_COMPLETE marks only the step from not
            // claimable to claimable. If a quest becomes claimable at 5, going from 4 to 5
            // announces it, and going on to 6 while it is still claimable does not.
            bool couldClaim = quest.canClaim;
            quest.curValue = message.CurrentValue;
            if (!couldClaim && quest.canClaim) sys.dispatch(SocialNotification.QUEST_COMPLETE, quest);
        }
        // Comes after the current value, so when a message brings both, refresh already sees the
        // new one.
        if (message.HasCollectTimes)
        {
            quest.collectTimes = message.CollectTimes;
            quest.refresh();
        }
        sys.dispatch(SocialNotification.QUEST_UPDATE, quest);
    }

    /// <summary>Energy of somebody who is no mentee any more cannot be taken.</summary>
    static void menteeRemoveHandler(Data data, S_MENTEE_REMOVE message)
    {
        // Removed before the mentee, so the energy is already gone when MENTEE_UPDATE is
        // dispatched.
        data.mentorEnergies.Remove(message.UserId);
        remove(data.mentees, message.UserId, SocialNotification.MENTEE_UPDATE);
    }

    static void mentorUpdateHandler(Data data, S_MENTOR_UPDATE message)
    {
        // A missing field has a meaning of its own here: there is no mentor any more. Elsewhere in
        // these updates it means unchanged.
        data.mentor = message.HasMentorOrDisband ? new(message.MentorOrDisband, SOCIAL_TYPE.MENTOR) : null;
        sys.dispatch(SocialNotification.MENTOR_UPDATE);
    }

    /// <summary>Somebody may be a friend and a mentee too.</summary>
    static void playerUpdateHandler(Data data, S_PLAYER_UPDATE message)
    {
        // Each role has its own object, so all of them must be updated. A friend who is also a
        // mentee gives two notifications; a role he does not have yields null and is skipped.
        foreach (var player in (SocialPlayer?[])[data.getFriend(message.UserId), data.getMentee(message.UserId), data.getMentor(message.UserId)])
        {
            if (player == null) continue;
            player.update(message);
            sys.dispatch(SocialNotification.PLAYER_UPDATE, player);
        }
    }
}
