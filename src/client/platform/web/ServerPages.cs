/// <summary>The pages that belong to the chosen game server. Only they may tell the game who the player is.</summary>
public static class ServerPages
{
    /// <summary>
    /// The page comes from one of the hosts that the server's entry names, exactly and over a safe line. A name that merely
    /// contains theirs belongs to somebody else.
    /// </summary>
    public static bool own(Uri page) => WebAddress.isSafe(page) && Config.server is { } server && addresses(server).Any(address => sameHost(address, page));

    static IEnumerable<string> addresses(ServerConfig server) =>
        [server.login_url, server.auth_url, server.notice_url, server.terms_url, server.policy_url, server.sign.guest, server.sign.auth];

    static bool sameHost(string address, Uri page) =>
        Uri.TryCreate(address, UriKind.Absolute, out var own) && own.Scheme == page.Scheme && own.Authority == page.Authority;
}
