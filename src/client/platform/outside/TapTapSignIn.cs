using runtime.login;

/// <summary>Signs a player in with his TapTap account and hands on what proves it.</summary>
public sealed class TapTapSignIn : Component
{
    /// <summary>Put in by machines that have the program; there is none for desktops.</summary>
    public static ITapTapLogin? service;

    bool isInited;

    public void init()
    {
        if (isInited) return;
        isInited = true;
        var server = Config.server;
        service!.init(server.taptap.app_id, server.taptap.key, server.is_china, server.debug);
    }

    public void login() => service!.login(["public_profile"], onLoggedIn, onFailed);

    void onLoggedIn() => service!.getCurrentAccount(onSignIn, onFailed);

    void onSignIn(TapTapAccount account) => sys.dispatch(LoginEvent.TAPTAP_SIGN_IN,
        Json.write(new SNSVerifyData { id = account.openId, nickname = account.name, token = account.keyId, mac_key = account.macKey }));

    /// <summary>The player has seen it there, and can try again here.</summary>
    void onFailed(string? reason) => Log.print(reason == null ? "用户取消登录" : "登录失败，出现异常：" + reason);
}
