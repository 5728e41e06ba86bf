/*
 * Asks the address that answered the network check for /config.json and lets ServerChoice.find
 * pick a server by the build's fixed id, the saved id, the suggested zone and the program's
 * version. If the server's ver equals Device.version, the choice is stored in Config, its id is
 * saved and StartupProc_InitAssetsFolder follows. Otherwise an alert leads to the download page
 * and no further step is set.
 */
using System.Text.Json;

/// <summary>Fetches the list of game servers and chooses one. A program that is too old for it ends here.</summary>
public sealed class StartupProc_GetConfig : StartupProc
{
    /// <summary>
    /// Kept in a field because the answer to the alert needs the download address after fetchServer
    /// has returned.
    /// </summary>
    ServerConfig config;

    public override void start()
    {
        screen.setText(DBC.getBootText("getting_config"));
        new Inquiry<ServerList>(read, fetchServer, onFailed, "JSON decode error").ask([found.configURL!], "/config.json");
    }

    static ServerList read(string text)
    {
        var list = JsonSerializer.Deserialize<ServerList>(text, Json.options);
        // A missing list or a null entry counts as unreadable, so the code after this gets only
        // real entries.
        return list?.data != null && list.data.TrueForAll(static s => s != null) ? list : throw new JsonException("There is no list of servers in it.");
    }

    void fetchServer(string address, ServerList list)
    {
        Log.print("Fetching Server, Suggest Zone:" + found.suggestZone);
        if (ServerChoice.find(list, Config.bases.fixedServerId, Setting.network.serverId, found.suggestZone!, Device.version) is not { } chosen)
        {
            onFailed("Cannot find server. Zone:" + found.suggestZone);
            return;
        }
        Log.print("Server Id:" + chosen.id);
        config = chosen;
        if (chosen.ver == Device.version) onSuccess(list);
        else View.alert(DBC.getBootText("new_version_found"), Handler.make(downloadNewVersion), false);
    }

    void onSuccess(ServerList list)
    {
        (Config.serverList, Config.server) = (list, config);
        // The next start passes this id to ServerChoice.find as the saved one.
        Setting.network.serverId = config.id;
        Setting.network.save();
        sys.dispatch(LoginEvent.SERVER_CONFIG_GETTED);
        setComplete(new StartupProc_InitAssetsFolder());
    }

    void onFailed(string reason) => ask("getting_config_failed", reason, onRetry);

    /// <summary>The saved server may be the reason, so it is forgotten.</summary>
    void onRetry()
    {
        Setting.network.reset();
        setComplete(new StartupProc_CheckNetwork());
    }

    void downloadNewVersion()
    {
        if (WebAddress.read(config.download.android) is { } page) Device.open(page);
    }
}
