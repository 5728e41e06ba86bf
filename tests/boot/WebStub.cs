using System.Net;
using System.Net.Sockets;
using System.Text;

namespace tests.boot;

/// <summary>A web server whose pages a test writes itself. All others come from another server, if there is one.</summary>
sealed class WebStub : IDisposable
{
    readonly HttpListener listener = new();
    readonly HttpClient client = new();

    /// <summary>A page that never ends.</summary>
    public const string endless = "endless";

    public readonly Dictionary<string, string> pages = [];
    public string? forward;
    public string address { get; }

    public WebStub()
    {
        using (var probe = new TcpListener(IPAddress.Loopback, 0))
        {
            probe.Start();
            address = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}";
        }
        listener.Prefixes.Add(address + "/");
        listener.Start();
        _ = listen();
    }

    async Task listen()
    {
        while (listener.IsListening)
        {
            try
            {
                var context = await listener.GetContextAsync();
                _ = Task.Run(() => answer(context));
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
            {
                // Closed.
            }
        }
    }

    async Task answer(HttpListenerContext context)
    {
        try
        {
            await write(Uri.UnescapeDataString(context.Request.Url!.AbsolutePath), context.Response);
            context.Response.Close();
        }
        catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
        {
            // The client has had enough.
            context.Response.Abort();
        }
    }

    async Task write(string path, HttpListenerResponse response)
    {
        bool known = pages.TryGetValue(path, out string? text);
        while (text == endless) await response.OutputStream.WriteAsync(new byte[1 << 20]);
        if (known) await response.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(text!));
        else if (forward == null) response.StatusCode = 404;
        else await response.OutputStream.WriteAsync(Encoding.UTF8.GetBytes((await client.GetStringAsync(forward + path)).Replace(forward, address)));
    }

    public void Dispose()
    {
        listener.Close();
        client.Dispose();
    }
}
