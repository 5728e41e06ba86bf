/// <summary>The choice of the game server.</summary>
public sealed partial class WindowLogin
{
    void showServerList() => new ServerMenu(changeServer).open();

    /// <summary>The next login goes there.</summary>
    void changeServer(ServerConfig server)
    {
        Config.server = server;
        Setting.network.serverId = server.id;
        Setting.network.save();
        serverLabel.text = server.name;
    }
}
