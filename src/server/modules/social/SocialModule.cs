/*
 * Keeps friendships and the requests for them, and shows the client all people a player is tied
 * to, those from lessons included. The handlers and tick change nothing but the shared Ties. From
 * these, state builds a complete picture, and difference turns an old and a new picture into
 * messages, so most changes need no message of their own. Residents take part through tick: they
 * accept requests after a while and send some themselves. LessonModule adds its own part to the
 * state and to the differences.
 */
using commdef;
using pb_common;
using pb_kept;
using pb_social;
using protocol;
using server.game;
using server.modules.quests;

namespace server.modules.social;

/// <summary>Friends, and who would like to be one.</summary>
sealed class SocialModule(Players players, Ties ties) : IServerModule
{
    /// <summary>
    /// Both limits are for open friend requests, not for friends; those are limited by
    /// friendMaxCount from the tables.
    /// </summary>
    const int mostSent = 20, mostReceived = 50;

    /// <summary>After so many seconds residents say yes.</summary>
    const int thinking = 20;

    public void register(Router router)
    {
        router.on<C_FRIEND_REQUEST_SEND>(ask);
        router.on<C_FRIEND_REQUEST_CANCEL>(cancel);
        router.on<C_FRIEND_REQUEST_ANSWER>(answer);
        router.on<C_FRIEND_REQUEST_DELETE_ALL>(clear);
        router.on<C_FRIEND_DELETE>(part);
    }

    public IEnumerable<Message> initial(Player player)
    {
        // The first message is the same picture that follow later compares, so both must come from
        // state.
        yield return state(player);
    }

    public void follow(Player player)
    {
        // Hands over the present state together with the function that compares two of them.
        // Something that is to reach the client by itself must therefore be in state and in
        // difference.
        player.follow(state(player), difference);
        // The list holds just people who are in a battle. Whoever drops out of it gets an update
        // with BTL_NONE, which tells the client that there is nothing left to watch. Rows are
        // grouped by person, because one who is both friend and mentor has two ties but may appear
        // once.
        player.follow(fights(player), static (before, now) => Difference.ofRows(before.PlayerList, now.PlayerList, static friend => friend.UserId,
            static friend => friend, static id => S_PLAYER_UPDATE.CreateBuilder().SetUserId(id).SetSpectateInfo(BATTLE_TYPE.BTL_NONE).Build()));
    }

    /// <summary>The first state has no place for it.</summary>
    FriendFights fights(Player player) => FriendFights.CreateBuilder().AddRangePlayer(
        from tie in ties.of(player.id)
        where tie.kind is TieKind.friends or TieKind.lessons
        let friend = players.about(tie.other(player.id))
        where friend is { battle: not BATTLE_TYPE.BTL_NONE }
        group friend by friend.id into one
        select S_PLAYER_UPDATE.CreateBuilder().SetUserId(one.Key).SetSpectateInfo(one.First().battle).Build()).Build();

    /// <summary>
    /// Sorts each tie into a list of the client by its kind and its direction. A hasAsked tie
    /// matches no case and so stays unknown to the client.
    /// </summary>
    S_INIT state(Player player)
    {
        var state = S_INIT.CreateBuilder();
        foreach (var tie in ties.of(player.id))
        {
            // Ties to somebody about whom nothing is known are passed over, not removed.
            if (players.about(tie.other(player.id)) is not { } other) continue;
            // True if the other one started the tie. For requests this parts the received from the
            // sent, and for lessons it means that the player is the mentor. Friendships ignore it.
            bool isAsked = tie.to == player.id;
            switch (tie.kind)
            {
                case TieKind.friends: state.AddFriend(info(other)); break;
                // The case with the condition must stand before the plain one of the same kind,
                // which takes what is left.
                case TieKind.friendRequest when isAsked: state.AddFriendRequest(brief(other, tie)); break;
                case TieKind.friendRequest: state.AddFriendProposal(brief(other, tie)); break;
                case TieKind.lessons when isAsked: state.AddMentee(info(other)); break;
                case TieKind.lessons: state.SetMentor(info(other)); break;
                case TieKind.lessonRequest when isAsked: state.AddMenteeRequest(brief(other, tie)); break;
                case TieKind.lessonRequest: state.AddMenteeProposal(brief(other, tie)); break;
            }
        }
        // Adds energy, gifts and quests, which don't come from ties.
        LessonModule.describe(player, state);
        return state.Build();
    }

