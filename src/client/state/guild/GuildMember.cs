/*
 * Holds what the server reports of one guild member. The constructor copies a full message, and
 * update later lays partial ones over it. Update can change the office, presence, arena tier and
 * name that sort compares, but it can't reorder the lists holding the member, so its caller has to
 * sort them again.
 */
using commdef;
using runtime.user;

namespace runtime.guild;

/// <summary>Guild, siege and guild war share the record of a member.</summary>
public sealed class GuildMember : PlayerData
{
    public long guildId;
    public GUILD_OFFICIAL official;

    public GuildMember(long guildId, pb_guild.MemberInfo message)
    {
        this.guildId = guildId;
        id = message.UserId;
        name = message.Name;
        level = message.Level;
        official = message.Official;
        arenaTier = message.ArenaTier;
        isOnline = message.IsOnline;
        loginTime = message.LoginTime;
        (repMonsterId, curBattle) = (message.RepMonsterId, message.SpectateInfo);
    }

    /// <summary>
    /// Copies just the fields that the message carries. Without the Has checks, a message that
    /// brings only IsOnline would overwrite name, level and office with defaults.
    /// </summary>
    public void update(pb_guild.S_MEMBER_UPDATE message)
    {
        if (message.HasName) name = message.Name;
        if (message.HasLevel) level = message.Level;
        if (message.HasOfficial) official = message.Official;
        if (message.HasArenaTier) arenaTier = message.ArenaTier;
        if (message.HasIsOnline) isOnline = message.IsOnline;
        if (message.HasLoginTime) loginTime = message.LoginTime;
        if (message.HasSpectateInfo) curBattle = message.SpectateInfo;
        if (message.HasRepMonster) repMonsterId = message.RepMonster;
    }

    /// <summary>Those with an office first, then the player, then who is there.</summary>
    public static int sort(GuildMember a, GuildMember b) =>
        a.official != b.official ? b.official - a.official
        : isMe(a) != isMe(b) ? (isMe(a) ? -1 : 1)
        : a.isOnline != b.isOnline ? (a.isOnline ? -1 : 1)
        : a.arenaTier != b.arenaTier ? b.arenaTier - a.arenaTier
        : string.CompareOrdinal(a.name, b.name);

    static bool isMe(GuildMember member) => member.id == Runtime.user.id;
}
