using pb_chat;
using pb_kept;
using protocol;
using server.game;
using server.modules.chat;

namespace server.modules.guild;

/// <summary>
/// The room in which the members of a guild hear each other and what happens in it. It comes after everything else that belongs to
/// the guild, so that a client which enters knows all of it.
/// </summary>
sealed class GuildRoomModule(Players players, Guilds guilds, Talk talk) : IServerModule
{
    const int linesKept = 50;

    public void register(Router router) => router.on<C_GUILD_SPEAK>(speak);

    /// <summary>All who are here hear it at once.</summary>
    Message? speak(Player player, C_GUILD_SPEAK request)
    {
        if (guilds.of(player.id) is not { } guild || talk.hear(player, request.Content, request.Emoji) is not { } words) return null;
        say(guild, GuildMessage.CreateBuilder().SetSpeaking(words));
        foreach (var (id, _) in guild.members) players.open(id)?.followAtOnce();
        return null;
    }

    public void follow(Player player)
    {
        var guild = guilds.of(player.id);
        var now = GuildRoom.CreateBuilder().SetGuildId(guild?.id ?? 0).SetLine(guild == null ? 0 : last(guild)).Build();
        player.follow(now, (before, now) => difference(guild, before, now));
    }

    static IEnumerable<Message> difference(Guild? guild, GuildRoom before, GuildRoom now)
    {
        if (before.GuildId == now.GuildId)
        {
            if (guild != null) yield return S_GUILD_MESSAGE.CreateBuilder().AddRangeMessage(lines(guild, before.Line)).Build();
            yield break;
        }
        if (before.GuildId != 0) yield return S_LEAVE_GUILD.DefaultInstance;
        if (guild == null) yield break;
        yield return S_ENTER_GUILD.CreateBuilder().AddRangeHistory(lines(guild)).Build();
        // After a login the client counts its missions by itself.
        if (before.HasGuildId) yield return pb_guild.S_ENTER_NOTIFY.DefaultInstance;
    }

    static IEnumerable<GuildMessage> lines(Guild guild, int after = 0) => guild.all<GuildMessage>().Where(line => line.Key > after).Select(static line => line.Value);
    static int last(Guild guild) => guild.all<GuildMessage>().LastOrDefault().Key;

    /// <summary>All members hear it, and whoever comes later finds it, if not too much has been said since.</summary>
    /// <param name="at">When it happened, if that was not now.</param>
    public static void say(Guild guild, GuildMessage.Builder line, long? at = null)
    {
        var all = guild.all<GuildMessage>();
        all.put(last(guild) + 1, line.SetTime(at ?? Now.seconds).Build());
        if (all.count > linesKept) all.remove(all.First().Key);
    }

    /// <param name="names">Who has come, gone, or got an office; against whom there is a war; who has won a battle, and against whom.</param>
    public static void note(Guild guild, GUILD_EVENT what, IEnumerable<string> names, long? at = null) =>
        say(guild, GuildMessage.CreateBuilder().SetGuildEvent(pb_chat.GuildEvent.CreateBuilder().SetType(what).AddRangeParam(names)), at);

    /// <inheritdoc cref="note(Guild, GUILD_EVENT, IEnumerable{string}, long?)"/>
    public static void note(Guild guild, GUILD_EVENT what, string name) => note(guild, what, [name]);
}
