using System.Globalization;
using runtime.login;
using setting.game;

/// <summary>What the pages of the game's own accounts do for the player: above all, they turn a guest into somebody.</summary>
public sealed partial class WindowSetting
{
    /// <summary>Becomes the player's when the game server agrees.</summary>
    AccountSetting? tempAccount;
    bool startKestruneBinding;

    void listenToPages()
    {
        sys.listen(GameEvent.WEB_MESSAGE, onWebMessage);
        sys.listen(GameEvent.WEB_CLOSED, onWebClosed);
        sys.listen(LoginEvent.GOOGLE_SIGN_IN, onGoogleSignIn);
        sys.listen(LoginEvent.FACEBOOK_SIGN_IN, onFacebookSignIn);
        sys.listen(LoginEvent.APPLE_SIGN_IN, onAppleSignIn);
        sys.listen(LoginEvent.TAPTAP_SIGN_IN, onTaptapSignIn);
    }

    void onBind()
    {
        startKestruneBinding = true;
        View.open(WINDOW_ID.BROWSER, Config.server.login_url);
    }

    static void onHome() => View.open(WINDOW_ID.BROWSER,
        $"{Config.server.login_url}?token_login=1&account={Uri.EscapeDataString(account.account ?? "")}&device_id={Uri.EscapeDataString(Native.getDeviceID())}"
        + string.Create(CultureInfo.InvariantCulture, $"&utc={account.utc}&token={Uri.EscapeDataString(account.token ?? "")}"));

    void onWebClosed() => startKestruneBinding = false;

    void onWebMessage(WebMessage message)
    {
        switch (message.path)
        {
            case WebMessage.LOGIN_COMPLETE when startKestruneBinding: bind(message); break;
            case "link-google": Native.google_login(); break;
            case "link-apple": Native.apple_login(); break;
            case "link-facebook": Native.facebook_login(); break;
            case "link-taptap": Native.taptap_login(); break;
            case "logout": leave(); break;
        }
    }

    void bind(WebMessage message)
    {
        if (message["account"] == "" || !long.TryParse(message["utc"], CultureInfo.InvariantCulture, out long utc)) return;
        tempAccount = new() { token = message["token"], nickname = Runtime.user.name, method = LOGIN_METHOD.ACCOUNT, channel = LOGIN_CHANNEL.KESTRUNE, utc = utc };
        tempAccount.setAccount(message["account"]);
        View.close(WINDOW_ID.BROWSER);
        sys.dispatch(UserEvent.ACCOUNT_BIND, tempAccount.account!);
        startKestruneBinding = false;
    }

    /// <summary>The server has linked the account.</summary>
    public void applyAccountBind()
    {
        if (tempAccount == null) return;
        account.copy(tempAccount);
        account.save();
        updateAccount();
    }

    static void leave()
    {
        account.reset();
        account.save();
        Runtime.login.serverInfo = null;
        sys.dispatch(GameEvent.RESTART);
    }

    void onGoogleSignIn(string json) => link("setGoogleData", json);
    void onFacebookSignIn(string json) => link("setFacebookData", json);
    void onAppleSignIn(string json) => link("setAppleData", json);
    void onTaptapSignIn(string json) => link("setTaptapData", json);

    static void link(string function, string json)
    {
        if (Json.tryRead<SNSVerifyData>(json) is not { } data) return;
        (data.device_id, data.method) = (Native.getDeviceID(), "link");
        sys.dispatch(GameEvent.WEB_INVOKE, function, Json.write(data));
    }
}
