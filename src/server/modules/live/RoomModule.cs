/*
 * Keeps who watches whom in rooms, lists replays, and manages the players that somebody follows. A
 * player either has a room of his own or is a guest in at most one other: open refuses guests, and
 * enter refuses owners and takes a guest out of his former room. describe works out the state of a
 * room whenever it is asked for; the answer to open or enter carries it whole, and follow then
 * sends what has changed. Rooms live in memory only, while followed players are records of their
 * follower.
 */
using pb_rtawatch;
using protocol;
using server.game;
using server.store;

namespace server.modules.live;

/// <summary>Players who show their duels to others, the duels of yesterday, and who follows whom.</summary>
sealed class RoomModule(Players players, Store store, Guilds guilds, Ladder ladder, LiveVenue venue, ResidentDuels residents) : IServerModule
{
    /// <summary>
    /// Limits both the list of live rooms and that of replays.
    /// </summary>
    const int most = 20;

    /// <summary>By owner, who is inside. Residents let everybody in as long as they fight.</summary>
    readonly SortedDictionary<long, HashSet<long>> rooms = [];

    public void register(Router router)
    {
        // The asking player is left out himself. Sorting and cutting come before describe, which
        // queries the store for each room, so that happens 20 times at most.
        router.on<C_GET_LIVE_LIST>((player, request) => S_GET_LIVE_LIST.CreateBuilder().SetSource(request.Source).AddRangeLiveList(live
            .Where(id => id != player.id && belongs(player, id, request.Source == LIVE_SOURCE.LS_FAVORATE, request.Source == LIVE_SOURCE.LS_GUILD))
            .OrderByDescending(ladder.scoreOf).Take(most).Select(describe)).Build());
        router.on<C_ACTIVE_LIVE>(open);
        router.on<C_ENTER_LIVE>(enter);
        router.on<C_LEAVE_LIVE>((player, _) => close(player) ? S_LEAVE_LIVE.DefaultInstance : throw new Refused(S_LEAVE_LIVE.Types.ERROR_CODE.NOT_JOINED));
        router.on<C_GET_REPLAY_LIST>(list);
        // Somebody who is no longer known is left out of the answer, though his record stays.
        router.on<C_GET_FAVORITE>((player, _) => S_GET_FAVORITE.CreateBuilder()
            .AddRangePlayer(player.all<FavoritePlayer>().Where(followed => players.about(followed.Value.Id) != null)
                .Select(followed => describeFollowed(followed.Value.Id))).Build());
        router.on<C_ADD_FAVORITE>(follow);
        // The key is the number cast to int, just as follow stores it.
        router.on<C_REMOVE_FAVORITE>((player, request) => player.all<FavoritePlayer>().remove((int)request.Id)
            ? S_REMOVE_FAVORITE.CreateBuilder().SetId(request.Id).Build()
            : throw new Refused(S_REMOVE_FAVORITE.Types.RESULT.NOT_EXISTS));
    }

    /// <summary>
    /// Residents count as live while they are drawn for the current duels, even if no one watches.
    /// One who is watched stands in rooms as well, hence Distinct.
    /// </summary>
    IEnumerable<long> live => rooms.Keys.Concat(residents.now.SelectMany(static pair => (long[])[pair.first, pair.second])).Distinct();
    bool isLive(long id) => live.Contains(id);

    /// <summary>
    /// A condition that is not asked for lets everybody through. For the guild, the player must be
    /// in one himself: two people without a guild do not belong together.
    /// </summary>
    bool belongs(Player player, long id, bool followed, bool ofGuild) =>
        (!followed || player.all<FavoritePlayer>().find((int)id) != null) && (!ofGuild || guilds.of(player.id) is { } guild && guild == guilds.of(id));

    public IEnumerable<Message> initial(Player player)
    {
        // A room that is still open is described to its owner; otherwise the empty message says
        // that he has none.
        yield return rooms.ContainsKey(player.id) ? S_INIT.CreateBuilder().SetMyLive(describe(player.id)).Build() : S_INIT.DefaultInstance;
    }

    LiveInfo describe(long id)
    {
        var person = players.about(id)!;
        // A duel in the venue comes first. Without one, a resident may still be drawn for a duel
        // that nobody has had shown yet, and he too appears as fighting. 0 means no rival.
        long rival = venue.of(id)?.rival(id).id ?? residents.rivalOf(id);
        var status = LiveStatus.CreateBuilder().SetType(rival == 0 ? venue.searching.ContainsKey(id) ? LIVE_STATUS_TYPE.LS_MATCHING : LIVE_STATUS_TYPE.LS_IDLE : LIVE_STATUS_TYPE.LS_BATTLE);
        // If the rival is not known, the status still says battle, only without details of him.
        if (rival != 0 && players.about(rival) is { } other)
            status.SetBattleRival(LiveBattleRival.CreateBuilder().SetName(other.name).SetLevel(other.level).SetScore(ladder.scoreOf(rival))
                .SetTier(ladder.tierOf(rival)));
        return LiveInfo.CreateBuilder().SetId(id).SetName(person.name).SetTitle(guilds.of(id)?.info.Name ?? "").SetLevel(person.level).SetTier(ladder.tierOf(id))
            .SetScore(ladder.scoreOf(id))
            .SetStatus(status).SetClosed(!isLive(id)).SetSpectatorCount(rooms.GetValueOrDefault(id)?.Count ?? 0).SetFavoriteCount(followersOf(id)).Build();
    }

