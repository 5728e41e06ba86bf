/// <summary>
/// The face of the game: who plays, and on which server. It shows one of four views: the ways to sign in, the account that is
/// known already, a sign-in that is being checked, and the way into the game.
/// </summary>
public sealed partial class WindowLogin : WindowBase
{
    /// <summary>After so many seconds a player wonders whether something is wrong.</summary>
    const double patience = 6;

    [Part] Box loginGroup, historyGroup, loadingGroup, connectingGroup;
    /// <summary>The accounts of others.</summary>
    [Part] Box hgroup2;
    [Part] Button guestBtn, accountBtn, googleBtn, facebookBtn, taptapBtn;
    [Part] Button autoBtn, logoutBtn, serverBtn, noticeBtn1, termBtn, policyBtn;
    [Part] ToggleButton agreeBtn;
    [Part] Text serverLabel, versionLabel, connectingLabel;

    int slowTimer;

    protected override void onAwake()
    {
        base.onAwake();
        guestBtn.onClick = onGuest;
        accountBtn.onClick = onAccount;
        googleBtn.onClick = onGoogle;
        facebookBtn.onClick = onFacebook;
        taptapBtn.onClick = onTaptap;
        autoBtn.onClick = startLogin;
        logoutBtn.onClick = onLogout;
        serverBtn.onClick = showServerList;
        noticeBtn1.onClick = static () => View.open(WINDOW_ID.NOTICE);
        termBtn.onClick = static () => openOutside(Config.server.terms_url);
        policyBtn.onClick = static () => openOutside(Config.server.policy_url);
    }

    protected override void onOpen()
    {
        versionLabel.text = strutil.param(DBC.text.login_version, Device.version);
        serverLabel.text = Config.server.name;
        show(null);
        sys.listen(GameEvent.WEB_MESSAGE, onWebMessage);
        sys.listen(LoginEvent.GOOGLE_SIGN_IN, onGoogleSignIn);
        sys.listen(LoginEvent.FACEBOOK_SIGN_IN, onFacebookSignIn);
        sys.listen(LoginEvent.APPLE_SIGN_IN, onAppleSignIn);
        sys.listen(LoginEvent.TAPTAP_SIGN_IN, onTaptapSignIn);
    }

    protected override void afterOpen() => checkDefaultLogin();

    protected override void onClose()
    {
        if (View.isOpen(WINDOW_ID.NOTICE)) View.close(WINDOW_ID.NOTICE);
    }

    public void checkDefaultLogin()
    {
        if (string.IsNullOrEmpty(Setting.account.account)) showLoginMethod();
        else showHistory();
    }

    void showLoginMethod()
    {
        show(loginGroup);
        guestBtn.node.active = Native.supportGuest();
        googleBtn.node.active = Native.isGoogleAvailable();
        facebookBtn.node.active = Config.server.isFacebook;
        taptapBtn.node.active = Config.server.isTapTap;
        hgroup2.active = googleBtn.node.active || facebookBtn.node.active || taptapBtn.node.active;
        serverLabel.text = Config.server.name;
    }

    void showHistory()
    {
        show(historyGroup);
        var account = Setting.account;
        autoBtn.label = strutil.param(DBC.text.login_as_account, string.IsNullOrEmpty(account.nickname) ? account.account : account.nickname);
    }

    void show(Box? group)
    {
        foreach (var each in (Box[])[loginGroup, historyGroup, loadingGroup, connectingGroup]) each.active = each == group;
        // A server that is being spoken to cannot be changed.
        serverBtn.node.active = group == loginGroup || group == historyGroup;
    }

    void startLogin()
    {
        sys.dispatch(LoginEvent.START_LOGIN);
        show(connectingGroup);
        connectingLabel.text = DBC.text.system_logining;
        clear(slowTimer);
        slowTimer = invoke(patience, () => connectingLabel.text = DBC.text.login_slow);
    }

    void onLogout()
    {
        Setting.account.reset();
        Setting.account.save();
        showLoginMethod();
    }

    static void openOutside(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || !Device.open(page)) View.alert(DBC.text.access_failed);
    }
}
