using System.Globalization;
using commdef;

/// <summary>
/// Brings players to the support team, who answer in a service of their own. Where the machine has no program for it, the
/// window of the support shows other ways to reach the team.
/// </summary>
public static class AIHelpManager
{
    const string entrance = "E001";

    /// <summary>Put in by machines that have one; there is none for desktops.</summary>
    public static ISupportDesk? desk;

    static bool initInProgress;
    static long userId;
    static string userName = "", serverName = "";

    public static bool isInited { get; private set; }

    /// <summary>Once in the run of the program. A start that has failed may be tried again.</summary>
    public static void init(long id, string name, string server)
    {
        var service = Config.server.aihelp;
        if (isInited || initInProgress || desk == null || !service.isUsed) return;
        userId = id;
        userName = name;
        serverName = server;
        initInProgress = true;
        if (names(server, "cn")) desk.addCountry("CN");
        else if (names(server, "in")) desk.addCountry("IN");
        desk.start(service.key, service.url, service.app_id, Config.lang.getAIHelpName(Setting.device.lang), OnAIHelpInitializedCallback);
        desk.logging = false;
    }

    static bool names(string server, string country) => server.Contains(country, StringComparison.OrdinalIgnoreCase);

    static void OnAIHelpInitializedCallback(bool isSuccess, string message)
    {
        initInProgress = false;
        Log.print("AI Help Scucess: " + isSuccess);
        Log.print("AI Help Message: " + message);
        if (!isSuccess) return;
        isInited = true;
        desk!.setUserInfo(userId.ToString(CultureInfo.InvariantCulture), userName, serverName);
        desk.countReplies(OnMessageCountArrivedCallback);
    }

    static void OnMessageCountArrivedCallback(int count)
    {
        Log.print("OnMessageCountArrivedCallback:" + count);
        sys.dispatch(ChatEvent.CUSTOMER_TICKET_REPLY, count);
    }

    public static void setLang(LANGUAGE_TYPE lang) => desk?.UpdateSDKLanguage(Config.lang.getAIHelpName(lang));

    public static void showAI()
    {
        if (isInited) desk?.open(entrance);
    }

    public static void clearUser() => desk?.ResetUserInfo();

    public static void enableLog()
    {
        if (desk != null) desk.logging = true;
    }
}