    /// <summary>
    /// Each follower stores a record under the number of the one he follows, so counting the
    /// records of this kind and number over all players gives the followers.
    /// </summary>
    int followersOf(long id) =>
        Convert.ToInt32(store.value("SELECT count(*) FROM record WHERE kind = $kind AND id = $id", ("$kind", Kinds.of<FavoritePlayer>()), ("$id", id)));

    /// <summary>Whose audience somebody belongs to, be he the one who is watched; 0 for none.</summary>
    public long audienceOf(long id) => rooms.ContainsKey(id) ? id : roomOf(id);

    /// <summary>
    /// Gives 0 if he is nobody's guest, because the default pair has the key 0. One match is
    /// enough, as enter never leaves a guest in two rooms.
    /// </summary>
    long roomOf(long guest) => rooms.FirstOrDefault(room => room.Value.Contains(guest)).Key;

    /// <summary>Whoever is in a room sees what becomes of it.</summary>
    public void follow(Player player)
    {
        // An owner follows his own room, a guest the one he is in, and both get the same
        // description.
        long id = rooms.ContainsKey(player.id) ? player.id : roomOf(player.id);
        if (id == 0) return;
        // Status, closure and score are sent only if they differ, while both counts stand in each
        // update.
        player.follow(describe(id), static (before, now) =>
        {
            var update = S_LIVE_UPDATE.CreateBuilder();
            if (!now.Status.Equals(before.Status)) update.SetStatus(now.Status);
            if (now.Closed != before.Closed) update.SetClosed(now.Closed);
            if ((now.Score, now.Tier) != (before.Score, before.Tier)) update.SetScore(now.Score).SetTier(now.Tier);
            return [update.SetSpectatorCount(now.SpectatorCount).SetFollowerCount(now.FavoriteCount).Build()];
        });
    }

    S_ACTIVE_LIVE open(Player player, C_ACTIVE_LIVE request)
    {
        // A guest must leave before he can open a room. Opening one twice changes nothing, as
        // TryAdd keeps the guests who are already inside.
        if (roomOf(player.id) != 0) throw new Refused(S_ACTIVE_LIVE.Types.ERROR_CODE.OTHER_JOINED);
        rooms.TryAdd(player.id, []);
        return S_ACTIVE_LIVE.CreateBuilder().SetLiveInfo(told(player, player.id)).Build();
    }

    /// <summary>From here on he only hears of changes.</summary>
    LiveInfo told(Player player, long id)
    {
        var info = describe(id);
        // He must know the very description that the answer carries, since later updates hold only
        // differences from it.
        player.knows(info);
        return info;
    }

    /// <summary>
    /// Leads into the room of a player who has opened one, or of a resident who is live. All
    /// refusals come before close, so a failed attempt leaves the guest where he was.
    /// </summary>
    S_ENTER_LIVE enter(Player player, C_ENTER_LIVE request)
    {
        if (request.UserId == player.id || players.about(request.UserId) == null) throw new Refused(S_ENTER_LIVE.Types.ERROR_CODE.INVALID_USED_ID);
        if (!isLive(request.UserId)) throw new Refused(S_ENTER_LIVE.Types.ERROR_CODE.NOT_EXISTS);
        // Without this check the close below would shut his own room and send his guests away.
        if (rooms.ContainsKey(player.id)) throw new Refused(S_ENTER_LIVE.Types.ERROR_CODE.ALREADY_JOINED);
        // This has to come before the lookup. If he is the only guest of a resident and enters
        // again, close removes the whole room; guests fetched earlier would then belong to a set
        // that is no longer in rooms.
        close(player);
        // Only a resident can be without an entry here, because a player is live just by having
        // one.
        if (!rooms.TryGetValue(request.UserId, out var guests)) rooms[request.UserId] = guests = [];
        guests.Add(player.id);
        return S_ENTER_LIVE.CreateBuilder().SetLiveInfo(told(player, request.UserId)).Build();
    }

