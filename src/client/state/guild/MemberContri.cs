namespace runtime.guild;

/// <summary>What a member has done for the guild in a guild war, against a guild boss or in a siege.</summary>
public sealed class MemberContri
{
    public long userId;
    /// <summary>Guild points, damage, or the contribution to the siege.</summary>
    public int point;
    /// <summary>Only sieges go on after the war.</summary>
    public int additionalPoint;
    /// <summary>The share of all points, up to 1.</summary>
    public float percent;
    /// <summary>From 1.</summary>
    public int place;

    public MemberContri(pb_guildwar.Contribution message) => (userId, point) = (message.UserId, message.Guildpoint);
    public MemberContri(pb_guildboss.Contribution message) => (userId, point) = (message.UserId, message.Damage);
    public MemberContri(pb_siege.Contribution message)
    {
        userId = message.UserId;
        point = message.Contribution_;
        additionalPoint = message.PostwarContribution;
    }

    public static int compare(MemberContri a, MemberContri b) =>
        a.point != b.point ? b.point.CompareTo(a.point)
        : a.additionalPoint != b.additionalPoint ? b.additionalPoint.CompareTo(a.additionalPoint)
        : a.userId.CompareTo(b.userId);

    /// <summary>Gives places in the order of the list, and shares of a total that may be nothing.</summary>
    public static List<MemberContri> ranked(IEnumerable<MemberContri> members, int total)
    {
        List<MemberContri> list = [.. members];
        for (int i = 0; i < list.Count; i++) (list[i].place, list[i].percent) = (i + 1, total > 0 ? (float)list[i].point / total : 0);
        return list;
    }
}
