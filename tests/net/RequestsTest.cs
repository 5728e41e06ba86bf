using op;
using pb_user;
using tests.boot;

namespace tests.net;

public sealed class RequestsTest : IDisposable
{
    readonly Loop loop = new(new TestHost());
    readonly WebStub server = new();
    readonly List<string> heard = [];

    public RequestsTest()
    {
        sys.init();
        Network.preprocess();
        new Node().add<HttpRequester>();
    }

    public void Dispose() => server.Dispose();

    void onSent(OPCODE opcode) => heard.Add(opcode.ToString());

    /// <summary>Who waits for its answer would wait for ever. One of a session is sent again on the next line.</summary>
    [Fact]
    public void a_request_that_never_goes_out_is_not_awaited()
    {
        sys.listen(SystemEvent.MSG_SENT, onSent);
        (Network.startCount, Network.clientNumber) = (true, 0);
        Network.send(OPCODE.USER_C_RENAME, C_RENAME.CreateBuilder().SetName(new('a', 70000)).Build());
        Assert.Equal(0, Network.clientNumber);
        Network.send(OPCODE.USER_C_RENAME, C_RENAME.CreateBuilder().SetName("a").Build());
        Assert.Equal(1, Network.clientNumber);
        Network.startCount = false;
        Network.send(OPCODE.USER_C_RENAME, C_RENAME.CreateBuilder().SetName("a").Build());
        Assert.Equal([nameof(OPCODE.USER_C_RENAME)], heard);
        Network.clearCache(1);
    }

    [Fact]
    public void a_small_request_tells_one_of_both_callers_what_came_of_it()
    {
        server.pages["/notice"] = "news";
        HttpRequester.request(server.address + "/notice", heard.Add, static _ => Assert.Fail());
        HttpRequester.request(server.address + "/missing", new Dictionary<string, string> { ["token"] = "secret" }, null, static _ => Assert.Fail(), _ => heard.Add("failed"));
        HttpRequester.request("file:///etc/passwd", static _ => Assert.Fail(), _ => heard.Add("refused"));
        Assert.Empty(heard);
        loop.runUntil(() => heard.Count == 3);
        Assert.Equal(["failed", "news", "refused"], heard.Order());
    }
}
