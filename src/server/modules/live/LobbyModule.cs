/*
 * Answers requests to list, create, change, enter and leave lobbies, and brings those inside
 * together for practice duels. Handlers alter the shared Lobby objects and then use call, so that
 * the members follow at once: known builds the picture that one player has of his lobby, and
 * difference turns two such pictures into messages. search only notes who is waiting; tick later
 * picks the rival and begins the duel. From there events take over: engaged ends the search, begun
 * ties the duel to its lobby, and settled adds the result to the members' records.
 */
using commdef;
using pb_rtalobby;
using pb_rtawatch;
using protocol;
using server.game;
using server.modules.battles;
using Fault = pb_rtalobby.S_MODIFY_LOBBY.Types.ERROR_CODE;
using LOBBY_EVENT = pb_chat.LOBBY_EVENT;
using S_INIT = pb_rtalobby.S_INIT;

namespace server.modules.live;

/// <summary>What players do with lobbies and in them. Everybody inside sees the same, and hears of what becomes different.</summary>
sealed class LobbyModule : IServerModule
{
    /// <summary>In seconds: until a resident agrees to a duel, and until somebody alone gives up.</summary>
    const int patience = 8, longPatience = 30;

    readonly Players players;
    readonly Lobbies lobbies;
    readonly LiveVenue venue;
    readonly Ladder ladder;

    public LobbyModule(Players players, Lobbies lobbies, LiveVenue venue, Ladder ladder, LiveResults results)
    {
        (this.players, this.lobbies, this.venue, this.ladder) = (players, lobbies, venue, ladder);
        results.settled += remember;
        // Whoever is engaged in a duel no longer looks for a rival here. For a player who was not
        // searching, stop does nothing.
        venue.engaged += player => stop(player, S_FIND_FINISHED.Types.REASON.OK);
        venue.begun += duel =>
        {
            // The number has to be set before tell, which looks the lobby up by it. Lobbies are
            // numbered from 1, so 0 finds none and nothing is announced. One contender is enough
            // to ask for, because tick pairs two from the same lobby.
            if (duel.type == RTA_BATTLE_TYPE.RBT_PRACTISE) duel.lobby = lobbies.of(duel.contenders[0].id)?.id ?? 0;
            tell(duel, LOBBY_EVENT.LE_BATTLE_START, duel.contenders[0].id, duel.contenders[1].id);
        };
    }

    public void register(Router router)
    {
        // RST_NONE as theme asks for the lobbies of all themes.
        router.on<C_GET_LOBBY_LIST>((player, request) => S_GET_LOBBY_LIST.CreateBuilder()
            .AddRangeLobby(lobbies.all.Where(lobby => request.Theme == RTA_SEASON_THEME.RST_NONE || lobby.theme == request.Theme)
                .Select(lobby => describe(lobby, player.id))).Build());
        router.on<C_QUERY_LOBBY>((player, request) => S_QUERY_LOBBY.CreateBuilder()
            .SetLobby(describe(lobbies.find(request.Id) ?? throw new Refused(Fault.NO_LOBBY), player.id)).Build());
        router.on<C_CREATE_LOBBY>(create);
        router.on<C_MODIFY_LOBBY>(modify);
        router.on<C_DISBAND_LOBBY>(disband);
        router.on<C_ENTER_LOBBY>(enter);
        router.on<C_LEAVE_LOBBY>((player, _) =>
        {
            leave(player);
            return null;
        });
        router.on<C_FIND_MATCH>(search);
        router.on<C_CANCEL_FIND>((player, _) =>
        {
            // The others are called only if he really was searching, but the answer is the same
            // either way. Unlike stop, this sends no S_FIND_FINISHED.
            if (lobbies.of(player.id) is { } lobby && lobby.searching.Remove(player.id)) call(lobby);
            return S_CANCEL_FIND.DefaultInstance;
        });
    }

    public IEnumerable<Message> initial(Player player)
    {
        // This is the lobby that he owns, or 0, and not the one he is inside; that one reaches him
        // through follow.
        yield return S_INIT.CreateBuilder().SetMyLobbyId(lobbies.ownedBy(player.id)?.id ?? 0).Build();
    }

    /// <summary>That there is a password may be known to all, but not which.</summary>
    LobbyInfo describe(Lobby lobby, long viewer)
    {
        // The builder works on a copy, so what is filled in for one viewer never gets into the
        // lobby's own info. The name comes from nameOf because the residents' lobbies have none in
        // their info.
        var info = lobby.info.ToBuilder().SetName(Lobbies.nameOf(lobby)).SetOwnerName(players.about(lobby.info.OwnerId)?.name ?? "").SetMemberCount(lobby.members.Count);
        // Setting an empty text instead of clearing the field keeps HasPassword true, so that
        // others still see that the lobby is locked.
        if (lobby.info.HasPassword && lobby.info.OwnerId != viewer) info.SetPassword("");
        return info.Build();
    }

