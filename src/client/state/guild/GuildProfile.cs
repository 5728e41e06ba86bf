using commdef;

namespace runtime.guild;

/// <summary>What a guild shows of itself.</summary>
public sealed class GuildProfile
{
    public long id;
    public string name, introduction;
    /// <summary>For members only.</summary>
    public string notice;
    public TIER gwarTier, siegeTier;
    public int questPoint;
    /// <summary>The schools of the bosses that the guild has beaten.</summary>
    public SCHOOL[] killedBoss;
    /// <summary>Whoever asks to join is taken.</summary>
    public bool isAutoJoin;
    public LANGUAGE_TYPE languageType;
    /// <summary>The leader has been away for so long that members may replace him.</summary>
    public bool canReplaceLeader;
    public List<GuildMember> members;

    public GuildProfile(pb_guild.GuildInfo message)
    {
        id = message.Id;
        name = message.Name;
        introduction = message.Introduction;
        notice = message.Notice;
        gwarTier = message.GuildwarTier;
        siegeTier = message.SiegeTier;
        questPoint = message.QuestPoint;
        isAutoJoin = message.IsAutoJoin;
        canReplaceLeader = message.CanReplaceLeader;
        languageType = message.Language;
        killedBoss = [.. message.Guildboss.KilledBossList];
        members = [.. message.MemberList.Select(member => new GuildMember(id, member))];
        members.Sort(GuildMember.sort);
    }

    public void update(pb_guild.S_GUILD_UPDATE message)
    {
        if (message.HasName) name = message.Name;
        if (message.HasIntroduction) introduction = message.Introduction;
        if (message.HasNotice) notice = message.Notice;
        if (message.HasIsAutoJoin) isAutoJoin = message.IsAutoJoin;
        if (message.HasGuildwarTier) gwarTier = message.GuildwarTier;
        if (message.HasSiegeTier) siegeTier = message.SiegeTier;
        if (message.HasCanReplaceLeader) canReplaceLeader = message.CanReplaceLeader;
        if (message.HasLanguage) languageType = message.Language;
        if (message.HasGuildboss) killedBoss = [.. message.Guildboss.KilledBossList];
    }
}
