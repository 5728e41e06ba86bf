using System.Collections.Specialized;
using System.Globalization;
using System.Net;
using System.Web;
using server.game;

namespace server.http;

/// <summary>All addresses of the server: what the client asks before it can play, and pages for people.</summary>
sealed class Pages(string address, int entrancePort, ContentShare content, IDoorkeeper door)
{
    const string zone = "local", shared = "/cdn/";
    const int longestReport = 64 << 10;
    readonly AccountPages accounts = new(door);

    public async Task<Page> find(HttpListenerRequest request)
    {
        string path = request.Url!.AbsolutePath;
        if (path.StartsWith(shared, StringComparison.Ordinal))
            return content.find(Uri.UnescapeDataString(path[shared.Length..])) is { } file ? Page.file(file) : Page.missing;
        return path switch
        {
            "/check_network.php" => Page.json(new { ip = "127.0.0.1", region = "XX", zone }),
            "/config.json" => Page.json(Json.write(new ServerList([entry]))),
            "/sign/guest" => await accounts.signIn(query(request)).ConfigureAwait(false),
            "/sign/links" => Page.json(new { success = false, reason = DBC.text.server_no_links }),
            "/account" => await accounts.account(query(request)).ConfigureAwait(false),
            "/notice" => Page.json(new { success = true, isEnd = true, data = notices(query(request)["index"]) }),
            "/terms" => Page.sheet(DBC.text.server_terms, DBC.text.server_terms_text),
            "/policy" => Page.sheet(DBC.text.server_policy, DBC.text.server_policy_text),
            "/error_report.php" => await report(request).ConfigureAwait(false),
            _ => Page.missing,
        };
    }

    /// <summary>The server as the client's list of servers shows it. It serves the version that it was built with.</summary>
    readonly ServerConfig entry = new()
    {
        id = 1,
        name = "Local",
        region = zone,
        ver = engine.Device.version,
        server_ip = "127.0.0.1",
        server_port = entrancePort,
        cdn = { android = address + "/cdn" },
        sign = { guest = address + "/sign/guest", auth = address + "/sign/links" },
        login_url = address + "/account",
        notice_url = address + "/notice",
        terms_url = address + "/terms",
        policy_url = address + "/policy",
    };

    static NameValueCollection query(HttpListenerRequest request) => HttpUtility.ParseQueryString(request.Url!.Query);

    /// <summary>The board has one notice. The client asks from which place on it wants to read.</summary>
    static object[] notices(string? index) => index is not (null or "0") ? [] :
    [
        new
        {
            index = 0,
            subject = DBC.text.server_notice,
            date = Now.today.ToString("yyyy/MM/dd", CultureInfo.InvariantCulture),
            brief = DBC.text.server_notice_text,
            content = DBC.text.server_notice_text,
            url = ""
        }
    ];

    /// <summary>Shows what went wrong in a client to whoever looks after the server.</summary>
    static async Task<Page> report(HttpListenerRequest request)
    {
        char[] text = new char[longestReport];
        using var reader = new StreamReader(request.InputStream);
        int length = await reader.ReadBlockAsync(text).ConfigureAwait(false);
        var form = HttpUtility.ParseQueryString(new string(text, 0, length));
        engine.Log.warning($"A client of version {form["version"]} reports: {form["message"]}");
        return Page.empty;
    }
}
