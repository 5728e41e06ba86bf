using commdef;
using op;
using pb_rta;
using runtime.rta;
using Data = runtime.rta.Data;

namespace module.service;

/// <summary>Live duels: the season, the search for a rival, and how all have done.</summary>
public sealed partial class RTAService : ModeService
{
    /// <summary>In seconds. Nobody's list changes faster than that.</summary>
    const int rankCooldown = 60;
    /// <summary>The players get ready for so many seconds less than the server waits.</summary>
    const float headStart = 3;

    static Data rta => Runtime.rta;

    public override void start()
    {
        listenToInvitations();
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_MATCHMAKING>(matchmakingHandler);
        recv<S_CANCEL_MATCHMAKING>(calcelMakingHandler);
        recv<S_MATCHMAKING_FINISHED>(matchmakingFinishedHandler);
        recv<S_MATCH_START>(matchStartHandler);
        recv<S_MATCH_SPECTATE>(matchSpectateHandler);
        recv<S_ENTER_BATTLE>(enterBattleHandler);
        recv<S_ENTER_REPLAY>(enterReplayHandler);
        recv<S_ENTER_SPECTATE>(enterSpectateHandler);
        recv<S_LADDER_RESULT>(resultHandler);
        recv<S_SPECTATE_RESULT>(spectateResultHandler);
        recv<S_REPLAY_RESULT>(replayResultHandler);
        recv<S_FRIENDLY_RESULT>(friendlyResultHandler);
        recv<S_SPECTATE>(spectateHandler);
        recv<S_QUERY_SEASON_PROFILE>(queryProfileHandler);
        recv<S_QUERY_WORLD_RANK>(queryWorldRankHandler);
    }

    static void initHandler(S_INIT message)
    {
        var data = new Data { invitation = message.Coin, invitationLesser = message.NoRewardCoin };
        data.current.update(message.HistoryCurrent);
        data.best.update(message.HistoryBest);
        data.prev.update(message.HistoryPrev);
        if (message.HasSeason) (data.season = new()).update(message.Season);
        Runtime.rta = data;
    }

    static void updateHandler(S_UPDATE message)
    {
        if (message.HasSeason) (rta.season ??= new()).update(message.Season);
        if (message.HasHistoryCurrent) rta.current.update(message.HistoryCurrent);
        if (message.HasHistoryBest) rta.best.update(message.HistoryBest);
        if (message.HasHistoryPrev) rta.prev.update(message.HistoryPrev);
        if (message.HasCoin) rta.invitation = message.Coin;
        if (message.HasNoRewardCoin) rta.invitationLesser = message.NoRewardCoin;
        sys.dispatch(RTANotification.UPDATE);
    }

    public void find() => send(OPCODE.RTA_C_MATCHMAKING, C_MATCHMAKING.DefaultInstance);
    public void stopFind() => send(OPCODE.RTA_C_CANCEL_MATCHMAKING, C_CANCEL_MATCHMAKING.DefaultInstance);

    static void matchmakingHandler(S_MATCHMAKING answer)
    {
        if (!succeeded(answer, answer.Result)) return;
        rta.isFinding = true;
        sys.dispatch(RTANotification.FINDING_START);
    }

    static void calcelMakingHandler(S_CANCEL_MATCHMAKING answer)
    {
        rta.isFinding = false;
        sys.dispatch(RTANotification.FINDING_STOP);
    }

    static void matchmakingFinishedHandler(S_MATCHMAKING_FINISHED message)
    {
        rta.isFinding = false;
        if (isDone(message, message.Reason))
        {
            sys.dispatch(RTANotification.FINDING_SUCCESS);
            return;
        }
        View.prompt(getReason(message, message.Reason));
        sys.dispatch(RTANotification.FINDING_FAILED);
    }

    static RTAMatch createMatch(RTA_SEASON_THEME theme, pb_common.DuelPlayer first, pb_common.DuelPlayer second, long firstPick, long viewer)
    {
        var match = new RTAMatch
        {
            theme = theme,
            player1 = new(first),
            player2 = new(second),
            formation1 = new(first.UserId),
            formation2 = new(second.UserId),
            firstPickId = firstPick,
            viewerId = viewer,
        };
        match.updateFirst();
        return match;
    }

    /// <summary>In whole seconds of the server's clock; the phases that follow count finer.</summary>
    static Countdown until(long milliseconds) => new((milliseconds - Runtime.time.utc * 1000) / 1000f);

    static void matchStartHandler(S_MATCH_START message)
    {
        var match = createMatch(message.Theme, message.Player1, message.Player2, message.FirstPickPlayer, Runtime.user.id);
        (match.phase, match.remainTime) = (BP_PHASE.PREPARE, until(message.PrepareUtcMs));
        rta.match = match;
        float left = match.remainTime.remainSecondF;
        if (left > headStart) sys.dispatch(RTANotification.MATCH_PREPARE, left - headStart);
        else sys.dispatch(RTANotification.BP_BEGIN);
        sys.dispatch(RTANotification.MATCH_START);
    }

    static void matchSpectateHandler(S_MATCH_SPECTATE message)
    {
        var match = createMatch(message.Theme, message.Player1, message.Player2, message.FirstPickPlayer, message.ViewUserId);
        match.isSpectate = true;
        if (message.HasPrepareUtcMs) (match.phase, match.remainTime) = (BP_PHASE.PREPARE, until(message.PrepareUtcMs));
        rta.match = match;
        sys.dispatch(match.remainTime.expired ? RTANotification.SPECTATE_BP_BEGIN : RTANotification.SPECTATE_MATCH_PREPARE);
    }

    public void queryRank()
    {
        if (rta.worldRankQueryCooldown is { expired: false })
        {
            sys.dispatch(RTADATANotification.RANK_DATA_RETRIVED);
            return;
        }
        rta.worldRankQueryCooldown = new(rankCooldown);
        send(OPCODE.RTA_C_QUERY_WORLD_RANK, C_QUERY_WORLD_RANK.DefaultInstance);
    }

    static void queryWorldRankHandler(S_QUERY_WORLD_RANK answer)
    {
        rta.worldRanks = [.. answer.RankList.Select(static rank => new RankUser(rank))];
        rta.worldRanks.Sort(RankUser.comparer);
        sys.dispatch(RTADATANotification.RANK_DATA_RETRIVED);
    }

    public void queryProfile(long userId)
    {
        if (rta.profiles.TryGetValue(userId, out var known) && !known.timeout.expired) View.open(WINDOW_ID.RTAPROFILE, known);
        else send(OPCODE.RTA_C_QUERY_SEASON_PROFILE, C_QUERY_SEASON_PROFILE.CreateBuilder().SetUserId(userId).Build());
    }

    static void queryProfileHandler(S_QUERY_SEASON_PROFILE answer)
    {
        if (!succeeded(answer, answer.Result)) return;
        var profile = new PlayerSeasonalProfile(answer.Profile);
        rta.profiles[profile.id] = profile;
        View.open(WINDOW_ID.RTAPROFILE, profile);
    }
}
