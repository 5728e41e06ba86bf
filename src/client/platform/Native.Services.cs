using System.Text.Json;

/// <summary>Sign-ins, wallets and the counting of players: services that only phones have.</summary>
public static partial class Native
{
    static bool appsflyer_inited;
    static TapTapSignIn? _taptapSignIn;

    public static bool isGoogleAvailable() => false;
    public static void google_login() => refuseSignIn();
    public static void facebook_login() => refuseSignIn();
    public static void wx_login() => refuseSignIn();
    public static void qq_login() => refuseSignIn();
    public static void qq_refresh(string openId, string token, string expiresIn) => refuseSignIn();

    public static void apple_login()
    {
        if (AppleSignIn.service == null) View.alert(DBC.text.account_link_device_mismatch);
        else AppleSignIn.LoginToApple();
    }

    public static void taptap_login()
    {
        if (!Config.server.isTapTap) return;
        if (TapTapSignIn.service == null)
        {
            refuseSignIn();
            return;
        }
        _taptapSignIn!.init();
        _taptapSignIn.login();
    }

    static void refuseSignIn() => View.alert(DBC.text.signin_not_here);

    /// <summary>There is no wallet on a desktop, but a server may have a page for payments; else it ends as if the player had turned back.</summary>
    public static void wx_pay(string json)
    {
        string page = Json.tryRead<runtime.payment.WxPrepayResponse>(json)?.prepay_id ?? "";
        if (!PayPage.open(page, ended)) ended(false);

        static void ended(bool paid) =>
            NativeBridge.later(NativeBridge.wechat_pay_result, JsonSerializer.Serialize(new { code = paid ? 0 : 2, message = "", transaction = "" }));
    }

    public static void zfb_pay(string order)
    {
        if (!PayPage.open(order, static paid => report(paid ? 9000 : 6001, DBC.text.nothing_paid))) report(0, DBC.text.pay_not_here);

        static void report(int status, string? message) => NativeBridge.later(NativeBridge.alipay_pay_result, JsonSerializer.Serialize(new { status, message }));
    }

    public static void oceanengine_init(string appId, string channel, string userId) => skip("oceanEngineInit");
    public static void oceanengine_register(string channel) => skip("oceanEngineRegister");
    public static void oceanengine_event(string eventname) => skip("oceanEngineEvent");
    public static void oceanengine_pay(string itemName, string itemId, int count, string payMethod, string currency, bool success, int yuan) => skip("oceanEnginePay");

    public static void appsflyer_init(string devKey, string appId, bool isDebug)
    {
        if (appsflyer_inited) return;
        appsflyer_inited = true;
        skip("appsflyerInit");
    }

    public static void appsflyer_start(string account) => skip("appsflyerStart");
    public static void appsflyer_register() => skip("appsflyerRegister");
    public static void appsflyer_login() => skip("appsflyerLogin");
    public static void appsflyer_event(string eventName) => skip("appsflyerEvent");
    public static void appsflyer_pay(string itemName, string itemId, float price) => skip("appsflyerPay");

    /// <summary>Only the name: what such services are told is nobody's business here.</summary>
    static void skip(string method) => Log.print($"{method}: not on a desktop");
}
