using System.Web;

/// <summary>What a page tells the game, by going to "message://logout?key=value".</summary>
public sealed class WebMessage
{
    public const string LOGIN_COMPLETE = "login-complete", LOGOUT = "logout";
    const string scheme = "message://";

    public string path { get; }
    readonly System.Collections.Specialized.NameValueCollection arguments;

    WebMessage(string path, string query) => (this.path, arguments) = (path, HttpUtility.ParseQueryString(query));

    /// <summary>An argument that the page left out is empty.</summary>
    public string this[string name] => arguments[name] ?? "";

    /// <summary>Nothing for the address of a page.</summary>
    public static WebMessage? of(string address)
    {
        if (!address.StartsWith(scheme, StringComparison.OrdinalIgnoreCase)) return null;
        string[] parts = address[scheme.Length..].Split('?', 2);
        return new(parts[0].TrimEnd('/'), parts.ElementAtOrDefault(1) ?? "");
    }
}
