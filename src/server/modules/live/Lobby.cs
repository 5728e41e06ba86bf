using commdef;
using pb_rtalobby;
using pb_rtawatch;

namespace server.modules.live;

/// <summary>A room in which players practise. Its owner keeps what is written on its door; who is inside is known only as long as the server runs.</summary>
sealed class Lobby(LobbyInfo info)
{
    public LobbyInfo info { get; set; } = info;
    public int id => info.Id;
    public RTA_SEASON_THEME theme => info.Theme;

    /// <summary>By number, with all battles that each has fought here.</summary>
    public SortedDictionary<long, (int battles, int wins)> members { get; } = [];
    /// <summary>Who looks for a rival, and since when.</summary>
    public Dictionary<long, long> searching { get; } = [];
    public List<Replay> replays { get; } = [];
}
