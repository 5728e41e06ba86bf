using module.service;

namespace module.listener;

public sealed class WindowLiveroomListener : ListenerBase
{
    [Inject] readonly RTAService rtaService = null!;
    [Inject] readonly RTALobbyService lobbyService = null!;
    [Inject] readonly WindowLiveroom view = null!;

    public override void start()
    {
        sys.listen(RTANotification.SPECTATE_MATCH_PREPARE, view.showMatchInfo);
        sys.listen(RTANotification.SPECTATE_BP_BEGIN, view.showMatchInfo);
        sys.listen(RTANotification.LIVEROOM_UPDATE, view.updateRoomInfo);
        sys.listen(RTANotification.LIVEROOM_STATUS_UPDATE, view.updateRoomStatus);
        sys.listen(RTANotification.MATCH_START, view.stopReplayBanpick);
        sys.listen(RTANotification.REPLAY_RETRIEVE, view.updateRoomReplay);
        sys.listen(RTABPNotification.ABANDON_NOTIFY, abandonHandler);
        sys.listen(RTABPNotification.BP_SPECTATE_INIT, view.BP_Spectate);
        sys.listen(RTABPNotification.PHASE_UPDATE, view.BP_UpdatePhase);
        sys.listen(RTABPNotification.SLOT_ADD, view.BP_SlotAdd);
        sys.listen(RTABPNotification.SLOT_REMOVE, view.BP_SlotRemove);
        sys.listen(RTABPNotification.SLOT_BAN, view.BP_SlotBan);
        sys.listen(RTABPNotification.SLOT_SET_LEADER, view.BP_SlotLeader);
        sys.listen(RTABPNotification.SLOT_SET_RESERVE, view.BP_SlotReserve);
        sys.listen(ChatNotification.NEW_CHAT, view.showNewChat);
        sys.listen(ChatNotification.IMPORTANT_CHAT, view.showImportantChat);
        sys.listen(ViewEvent.SCENE_ACTIVE, sceneActiveHandler);
        sys.listen(RTALobbyEvent.FIND, onFind);
        sys.listen(RTALobbyEvent.STOP_MATCHING, onStopFind);
        sys.listen(RTALobbyNotification.LOBBY_UPDATE, lobbyUpdateHandler);
        sys.listen(RTALobbyNotification.LOBBY_MEMBER_UPDATE, view.updateLobbyMember);
        sys.listen(RTALobbyNotification.LOBBY_MEMBER_REFRESH, view.refreshLobbyMember);
        sys.listen(RTALobbyNotification.LOBBY_REPLAY_UPDATE, view.updateLobbyReplay);
        sys.listen(RTALobbyNotification.LOBBY_CLOSED, view.closeLobby);
        sys.listen(RTALobbyNotification.FINDING_START, view.showFinding);
        sys.listen(RTALobbyNotification.FINDING_STOP, view.showIdle);
        sys.listen(RTALobbyNotification.FINDING_FAILED, view.showIdle);
        sys.listen(RTALobbyNotification.FINDING_SUCCESS, findingSuccessHandler);
        sys.listen(RTANotification.UNLOAD_BATTLE, view.unloadBattle);
    }

    void abandonHandler(long winnerId) => view.onBPAbandon();
    void sceneActiveHandler(SCENE scene) => view.updateBattleUI();

    void lobbyUpdateHandler()
    {
        view.updateLobbyInfo();
        view.updateRoomStatus();
    }

    void findingSuccessHandler()
    {
        sys.dispatch(RTANotification.UNLOAD_BATTLE);
        view.showSuccess();
        if (Runtime.rta.match is { isSpectate: true }) rtaService.spectateQuit();
    }

    void onFind() => lobbyService.findMatch();
    void onStopFind() => lobbyService.findStop();
}
