using server;
using setting.game;

namespace desktop;

/// <summary>The client, and a server of its own beside it, unless the build or the player names another one.</summary>
sealed class Game : IDisposable
{
    readonly LocalServer? server;

    public Loop loop { get; }

    /// <param name="address">Of the server's pages, if the player has named one.</param>
    public Game(IHost host, string? address = null)
    {
        loop = new(host);
        Config.bases = Resource.load<BuildConfig>("Config");
        if (address != null) Config.bases.configURLs = [AccountSetting.server = complete(address)];
        if (Config.bases.configURLs.Count == 0)
        {
            server = LocalServer.start(new(GameFiles.shipped, Path.Combine(Device.dataFolder, "players.db"), tellsStory: true));
            Config.bases.configURLs.Add(server.address);
        }
        FirstScene.build();
    }

    /// <summary>Most people leave out how a page is asked for.</summary>
    static string complete(string address) => (address.Contains("://") ? address : $"http://{address}").TrimEnd('/');

    public void Dispose()
    {
        // A line that the server ends would look like a fault.
        Network.closeAll();
        server?.dismiss();
        server?.Dispose();
    }
}
