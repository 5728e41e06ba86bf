/*
 * Leads from a fresh connection into the first scene. auth presents the stored token, and
 * authSessionHandler sets the clock and then logs out, asks a new player for a name, or raises
 * AUTH_COMPLETE. A new player reaches the same event through create and createUserHandler.
 * TRY_LOGIN then calls login, and its answer S_LOGON raises the start-up events, marks the data as
 * ready and loads the scene. start has to run before any of this, as it registers the handlers and
 * listeners, also those for reconnecting.
 */
using op;
using pb_login;
using runtime.common;

namespace module.service;

/// <summary>The way into the game server: who is there, a name for a new player, and then everything that the player has.</summary>
public sealed partial class LoginService : ServiceBase
{
    public override void start()
    {
        recv<S_AUTH_SESSION>(authSessionHandler);
        recv<S_CREATE_USER>(createUserHandler);
        recv<S_LOGON>(userLoginHandler);
        recv<S_PONG>(pongHandler);
        recv<S_RECONNECT>(reconnectHandler);
        recv<S_RECONNECT_OVER_SERVER>(reconnectOverHandler);
        recv<S_LOGOUT>(logoutHandler);
        recv<S_REGISTER_ACCOUNT>(registerAccountHandler);
        recv<S_CHECK_ACCOUNT>(checkAccountHandler);
        sys.listen(LoginEvent.TRY_LOGIN, login);
        sys.listen(LoginEvent.TRY_RELOGIN, reconnect);
        sys.listen(LoginEvent.RELOGIN_OVER, reconnectOver);
    }

    public void auth() => send(OPCODE.LOGIN_C_AUTH_SESSION, C_AUTH_SESSION.CreateBuilder().SetToken(Setting.account.token ?? "")
        .SetAccount(Setting.account.account ?? "").SetDeviceId(Native.getDeviceID()).SetVersion(Config.server.ver).Build());

    void authSessionHandler(S_AUTH_SESSION answer)
    {
        if (!isDone(answer, answer.Result))
        {
            sys.dispatch(LoginEvent.LOGOUT, strutil.param(DBC.text.login_failed_reason, getReason(answer, answer.Result)), true);
            return;
        }
        // An existing clock is kept and only set anew, so on a second login its holders go on with
        // the same object.
        Runtime.time ??= new();
        Runtime.time.init(answer.ServerUtcMs, answer.TimezoneOffset, answer.TimezoneMinutes);
        Log.print("Login Server Time:" + timeutil.datefmt(Runtime.time.utc, true, true, ' '));
        // A ban comes inside an answer that counts as done, so the check above does not catch it.
        // It must stand before AUTH_COMPLETE and the name window.
        if (answer.HasBan)
        {
            sys.dispatch(LoginEvent.LOGOUT, banText(answer.Ban), true);
            return;
        }
        // Without this field the configured value stays.
        if (answer.HasCheckAddiction) Config.server.check_addiction = answer.CheckAddiction;
        sys.dispatch(LoginEvent.START_DATACOLLECT);
        if (!answer.NewUser) sys.dispatch(LoginEvent.AUTH_COMPLETE);
        // After a break the player may be choosing his name already.
        else if (!View.isOpen(WINDOW_ID.NAME)) View.open(WINDOW_ID.NAME, getNamingData());
    }

    static string banText(Ban ban)
    {
        string text = strutil.param(DBC.text.player_banned_prompt, timeutil.datefmt(ban.FreeUtc, true, true, ' '));
        // Reason 0 means that none was given, and the text ends with the date on which the ban is
        // lifted.
        return ban.Reason == 0 ? text : text + "\n" + strutil.param(DBC.text.player_banned_reason, DBC.getDefname(DEFNAMES.BAN_REASON_NAME, ban.Reason));
    }

    /// <summary>
    /// The window stays open after a confirmed name (closeAfterDone is false), so a name that the
    /// server refuses can be changed and sent again. createUserHandler closes it on success. The
    /// prompt and the limit use the same constant and so cannot differ.
    /// </summary>
    static InputData getNamingData() => new()
    {
        prompt = strutil.param(DBC.text.name_ruler, DBC.constants.usernameCharLength),
        title = DBC.text.plz_input_username,
        checkInvalidChar = false,
        charLimit = DBC.constants.usernameCharLength,
        onYes = sendCreateEvent,
        closeAfterDone = false,
        upperType = INPUT_UPPER_TYPE.FIRST,
    };

    static void sendCreateEvent(string username) => sys.dispatch(LoginEvent.CREATE_USER, username);

    public void create(string nickname) => send(OPCODE.LOGIN_C_CREATE_USER, C_CREATE_USER.CreateBuilder().SetName(nickname).Build());

    void createUserHandler(S_CREATE_USER answer)
    {
        if (!succeededOrAlert(answer, answer.Result)) return;
        View.close(WINDOW_ID.NAME);
        sys.dispatch(LoginEvent.AUTH_COMPLETE);
        sys.dispatch(LoginEvent.ACCOUNT_CREATED);
    }

    /// <summary>
    /// The channel is worked out at each login. If none is remembered, a language with the value 2
    /// gives 2 * 100 + 1 = 201 where several languages share the server, and channel 1 otherwise.
    /// </summary>
    public void login() => send(OPCODE.LOGIN_C_LOGIN, C_LOGIN.CreateBuilder().SetJoinChannelNumber(channel()).SetLocalInfo(Json.write(Runtime.startup.info)).Build());

    /// <summary>The chat channel of the last time, or the first one of the player's language.</summary>
    static int channel() => Setting.device.lastChannel >= 1 ? Setting.device.lastChannel
        : Config.server.multi_language ? (int)Setting.device.lang * 100 + 1
        : 1;

    void userLoginHandler(S_LOGON message)
    {
        // The events go out in the order listed, LOGON first. Runtime.dataInited becomes true only
        // after the last of them, so code that depends on it must not expect it during this loop.
        foreach (string happened in (string[])
        [
            LoginEvent.LOGON, QuestNotification.RECHECK_BATTLEPASS_ALL, PaymentNotification.RECHECK_CONDITION_PACK_ALL, LoginEvent.LOGIN_COMPLETE,
            RuneNotification.CHECK_ALL_LOCK, QuestNotification.RECHECK_WEEKLY_ALL, QuestNotification.RECHECK_MISSION_ALL,
            GameEvent.CHECK_BACKGROUND, GameEvent.CHECK_FESTIVAL,
        ]) sys.dispatch(happened);
        Runtime.dataInited = true;
        GuideManager.init();
        View.loadingScreen.show(LOADING_SCREEN_TYPE.TEXT_AND_BAR, false);
        View.loadingScreen.setText(DBC.text.system_loading_scene);
        // Comparing with true sends a player without train data to the hall as well; only a known
        // beginner gets the story level.
        if (Runtime.train?.isBeginner() == true) LevelManager.loadBeginner("story01");
        else LevelManager.loadHall();
        sys.dispatch(AddictionNotification.CHECK_LOGIN);
        sys.dispatch(BattleEvent.SET_BATTLE_SPEED);
    }
}
