/// <summary>
/// Names the messages of signing in and reconnecting, of the addiction checks, of newly opened
/// content and of invitations. The classes hold constant text only, so the order of the login steps
/// is not enforced here but lies with the code that raises them. A first login and a relogin have
/// separate keys, and what must happen after either has to listen for both.
/// </summary>
public static class LoginEvent
{
    /// <summary>
    /// LOGIN_COMPLETE does not cover a reconnect, which has RELOGIN_COMPLETE and RELOGIN_FAILED,
    /// with RELOGIN_OVER as a third key beside them. The four sign-in keys are one for each outside
    /// account service.
    /// </summary>
    public const string SERVER_CONFIG_GETTED = "LoginEvent.SERVER_CONFIG_GETTED", SERVER_INFO_GETTED = "LoginEvent.SERVER_INFO_GETTED",
        AUTH_COMPLETE = "LoginEvent.AUTH_COMPLETE", START_DATACOLLECT = "LoginEvent.START_DATACOLLECT",
        ACCOUNT_CREATED = "LoginEvent.ACCOUNT_CREATED", TRY_LOGIN = "LoginEvent.TRY_LOGIN", TRY_RELOGIN = "LoginEvent.TRY_RELOGIN",
        START_LOGIN = "LoginEvent.START_LOGIN", LOGIN_CONNECT = "LoginEvent.LOGIN_CONNECT", LOGIN_RECONNECT = "LoginEvent.LOGIN_RECONNECT",
        LOGON = "LoginEvent.LOGON", LOGIN_COMPLETE = "LoginEvent.LOGIN_COMPLETE", CREATE_USER = "LoginEvent.CREATE_USER",
        RELOGIN_START = "LoginEvent.RELOGIN_START", RELOGIN_OVER = "LoginEvent.RELOGIN_OVER",
        RELOGIN_COMPLETE = "LoginEvent.RELOGIN_COMPLETE", RELOGIN_FAILED = "LoginEvent.RELOGIN_FAILED", LOGOUT = "LoginEvent.LOGOUT",
        GOOGLE_SIGN_IN = "LoginEvent.GOOGLE_SIGN_IN", FACEBOOK_SIGN_IN = "LoginEvent.FACEBOOK_SIGN_IN",
        APPLE_SIGN_IN = "LoginEvent.APPLE_SIGN_IN", TAPTAP_SIGN_IN = "LoginEvent.TAPTAP_SIGN_IN",
        ACCOUNT_REGISTER = "LoginEvent.ACCOUNT_REGISTER", ACCOUNT_CHECK = "LoginEvent.ACCOUNT_CHECK";
}

public static class LoginNotification
{
    /// <summary>
    /// REGISTER_COMPLETE and CHECK_COMPLETE pair with ACCOUNT_REGISTER and ACCOUNT_CHECK in
    /// LoginEvent. ERROR names no step, so the key alone does not tell which one failed.
    /// </summary>
    public const string ERROR = "LoginNotification.ERROR", REGISTER_COMPLETE = "LoginNotification.REGISTER_COMPLETE",
        CHECK_COMPLETE = "LoginNotification.CHECK_COMPLETE";
}

public static class AddictionEvent { public const string BIND_INFO = "AddictionEvent.BIND_INFO", TEST_BUY = "AddictionEvent.TEST_BUY"; }

public static class AddictionNotification
{
    /// <summary>
    /// TEST_BUY_COMPLETE pairs with TEST_BUY in AddictionEvent, and BIND_SUCCESS with BIND_INFO,
    /// for which no failure key stands here.
    /// </summary>
    public const string CHECK_LOGIN = "AddictionNotification.CHECK_LOGIN", BIND_SUCCESS = "AddictionNotification.BIND_SUCCESS",
        REALINFO_CHANGE = "AddictionNotification.REALINFO_CHANGE", MONTH_COST_CHANGE = "AddictionNotification.MONTH_COST_CHANGE",
        SUMMON_TIMES_CHANGE = "AddictionNotification.SUMMON_TIMES_CHANGE", TEST_BUY_COMPLETE = "AddictionNotification.TEST_BUY_COMPLETE",
        KICKED = "AddictionNotification.KICKED";
}

public static class NewbieNotification { public const string CONTENT_OPEN = "NewbieNotification.CONTENT_OPEN"; }

public static class InviteNotification
{
    public const string INVITED = "InviteNotification.INVITED", NEW_INVITEE = "InviteNotification.NEW_INVITEE",
        REFRESH_QUEST = "InviteNotification.REFRESH_QUEST";
}
