/// <summary>The choice of the game server.</summary>
public sealed partial class WindowLogin
{
    void showServerList() => new ServerMenu(changeServer).open();

    /// <summary>The next login goes there.</summary>
    void changeServer(ServerConfig server)
    {
        Config.server = server;
        // A login that has failed may have led to a game server already.
        Runtime.login?.serverInfo = null;
        Setting.network.serverId = server.id;
        Setting.network.save();
        serverLabel.text = server.name;
    }
}
