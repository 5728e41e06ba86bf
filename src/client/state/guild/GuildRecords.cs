using commdef;

namespace runtime.guild;

/// <summary>A player who asks to join the guild.</summary>
public sealed class GuildRequester(pb_guild.JoinUser message)
{
    public long id = message.Id;
    public string name = message.Name;
    public int level = message.Level;
    public TIER arenaTier = message.ArenaTier;
    public long requestTime = message.RequestTime;

    public static int comparer(GuildRequester a, GuildRequester b) => a.requestTime.CompareTo(b.requestTime);
}

/// <summary>What the player wants a new guild to be.</summary>
public sealed class GuildCreation
{
    public string name, introduction;
    public bool isAutoJoin;
    public LANGUAGE_TYPE languageType;
}

/// <summary>A guild that looks for members, and how it calls them.</summary>
public sealed class GuildRecommend
{
    public GuildProfile profile;
    public string megaphoneContent;
}