    PlayerInfo info(Person person)
    {
        var info = PlayerInfo.CreateBuilder().SetUserId(person.id).SetName(person.name).SetLevel(person.level).SetIsOnline(person.isHere)
            .SetLoginTime(person.since).SetRepMonsterId(person.figure);
        // Trophies and the time of the highest level are in the player's own data, so they are
        // left out if he can't be opened. The rest comes from Person alone.
        if (players.open(person.id) is { } player)
            info.SetTrophy(TrophyList.CreateBuilder().AddRangeId(TrophyModule.shown(player).Select(static trophy => trophy.Id))).SetMaxLevelUtc(player.user.MaxLevelUtc);
        return info.Build();
    }

    static PlayerBrief brief(Person person, Tie tie) => PlayerBrief.CreateBuilder().SetId(person.id).SetName(person.name).SetLevel(person.level)
        .SetLoginTime(seen(person, tie)).SetRequestTime(tie.since).Build();

    /// <summary>
    /// Whoever is here is seen anew each minute. Nobody was seen last before he has asked, though a server that starts anew no longer knows
    /// why a resident was here.
    /// </summary>
    static long seen(Person person, Tie tie)
    {
        // Whole numbers cut off the seconds: 125 / 60 * 60 gives 120. Without this the value would
        // change every second for everybody who is here.
        long last = person.isHere ? Now.seconds / 60 * 60 : person.since;
        // Applies just to the one who sent the request. If he was last seen at 900 but asked at
        // 1000, the answer is 1000; for the one who was asked it would stay 900.
        return tie.from == person.id ? Math.Max(last, tie.since) : last;
    }

    /// <summary>
    /// Compares list by list, with the person's id as the key. Friends and pupils also get update
    /// for rows that changed, while requests have messages just for coming and going. A new list in
    /// S_INIT needs an entry here, or its changes don't reach the client until the next full state.
    /// </summary>
    static IEnumerable<Message> difference(S_INIT before, S_INIT now) =>
    [
        .. Difference.ofRows(before.FriendRequestList, now.FriendRequestList, static brief => brief.Id,
            static brief => S_FRIEND_REQUEST_ADD.CreateBuilder().SetRequest(brief).Build(), static id => S_FRIEND_REQUEST_REMOVE.CreateBuilder().SetUserId(id).Build()),
        .. Difference.ofRows(before.FriendProposalList, now.FriendProposalList, static brief => brief.Id,
            static brief => S_FRIEND_PROPOSAL_ADD.CreateBuilder().SetPlayer(brief).Build(), static id => S_FRIEND_PROPOSAL_REMOVE.CreateBuilder().SetUserId(id).Build()),
        .. Difference.ofRows(before.FriendList, now.FriendList, static friend => friend.UserId,
            static friend => S_FRIEND_ADD.CreateBuilder().SetFriend(friend).Build(), static id => S_FRIEND_REMOVE.CreateBuilder().SetUserId(id).Build(), update),
        .. Difference.ofRows(before.MenteeRequestList, now.MenteeRequestList, static brief => brief.Id,
            static brief => S_MENTEE_REQUEST_ADD.CreateBuilder().SetPlayer(brief).Build(), static id => S_MENTEE_REQUEST_REMOVE.CreateBuilder().SetUserId(id).Build()),
        .. Difference.ofRows(before.MenteeProposalList, now.MenteeProposalList, static brief => brief.Id,
            static brief => S_MENTEE_PROPOSAL_ADD.CreateBuilder().SetPlayer(brief).Build(), static id => S_MENTEE_PROPOSAL_REMOVE.CreateBuilder().SetUserId(id).Build()),
        .. Difference.ofRows(before.MenteeList, now.MenteeList, static pupil => pupil.UserId,
            static pupil => S_MENTEE_ADD.CreateBuilder().SetMentee(pupil).Build(), static id => S_MENTEE_REMOVE.CreateBuilder().SetUserId(id).Build(), update),
        .. ofMentor(before, now),
        .. LessonModule.difference(before, now),
    ];

    /// <summary>Without anybody in it the message means that lessons are over.</summary>
    static IEnumerable<Message> ofMentor(S_INIT before, S_INIT now)
    {
        // A change from one mentor to another is a single message with the new one. Where there is
        // no mentor before or after, both sides read the same default and nothing is sent.
        if (before.HasMentor != now.HasMentor || before.Mentor.UserId != now.Mentor.UserId)
            yield return now.HasMentor ? S_MENTOR_UPDATE.CreateBuilder().SetMentorOrDisband(now.Mentor).Build() : S_MENTOR_UPDATE.DefaultInstance;
        else if (!before.Mentor.Equals(now.Mentor)) yield return update(before.Mentor, now.Mentor);
    }

