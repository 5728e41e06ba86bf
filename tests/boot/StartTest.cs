using server;

namespace tests.boot;

public sealed class StartTest : IDisposable
{
    readonly LocalServer server = LocalServer.start(new(GameTables.content));
    readonly WebStub stub = new();

    public void Dispose()
    {
        stub.Dispose();
        server.Dispose();
    }

    [Fact]
    public void a_start_leads_to_the_login_and_fetches_only_what_has_changed()
    {
        using var client = new WholeClient(server.address);
        client.startWhole();
        Assert.Contains("StartupProc_CopyStreamingFiles", client.steps);

        client.startWhole();
        Assert.DoesNotContain("StartupProc_CopyStreamingFiles", client.steps);
        Assert.Empty(client.questions);

        string list = File.ReadAllText(client.assets + "/filelist.txt"), json = client.assets + "/json";
        byte[] right = File.ReadAllBytes(json);
        File.Delete(json);
        client.startWhole();
        Assert.Equal(right, File.ReadAllBytes(json));
        Assert.Single(client.questions);
        Assert.Equal(list, File.ReadAllText(client.assets + "/filelist.txt"));

        File.Delete(client.assets + "/filelist.txt");
        client.startWhole();
        Assert.Equal((false, true), (client.steps.Contains("StartupProc_CopyStreamingFiles"), client.steps.Contains("StartupProc_CopyFilelist")));
        Assert.Empty(client.questions);
        Assert.Equal(list, File.ReadAllText(client.assets + "/filelist.txt"));
    }

    /// <summary>Builds that skip the check notice it with the tables at the latest.</summary>
    [Theory]
    [InlineData("prefab/window", false)]
    [InlineData("dbc", true)]
    public void a_damaged_file_is_replaced(string name, bool skipAssetsCheck)
    {
        using var client = new WholeClient(server.address);
        client.startWhole();
        string file = $"{client.assets}/{name}";
        byte[] right = File.ReadAllBytes(file);
        File.WriteAllBytes(file, new byte[right.Length]);
        Config.bases.skipAssetsCheck = skipAssetsCheck;
        client.startWhole();
        Assert.Single(client.questions);
        Assert.Equal(right, File.ReadAllBytes(file));
    }

    [Fact]
    public void a_restart_begins_anew_with_what_is_there()
    {
        using var client = new WholeClient(server.address);
        client.startWhole();
        var (first, window) = (sys.context, View.getOpenedWindow(WINDOW_ID.LOGIN));
        client.steps.Clear();
        sys.dispatch(GameEvent.RESTART);
        client.runUntil(() => client.steps.Contains("StartupProc_Complete") && View.isAnimateOpen(WINDOW_ID.LOGIN));
        Assert.NotSame(first, sys.context);
        Assert.False(window!.alive);
        Assert.Single(Scenes.all.SelectMany(static scene => scene.roots), static root => root.name.StartsWith("main_"));
    }

    /// <summary>Each time the player says "again", and the last time the server has come to its senses.</summary>
    [Theory]
    [InlineData("/check_network.php", "")]
    [InlineData("/check_network.php", "<html>Please sign in to this hotel</html>")]
    [InlineData("/check_network.php", WebStub.endless)]
    [InlineData("/config.json", """{"data":[null]}""")]
    [InlineData("/config.json", """{"data":[{"id":"five"}]}""")]
    [InlineData("/cdn/filelist.txt", """{"data":[{"name":"../../.profile","md5":"0","size":1}]}""")]
    [InlineData("/cdn/filelist.txt", """{"data":[{"name":"dbc","md5":"0","size":1}]}""")]
    public void nonsense_from_a_server_ends_in_a_question(string page, string nonsense)
    {
        stub.forward = server.address;
        stub.pages[page] = nonsense;
        using var client = new WholeClient(stub.address);
        client.start();
        client.runUntil(() => client.questions.Count > 0);
        stub.pages.Clear();
        client.runUntil(() => client.steps.Contains("StartupProc_Complete"));
    }
}
