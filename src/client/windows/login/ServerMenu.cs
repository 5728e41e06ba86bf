using runtime.common;

/// <summary>Lets the player choose another game server, where there is one.</summary>
sealed class ServerMenu(Callback<ServerConfig> onChosen)
{
    static List<ServerConfig> servers => Config.serverList.getListByVersion(Config.server.ver);

    public void open()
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
            onSelect = onSelected,
        });
    }

    void onSelected(int index)
    {
        if (servers.ElementAtOrDefault(index) is not { } server || server.id == Setting.network.serverId) return;
        View.confirm(DBC.text.change_server_alert, Handler.make(onChosen, server));
    }
}
