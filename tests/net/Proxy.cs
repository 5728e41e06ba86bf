using System.Net;
using System.Net.Sockets;

namespace tests.net;

/// <summary>Stands between client and server and spoils their lines.</summary>
sealed class Proxy : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly int to;
    readonly List<(Socket client, Socket server)> lines = [];

    /// <summary>How long everything takes on its way, in milliseconds.</summary>
    public volatile int delay;
    public int port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public Proxy(int to)
    {
        this.to = to;
        listener.Start();
        _ = listen();
    }

    async Task listen()
    {
        while (true)
        {
            Socket client;
            try
            {
                client = await listener.AcceptSocketAsync();
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                return;
            }
            var server = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            client.NoDelay = true;
            await server.ConnectAsync(IPAddress.Loopback, to);
            lock (lines) lines.Add((client, server));
            _ = pump(client, server);
            _ = pump(server, client);
        }
    }

    async Task pump(Socket from, Socket into)
    {
        byte[] buffer = new byte[700];
        try
        {
            while (await from.ReceiveAsync(buffer) is > 0 and var count)
            {
                if (delay > 0) await Task.Delay(delay);
                await into.SendAsync(buffer.AsMemory(0, count));
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // Cut.
        }
    }

    /// <summary>
    /// Cuts what there is. Without <paramref name="both"/> only the client notices: what it had sent still arrives, and the server
    /// has two lines to the same player for a while.
    /// </summary>
    public void cut(bool both)
    {
        lock (lines)
        {
            foreach (var (client, server) in lines)
            {
                client.Close(0);
                if (both) server.Close(0);
            }
            if (both) lines.Clear();
        }
    }

    public void Dispose()
    {
        listener.Stop();
        cut(both: true);
    }
}
