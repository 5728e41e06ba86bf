/*
 * Keeps Runtime.rtawatch in step with the server: the room being watched or broadcast, the cached
 * lists of rooms and replays, and the followed players. Public methods only send requests, and the
 * state changes when the matching handler gets the answer, which then mostly raises an event for
 * the windows. Room and replay lists have a cooldown each, and while it runs the cached list is
 * announced in place of a new request. S_INIT replaces the whole state, so no list or room should
 * be held on to across it.
 */
using op;
using pb_rtawatch;
using runtime.rtawatch;
using Data = runtime.rtawatch.Data;

namespace module.service;

/// <summary>Live rooms, replays, and the players whom the player follows.</summary>
public sealed class RTAWatchService : ServiceBase
{
    /// <summary>In seconds, for each list.</summary>
    const int cooldown = 10;

    static Data watch => Runtime.rtawatch;

    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_ACTIVE_LIVE>(openLiveHandler);
        recv<S_ADD_FAVORITE>(addFavorateHandler);
        recv<S_REMOVE_FAVORITE>(removeFavorateHandler);
        recv<S_GET_FAVORITE>(getFavoriteHandler);
        recv<S_GET_REPLAY_LIST>(getReplayHandler);
        recv<S_GET_LIVE_LIST>(getLiveHandler);
        recv<S_ENTER_LIVE>(enterLiveroomHandler);
        recv<S_LEAVE_LIVE>(leaveLiveroomHandler);
        recv<S_LIVE_UPDATE>(liveroomUpdateHandler);
    }

    static void initHandler(S_INIT message)
    {
        // Built in full before it is assigned. Lists, cooldowns and followed players of an earlier
        // session go with the old object.
        var data = new Data();
        if (message.HasMyLive) (data.room, data.inBroadcast) = (new(message.MyLive), true);
        Runtime.rtawatch = data;
    }

    public void activeLive() => send(OPCODE.RTAWATCH_C_ACTIVE_LIVE, C_ACTIVE_LIVE.DefaultInstance);
    public void leaveLive() => send(OPCODE.RTAWATCH_C_LEAVE_LIVE, C_LEAVE_LIVE.DefaultInstance);
    public void enterLiveroom(long userId) => send(OPCODE.RTAWATCH_C_ENTER_LIVE, C_ENTER_LIVE.CreateBuilder().SetUserId(userId).Build());

    static void openLiveHandler(S_ACTIVE_LIVE answer)
    {
        if (succeeded(answer, answer.Result)) (watch.inBroadcast, watch.room) = (true, new(answer.LiveInfo));
    }

    static void leaveLiveroomHandler(S_LEAVE_LIVE answer)
    {
        if (isDone(answer, answer.Result)) (watch.room, watch.inBroadcast) = (null, false);
    }

    static void enterLiveroomHandler(S_ENTER_LIVE answer)
    {
        if (!succeeded(answer, answer.Result)) return;
        watch.room = new(answer.LiveInfo);
        View.open(WINDOW_ID.LIVEROOM, watch.room);
    }

    void liveroomUpdateHandler(S_LIVE_UPDATE message)
    {
        // An update may still arrive after the room was left; with no room there is nothing to
        // apply it to.
        if (watch.room is not { } room) return;
        if (message.HasStatus)
        {
            // Must be read before room.update, which can change the rival. If it was "A" and is
            // now "B" or null, the duel with A has ended and the replays are fetched. If it was
            // null, no duel was running and nothing is asked for.
            string? rival = room.rival?.name;
            room.update(message.Status);
            sys.dispatch(RTANotification.LIVEROOM_STATUS_UPDATE);
            // The duel that has just ended is the first of the owner's replays.
            if (rival != null && rival != room.rival?.name) askForReplays(watch.getReplay(REPLAY_SOURCE.RS_USER, room.id, 0)!);
        }
        if (message.HasClosed)
        {
            room.isClosed = message.Closed;
            sys.dispatch(RTANotification.LIVEROOM_STATUS_UPDATE);
        }
        // Fields that the message lacks keep their last value. LIVEROOM_UPDATE goes out in any
        // case, also after a status or closing event.
        if (message.HasFollowerCount) room.favoriteCount = message.FollowerCount;
        if (message.HasSpectatorCount) room.spectatorCount = message.SpectatorCount;
        if (message.HasScore) room.score = message.Score;
        if (message.HasTier) room.tier = message.Tier;
        sys.dispatch(RTANotification.LIVEROOM_UPDATE);
    }

    public void getLive(LIVE_SOURCE source)
    {
        if (watch.getLives(source) is not { } cache) return;
        // Within 10 seconds of the last request the list is announced as it stands.
        if (!cache.cooldown.expired)
        {
            sys.dispatch(RTANotification.LIVE_RETRIEVE, cache);
            return;
        }
        // Started when asking, not when the answer comes, so repeated calls in between send
        // nothing more.
        cache.cooldown.reset(cooldown);
        send(OPCODE.RTAWATCH_C_GET_LIVE_LIST, C_GET_LIVE_LIST.CreateBuilder().SetSource(source).Build());
    }

    static void getLiveHandler(S_GET_LIVE_LIST answer)
    {
        if (watch.getLives(answer.Source) is not { } cache) return;
        // The cache and its list object stay the same and only the content is exchanged, as the
        // cache itself travels with the event.
        cache.list.Clear();
        cache.list.AddRange(answer.LiveListList.Select(static room => new RTALive(room)));
        cache.list.Sort(RTALive.compare);
        sys.dispatch(RTANotification.LIVE_RETRIEVE, cache);
    }

    public void getReplay(REPLAY_SOURCE source, long userId, int monsterId)
    {
        if (watch.getReplay(source, userId, monsterId) is not { } cache) return;
        // The && binds first: a search by monster with id 0, no monster chosen, never reaches the
        // server, whatever the cooldown says. It announces the cache as it is.
        if (source == REPLAY_SOURCE.RS_MONSTER && monsterId == 0 || !cache.cooldown.expired)
        {
            sys.dispatch(RTANotification.REPLAY_RETRIEVE, cache);
            return;
        }
        askForReplays(cache);
    }

    /// <summary>
    /// Does not check the cooldown itself. getReplay does so before calling, while
    /// liveroomUpdateHandler skips the check on purpose, since a duel that has just ended is
    /// missing from a list fetched seconds ago. An id of 0 is left out of the request.
    /// </summary>
    void askForReplays(RTAReplaysCache cache)
    {
        cache.cooldown.reset(cooldown);
        var request = C_GET_REPLAY_LIST.CreateBuilder().SetSource(cache.source);
        if (cache.userId != 0) request.SetUserId(cache.userId);
        if (cache.monsterTemplateId != 0) request.SetMonsterTemplate(cache.monsterTemplateId);
        send(OPCODE.RTAWATCH_C_GET_REPLAY_LIST, request.Build());
    }

    static void getReplayHandler(S_GET_REPLAY_LIST answer)
    {
        if (watch.getReplay(answer.Source, answer.UserId, answer.MonsterTemplate) is not { } cache) return;
        // An answer without a user id concerns the player himself, so each replay is then built
        // with his own id as viewer.
        long viewer = answer.UserId == 0 ? Runtime.user.id : answer.UserId;
        cache.list.Clear();
        cache.list.AddRange(Received.read(answer.ReplayList, replay => new RTAReplay(replay, viewer)));
        cache.list.Sort(RTAReplay.compare);
        sys.dispatch(RTANotification.REPLAY_RETRIEVE, cache);
    }

    public void getFavorite() => send(OPCODE.RTAWATCH_C_GET_FAVORITE, C_GET_FAVORITE.DefaultInstance);
    public void addFavorate(long userId) => send(OPCODE.RTAWATCH_C_ADD_FAVORITE, C_ADD_FAVORITE.CreateBuilder().SetId(userId).Build());
    public void removeFavorate(long userId) => send(OPCODE.RTAWATCH_C_REMOVE_FAVORITE, C_REMOVE_FAVORITE.CreateBuilder().SetId(userId).Build());

    static void getFavoriteHandler(S_GET_FAVORITE answer)
    {
        // The list is replaced whole, and with it go the records that were only marked as
        // unfollowed.
        watch.favoratePlayers = [.. answer.PlayerList.Select(static player => new RTAFavoratePlayer(player))];
        sys.dispatch(RTAWatchNotification.FAV_RETRIVE);
    }

    static void addFavorateHandler(S_ADD_FAVORITE answer)
    {
        if (!succeeded(answer, answer.Result)) return;
        var (players, added) = (watch.favoratePlayers ??= [], new RTAFavoratePlayer(answer.Player));
        // Rows hold on to the record that they show.
        if (players.Find(player => player.id == added.id) is { } known)
        {
            // The new values are copied into the known record, and that one is sent with FAV_ADD,
            // so rows already showing it stay valid. Clearing the mark brings back a player who
            // was unfollowed earlier.
            known.name = added.name;
            known.level = added.level;
            known.tier = added.tier;
            known.score = added.score;
            known.recentTime = added.recentTime;
            known.unfavorated = false;
            added = known;
        }
        else players.Add(added);
        sys.dispatch(RTAWatchNotification.FAV_ADD, added);
        View.prompt(DBC.text.follow_success);
    }

    static void removeFavorateHandler(S_REMOVE_FAVORITE answer)
    {
        if (!succeeded(answer, answer.Result) || watch.favoratePlayers?.Find(player => player.id == answer.Id) is not { } player) return;
        // The record is marked and stays in the list, so following the same player again finds it
        // in addFavorateHandler.
        player.unfavorated = true;
        sys.dispatch(RTAWatchNotification.FAV_REMOVE, player);
        View.prompt(DBC.text.unfollow_success);
    }
}