    static S_PLAYER_UPDATE update(PlayerInfo before, PlayerInfo now)
    {
        // RepMonsterId is named here and set by hand below, because the update calls the field
        // RepMonster and so has none of the same name to fill.
        var update = Difference.fill(S_PLAYER_UPDATE.CreateBuilder().SetUserId(now.UserId), before, now, nameof(PlayerInfo.RepMonsterId));
        if (now.RepMonsterId != before.RepMonsterId) update.SetRepMonster(now.RepMonsterId);
        return update.Build();
    }

    /// <summary>
    /// Counts ties in both directions. That fits friendships, where it does not matter who asked,
    /// but for requests it would mix sent and received ones, so those are counted separately.
    /// </summary>
    int count(long id, TieKind kind) => ties.of(id).Count(tie => tie.kind == kind);
    Tie? request(long from, long to) => ties.of(from).FirstOrDefault(tie => tie.kind == TieKind.friendRequest && tie.from == from && tie.to == to);
    /// <summary>
    /// Uses other instead of from and to, so it finds the friendship whoever began it.
    /// </summary>
    Tie? friendship(long one, long other) => ties.of(one).FirstOrDefault(tie => tie.kind == TieKind.friends && tie.other(one) == other);

    /// <summary>
    /// Both must have room for a friend before anything else happens, so the shortcut for mutual
    /// requests below can't go past the limit. The order of the checks also decides which error is
    /// shown.
    /// </summary>
    S_FRIEND_REQUEST_SEND ask(Player player, C_FRIEND_REQUEST_SEND asked)
    {
        if (asked.UserId == player.id || players.about(asked.UserId) == null) throw new Refused(S_FRIEND_REQUEST_SEND.Types.ERROR_CODE.USER_NOT_EXISTS);
        int most = DBC.socialConstants.friendMaxCount;
        if (count(player.id, TieKind.friends) >= most) throw new Refused(S_FRIEND_REQUEST_SEND.Types.ERROR_CODE.YOUR_FRIEND_MAX);
        if (friendship(player.id, asked.UserId) != null) throw new Refused(S_FRIEND_REQUEST_SEND.Types.ERROR_CODE.IS_FRIEND_ALREADY);
        if (ties.of(player.id).Count(tie => tie.kind == TieKind.friendRequest && tie.from == player.id) >= mostSent)
            throw new Refused(S_FRIEND_REQUEST_SEND.Types.ERROR_CODE.SELF_REQUEST_COUNT_LIMIT);
        if (request(player.id, asked.UserId) != null) throw new Refused(S_FRIEND_REQUEST_SEND.Types.ERROR_CODE.DUPLICATED_REQUEST);
        if (count(asked.UserId, TieKind.friends) >= most) throw new Refused(S_FRIEND_REQUEST_SEND.Types.ERROR_CODE.TARGET_FRIEND_MAX);
        // If the other one has already asked, asking back counts as saying yes: no second request
        // arises, and the limit for received requests does not apply.
        if (request(asked.UserId, player.id) is { } wish)
        {
            befriend(wish);
            // The client says what has come of it, so it hears of its friend before the answer.
            follow(player);
        }
        else if (ties.of(asked.UserId).Count(tie => tie.kind == TieKind.friendRequest && tie.to == asked.UserId) >= mostReceived)
            throw new Refused(S_FRIEND_REQUEST_SEND.Types.ERROR_CODE.TARGET_REQUEST_COUNT_LIMIT);
        else ties.add(player.id, asked.UserId, TieKind.friendRequest);
        return S_FRIEND_REQUEST_SEND.DefaultInstance;
    }

    /// <summary>
    /// Replaces the request with a friendship between the same two. It checks no limits, so each
    /// caller has to do that first.
    /// </summary>
    void befriend(Tie wish)
    {
        ties.remove(wish);
        ties.add(wish.from, wish.to, TieKind.friends);
    }

    S_FRIEND_REQUEST_CANCEL cancel(Player player, C_FRIEND_REQUEST_CANCEL asked)
    {
        // Finds just what this player sent; a received request is turned down through answer.
        ties.remove(request(player.id, asked.UserId) ?? throw new Refused(S_FRIEND_REQUEST_CANCEL.Types.ERROR_CODE.NO_REQUEST));
        return S_FRIEND_REQUEST_CANCEL.DefaultInstance;
    }