    /// <summary>His own room, or the one that he is in. False if there is neither.</summary>
    bool close(Player player)
    {
        if (rooms.Remove(player.id, out var guests))
        {
            // The room is already gone from rooms, so follow has nothing more to tell the guests,
            // and they must hear of the end here.
            foreach (long id in guests) players.open(id)?.thenTell(S_LIVE_UPDATE.CreateBuilder().SetClosed(true).Build());
            return true;
        }
        long room = roomOf(player.id);
        if (room == 0) return false;
        // A player's room stays open without guests until he closes it himself; only an empty one
        // of a resident is removed.
        rooms[room].Remove(player.id);
        // Nobody has opened those of residents.
        if (rooms[room].Count == 0 && Residents.find(room) != null) rooms.Remove(room);
        return true;
    }

    /// <summary>
    /// Here it does not matter whether there was anything to close.
    /// </summary>
    public void leave(Player player) => close(player);

    /// <summary>
    /// Players who are present are searched first. Concat is lazy, so the duels of residents, which
    /// may have to be played out for this, are touched only if none of those replays fits.
    /// </summary>
    public Replay? findReplay(long id) => players.present.SelectMany(one => of(one.id)).Concat(residents.recent()).FirstOrDefault(replay => replay.Id == id);

    /// <summary>
    /// For a resident these are his recent duels, and for a player the replays among his own
    /// records. If players.open gives nothing, the list is empty.
    /// </summary>
    IEnumerable<Replay> of(long id) => Residents.find(id) != null ? residents.recent(id) : players.open(id)?.all<Replay>().Select(static replay => replay.Value) ?? [];

    /// <summary>The answer repeats the question: the client files it by that.</summary>
    S_GET_REPLAY_LIST list(Player player, C_GET_REPLAY_LIST request)
    {
        // For a monster it is enough that either side had it. A player without a guild gets an
        // empty list for RS_GUILD, and an unlisted source means everything that can be found.
        var all = request.Source switch
        {
            REPLAY_SOURCE.RS_USER => of(request.UserId),
            REPLAY_SOURCE.RS_FAVORATE => player.all<FavoritePlayer>().SelectMany(followed => of(followed.Value.Id)),
            REPLAY_SOURCE.RS_GUILD => guilds.of(player.id)?.members.SelectMany(member => of(member.Key)) ?? [],
            REPLAY_SOURCE.RS_MONSTER =>
                residents.recent().Concat(players.present.SelectMany(one => of(one.id)))
                    .Where(replay => replay.Player1.MonsterList.Concat(replay.Player2.MonsterList).Any(monster => monster.Template == request.MonsterTemplate)),
            _ => residents.recent().Concat(players.present.SelectMany(one => of(one.id)))
        };
        var answer = S_GET_REPLAY_LIST.CreateBuilder().SetSource(request.Source);
        if (request.HasUserId) answer.SetUserId(request.UserId);
        if (request.HasMonsterTemplate) answer.SetMonsterTemplate(request.MonsterTemplate);
        // The same replay can come from several people, such as two guild members who fought each
        // other, so it is listed once by its number. Only then are the latest 20 taken, lest
        // doubles use up places.
        return answer.AddRangeReplay(all.DistinctBy(static replay => replay.Id).OrderByDescending(static replay => replay.Utc).Take(most)).Build();
    }

    /// <summary>
    /// The stored record holds nothing but the number, so name, level, tier and score are looked up
    /// at each request and are current. A time of 0 means that no battle is found.
    /// </summary>
    FavoritePlayer describeFollowed(long id) => FavoritePlayer.CreateBuilder().SetId(id).SetName(players.about(id)?.name ?? "")
        .SetLevel(players.about(id)?.level ?? 0).SetTier(ladder.tierOf(id)).SetScore(ladder.scoreOf(id))
        .SetRecentBattleTime(lastOf(id)?.Utc ?? 0).Build();

    /// <summary>Residents have so many that nobody wants to look at all of them for that.</summary>
    Replay? lastOf(long id) => Residents.find(id) != null ? residents.recent(id).FirstOrDefault() : of(id).LastOrDefault();

    /// <summary>
    /// Refuses the player himself, people who are unknown, and those he follows already, in this
    /// order.
    /// </summary>
    S_ADD_FAVORITE follow(Player player, C_ADD_FAVORITE request)
    {
        if (request.Id == player.id) throw new Refused(S_ADD_FAVORITE.Types.RESULT.INVALID_ID);
        if (players.about(request.Id) == null) throw new Refused(S_ADD_FAVORITE.Types.RESULT.NOT_EXISTS);
        if (player.all<FavoritePlayer>().find((int)request.Id) != null) throw new Refused(S_ADD_FAVORITE.Types.RESULT.ALREADY_ADDED);
        // Number and key belong together: find, remove and the count in followersOf all rely on
        // the record standing under the followed player's number.
        player.all<FavoritePlayer>().put((int)request.Id, FavoritePlayer.CreateBuilder().SetId(request.Id).Build());
        return S_ADD_FAVORITE.CreateBuilder().SetPlayer(describeFollowed(request.Id)).Build();
    }
}
