/// <summary>One game server, as the server list tells it. What the list leaves out is empty.</summary>
public sealed class ServerConfig
{
    public int id;
    public string name = "";
    /// <summary>The zone it serves, and the version of the program.</summary>
    public string region = "", ver = "";
    /// <summary>Never offered; taken before all others by builds for store review.</summary>
    public bool disabled, submit;
    public bool debug, multi_language, is_china, pay_block, check_addiction, version_notify, alipay_block, wxpay_block;
    public string server_ip = "";
    public int server_port;
    public PlatformUrl sign = new(), buy = new(), cdn = new(), download = new();
    public string login_url = "", terms_url = "", policy_url = "", notice_url = "", invite_url = "", auth_url = "";
    public WebBackend thinkingdata = new(), gravityengine_ios = new(), gravityengine_android = new(), oceanengine = new(), taptap = new(),
        facebook = new(), aihelp_ios = new(), aihelp_android = new(), appsflyer_android = new(), appsflyer_ios = new();

    public string assets_url => cdn.android;
    public WebBackend aihelp => aihelp_android;
    public WebBackend gravityengine => gravityengine_android;
    public WebBackend appsflyer => appsflyer_android;

    public bool isThinkingData => thinkingdata.isUsed;
    public bool isOceanEngine => oceanengine.isUsed;
    public bool isTapTap => taptap.isUsed;
    public bool isFacebook => facebook.isUsed;
    public bool isAihelp => aihelp.isUsed;
    public bool isGravityEnigne => gravityengine.isUsed;
    public bool isAppsflyer => appsflyer.isUsed;
}

/// <summary>Addresses by platform, or by the way of signing in or paying.</summary>
public sealed class PlatformUrl
{
    public string android = "", ios = "", auth = "", apple = "", google = "", facebook = "", guest = "", taptap = "", wechat = "", alipay = "", wxnative = "";
}

/// <summary>The settings of an outside service.</summary>
public sealed class WebBackend
{
    public string url = "", app_id = "", key = "";
    public bool debug;

    public bool isUsed => app_id != "";
}
