using System.Collections.Specialized;
using System.Globalization;
using System.Security.Cryptography;
using server.game;
using server.store;

namespace server.http;

/// <summary>What the pages may ask the game.</summary>
interface IDoorkeeper
{
    /// <summary>A new token for the account, which is created if there is none of that name.</summary>
    Task<string> signIn(string account);

    /// <summary>The player of an account, or its name; null if the token is wrong.</summary>
    Task<string?> whoIs(string account, string token);

    /// <summary>Accounts that are no guests, each with its player.</summary>
    Task<List<(string account, string player)>> linked();
}

/// <summary>
/// Accounts without passwords. Pages speak to the game through links of the scheme "message": the one that signs in goes to
/// "message://login-complete?account=...&amp;token=..." as soon as it is shown.
/// </summary>
sealed class AccountPages(IDoorkeeper door)
{
    /// <summary>The client writes accounts in lower case.</summary>
    public Task<Page> signInGuest(NameValueCollection query)
    {
        string account = (query["account"] ?? "").ToLowerInvariant();
        if (account == "" || Accounts.isLinked(account)) account = "guest-" + RandomNumberGenerator.GetHexString(16, lowercase: true);
        return signIn(account, DBC.text.guest_account_desc, LOGIN_CHANNEL.GUEST, LOGIN_METHOD.GUEST);
    }

    /// <summary>One that is known, or else a new one.</summary>
    public async Task<Page> signInLinked(NameValueCollection query)
    {
        var known = (await door.linked().ConfigureAwait(false)).Find(known => known.account == query["account"]);
        return await signIn(known.account ?? Accounts.newLinked(), known.player ?? DBC.text.server_account_name, LOGIN_CHANNEL.KESTRUNE, LOGIN_METHOD.ACCOUNT)
            .ConfigureAwait(false);
    }

    async Task<Page> signIn(string account, string? nickname, string channel, LOGIN_METHOD method)
    {
        var arguments = new (string name, string value)[]
        {
            ("account", account), ("token", await door.signIn(account).ConfigureAwait(false)), ("nickname", nickname ?? ""), ("channel", channel),
            ("method", $"{(int)method}"), ("utc", Now.milliseconds.ToString(CultureInfo.InvariantCulture)),
        };
        string message = "message://login-complete?" + string.Join('&', arguments.Select(static a => $"{a.name}={Uri.EscapeDataString(a.value)}"));
        return Page.leading(message, DBC.text.server_welcome, "", (DBC.text.server_enter, message));
    }

    /// <summary>For the gift that a linked account brings.</summary>
    public static Page prove(NameValueCollection form)
    {
        var (account, utc) = ((form["account"] ?? "").ToLowerInvariant(), Now.seconds);
        return Accounts.isLinked(account) ? Page.json(new { success = true, utc, token = Accounts.prove(account, utc) })
            : Page.json(new { success = false, reason = DBC.text.server_no_links });
    }

    /// <summary>Shows a signed-in player his way out, and everybody else the accounts of this computer.</summary>
    public async Task<Page> account(NameValueCollection query)
    {
        if (await door.whoIs(query["account"] ?? "", query["token"] ?? "").ConfigureAwait(false) is { } name)
            return Page.sheet(DBC.text.server_account, strutil.param(DBC.text.server_account_known, name), (DBC.text.server_account_leave, "message://logout"));
        var known = await door.linked().ConfigureAwait(false);
        return Page.sheet(DBC.text.server_account, DBC.text.server_account_new,
            [.. known.Select(static one => (strutil.param(DBC.text.server_account_play, one.player), "/sign/account?account=" + one.account)), (DBC.text.server_account_begin, "/sign/account")]);
    }
}
