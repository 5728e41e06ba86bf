using commdef;
using dbc;
using pb_rtalobby;
using server.game;
using server.store;
using LOBBY_EVENT = pb_chat.LOBBY_EVENT;

namespace server.modules.live;

/// <summary>All lobbies: two in which residents are always at home, and those of players.</summary>
sealed class Lobbies(Store store)
{
    const int residentsInside = 4;

    /// <summary>Of the residents' lobbies, in the language of the game, which may change while it runs.</summary>
    static string[] names => [DBC.text.lobby_frogs, DBC.text.lobby_upside_down];

    SortedDictionary<int, Lobby>? known;
    int last;

    /// <summary>Something that everybody inside should read, with the names in it.</summary>
    public event Action<Lobby, LOBBY_EVENT, string[]>? happened;

    SortedDictionary<int, Lobby> open()
    {
        if (known != null) return known;
        known = [];
        for (int i = 0; i < names.Length; i++)
        {
            Resident[] hosts = [.. DBC.residents.Values.Where(static resident => resident.daysAway == 0).Skip(i * residentsInside).Take(residentsInside)];
            var lobby = known[i + 1] = new(LobbyInfo.CreateBuilder().SetId(i + 1).SetOwnerId(hosts[0].id).SetTheme((RTA_SEASON_THEME)(i + 1))
                .SetCreateUtc(Now.at(Residents.firstDay)).Build());
            foreach (var host in hosts) lobby.members[host.id] = (host.level, host.level / 2);
        }
        foreach (var info in store.list(static row => LobbyInfo.ParseFrom(row.GetFieldValue<byte[]>(0)), "SELECT data FROM record WHERE kind = $kind",
            ("$kind", Kinds.of<LobbyInfo>()))) known[info.Id] = new(info);
        return known;
    }

    public IEnumerable<Lobby> all => open().Values;
    public Lobby? find(int id) => open().GetValueOrDefault(id);
    public static string nameOf(Lobby lobby) => names.ElementAtOrDefault(lobby.id - 1) ?? lobby.info.Name;
    public Lobby? ownedBy(long userId) => all.FirstOrDefault(lobby => lobby.info.OwnerId == userId);
    /// <summary>The one in which he is.</summary>
    public Lobby? of(long userId) => all.FirstOrDefault(lobby => lobby.members.ContainsKey(userId));

    public Lobby found(Player owner, LobbyInfo.Builder info)
    {
        // Who has been invited to a lobby that is gone must not stand in another one.
        int id = last = Math.Max(last, open().Keys.Max()) + 1;
        var lobby = open()[id] = new(info.SetId(id).SetOwnerId(owner.id).SetCreateUtc(Now.seconds).Build());
        store.ifUndone(() => open().Remove(id));
        owner.set(lobby.info);
        return lobby;
    }

    public void change(Player owner, Lobby lobby, LobbyInfo info)
    {
        var before = lobby.info;
        store.ifUndone(() => lobby.info = before);
        lobby.info = info;
        owner.set(info);
    }

    public void tell(Lobby lobby, LOBBY_EVENT what, params string[] names) => happened?.Invoke(lobby, what, names);

    public void close(Player owner, Lobby lobby)
    {
        open().Remove(lobby.id);
        store.ifUndone(() => open()[lobby.id] = lobby);
        owner.all<LobbyInfo>().remove(0);
    }
}
