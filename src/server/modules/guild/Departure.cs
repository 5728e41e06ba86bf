using pb_chat;
using pb_guildwar;
using pb_kept;
using pb_siege;
using server.game;
using Guild = server.game.Guild;
using Player = server.game.Player;

namespace server.modules.guild;

/// <summary>The one way out of a guild, whether somebody leaves it, is sent away, or closes it behind him.</summary>
static class Departure
{
    public static void leave(Players players, Guild guild, long userId)
    {
        guild.members.remove((int)userId);
        guild.all<SiegeRecord>().remove((int)userId);
        GuildRoomModule.note(guild, GUILD_EVENT.GE_MEMBER_LEAVE, players.about(userId)?.name ?? "");
        if (players.open(userId) is { } player) relieve(player);
    }

    /// <summary>Without a guild no monster stands guard for it any more. Wars that have begun know their defenders by themselves.</summary>
    public static void relieve(Player player)
    {
        player.all<C_SET_DEFENSE>().remove(0);
        var defences = player.all<FormationInit>();
        foreach (int id in defences.Select(static defence => defence.Key).ToList()) defences.remove(id);
    }
}
