using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using server;

namespace tests.server;

public sealed class PagesTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    readonly LocalServer server = LocalServer.start(new(GameTables.content));
    readonly HttpClient web = new();

    public void Dispose()
    {
        web.Dispose();
        server.Dispose();
    }

    [Fact]
    public async Task the_server_in_the_list_serves_this_version_and_all_its_pages_exist()
    {
        var zone = JsonDocument.Parse(await web.GetStringAsync(server.address + "/check_network.php",
            TestContext.Current.CancellationToken)).RootElement.GetProperty("zone").GetString();
        string list = await web.GetStringAsync(server.address + "/config.json", TestContext.Current.CancellationToken);
        var entry = Assert.Single(JsonDocument.Parse(list).RootElement.GetProperty("data").Deserialize<List<ServerConfig>>(Json.options)!);
        Assert.Equal((zone, Device.version), (entry.region, entry.ver));
        foreach (string page in new[] { entry.cdn.android + "/filelist.txt", entry.sign.guest, entry.login_url, entry.notice_url, entry.terms_url, entry.policy_url })
            Assert.Equal(HttpStatusCode.OK, (await web.GetAsync(page, TestContext.Current.CancellationToken)).StatusCode);
    }

    [Fact]
    public async Task every_page_comes_on_lines_that_are_kept()
    {
        const int lines = 4, pages = 80;
        int opened = 0;
        using var browser = new HttpClient(new SocketsHttpHandler
        {
            MaxConnectionsPerServer = lines,
            ConnectCallback = async (to, cancelled) =>
            {
                Interlocked.Increment(ref opened);
                var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
                await socket.ConnectAsync(to.DnsEndPoint, cancelled);
                return new NetworkStream(socket, ownsSocket: true);
            },
        });
        string[] all = await Task.WhenAll(Enumerable.Range(0, pages).Select(_ => browser.GetStringAsync(server.address + "/config.json", TestContext.Current.CancellationToken)));
        Assert.Single(all.Distinct());
        Assert.Equal(lines, opened);
    }

    /// <summary>Whatever a client may say, and however it writes it.</summary>
    [Fact]
    public async Task the_till_takes_orders_only_from_players_with_an_account()
    {
        _ = tables;
        using Peer guest = new(server.address), owner = new(server.address, linked: "");
        long guestId = idOf(guest, "Fennel"), ownerId = idOf(owner, "Marrow");
        string product = DBC.payments[1].marketId;
        Assert.Equal(DBC.text.guest_cannot_pay, await order(guestId, product));
        Assert.Equal(DBC.text.till_absent, await order(ownerId + 99, product));
        Assert.Equal("", await order(ownerId, product));
        Assert.NotEqual("", await order(ownerId, "glimmerfold.moon"));

        static long idOf(Peer peer, string name) => peer.logIn(name).OfType<pb_user.S_INIT>().Single().UserId;

        async Task<string> order(long player, string what)
        {
            using var form = new MultipartFormDataContent { { new StringContent($"{player}"), "user_id" }, { new StringContent(what), "product_id" } };
            var answer = await web.PostAsync(server.address + "/pay", form, TestContext.Current.CancellationToken);
            return Json.tryRead<runtime.payment.OrderResponse>(await answer.Content.ReadAsStringAsync(TestContext.Current.CancellationToken))!.reason ?? "";
        }
    }

    [Fact]
    public async Task a_page_that_fails_is_no_empty_page()
    {
        string content = Directory.CreateTempSubdirectory("content").FullName;
        File.WriteAllText(Path.Combine(content, "filelist.txt"), """{"data":[{"name":"lost"}]}""");
        using (var other = LocalServer.start(new(content)))
            Assert.Equal(HttpStatusCode.InternalServerError, (await web.GetAsync(other.address + "/cdn/lost", TestContext.Current.CancellationToken)).StatusCode);
        Directory.Delete(content, recursive: true);
    }

    [Theory]
    [InlineData("boot", true)]
    [InlineData("prefab/window", true)]
    [InlineData("..%2fglimmerfold.dll", false)]
    [InlineData("missing", false)]
    public async Task only_files_of_the_list_can_be_downloaded(string name, bool exists)
    {
        var answer = await web.GetAsync($"{server.address}/cdn/{name}", TestContext.Current.CancellationToken);
        Assert.Equal(exists ? HttpStatusCode.OK : HttpStatusCode.NotFound, answer.StatusCode);
    }
}
