using commdef;
using runtime.guild;

namespace runtime.guildquest;

/// <summary>The points that a member has brought.</summary>
public sealed class GuildQuestContributionVO
{
    public long id;
    /// <summary>Null for somebody who has left the guild.</summary>
    public GuildMember? member;
    /// <summary>By group.</summary>
    public readonly Dictionary<int, int> groupPoints = [];
    /// <summary>The group that is looked at; 0 for all.</summary>
    public int referGroupId;

    public GuildQuestContributionVO(pb_guildquest.MemberContribution message)
    {
        id = message.UserId;
        foreach (var group in message.GroupList) groupPoints[group.Group] = group.Point;
    }

    public int getPoint() => referGroupId != 0 ? groupPoints.GetValueOrDefault(referGroupId) : Received.sum(groupPoints.Values);

    public static int compare(GuildQuestContributionVO g1, GuildQuestContributionVO g2) =>
        g1.getPoint() != g2.getPoint() ? g2.getPoint().CompareTo(g1.getPoint())
        : g1.official != g2.official ? g2.official - g1.official
        : g1.id.CompareTo(g2.id);

    GUILD_OFFICIAL official => member?.official ?? GUILD_OFFICIAL.GO_NONE;
}