    S_FRIEND_REQUEST_ANSWER answer(Player player, C_FRIEND_REQUEST_ANSWER given)
    {
        var wish = request(given.UserId, player.id) ?? throw new Refused(S_FRIEND_REQUEST_ANSWER.Types.ERROR_CODE.NO_REQUEST);
        // Saying no comes before the limits, so a player with a full list can still clear away
        // requests.
        if (!given.Accept)
        {
            ties.remove(wish);
            return S_FRIEND_REQUEST_ANSWER.DefaultInstance;
        }
        // Either list may have filled up since the request was sent. If so, the request stays and
        // can be accepted later, when there is room.
        if (count(player.id, TieKind.friends) >= DBC.socialConstants.friendMaxCount) throw new Refused(S_FRIEND_REQUEST_ANSWER.Types.ERROR_CODE.YOUR_FRIEND_MAX);
        if (count(given.UserId, TieKind.friends) >= DBC.socialConstants.friendMaxCount) throw new Refused(S_FRIEND_REQUEST_ANSWER.Types.ERROR_CODE.TARGET_FRIEND_MAX);
        befriend(wish);
        return S_FRIEND_REQUEST_ANSWER.DefaultInstance;
    }

    /// <summary>What came and what was sent.</summary>
    S_FRIEND_REQUEST_DELETE_ALL clear(Player player, C_FRIEND_REQUEST_DELETE_ALL asked)
    {
        // Requests for lessons and the hasAsked marks are of other kinds and remain.
        foreach (var tie in ties.of(player.id).Where(static tie => tie.kind == TieKind.friendRequest)) ties.remove(tie);
        return S_FRIEND_REQUEST_DELETE_ALL.DefaultInstance;
    }

    S_FRIEND_DELETE part(Player player, C_FRIEND_DELETE asked)
    {
        if (asked.UserId == player.id) throw new Refused(S_FRIEND_DELETE.Types.ERROR_CODE.CANT_BE_SELF);
        // Just the friendship goes. If the two also have lessons together, these go on, and a
        // hasAsked mark stays too, so a resident who once asked does not do so again.
        ties.remove(friendship(player.id, asked.UserId) ?? throw new Refused(S_FRIEND_DELETE.Types.ERROR_CODE.NOT_FRIEND));
        return S_FRIEND_DELETE.DefaultInstance;
    }

    /// <summary>Residents whose monster has helped the player would like to be his friends. Nobody asks again, whatever came of it.</summary>
    void hearFromLenders(Player player)
    {
        // The list is gone through at each tick, so the hasAsked mark is what keeps a lender from
        // asking over and over.
        foreach (long lender in player.get<pb_monster.S_INIT_GUILD_AID>().AidUsedList)
        {
            var between = ties.of(player.id).Where(tie => tie.other(player.id) == lender).ToList();
            // A resident whose daysAway is not 0 gets no mark, so he can still ask at a later tick
            // while he is on the list.
            if (Residents.find(lender) is not { daysAway: 0 } || between.Exists(static tie => tie.kind == TieKind.hasAsked)) continue;
            ties.add(lender, player.id, TieKind.hasAsked);
            // With any tie between them already, such as a friendship or an open request, the
            // lender is marked but sends nothing. So a friend who helped does not ask again after
            // they part.
            if (between.Count > 0) continue;
            players.call(lender);
            ties.add(lender, player.id, TieKind.friendRequest);
        }
    }

    public void tick(Player player)
    {
        // They wait until he has won.
        if (player.fight == null) hearFromLenders(player);
        // Unlike with lessons, several residents may say yes in one pass. The count is taken anew
        // for each tie, so with one place left and two requests due, the first is accepted and the
        // second waits until there is room.
        foreach (var tie in ties.of(player.id))
            if (tie.kind == TieKind.friendRequest && Residents.find(tie.to) is { daysAway: 0 } && tie.since + thinking <= Now.seconds
                && count(player.id, TieKind.friends) < DBC.socialConstants.friendMaxCount)
            {
                players.call(tie.to);
                befriend(tie);
            }
    }

    /// <summary>Whoever begins anew is a stranger.</summary>
    public void leave(Player player)
    {
        // Leaving the game changes nothing; deletion removes ties of every kind, the hasAsked
        // marks too, so residents may ask again. LessonModule.leave finds the mentor through the
        // lessons tie, so it can pay his waiting share just as long as that tie has not been
        // removed here.
        if (!player.isDeleted) return;
        foreach (var tie in ties.of(player.id)) ties.remove(tie);
    }
}