    LobbyMember describe(Lobby lobby, long id, (int battles, int wins) record)
    {
        // Each member must be somebody whom players knows, residents included. A duel comes before
        // a search in the status, and it counts wherever it is fought.
        var person = players.about(id)!;
        return LobbyMember.CreateBuilder().SetId(id).SetName(person.name).SetTier(ladder.tierOf(id)).SetRepMonster(person.figure).SetBattleCount(record.battles)
            .SetWinCount(record.wins)
            .SetStatus(venue.of(id) != null ? PLAYER_STATUS.PS_BATTLE : lobby.searching.ContainsKey(id) ? PLAYER_STATUS.PS_MATCHING : PLAYER_STATUS.PS_IDLE).Build();
    }

    /// <summary>The lobby from within; nothing outside of any.</summary>
    S_LOBBY_START known(Player player) => lobbies.of(player.id) is not { } lobby ? S_LOBBY_START.DefaultInstance
        : S_LOBBY_START.CreateBuilder().SetInfo(describe(lobby, player.id))
        .AddRangeReplay(lobby.replays).AddRangeMember(lobby.members.Select(member => describe(lobby, member.Key, member.Value))).Build();

    /// <summary>
    /// The picture is built anew each time and depends on the viewer, since only the owner finds
    /// the password in it.
    /// </summary>
    public void follow(Player player) => player.follow(known(player), difference);

    static IEnumerable<Message> difference(S_LOBBY_START before, S_LOBBY_START now)
    {
        // Outside of a lobby there is nothing to tell. Those inside a lobby that is closed are
        // therefore told by close itself.
        if (!now.HasInfo) yield break;
        // Another number means that he has come into a different lobby, where single changes would
        // have nothing to build on, so he gets the whole picture.
        if (before.Info.Id != now.Info.Id)
        {
            yield return now;
            yield break;
        }
        var (was, info) = (before.Info, now.Info);
        // Compared is what this viewer may see. If the password goes from 12 to 34, the owner gets
        // an update, while for the others it was empty before and after, and they get none.
        if ((was.Name, was.Theme, was.HasPassword, was.Password) != (info.Name, info.Theme, info.HasPassword, info.Password))
        {
            var update = S_LOBBY_UPDATE.CreateBuilder().SetName(info.Name).SetTheme(info.Theme);
            // Without this field the update says that the lobby is open to all.
            if (info.HasPassword) update.SetPassword(info.Password);
            yield return update.Build();
        }
        foreach (var message in Difference.ofRows(before.MemberList, now.MemberList, static member => member.Id,
            static member => S_LOBBY_MEMBER_ADD.CreateBuilder().SetMember(member).Build(),
            static id => S_LOBBY_MEMBER_REMOVE.CreateBuilder().SetUserId(id).Build(), change)) yield return message;
        // Only new replays are told. One that remember has dropped from the full list is not
        // mentioned to those inside.
        foreach (var replay in now.ReplayList.Except(before.ReplayList)) yield return S_LOBBY_REPLAY_ADD.CreateBuilder().SetReplay(replay).Build();
    }

    /// <summary>There is no word for a new name or sign.</summary>
    static S_LOBBY_MEMBER_UPDATE change(LobbyMember before, LobbyMember now) =>
        Difference.fill(S_LOBBY_MEMBER_UPDATE.CreateBuilder(), before, now,
            nameof(LobbyMember.Name), nameof(LobbyMember.Tier), nameof(LobbyMember.RepMonster)).SetId(now.Id).Build();

    /// <summary>Whoever is inside hears at once.</summary>
    void call(Lobby lobby)
    {
        // Members for whom players.open gives nothing are passed over. Nobody may be added or
        // removed during the loop, as enumerating a SortedDictionary that changes throws an
        // exception; callers alter the members first and call afterwards.
        foreach (long id in lobby.members.Keys) players.open(id)?.followAtOnce();
    }

