using commdef;
using pb_rtalobby;
using runtime.rtawatch;

namespace runtime.rtalobby;

/// <summary>A lobby from within.</summary>
public sealed class LobbyDetail
{
    public LobbyBrief brief;
    public readonly List<LobbyMember> members = [];
    /// <summary>The newest first.</summary>
    public readonly List<RTAReplay> replays = [];
    /// <summary>The owner has given it up while the player was in it.</summary>
    public bool isClosed;
    /// <summary>What the player does in it.</summary>
    public LIVE_STATUS status;

    public LobbyMember? getMember(long id) => members.Find(member => member.id == id);

    /// <summary>Battles of a known member are counted here, not taken from the message.</summary>
    public void upsertMember(pb_rtalobby.LobbyMember message)
    {
        if (getMember(message.Id) is { } member)
        {
            member.tier = message.Tier;
            member.name = message.Name;
            member.status = message.Status;
        }
        else members.Add(new(message));
    }

    public void removeMember(long id)
    {
        if (getMember(id) is { } member) members.Remove(member);
    }

    public void addReplay(RTAReplay replay)
    {
        replays.Insert(0, replay);
        if (replays.Count > DBC.rtaConstants.lobbyMaxReplayCount) replays.RemoveAt(replays.Count - 1);
    }
}

public sealed class LobbyMember(pb_rtalobby.LobbyMember message)
{
    public long id = message.Id;
    public string name = message.Name;
    public TIER tier = message.Tier;
    /// <summary>The template of the picture.</summary>
    public int repMonster = message.RepMonster;
    public PLAYER_STATUS status = message.Status;
    public int battleCount = message.BattleCount, winCount = message.WinCount;

    /// <summary>The player first, then the best.</summary>
    public static int compare(LobbyMember b1, LobbyMember b2) =>
        isMe(b1) != isMe(b2) ? (isMe(b1) ? -1 : 1)
        : b1.winCount != b2.winCount ? b2.winCount.CompareTo(b1.winCount)
        : b1.battleCount != b2.battleCount ? b2.battleCount.CompareTo(b1.battleCount)
        : b1.tier != b2.tier ? b2.tier - b1.tier
        : b1.id.CompareTo(b2.id);

    static bool isMe(LobbyMember member) => member.id == Runtime.user?.id;
}
