using runtime.common;
using runtime.login;

/// <summary>The ways to sign in, and what they bring back.</summary>
public sealed partial class WindowLogin
{
    void onGuest()
    {
        if (!Native.supportGuest()) View.alert(DBC.text.guest_not_supported);
        else if (agreed()) openPage($"{Config.server.sign.guest}?account={Uri.EscapeDataString(Native.getGuestID())}&device_id={Uri.EscapeDataString(Native.getDeviceID())}");
    }

    void onAccount()
    {
        if (agreed()) openPage(Config.server.login_url);
    }

    void onGoogle()
    {
        if (agreed()) Native.google_login();
    }

    void onFacebook()
    {
        if (agreed()) Native.facebook_login();
    }

    void onTaptap()
    {
        if (agreed()) Native.taptap_login();
    }

    bool agreed()
    {
        if (!agreeBtn.selected) View.prompt(DBC.text.agree_term_first);
        return agreeBtn.selected;
    }

    static void openPage(string address) => View.open(WINDOW_ID.BROWSER, address);

    void onGoogleSignIn(string json) => verify(Config.server.sign.google, json);
    void onFacebookSignIn(string json) => verify(Config.server.sign.facebook, json);
    void onAppleSignIn(string json) => verify(Config.server.sign.apple, json);
    void onTaptapSignIn(string json) => verify(Config.server.sign.taptap, json);

    /// <summary>Another service says who the player is; that of the game has to agree.</summary>
    void verify(string address, string json)
    {
        if (Json.tryRead<SNSVerifyData>(json) is not { } data)
        {
            refuse(DBC.text.login_page_answer);
            return;
        }
        show(loadingGroup);
        var form = new Dictionary<string, string> { ["token"] = data.token };
        if (data.mac_key != "") form["mac_key"] = data.mac_key;
        form["id"] = data.id;
        form["nickname"] = data.nickname;
        form["device_id"] = Native.getDeviceID();
        form["method"] = "login";
        HttpRequester.request(address, form, null, onVerified, onUnverified);
    }

    void onUnverified(string error)
    {
        if (added) refuse(strutil.param(DBC.text.request_failed, error));
    }

    void onVerified(string json)
    {
        if (!added) return;
        if (Json.tryRead<SNSVerifyResult>(json) is not { } result) refuse(DBC.text.login_page_answer);
        else if (!result.success) refuse(result.reason);
        else signIn(result, LOGIN_METHOD.ACCOUNT);
    }

    void refuse(string reason)
    {
        View.open(WINDOW_ID.ALERT, new AlertData { content = reason });
        showLoginMethod();
    }

    /// <summary>A page of the server has signed the player in. An account without a name could never connect.</summary>
    void onWebMessage(WebMessage message)
    {
        if (message.path != WebMessage.LOGIN_COMPLETE) return;
        View.close(WINDOW_ID.BROWSER);
        var answer = new SNSVerifyResult { account = message["account"], token = message["token"], nickname = message["nickname"], channel = message["channel"] };
        if (answer.account == "" || !int.TryParse(message["method"], out int method) || !long.TryParse(message["utc"], out answer.utc))
            refuse(DBC.text.login_page_answer);
        else signIn(answer, (LOGIN_METHOD)method);
    }

    void signIn(SNSVerifyResult answer, LOGIN_METHOD method)
    {
        var account = Setting.account;
        account.setAccount(answer.account);
        account.token = answer.token;
        account.nickname = answer.nickname;
        account.channel = answer.channel;
        account.utc = answer.utc;
        account.method = method;
        account.save();
        startLogin();
    }
}
