using server.game;
using Fault = pb_guild.S_SET_NAME.Types.ERROR_CODE;

namespace server.modules.guild;

/// <summary>What a guild may write on its sign and its board.</summary>
static class GuildTexts
{
    public const int shortest = 2;

    /// <summary>The name as it will stand there. Refuses one that somebody else has.</summary>
    public static string name(string wanted, Guilds guilds, Guild? own = null)
    {
        string name = wanted.Trim();
        if (strutil.getCharLength(name) > DBC.guildConstants.nameLength) throw new Refused(Fault.NAME_TOO_LONG);
        if (UserHelper.checkContent(name, DBC.guildConstants.nameLength) != null) throw new Refused(Fault.NAME_IS_INVALID);
        if (guilds.find(name) is { } other && other != own) throw new Refused(Fault.NAME_IN_USED);
        return char.ToUpperInvariant(name[0]) + name[1..];
    }
}
