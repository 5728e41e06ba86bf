using System.Net;
using System.Net.Sockets;

namespace server.http;

/// <summary>Answers HTTP requests of this machine, several at a time.</summary>
sealed class WebServer : IDisposable
{
    readonly HttpListener listener;
    readonly Pages pages;

    /// <summary>Without a slash at its end.</summary>
    public string address { get; }

    public WebServer(int port, Func<string, Pages> pages)
    {
        (listener, address) = open(port);
        this.pages = pages(address);
        _ = listen();
    }

    /// <summary>The listener takes no "any port", so a free one is looked up first; another program may be faster.</summary>
    static (HttpListener listener, string address) open(int wanted)
    {
        for (int attempt = 1; ; attempt++)
        {
            string address = $"http://127.0.0.1:{(wanted == 0 ? freePort() : wanted)}";
            var listener = new HttpListener { Prefixes = { address + "/" } };
            try
            {
                listener.Start();
                return (listener, address);
            }
            catch (HttpListenerException) when (wanted == 0 && attempt < 10)
            {
                listener.Close();
            }
        }
    }

    static int freePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    async Task listen()
    {
        while (listener.IsListening)
        {
            try
            {
                var context = await listener.GetContextAsync().ConfigureAwait(false);
                _ = Task.Run(() => answer(context));
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
            {
                // Closed, or a client that left before it had asked.
            }
        }
    }

    async Task answer(HttpListenerContext context)
    {
        try
        {
            var page = await pages.find(context.Request).ConfigureAwait(false);
            var response = context.Response;
            response.StatusCode = page.status;
            response.ContentType = page.type;
            response.ContentLength64 = page.body.Length;
            await page.body.CopyToAsync(response.OutputStream).ConfigureAwait(false);
            await page.body.DisposeAsync().ConfigureAwait(false);
            // To dispose of it instead would cut the line, on which the client may be asking for the next page.
            response.Close();
        }
        catch (Exception e)
        {
            engine.Log.warning($"The page {context.Request.Url?.AbsolutePath} was not sent: {e.Message}");
            refuse(context.Response);
        }
    }

    /// <summary>An answer that just ends would be taken for an empty page.</summary>
    static void refuse(HttpListenerResponse response)
    {
        try
        {
            (response.StatusCode, response.ContentLength64) = (500, 0);
            response.Close();
        }
        catch (Exception e) when (e is InvalidOperationException or HttpListenerException or ObjectDisposedException)
        {
            // A part of the page is on its way already.
            response.Abort();
        }
    }

    public void Dispose() => listener.Close();
}