    /// <summary>
    /// Gives back the trimmed name if everything is in order, and otherwise refuses with the first
    /// fault found. create uses it too, and so answers with the same fault codes as modify.
    /// </summary>
    static string check(string wanted, RTA_SEASON_THEME theme, string password)
    {
        string name = wanted.Trim();
        if (strutil.getCharLength(name) > DBC.rtaConstants.lobbyNameMaxLength) throw new Refused(Fault.NAME_TOO_LONG);
        if (UserHelper.checkContent(name, DBC.rtaConstants.lobbyNameMaxLength) != null) throw new Refused(Fault.INVALID_NAME);
        if (password.Length > DBC.rtaConstants.lobbyPasswordMaxLength) throw new Refused(Fault.PASSWORD_TOO_LONG);
        // An empty password passes, as All is true for no characters; both callers take it to mean
        // that there is none.
        if (!password.All(char.IsAsciiDigit)) throw new Refused(Fault.INVALID_PASSWORD);
        return DBC.rtaThemes.ContainsKey(theme) ? name : throw new Refused(Fault.INVALID_THEME);
    }

    S_CREATE_LOBBY create(Player player, C_CREATE_LOBBY request)
    {
        if (lobbies.ownedBy(player.id) != null) throw new Refused(S_CREATE_LOBBY.Types.ERROR_CODE.ALREADY_CREATED);
        // The new lobby starts without members: its owner has to enter it like anybody else.
        var info = LobbyInfo.CreateBuilder().SetName(check(request.Name, request.Theme, request.Password)).SetTheme(request.Theme);
        if (request.Password != "") info.SetPassword(request.Password);
        return S_CREATE_LOBBY.CreateBuilder().SetLobby(describe(lobbies.found(player, info), player.id)).Build();
    }

    S_MODIFY_LOBBY modify(Player player, C_MODIFY_LOBBY request)
    {
        var lobby = lobbies.ownedBy(player.id) ?? throw new Refused(Fault.NO_LOBBY);
        // The builder starts from the old info, so the password must be cleared first. Otherwise
        // an empty one in the request would leave the old one in force.
        var info = lobby.info.ToBuilder().SetName(check(request.Name, request.Theme, request.Password)).SetTheme(request.Theme).ClearPassword();
        if (request.Password != "") info.SetPassword(request.Password);
        lobbies.change(player, lobby, info.Build());
        call(lobby);
        return S_MODIFY_LOBBY.DefaultInstance;
    }

    S_DISBAND_LOBBY disband(Player player, C_DISBAND_LOBBY request)
    {
        close(player, lobbies.ownedBy(player.id) ?? throw new Refused(Fault.NO_LOBBY));
        return S_DISBAND_LOBBY.DefaultInstance;
    }

    void close(Player owner, Lobby lobby)
    {
        // After this lobbies.of no longer finds the lobby for its members, and difference would
        // stay silent, hence the notice to each of them. The lobby object still holds its members,
        // so the loop can run over them, and an undone close brings them back too.
        lobbies.close(owner, lobby);
        foreach (long id in lobby.members.Keys) players.open(id)?.thenTell(S_LOBBY_DISBAND_NOTIFY.DefaultInstance);
    }

    S_ENTER_LOBBY enter(Player player, C_ENTER_LOBBY request)
    {
        var lobby = lobbies.find(request.Id) ?? throw new Refused(S_ENTER_LOBBY.Types.ERROR_CODE.LOBBY_NOT_EXISTS);
        // Nobody is in two lobbies at once. Since lobbies.of returns the first match only, the
        // rest of the class relies on that.
        if (lobbies.of(player.id) != null) throw new Refused(S_ENTER_LOBBY.Types.ERROR_CODE.ALREADY_JOINED);
        // The owner needs no password for his own lobby, but the limit below holds for him as
        // well.
        if (lobby.info.HasPassword && lobby.info.OwnerId != player.id && lobby.info.Password != request.Password)
            throw new Refused(S_ENTER_LOBBY.Types.ERROR_CODE.WRONG_PASSWORD);
        if (lobby.members.Count >= DBC.rtaConstants.lobbyMaxPlayerCount) throw new Refused(S_ENTER_LOBBY.Types.ERROR_CODE.TOO_MUCH_PLAYERS);
        // His record begins at no battles and no wins, also if he has been here before, because
        // leave removes the old one.
        lobby.members[player.id] = default;
        call(lobby);
        return S_ENTER_LOBBY.DefaultInstance;
    }

    /// <summary>
    /// Does nothing for somebody who is in no lobby. An owner who merely leaves keeps his lobby;
    /// only if he is deleted is it closed, and that comes first, so that lobbies.of then finds just
    /// a lobby of somebody else.
    /// </summary>
    public void leave(Player player)
    {
        if (player.isDeleted && lobbies.ownedBy(player.id) is { } own) close(player, own);
        if (lobbies.of(player.id) is not { } lobby) return;
        lobby.members.Remove(player.id);
        lobby.searching.Remove(player.id);
        call(lobby);
    }

