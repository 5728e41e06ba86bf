/*
 * Handles restart, logout, crashes, connection trouble, failed battle entries and links for the
 * whole client. start() registers these handlers together with those for progress, console and
 * scenery, which belong to the same class and share the injected services. Logout clears the
 * account and then takes the same path as a restart. Messages to the player mostly go through
 * alert(), whose optional callback decides what happens after OK.
 */
using System.Diagnostics;
using module.service;
using runtime.common;

namespace module.handler;

/// <summary>What concerns the whole client: beginning anew, what the player learns when something goes wrong, links that open the game.</summary>
public sealed partial class GameHandler : HandlerBase
{
    [Inject] readonly ChatService service = null!;
    [Inject] readonly UserService userService = null!;
    [Inject] readonly NewbieService newbieService = null!;
    [Inject] readonly TrainService trainService = null!;

    public override void start()
    {
        sys.listen(SystemEvent.INIT_MSG, onInitMsgReceived);
        // Each attempt begins with an empty bar, so messages of a failed one are not counted
        // twice.
        sys.listen(LoginEvent.TRY_LOGIN, resetProgress);
        sys.listen(GameEvent.CRASH, onCrashed);
        sys.listen(GameEvent.RESTART, onRestart);
        sys.listen(GameEvent.LOGOUT, onLogout);
        sys.listen(GameEvent.CONNECT_FAILD_FREQUENTLY, onConnectFailedFrequently);
        sys.listen(GameEvent.CLIENT_CMD, onClientCommand);
        sys.listen(GameEvent.SERVER_CMD, onServerCommand);
        sys.listen(GameEvent.ENTER_BATTLE_FAILED, onEnterBattleFailed);
        sys.listen(GameEvent.DUPLICATE_BATTLE, onDuplicateBattle);
        sys.listen(GameEvent.URL_SCHEME, onURLScheme);
        listenToScenery();
    }

    static void onCrashed(string message) => alert(strutil.param(DBC.text.game_crash_alert, message), Device.quit);

    /// <summary>
    /// Counters, help user and guides are cleared first, then the session is killed, and audio and
    /// levels go last. The clock is started again after the audio is disposed, so that time appears
    /// in neither of the two log lines.
    /// </summary>
    void onRestart()
    {
        resetProgress();
        AIHelpManager.clearUser();
        GuideManager.clear();
        var clock = Stopwatch.StartNew();
        sys.dispatch(SystemEvent.KILL_SESSION);
        Log.print("KILL_SESSION cost:" + clock.ElapsedMilliseconds);
        AudioManager.dispose();
        clock.Restart();
        LevelManager.unloadAll();
        Log.print("unloadAll cost:" + clock.ElapsedMilliseconds);
    }

    /// <summary>
    /// The emptied account is saved and the login dropped before the restart. onRestart() is called
    /// directly, so GameEvent.RESTART is not dispatched on a logout.
    /// </summary>
    void onLogout()
    {
        Setting.account.reset();
        Setting.account.save();
        Runtime.login = null!;
        onRestart();
    }

    void onConnectFailedFrequently()
    {
        // In the index scene there is no session to pick up, so the loading text is emptied and OK
        // leads to SHOW_DISCONNECT. In other scenes the player chooses between reconnecting and a
        // full restart.
        if (LevelManager.curScene == SCENE.INDEX)
        {
            View.loadingScreen.setText("");
            alert(DBC.text.connect_failed_times_alert, static () => sys.dispatch(GameEvent.SHOW_DISCONNECT));
            return;
        }
        View.open(WINDOW_ID.SELECTION, new SelectionData
        {
            content = DBC.text.connect_failed_times_alert,
            items =
            [
                new() { label = DBC.text.try_relogin, color = BUTTON_COLOR.BLUE, handler = Handler.make(static () => sys.dispatch(LoginEvent.LOGIN_RECONNECT)) },
                new() { label = DBC.text.back_to_login, color = BUTTON_COLOR.YELLOW, handler = Handler.make(static () => sys.dispatch(GameEvent.RESTART)) },
            ],
        });
    }

    /// <param name="reason">The error of whichever mode it was.</param>
    void onEnterBattleFailed(object reason)
    {
        // The mask is opened before the duel is checked, so the screen is uncovered even when no
        // alert follows.
        View.masker.opening(0.1f);
        // A rival has come first, and the choice for that duel opens by itself.
        if (Runtime.rta.isInDuel) return;
        // The reason comes as an object because the modes have errors of different types. Its text
        // is the key to the message, so it must not be null.
        alert(strutil.param(DBC.text.enter_battle_failed_reason_x, DBC.getErrorMsg(reason.ToString()!)), null);
    }

    /// <summary>A battle of the player is still running on the server, and he goes back to it.</summary>
    void onDuplicateBattle()
    {
        View.masker.opening(0.1f);
        if (Runtime.rta.isInDuel) return;
        // The way back starts only after OK: the screen is covered first, and RECOVER is
        // dispatched from the callback of the mask.
        alert(DBC.text.dup_battle_reconnect, static () => View.masker.cover(1, static () => sys.dispatch(BattleEvent.RECOVER)));
    }

    /// <summary>Without a line to the server the link waits.</summary>
    void onURLScheme()
    {
        // Returning here skips clear(), so the link is kept for a later URL_SCHEME event.
        if (!Network.connected) return;
        var (method, param) = (URLSchemeHandler.method, URLSchemeHandler.param);
        switch (method)
        {
            case URL_SCHEME_METHOD.COUPON: sys.dispatch(WelfareEvent.REDEEM_COUPON, param ?? ""); break;
            // The link is cleared as soon as the question is asked, whatever the answer. The dump
            // itself runs only from the handler of the confirmation.
            case URL_SCHEME_METHOD.DATA_DUMP: View.confirm(DBC.text.dump_data_alert, Handler.make(dumpData)); break;
            case URL_SCHEME_METHOD.INVITE: break;
            // A method without a case leaves the link uncleared.
            default: return;
        }
        URLSchemeHandler.clear();
    }

    static void alert(string content, Callback? onOK) => View.open(WINDOW_ID.ALERT, new AlertData { content = content, onOK = onOK == null ? null : Handler.make(onOK), isUrgent = true });
}
