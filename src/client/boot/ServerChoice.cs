/// <summary>Which game server of the list this client plays on.</summary>
public static class ServerChoice
{
    /// <summary>The server that the build demands, else the last one, else one for store reviews, else one of the player's zone.</summary>
    /// <param name="fixedId">0 for none, as <paramref name="savedId"/>.</param>
    /// <param name="version">Of the program. A server for another one is taken only if there is no better.</param>
    public static ServerConfig? find(ServerList list, int fixedId, int savedId, string zone, string version)
    {
        var open = list.data.FindAll(static s => !s.disabled);
        var demanded = fixedId != 0 ? list.data.Find(s => s.id == fixedId)
            : savedId != 0 ? open.Find(s => s.id == savedId && s.ver == version)
            : null;
        if (demanded != null) return demanded;
        if (open.Find(s => s.submit && s.ver == version) is { } review) return review;
        var near = open.FindAll(s => !s.submit && s.region == zone);
        return near.FindLast(s => s.ver == version) ?? near.FirstOrDefault();
    }
}
