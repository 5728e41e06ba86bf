/*
 * Holds the guild's siege results: its standing, which update copies from the server, and the
 * members' contributions to the last war, read once on construction.
 */
using runtime.common;
using runtime.guild;

namespace runtime.siege;

public sealed class SiegeHistory(PVP_HISTORY_TYPE type) : PvpHistory(type)
{
    /// <summary>How often the guild came first, second and third.</summary>
    public int place1Count, place2Count, place3Count;

    public void update(pb_siege.GuildHistory? message)
    {
        // Without a message the earlier values stay; they are not reset to 0.
        if (message == null) return;
        tier = message.Tier;
        rank = message.Rank;
        rankRate10000 = message.RankRate10000;
        score = message.Score;
        place1Count = message.Place1Count;
        place2Count = message.Place2Count;
        place3Count = message.Place3Count;
    }
}

/// <summary>What the members did in the guild's last war.</summary>
public sealed class LastWarInfo(pb_siege.LastContribution message)
{
    public int totalPoint = message.TotalContribution;
    /// <summary>
    /// The total that goes in with the rows is the server's, not a sum made here.
    /// </summary>
    public List<MemberContri> contris = MemberContri.ranked(message.ContributionList.Select(static member => new MemberContri(member)), message.TotalContribution);
    public int place = message.Place, resource = message.ResourcePoint;
}
