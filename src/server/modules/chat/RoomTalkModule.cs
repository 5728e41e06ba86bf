using pb_chat;
using pb_kept;
using protocol;
using server.game;
using server.modules.live;

namespace server.modules.chat;

/// <summary>Talk among those who watch a duel, and in a lobby. It comes after what it belongs to, so that the client is inside already.</summary>
sealed class RoomTalkModule : IServerModule
{
    readonly Players players;
    readonly RoomModule audiences;
    readonly Lobbies lobbies;
    readonly Talk talk;
    readonly Rooms<LiveMessage> watched = new();
    readonly Rooms<LobbyMessage> tables = new();

    public RoomTalkModule(Players players, RoomModule audiences, Lobbies lobbies, Talk talk)
    {
        (this.players, this.audiences, this.lobbies, this.talk) = (players, audiences, lobbies, talk);
        lobbies.happened += (lobby, what, names) =>
            tell(lobby.id, LobbyMessage.CreateBuilder().SetLobbyEvent(LobbyEvent.CreateBuilder().SetType(what).AddRangeParam(names)));
    }

    public void register(Router router)
    {
        router.on<C_LIVE_SPEAK>(speakToAudience);
        router.on<C_LOBBY_SPEAK>(speakToLobby);
    }

    int lobbyOf(Player player) => lobbies.of(player.id)?.id ?? 0;

    public void follow(Player player)
    {
        long owner = audiences.audienceOf(player.id);
        player.follow(Audience.CreateBuilder().SetOwnerId(owner).SetLine(watched.lastOf(owner)).Build(), (before, now) =>
            before.Line == now.Line && before.OwnerId == now.OwnerId ? []
            : before.OwnerId == now.OwnerId ? [S_LIVE_MESSAGE.CreateBuilder().AddRangeMessage(watched.after(owner, before.Line)).Build()]
            : change(before.OwnerId, now.OwnerId, S_LEAVE_LIVE.DefaultInstance, () => S_ENTER_LIVE.CreateBuilder().AddRangeHistory(watched.after(owner)).Build()));
        int lobby = lobbyOf(player);
        player.follow(LobbyTable.CreateBuilder().SetLobbyId(lobby).SetLine(tables.lastOf(lobby)).Build(), (before, now) =>
            before.Line == now.Line && before.LobbyId == now.LobbyId ? []
            : before.LobbyId == now.LobbyId ? [S_LOBBY_MESSAGE.CreateBuilder().AddRangeMessage(tables.after(lobby, before.Line)).Build()]
            : change(before.LobbyId, now.LobbyId, S_LEAVE_LOBBY.DefaultInstance, () => S_ENTER_LOBBY.CreateBuilder().AddRangeHistory(tables.after(lobby)).Build()));
    }

    IEnumerable<Message> change(long before, long now, Message leave, Func<Message> enter)
    {
        if (before != 0)
        {
            forget();
            yield return leave;
        }
        if (now != 0) yield return enter();
    }

    Message? speakToAudience(Player player, C_LIVE_SPEAK request)
    {
        long owner = audiences.audienceOf(player.id);
        if (owner == 0 || talk.hear(player, request.Content, request.Emoji) is not { } words) return null;
        watched.say(owner, LiveMessage.CreateBuilder().SetSpeaking(words).SetTime(Now.seconds).Build());
        call(other => audiences.audienceOf(other.id) == owner);
        return null;
    }

    Message? speakToLobby(Player player, C_LOBBY_SPEAK request)
    {
        int lobby = lobbyOf(player);
        if (lobby == 0 || talk.hear(player, request.Content, request.Emoji) is not { } words) return null;
        tell(lobby, LobbyMessage.CreateBuilder().SetSpeaking(words));
        return null;
    }

    void tell(int lobby, LobbyMessage.Builder line)
    {
        tables.say(lobby, line.SetTime(Now.seconds).Build());
        call(other => lobbyOf(other) == lobby);
    }

    void call(Func<Player, bool> isInside)
    {
        foreach (var listener in players.present.Where(isInside)) listener.followAtOnce();
    }

    /// <summary>He is in no room any more.</summary>
    public void leave(Player player) => forget();

    void forget()
    {
        watched.keepOnly(players.present.Select(player => audiences.audienceOf(player.id)));
        tables.keepOnly(players.present.Select(player => (long)lobbyOf(player)));
    }
}