    S_FIND_MATCH search(Player player, C_FIND_MATCH request)
    {
        var lobby = lobbies.of(player.id) ?? throw new Refused(S_FIND_MATCH.Types.ERROR_CODE.NOT_IN_LOBBY);
        if (!LiveVenue.isArmed(player)) throw new Refused(S_FIND_MATCH.Types.ERROR_CODE.NOT_ENOUGH_MONSTERS_IN_BAG);
        if (Venue.isIn(player)) throw new Refused(S_FIND_MATCH.Types.ERROR_CODE.SELF_IN_BATTLE);
        // TryAdd keeps the time of the first request, so asking again neither starts the wait anew
        // nor announces the search twice.
        if (lobby.searching.TryAdd(player.id, Now.seconds)) lobbies.tell(lobby, LOBBY_EVENT.LE_FINDING, player.name);
        call(lobby);
        return S_FIND_MATCH.DefaultInstance;
    }

    /// <summary>
    /// Tries to end the search of one player. With a search begun at second 100, another searcher
    /// is taken at once, a resident inside from second 108 on, and at 130 the search is given up.
    /// </summary>
    public void tick(Player player)
    {
        if (!player.isHere || lobbies.of(player.id) is not { } lobby || !lobby.searching.TryGetValue(player.id, out long since)) return;
        // For rival, 0 stands for nobody, which is also what FirstOrDefault gives if no number
        // fits.
        long waited = Now.seconds - since, rival = 0;
        if (LiveVenue.isFree(player))
        {
            rival = lobby.searching.Keys.FirstOrDefault(id => id != player.id && players.open(id) is { } other && LiveVenue.isFree(other));
            // Residents do not search, so they are looked for among the members, and only those
            // who are in no duel.
            if (rival == 0 && waited >= patience) rival = lobby.members.Keys.FirstOrDefault(id => Residents.find(id) != null && venue.of(id) == null);
            if (rival == 0 && waited < longPatience) return;
        }
        // A player who is not free himself skips the choice above and arrives here with 0, so his
        // search is cancelled without waiting.
        if (rival == 0) stop(player, S_FIND_FINISHED.Types.REASON.CANCEL);
        else venue.begin(RTA_BATTLE_TYPE.RBT_PRACTISE, lobby.theme, player.id, rival);
    }

    void stop(Player player, S_FIND_FINISHED.Types.REASON reason)
    {
        // Remove is true only for somebody who was searching, so the end of one search is told
        // once.
        if (lobbies.of(player.id)?.searching.Remove(player.id) == true) player.thenTell(S_FIND_FINISHED.CreateBuilder().SetReason(reason).Build());
    }

    void tell(LiveDuel duel, LOBBY_EVENT what, params long[] players)
    {
        // An unknown person becomes an empty name instead of being left out, which keeps the
        // others in their places in the text.
        if (lobbies.find(duel.lobby) is { } lobby)
            lobbies.tell(lobby, what, [.. players.Select(id => this.players.about(id)?.name ?? "")]);
    }

    /// <summary>What was fought in a lobby counts there.</summary>
    void remember(LiveDuel duel, long winner, Replay? replay)
    {
        // The lobby may have been closed during the duel; then nothing is counted.
        if (lobbies.find(duel.lobby) is not { } lobby) return;
        // A contender who has left meanwhile gets no new record. In a draw winner is 0, which
        // matches neither side: both gain a battle and nobody a win.
        foreach (var side in duel.contenders)
            if (lobby.members.TryGetValue(side.id, out var record)) lobby.members[side.id] = (record.battles + 1, record.wins + (side.id == winner ? 1 : 0));
        // Here only the info in memory is replaced, without owner.set. The next modify builds on
        // it and hands the time on to the owner.
        lobby.info = lobby.info.ToBuilder().SetRecentBattleUtc(Now.seconds).Build();
        if (replay != null) lobby.replays.Add(replay);
        // The oldest stands first, and as one at most is added per duel, removing one is enough.
        if (lobby.replays.Count > DBC.rtaConstants.lobbyMaxReplayCount) lobby.replays.RemoveAt(0);
        // The winner is named first and his rival second; after a draw the order is that of the
        // contenders.
        long first = winner == 0 ? duel.contenders[0].id : winner;
        tell(duel, winner == 0 ? LOBBY_EVENT.LE_BATTLE_DRAW : LOBBY_EVENT.LE_BATTLE_WIN, first, duel.rival(first).id);
        call(lobby);
    }
}
