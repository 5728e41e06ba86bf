using module.service;
using pb_rtalobby;
using pb_rtawatch;
using runtime.common;
using runtime.rta;
using runtime.rtalobby;

namespace module.handler;

/// <summary>Leads players into their live duels and into those of others.</summary>
public sealed partial class RTAHandler : HandlerBase
{
    [Inject] readonly RTAService service = null!;
    [Inject] readonly RTAWatchService watchService = null!;
    [Inject] readonly RTALobbyService lobbyService = null!;

    public override void start()
    {
        sys.listen(ViewEvent.SCENE_LOADED, onSceneReady);
        sys.listen(RTANotification.SPECTATE_MATCH_PREPARE, spectatePreapareHandler);
        sys.listen(RTANotification.SPECTATE_BP_BEGIN, spectateBeginHandler);
        sys.listen(RTANotification.MATCH_PREPARE, matchReadyHandler);
        sys.listen(RTANotification.BP_BEGIN, bpBeginHandler);
        sys.listen(RTABPNotification.BP_INIT, beInitHandler);
        sys.listen(RTABPNotification.ABANDON_NOTIFY, onAbandoned);
        sys.listen(RTANotification.BATTLE_START, battleStartHandler);
        sys.listen(BattleEvent.REALTIME_TURNEND, onRealtimeBattleTurnEnd);
        sys.listen(RTAEvent.ENTER_LIVE, onEnterLive);
        sys.listen(RTAEvent.LEAVE_LIVE, onLeaveLive);
        sys.listen(RTAEvent.UNFOLLOW_USER, onUnfollowUser);
        sys.listen(RTAEvent.FOLLOW_USER, onFollowUser);
        sys.listen(RTAEvent.GET_FAVORATE, onGetFavorate);
        sys.listen(RTAEvent.GET_REPLAY_LIST_BY_TYPE, onGetReplay);
        sys.listen(RTAEvent.GET_REPLAY_LIST_BY_USER, onGetUserReplay);
        sys.listen(RTAEvent.GET_REPLAY_LIST_BY_MONSTER, onGetMonsterReplay);
        sys.listen(RTAEvent.GET_LIVE_LIST, onGetLive);
        sys.listen(RTAEvent.SPECTATE, onSpectate);
        sys.listen(RTAEvent.SPECTATE_QUIT, onSpectateQuit);
        sys.listen(RTADataEvent.QUERY_PROFILE, onQueryProfile);
        sys.listen(RTALobbyEvent.ENTER, onEnterLobby);
        sys.listen(RTALobbyEvent.SEARCH, onSearchLobby);
        sys.listen(RTALobbyEvent.LEAVE, onLeaveLobby);
        listenToInvitations();
    }

    void onRealtimeBattleTurnEnd(int turn) => service.turnEnd(turn);
    void onEnterLive(long userId) => watchService.enterLiveroom(userId);
    void onLeaveLive() => watchService.leaveLive();
    void onUnfollowUser(long userId) => watchService.removeFavorate(userId);
    void onFollowUser(long userId) => watchService.addFavorate(userId);
    void onGetFavorate() => watchService.getFavorite();
    void onGetReplay(REPLAY_SOURCE source) => watchService.getReplay(source, 0, 0);
    void onGetUserReplay(long userId) => watchService.getReplay(REPLAY_SOURCE.RS_USER, userId, 0);
    void onGetMonsterReplay(int template) => watchService.getReplay(REPLAY_SOURCE.RS_MONSTER, 0, template);
    void onGetLive(LIVE_SOURCE source) => watchService.getLive(source);
    void onQueryProfile(long userId) => service.queryProfile(userId);
    void onSearchLobby(int id) => lobbyService.search(id);
    void onLeaveLobby() => lobbyService.leave();

    static void spectatePreapareHandler() => showWatched();
    static void spectateBeginHandler() => showWatched();

    /// <summary>A live room shows it in itself.</summary>
    static void showWatched()
    {
        if (!View.isOpen(WINDOW_ID.LIVEROOM) && !View.isOpen(WINDOW_ID.BANPICK)) View.open(WINDOW_ID.BANPICK);
    }

    static void matchReadyHandler(float seconds)
    {
        leaveStage();
        View.open(WINDOW_ID.RTAREADY, seconds);
        UIClock.invoke(seconds, openChoice, Runtime.rta.match!);
    }

    static void bpBeginHandler()
    {
        leaveStage();
        beInitHandler();
    }

    static void beInitHandler() => openChoice(Runtime.rta.match);

