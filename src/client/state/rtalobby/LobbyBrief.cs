using commdef;

namespace runtime.rtalobby;

public sealed class LobbyBrief(pb_rtalobby.LobbyInfo message)
{
    public int lobbyId = message.Id;
    public string name = message.Name;
    public long ownerId = message.OwnerId;
    public string owner = message.OwnerName;
    public int memberCount = message.MemberCount;
    public RTA_SEASON_THEME theme = message.Theme;
    public bool hasPassword = message.HasPassword;
    public string password = message.Password;
    /// <summary>When it was made, and the last battle in it.</summary>
    public long createUTC = message.CreateUtc, recentUTC = message.RecentBattleUtc;

    /// <summary>The newest first: ids only grow.</summary>
    public static int compareByCreate(LobbyBrief b1, LobbyBrief b2) => b2.lobbyId.CompareTo(b1.lobbyId);
    public static int compareByRecent(LobbyBrief b1, LobbyBrief b2) =>
        b1.recentUTC != b2.recentUTC ? b2.recentUTC.CompareTo(b1.recentUTC) : compareByCreate(b1, b2);
    public static int compareByMember(LobbyBrief b1, LobbyBrief b2) =>
        b1.memberCount != b2.memberCount ? b2.memberCount.CompareTo(b1.memberCount) : compareByRecent(b1, b2);
}
