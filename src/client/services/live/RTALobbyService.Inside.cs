using pb_rtalobby;
using runtime.rtalobby;
using runtime.rtawatch;
using LobbyMember = runtime.rtalobby.LobbyMember;

namespace module.service;

/// <summary>What happens in the lobby in which the player is.</summary>
public sealed partial class RTALobbyService
{
    static LobbyDetail? lobby => data.curLobby;

    void listenInside()
    {
        recv<S_LOBBY_START>(lobbyStartHandler);
        recv<S_LOBBY_UPDATE>(lobbyUpdateHandler);
        recv<S_LOBBY_MEMBER_ADD>(lobbyMemberAddHandler);
        recv<S_LOBBY_MEMBER_UPDATE>(lobbyMemberUpdateHandler);
        recv<S_LOBBY_MEMBER_REMOVE>(lobbyMemberRemoveHandler);
        recv<S_LOBBY_REPLAY_ADD>(lobbyReplayAddHandler);
        recv<S_LOBBY_DISBAND_NOTIFY>(lobbyDisbandNotifyHandler);
    }

    static void lobbyStartHandler(S_LOBBY_START message)
    {
        var entered = new LobbyDetail { brief = read(message.Info) };
        entered.members.AddRange(message.MemberList.Select(static member => new LobbyMember(member)));
        entered.replays.AddRange(Received.read(message.ReplayList, static replay => new RTAReplay(replay, Runtime.user.id)));
        entered.members.Sort(LobbyMember.compare);
        entered.replays.Sort(RTAReplay.compare);
        data.curLobby = entered;
        checkLobbyStatus();
        View.open(WINDOW_ID.LIVEROOM, entered);
    }

    static void checkLobbyStatus()
    {
        if (lobby?.getMember(Runtime.user.id) is { } me) lobby.status = me.status switch
        {
            PLAYER_STATUS.PS_IDLE => LIVE_STATUS.IDLE,
            PLAYER_STATUS.PS_MATCHING => LIVE_STATUS.MATCHING,
            PLAYER_STATUS.PS_BATTLE => LIVE_STATUS.BATTLE,
            _ => LIVE_STATUS.NONE,
        };
    }

    static void lobbyUpdateHandler(S_LOBBY_UPDATE message)
    {
        if (lobby == null) return;
        change(lobby.brief, message);
        if (data.getLobby(lobby.brief.lobbyId) is { } listed)
        {
            change(listed, message);
            sys.dispatch(RTALobbyNotification.LIST_UPDATE);
        }
        sys.dispatch(RTALobbyNotification.LOBBY_UPDATE);
    }

    static void change(LobbyBrief brief, S_LOBBY_UPDATE message)
    {
        brief.name = message.Name;
        brief.theme = message.Theme;
        brief.hasPassword = message.HasPassword;
        brief.password = brief.ownerId == Runtime.user.id ? message.Password : "";
    }

    static void lobbyMemberAddHandler(S_LOBBY_MEMBER_ADD message)
    {
        if (lobby == null) return;
        lobby.upsertMember(message.Member);
        sys.dispatch(RTALobbyNotification.LOBBY_MEMBER_REFRESH);
    }

    static void lobbyMemberUpdateHandler(S_LOBBY_MEMBER_UPDATE message)
    {
        if (lobby?.getMember(message.Id) is not { } member) return;
        if (message.HasStatus) member.status = message.Status;
        if (message.HasBattleCount) member.battleCount = message.BattleCount;
        if (message.HasWinCount) member.winCount = message.WinCount;
        sys.dispatch(RTALobbyNotification.LOBBY_MEMBER_UPDATE, member);
        if (member.id != Runtime.user.id) return;
        if (message.HasStatus) checkLobbyStatus();
        sys.dispatch(RTALobbyNotification.LOBBY_UPDATE);
    }

    static void lobbyMemberRemoveHandler(S_LOBBY_MEMBER_REMOVE message)
    {
        if (lobby == null) return;
        lobby.removeMember(message.UserId);
        sys.dispatch(RTALobbyNotification.LOBBY_MEMBER_REFRESH);
    }

    static void lobbyReplayAddHandler(S_LOBBY_REPLAY_ADD message)
    {
        if (lobby == null || Received.part(message.Replay, static replay => new RTAReplay(replay, Runtime.user.id)) is not { } replay) return;
        lobby.addReplay(replay);
        sys.dispatch(RTALobbyNotification.LOBBY_REPLAY_UPDATE);
    }

    static void lobbyDisbandNotifyHandler(S_LOBBY_DISBAND_NOTIFY message)
    {
        if (lobby == null) return;
        lobby.isClosed = true;
        sys.dispatch(RTALobbyNotification.LOBBY_CLOSED);
    }
}
