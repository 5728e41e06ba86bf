/// <summary>Remembers what a link that opened the game asks for, until there is time for it: "glimmerfold://coupon?SUMMER".</summary>
public static class URLSchemeHandler
{
    public static URL_SCHEME_METHOD method;
    public static string? param;

    public static void clear() => (method, param) = (URL_SCHEME_METHOD.NONE, null);

    /// <summary>A link that makes no sense leaves the one before in place.</summary>
    public static void onDeepLinkActived(string url)
    {
        string[] parts = url.Split("://")[^1].Split('?');
        Log.print("Deep Link URL:" + parts[0]);
        if (parts.Length != 2 || methodOf(parts[0]) is not { } asked) return;
        (method, param) = (asked, parts[1]);
        if (sys.inited) sys.dispatch(GameEvent.URL_SCHEME);
    }

    static URL_SCHEME_METHOD? methodOf(string action) => action switch
    {
        "coupon" => URL_SCHEME_METHOD.COUPON,
        "invite" => URL_SCHEME_METHOD.INVITE,
        "datadump" => URL_SCHEME_METHOD.DATA_DUMP,
        _ => null,
    };
}
