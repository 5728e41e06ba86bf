namespace runtime.login;

/// <summary>Where the entrance server sends the client.</summary>
public sealed class Data
{
    /// <summary>The game server; null until the entrance has named one.</summary>
    public pb_entrance.ServerInfo? serverInfo;
    /// <summary>The player's place in the queue; -1 while unknown.</summary>
    public int queueIndex = -1;
}
