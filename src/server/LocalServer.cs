using System.Net;
using System.Net.Sockets;
using server.http;

namespace server;

/// <summary>
/// A game server for one machine: its pages and its game are open to programs of this machine only. The client finds all
/// the rest through <see cref="address"/>, as it would with any other server.
/// </summary>
public sealed class LocalServer : IDisposable
{
    readonly TcpListener entrance = new(IPAddress.Loopback, 0);
    readonly WebServer web;

    /// <summary>Belongs into the client's list of configuration addresses.</summary>
    public string address => web.address;

    LocalServer(ServerSettings settings)
    {
        entrance.Start();
        web = new(settings.port, address => new Pages(address, ((IPEndPoint)entrance.LocalEndpoint).Port, new ContentShare(settings.content)));
    }

    /// <summary>Returns as soon as clients can connect.</summary>
    public static LocalServer start(ServerSettings settings) => new(settings);

    public void Dispose()
    {
        web.Dispose();
        entrance.Dispose();
    }
}
