using commdef;
using op;
using pb_rtalobby;
using runtime.rtalobby;
using Data = runtime.rtalobby.Data;

namespace module.service;

/// <summary>Lobbies, in which players practise against each other.</summary>
public sealed partial class RTALobbyService : ServiceBase
{
    /// <summary>The next answer about a lobby opens its window.</summary>
    bool showOnQuery;

    static Data data => Runtime.rtalobby;

    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_GET_LOBBY_LIST>(getLobbyListHandler);
        recv<S_CREATE_LOBBY>(createLobbyHandler);
        recv<S_DISBAND_LOBBY>(disbandLobbyHandler);
        recv<S_MODIFY_LOBBY>(modifyLobbyHandler);
        recv<S_ENTER_LOBBY>(enterLobbyHandler);
        recv<S_QUERY_LOBBY>(queryLobbyHandler);
        recv<S_FIND_MATCH>(findMatchHandler);
        recv<S_CANCEL_FIND>(findCancelHandler);
        recv<S_FIND_FINISHED>(findFinishedAddHandler);
        recv<S_PRACTISE_RESULT>(practiseResultHandler);
        listenInside();
        listenToInvitations();
    }

    static void initHandler(S_INIT message) => Runtime.rtalobby = new() { myLobbyId = message.MyLobbyId };

    public void getLobbyList(RTA_SEASON_THEME theme) => send(OPCODE.RTALOBBY_C_GET_LOBBY_LIST, C_GET_LOBBY_LIST.CreateBuilder().SetTheme(theme).Build());

    public void create(RTA_SEASON_THEME theme, string name, string password)
    {
        var request = C_CREATE_LOBBY.CreateBuilder().SetName(name).SetTheme(theme);
        if (password != "") request.SetPassword(password);
        send(OPCODE.RTALOBBY_C_CREATE_LOBBY, request.Build());
    }

    public void modify(RTA_SEASON_THEME theme, string name, string password)
    {
        var request = C_MODIFY_LOBBY.CreateBuilder().SetName(name).SetTheme(theme);
        if (password != "") request.SetPassword(password);
        send(OPCODE.RTALOBBY_C_MODIFY_LOBBY, request.Build());
    }

    public void enter(int id, string password)
    {
        var request = C_ENTER_LOBBY.CreateBuilder().SetId(id);
        if (password != "") request.SetPassword(password);
        send(OPCODE.RTALOBBY_C_ENTER_LOBBY, request.Build());
    }

    public void disband() => send(OPCODE.RTALOBBY_C_DISBAND_LOBBY, C_DISBAND_LOBBY.DefaultInstance);
    public void leave() => send(OPCODE.RTALOBBY_C_LEAVE_LOBBY, C_LEAVE_LOBBY.DefaultInstance);
    public void findMatch() => send(OPCODE.RTALOBBY_C_FIND_MATCH, C_FIND_MATCH.DefaultInstance);
    public void findStop() => send(OPCODE.RTALOBBY_C_CANCEL_FIND, C_CANCEL_FIND.DefaultInstance);

    public void search(int id) => query(id, true);
    public void update(int id) => query(id, false);

    void query(int id, bool show)
    {
        showOnQuery = show;
        send(OPCODE.RTALOBBY_C_QUERY_LOBBY, C_QUERY_LOBBY.CreateBuilder().SetId(id).Build());
    }

    /// <summary>The password of a lobby is only its owner's business.</summary>
    static LobbyBrief read(LobbyInfo info)
    {
        var brief = new LobbyBrief(info);
        if (brief.ownerId != Runtime.user.id) brief.password = "";
        return brief;
    }

    static void getLobbyListHandler(S_GET_LOBBY_LIST answer)
    {
        data.queryList = [.. answer.LobbyList.Select(read)];
        sys.dispatch(RTALobbyNotification.LIST_UPDATE);
    }

    static void createLobbyHandler(S_CREATE_LOBBY answer)
    {
        if (!succeededOrAlert(answer, answer.Result) || !answer.HasLobby) return;
        data.myLobby = read(answer.Lobby);
        data.myLobbyId = data.myLobby.lobbyId;
        sys.dispatch(RTALobbyNotification.LIST_UPDATE);
    }

    static void modifyLobbyHandler(S_MODIFY_LOBBY answer) => succeeded(answer, answer.Result);

    static void disbandLobbyHandler(S_DISBAND_LOBBY answer)
    {
        if (!succeeded(answer, answer.Result)) return;
        (data.myLobby, data.myLobbyId) = (null, 0);
        sys.dispatch(RTALobbyNotification.LIST_UPDATE);
    }

    static void enterLobbyHandler(S_ENTER_LOBBY answer)
    {
        if (!succeeded(answer, answer.Result)) return;
        View.close(WINDOW_ID.RTALOBBY);
        View.close(WINDOW_ID.LOBBYBRIEF);
    }

    void queryLobbyHandler(S_QUERY_LOBBY answer)
    {
        if (!succeeded(answer, answer.Result)) return;
        var brief = read(answer.Lobby);
        if (brief.lobbyId == data.myLobbyId)
        {
            data.myLobby = brief;
            sys.dispatch(RTALobbyNotification.LIST_UPDATE);
        }
        if (showOnQuery) View.open(WINDOW_ID.LOBBYBRIEF, brief);
    }

    static void findMatchHandler(S_FIND_MATCH answer)
    {
        if (!succeeded(answer, answer.Result)) return;
        data.isFinding = true;
        sys.dispatch(RTALobbyNotification.FINDING_START);
    }

    static void findCancelHandler(S_CANCEL_FIND answer)
    {
        data.isFinding = false;
        sys.dispatch(RTALobbyNotification.FINDING_STOP);
    }

    static void findFinishedAddHandler(S_FIND_FINISHED message)
    {
        data.isFinding = false;
        sys.dispatch(message.Reason == S_FIND_FINISHED.Types.REASON.OK ? RTALobbyNotification.FINDING_SUCCESS : RTALobbyNotification.FINDING_FAILED);
    }

    static void practiseResultHandler(S_PRACTISE_RESULT message) => RTAService.concludeFriendly(message.Reason, message.WinnerUser);
}
