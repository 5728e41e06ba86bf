namespace runtime.rtalobby;

/// <summary>Rooms in which players practise against each other.</summary>
public sealed class Data
{
    /// <summary>The lobby that the player owns; 0 for none.</summary>
    public int myLobbyId;
    public LobbyBrief? myLobby;
    public List<LobbyBrief> queryList = [];
    /// <summary>The lobby that the player is in.</summary>
    public LobbyDetail? curLobby;
    /// <summary>The player looks for an opponent.</summary>
    public bool isFinding;
    public PractiseInviter? inviter;

    public LobbyBrief? getLobby(int id) => queryList.Find(lobby => lobby.lobbyId == id);
}

/// <summary>Who asks the player for a match.</summary>
public sealed class PractiseInviter
{
    public long id;
    public string name;
    public Countdown endTime;
}
