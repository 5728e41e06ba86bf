using runtime.common;

/// <summary>The choice of the game server, where there is one.</summary>
public sealed partial class WindowLogin
{
    static List<ServerConfig> servers => Config.serverList.getListByVersion(Config.server.ver);

    void showServerList()
    {
        var current = Config.server;
        if (current.submit || current.disabled) return;
        if (current.is_china && string.Equals(Runtime.startup.suggestZone, "cn", StringComparison.OrdinalIgnoreCase)) return;
        var all = servers;
        View.open(WINDOW_ID.LONGMENU, new MenuData
        {
            title = DBC.text.select_server,
            datas = all,
            defaultIndex = all.FindIndex(server => server.id == current.id),
            onSelect = onServerSelected,
        });
    }

    void onServerSelected(int index)
    {
        if (servers.ElementAtOrDefault(index) is not { } server || server.id == Setting.network.serverId) return;
        View.open(WINDOW_ID.CONFIRM, new ConfirmData { content = DBC.text.change_server_alert, onYes = Handler.make(changeServer, server) });
    }

    /// <summary>The next login goes there.</summary>
    void changeServer(ServerConfig server)
    {
        Config.server = server;
        Setting.network.serverId = server.id;
        Setting.network.save();
        serverLabel.text = server.name;
    }
}
