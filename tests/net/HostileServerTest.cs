using System.Net;
using System.Net.Sockets;
using op;
using pb_user;

namespace tests.net;

/// <summary>Whatever a server sends costs the line, and never more.</summary>
public sealed class HostileServerTest : IDisposable
{
    readonly Loop loop = new(new TestHost());
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly List<int> arrived = [];

    public HostileServerTest()
    {
        sys.init();
        listener.Start();
        new Node("main_0").add<module.Main>();
        loop.frame(0.02);
        Network.startup();
        Network.recv<S_UPDATE>(onUpdate);
    }

    public void Dispose() => listener.Stop();

    void onUpdate(S_UPDATE update) => arrived.Add(update.Gold);

    Socket connect()
    {
        Network.connect("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port);
        var server = listener.AcceptSocket();
        loop.runUntil(() => Network.connected);
        return server;
    }

    static byte[] update(int gold) => Framing.write((int)OPCODE.USER_S_UPDATE, S_UPDATE.CreateBuilder().SetGold(gold).Build().ToByteArray());

    [Fact]
    public void frames_arrive_whole_however_they_are_cut_and_their_order_stays()
    {
        using var server = connect();
        byte[] all = [.. update(1), .. Framing.write(9999, new byte[60000]), .. update(2), .. Framing.write((int)OPCODE.USER_S_UPDATE, []), .. update(3)];
        foreach (byte[] piece in all.Chunk(7001))
        {
            server.Send(piece);
            loop.runUntil(() => true);
        }
        loop.runUntil(() => arrived.Count == 4);
        Assert.Equal([1, 2, 0, 3], arrived);
    }

    [Fact]
    public void an_unreadable_message_ends_the_line_but_not_what_came_before()
    {
        using var server = connect();
        server.Send([.. update(1), .. Framing.write((int)OPCODE.USER_S_UPDATE, [0xff, 0xff, 0xff]), .. update(2)]);
        loop.runUntil(() => !Network.connected && arrived.Count > 0);
        Assert.Equal([1], arrived);
        using var next = connect();
        next.Send(update(3));
        loop.runUntil(() => arrived.Count == 2);
    }

    [Fact]
    public void a_flood_ends_the_line_before_it_fills_the_memory()
    {
        using var server = connect();
        server.SendTimeout = 5000;
        byte[] wave = [.. Enumerable.Repeat(update(1), 10000).SelectMany(static frame => frame)];
        // No frame runs meanwhile, as if the game were loading a battle.
        Assert.Throws<SocketException>(() =>
        {
            for (int sent = 0; sent < 500 << 20; sent += wave.Length) server.Send(wave);
        });
        loop.runUntil(() => arrived.Count > 0);
        Assert.False(Network.connected);
        Assert.True(arrived.Count < 100_000);
    }
}
