namespace runtime.guild;

/// <summary>The player's guild, and whom the player would join.</summary>
public sealed class Data
{
    /// <summary>Null for a player without a guild.</summary>
    public GuildProfile? profile;
    /// <summary>In the order of <see cref="GuildMember.sort"/>; whoever changes one sorts again.</summary>
    public List<GuildMember> members = [];
    /// <summary>Players who ask to join, the oldest request first.</summary>
    public List<GuildRequester> requesters = [];
    public List<GuildProfile> requestingGuilds = [];
    public int recommendPageCount;
    /// <summary>The page that was asked for last.</summary>
    public List<GuildRecommend> recommendGulids = [];

    public long id => profile?.id ?? 0;
    public bool inGuild => profile != null;

    public void clear()
    {
        profile = null;
        members = [];
        requesters = [];
        requestingGuilds = [];
        recommendGulids = [];
    }

    public GuildMember addMember(pb_guild.MemberInfo message)
    {
        var member = new GuildMember(id, message);
        members.Add(member);
        return member;
    }

    /// <returns>False for somebody who was waiting already, and has changed meanwhile.</returns>
    public bool addRequester(pb_guild.JoinUser message)
    {
        int known = requesters.FindIndex(user => user.id == message.Id);
        if (known < 0) requesters.Add(new(message));
        else requesters[known] = new(message);
        return known < 0;
    }

    public GuildMember? getMember(long userId) => members.Find(member => member.id == userId);
    public bool isMember(long userId) => getMember(userId) != null;
    public GuildMember? getLeader() => members.Find(static member => member.official == commdef.GUILD_OFFICIAL.GO_LEADER);
    public void sortMembers() => members.Sort(GuildMember.sort);
    public void sortRequester() => requesters.Sort(GuildRequester.comparer);
    public bool isGuildRequesting(long guildId) => requestingGuilds.Exists(guild => guild.id == guildId);
}
