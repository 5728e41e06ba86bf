using System.Security.Cryptography;

namespace server.http;

/// <summary>
/// Signs a player in without asking anything. A page speaks to the game through links of the scheme "message": this one
/// goes to "message://login-complete?account=...&amp;token=..." as soon as it is shown, by its refresh line.
/// </summary>
static class GuestPage
{
    const string guest = "1";

    public static async Task<Page> show(string? account, Func<string, Task<string>> signIn)
    {
        // The client writes accounts in lower case.
        account = string.IsNullOrEmpty(account) ? "guest-" + RandomNumberGenerator.GetHexString(16, lowercase: true) : account.ToLowerInvariant();
        var arguments = new (string name, string value)[]
        {
            ("account", account), ("token", await signIn(account).ConfigureAwait(false)), ("nickname", "Guest"), ("channel", "guest"),
            ("method", guest), ("utc", DateTimeOffset.UtcNow.ToUnixTimeMilliseconds().ToString(System.Globalization.CultureInfo.InvariantCulture)),
        };
        return Page.written("signin", ("message", "message://login-complete?" + string.Join('&', arguments.Select(a => $"{a.name}={Uri.EscapeDataString(a.value)}"))));
    }
}
