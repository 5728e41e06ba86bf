using System.Net;
using System.Net.Sockets;
using server.game;
using server.net;

namespace tests.server;

/// <summary>One client sends far more than he can be answered.</summary>
public sealed class FloodTest
{
    const int frames = 2000;

    sealed class Busy : ILineOwner
    {
        readonly TaskCompletionSource done = new();
        int open, heard;

        public int most { get; private set; }
        public Task hasHeardAll => done.Task;

        public async Task received(Line line, int opcode, byte[] payload)
        {
            most = Math.Max(most, Interlocked.Increment(ref open));
            await Task.Yield();
            Interlocked.Decrement(ref open);
            if (Interlocked.Increment(ref heard) == frames) done.SetResult();
        }

        public void ended(Line line) { }
    }

    [Fact]
    public async Task only_some_of_his_requests_wait_at_a_time()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var owner = new Busy();
        using (var client = new TcpClient())
        {
            await client.ConnectAsync((IPEndPoint)listener.LocalEndpoint, TestContext.Current.CancellationToken);
            _ = new Line(await listener.AcceptSocketAsync(TestContext.Current.CancellationToken), owner);
            for (int i = 0; i < frames; i++) client.GetStream().Write(Framing.write(1, []));
        }
        await owner.hasHeardAll;
        Assert.InRange(owner.most, 1, Line.ahead);
    }

    [Fact]
    public async Task whoever_does_not_listen_is_cut_off()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        using var client = new TcpClient();
        await client.ConnectAsync((IPEndPoint)listener.LocalEndpoint, TestContext.Current.CancellationToken);
        var owner = new Patient();
        var line = new Line(await listener.AcceptSocketAsync(TestContext.Current.CancellationToken), owner);
        byte[] frame = new byte[1 << 16];
        for (int sent = 0; sent < 4 * Line.mostUnsent; sent += frame.Length) line.send(frame);
        await owner.hasEnded.WaitAsync(TimeSpan.FromSeconds(Patience.seconds), TestContext.Current.CancellationToken);
    }

    sealed class Patient : ILineOwner
    {
        readonly TaskCompletionSource over = new();
        public Task hasEnded => over.Task;
        public Task received(Line line, int opcode, byte[] payload) => Task.CompletedTask;
        public void ended(Line line) => over.SetResult();
    }

    /// <summary>Threads that wait for the game are missing for everybody else.</summary>
    [Fact]
    public async Task nobody_is_held_while_the_game_is_busy()
    {
        var go = new ManualResetEventSlim();
        using var game = new GameThread(static () => { });
        int done = 0;
        _ = game.post(go.Wait);
        var all = Task.Run(() => Enumerable.Range(0, frames).Select(_ => game.post(() => done++)).ToArray());
        var waiting = await all.WaitAsync(TimeSpan.FromSeconds(Patience.seconds), TestContext.Current.CancellationToken);
        go.Set();
        await Task.WhenAll(waiting);
        Assert.Equal(frames, done);
    }
}
