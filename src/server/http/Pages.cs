using System.Collections.Specialized;
using System.Globalization;
using System.Net;
using System.Web;
using server.game;
using server.modules;

namespace server.http;

/// <summary>All addresses of the server: what the client asks before it can play, and pages for people.</summary>
sealed class Pages(string address, int entrancePort, ContentShare content, IDoorkeeper door, ITill till)
{
    const string zone = "local", shared = "/cdn/";
    /// <summary>Of a report the beginning is kept, and of many the first ones of each minute.</summary>
    const int longestReport = 1000, mostReports = 5, minute = 60_000;

    readonly AccountPages accounts = new(door);
    readonly TillPages till = new(till, address);
    long reportedAt = -minute;
    int reports;

    public async Task<Page> find(HttpListenerRequest request)
    {
        string path = request.Url!.AbsolutePath;
        if (path.StartsWith(shared, StringComparison.Ordinal))
            return content.find(Uri.UnescapeDataString(path[shared.Length..])) is { } file ? Page.file(file) : Page.missing;
        return path switch
        {
            "/check_network.php" => Page.json(new { ip = "127.0.0.1", region = "XX", zone }),
            "/config.json" => Page.json(Json.write(new ServerList([entry]))),
            "/sign/guest" => await accounts.signInGuest(query(request)).ConfigureAwait(false),
            "/sign/account" => await accounts.signInLinked(query(request)).ConfigureAwait(false),
            "/sign/links" => AccountPages.prove(await Form.read(request).ConfigureAwait(false)),
            "/account" => await accounts.account(query(request)).ConfigureAwait(false),
            "/notice" => Page.json(new { success = true, isEnd = true, data = notices(query(request)["index"]) }),
            "/pay" => await till.order(await Form.read(request).ConfigureAwait(false)).ConfigureAwait(false),
            "/till" => await till.look(query(request)).ConfigureAwait(false),
            "/till/pay" => await till.pay(query(request)).ConfigureAwait(false),
            "/lamps" => Page.sheet(DBC.text.server_lamps, DBC.text.server_lamps_text),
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
        name = "Glimmerfold",
        region = zone,
        ver = engine.Device.version,
        server_ip = "127.0.0.1",
        server_port = entrancePort,
        cdn = { android = address + "/cdn" },
        sign = { guest = address + "/sign/guest", auth = address + "/sign/links" },
        buy = { wechat = address + "/pay", wxnative = address + "/pay", alipay = address + "/pay" },
        login_url = address + "/account",
        notice_url = address + "/notice",
        terms_url = address + "/terms",
        policy_url = address + "/policy",
    };

    static NameValueCollection query(HttpListenerRequest request) => HttpUtility.ParseQueryString(request.Url!.Query);

    /// <summary>The board has two notices. The client asks from which place on it wants to read.</summary>
    static object[] notices(string? index) => index is not (null or "0") ? [] :
        [notice(0, DBC.text.server_notice, DBC.text.server_notice_text), notice(1, DBC.text.server_notice_code, strutil.param(DBC.text.server_notice_code_text, WelfareModule.code))];

    static object notice(int index, string subject, string text) =>
        new { index, subject, date = Now.today.ToString("yyyy/MM/dd", CultureInfo.InvariantCulture), brief = text, content = "", url = "" };

    /// <summary>Shows what went wrong in a client to whoever looks after the server.</summary>
    async Task<Page> report(HttpListenerRequest request)
    {
        var form = await Form.read(request).ConfigureAwait(false);
        if (Environment.TickCount64 - reportedAt >= minute) (reportedAt, reports) = (Environment.TickCount64, 0);
        string text = $"A client of version {form["version"]} reports: {form["message"]}";
        if (Interlocked.Increment(ref reports) <= mostReports) engine.Log.warning(text[..Math.Min(text.Length, longestReport)]);
        return Page.empty;
    }
}