    /// <summary>The other one may have gone while the seconds were counted.</summary>
    static void openChoice(RTAMatch? match)
    {
        if (Runtime.rta.isInDuel && Runtime.rta.match == match && !View.isOpen(WINDOW_ID.PRERTA)) View.open(WINDOW_ID.PRERTA);
    }

    /// <summary>
    /// The player's own duel begins, whatever he looks at: a replay, others, or how his last battle went. The server has ended that
    /// for him, so there is nothing to say.
    /// </summary>
    static void leaveStage()
    {
        View.closeQuestions();
        View.close(WINDOW_ID.BANPICK);
        View.close(WINDOW_ID.RESULT);
        LevelManager.leaveBattle();
        if (View.hasStack()) View.releaseStack();
    }

    /// <summary>Before the choice has opened no window could tell it.</summary>
    static void onAbandoned(long winnerId)
    {
        View.close(WINDOW_ID.RTAREADY);
        if (winnerId == Runtime.user.id && !View.isOpen(WINDOW_ID.PRERTA)) View.alert(DBC.text.enemy_abandon_alert);
    }

    /// <summary>The favourites that were just called come first.</summary>
    static void battleStartHandler()
    {
        var favs = Setting.rta.favs;
        if (Runtime.rta.match is not { } match || !match.hasPlayer(Runtime.user.id) || favs.Count == 0) return;
        int[] used = [.. match.getFormation(Runtime.user.id).monsters.OrderBy(static place => place.Key).Select(static place => place.Value?.id ?? 0)
            .Where(favs.Contains)];
        if (used.Length == 0) return;
        Setting.rta.favs = [.. used, .. favs.Except(used)];
        Setting.rta.save();
        Runtime.monster.arrangeRtaList();
    }

    void onSceneReady()
    {
        if (Runtime.battle is not { info: not null, isRealtime: true, isWatch: false }) return;
        View.loadingScreen.setText(DBC.text.waiting_other_player_loading);
        service.loadComplete();
    }

    static bool isLoading => View.loadingScreen is { isShown: true } screen && !screen.isComplete();
    static PLAYER_STATUS? ownStatus => Runtime.rtalobby?.curLobby?.getMember(Runtime.user.id)?.status;

    /// <summary>Why the player cannot watch now; null if he can.</summary>
    static string? checkWatchError() =>
        isLoading ? DBC.text.wait_until_loading
        : LevelManager.curScene == SCENE.BATTLE ? DBC.text.cannot_during_battle
        : ownStatus == PLAYER_STATUS.PS_BATTLE ? DBC.text.current_battle_or_matching
        : null;

    void onSpectate(long userId)
    {
        if (checkWatchError() is { } reason) View.open(WINDOW_ID.ALERT, reason);
        else if (Runtime.rta.match is not { } match) restartSpectate(userId);
        else if (match.isSpectate || match.replayId > 0)
            View.confirm(DBC.text.quit_cur_watch, Handler.make(restartSpectate, userId));
        else View.open(WINDOW_ID.ALERT, DBC.text.cannot_prepare_battle);
    }

    void restartSpectate(long userId)
    {
        sys.dispatch(RTANotification.UNLOAD_BATTLE);
        service.spectate(userId);
    }

    void onSpectateQuit()
    {
        service.spectateQuit();
        quitBattle();
    }

    static void quitBattle()
    {
        LevelManager.unloadBattle();
        // Around the stage of a live room everything is still there.
        if (View.loadingScreen is PanelBanpick { isInRoom: true }) return;
        if (View.hasStack())
        {
            View.releaseStack();
            return;
        }
        View.open(WINDOW_ID.WORLDMAP);
        View.open(WINDOW_ID.WORLDUI);
    }

    void onEnterLobby(LobbyBrief lobby)
    {
        if (LevelManager.curScene == SCENE.BATTLE) View.prompt(DBC.text.cannot_during_battle);
        else if (lobby.ownerId == Runtime.user.id || !lobby.hasPassword) SendEnter(lobby, "");
        else View.open(WINDOW_ID.NAME, new InputData
        {
            prompt = DBC.text.enter_password,
            title = DBC.text.private_lobby,
            validation = static (_, _, letter) => char.IsAsciiDigit(letter) ? letter : '\0',
            charLimit = DBC.rtaConstants.lobbyPasswordMaxLength,
            canClose = true,
            onYes = password => SendEnter(lobby, password),
        });
    }

    void SendEnter(LobbyBrief lobby, string password) => lobbyService.enter(lobby.lobbyId, password);
}
