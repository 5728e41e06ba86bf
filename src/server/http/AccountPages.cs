using System.Collections.Specialized;
using System.Globalization;
using System.Security.Cryptography;
using server.game;

namespace server.http;

/// <summary>What the pages may ask the game.</summary>
interface IDoorkeeper
{
    /// <summary>A new token for the account, which is created if there is none of that name.</summary>
    Task<string> signIn(string account);

    /// <summary>The player of an account, or its name; null if the token is wrong.</summary>
    Task<string?> whoIs(string account, string token);
}

/// <summary>
/// Accounts without passwords. Pages speak to the game through links of the scheme "message": the one that signs in goes to
/// "message://login-complete?account=...&amp;token=..." as soon as it is shown.
/// </summary>
sealed class AccountPages(IDoorkeeper door)
{
    const string guest = "1";

    public async Task<Page> signIn(NameValueCollection query)
    {
        // The client writes accounts in lower case.
        string account = (string.IsNullOrEmpty(query["account"]) ? "guest-" + RandomNumberGenerator.GetHexString(16) : query["account"]!).ToLowerInvariant();
        var arguments = new (string name, string value)[]
        {
            ("account", account), ("token", await door.signIn(account).ConfigureAwait(false)), ("nickname", DBC.text.guest_account_desc ?? ""), ("channel", "guest"),
            ("method", guest), ("utc", Now.milliseconds.ToString(CultureInfo.InvariantCulture)),
        };
        string message = "message://login-complete?" + string.Join('&', arguments.Select(static a => $"{a.name}={Uri.EscapeDataString(a.value)}"));
        return Page.sheet(DBC.text.server_welcome, "", (DBC.text.server_enter, message), leadsOn: true);
    }

    /// <summary>Shows a signed-in player his way out, and everybody else the way in.</summary>
    public async Task<Page> account(NameValueCollection query) =>
        await door.whoIs(query["account"] ?? "", query["token"] ?? "").ConfigureAwait(false) is { } name
            ? Page.sheet(DBC.text.server_account, strutil.param(DBC.text.server_account_known, name), (DBC.text.server_account_leave, "message://logout"))
            : Page.sheet(DBC.text.server_account, DBC.text.server_account_new, (DBC.text.server_account_begin, "/sign/guest"));
}
