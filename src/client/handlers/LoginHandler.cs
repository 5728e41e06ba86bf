using module.service;
using runtime.common;

namespace module.handler;

/// <summary>Speaks on each new line, and leads back to the start when the server has ended the login.</summary>
public sealed class LoginHandler : HandlerBase
{
    [Inject] readonly LoginService loginService = null!;
    [Inject] readonly EntranceService entranceService = null!;

    public override void start()
    {
        Runtime.login = new();
        sys.listen(GameEvent.SERVER_CONNECT, onServerConnect);
        sys.listen(LoginEvent.LOGIN_CONNECT, onLoginConnect);
        sys.listen(LoginEvent.SERVER_CONFIG_GETTED, onServerConfigGotten);
        sys.listen(LoginEvent.START_DATACOLLECT, onStartDataCollect);
        sys.listen(LoginEvent.ACCOUNT_CREATED, onAccountCreated);
        sys.listen(LoginEvent.LOGIN_COMPLETE, onLoginComplete);
        sys.listen(LoginEvent.LOGOUT, onLogout);
        sys.listen(UserNotification.UPDATE, rememberName);
    }

    void onServerConnect()
    {
        // A logout is being shown; its restart will end this line.
        if (Runtime.login == null) return;
        if (Runtime.hasServerInfo()) loginService.auth();
        else entranceService.getServer();
    }

    void onLoginConnect()
    {
        Network.startup();
        View.loadingScreen.setText(DBC.text.system_connecting);
    }

    void onLogout(string reason, bool clearLogin)
    {
        View.open(WINDOW_ID.ALERT, new AlertData { content = DBC.getErrorMsg(reason), isUrgent = true, onOK = Handler.make(doLogout, clearLogin) });
        sys.dispatch(GameEvent.CANCEL_MASK);
    }

    static void doLogout(bool clearLogin)
    {
        Runtime.login = null!;
        sys.dispatch(clearLogin ? GameEvent.LOGOUT : GameEvent.RESTART);
    }

    // Services outside of the game that want to know of players, if the chosen server uses them.

    void onServerConfigGotten()
    {
        var settings = Config.server.appsflyer;
        if (Config.server.isAppsflyer) Native.appsflyer_init(settings.key, settings.app_id, settings.debug);
    }

    void onStartDataCollect()
    {
        var account = Setting.account;
        if (Config.server.isOceanEngine) Native.oceanengine_init(Config.server.oceanengine.app_id, account.channel ?? "", account.account ?? "");
        if (Config.server.isAppsflyer) Native.appsflyer_start(account.account ?? "");
    }

    void onAccountCreated()
    {
        if (Config.server.isAppsflyer) Native.appsflyer_register();
    }

    void onLoginComplete()
    {
        rememberName();
        if (Config.server.isAihelp) AIHelpManager.init(Runtime.user.id, Runtime.user.name, Config.server.name);
        if (Config.server.isAppsflyer) Native.appsflyer_login();
    }

    /// <summary>Guests and accounts of this game have no other name than their player's, and he looks for it when he comes back.</summary>
    static void rememberName()
    {
        var account = Setting.account;
        if (account.method is not (LOGIN_METHOD.ACCOUNT or LOGIN_METHOD.GUEST) || account.nickname == Runtime.user.name) return;
        account.nickname = Runtime.user.name;
        account.save();
    }
}
