using System.Net.Sockets;
using System.Text.Json;
using System.Text.RegularExpressions;
using System.Web;
using pb_entrance;
using pb_login;
using protocol;
using server.net;

namespace tests.server;

/// <summary>Speaks with the server as the client does, but by hand: what comes next is up to the test.</summary>
sealed class Peer : IDisposable
{
    readonly ServerConfig server;
    Socket socket = new(SocketType.Stream, ProtocolType.Tcp);

    public string account { get; }
    public string token { get; set; }

    /// <summary>How many counted messages came and went since the logon, as the client counts them.</summary>
    public int received { get; private set; }

    /// <param name="address">Of the server's pages.</param>
    /// <param name="linked">An account that is no guest's; a new one if nobody has it.</param>
    public Peer(string address, string guest = "somebody", string? linked = null)
    {
        using var web = new HttpClient();
        using var list = JsonDocument.Parse(web.GetStringAsync(address + "/config.json").GetAwaiter().GetResult());
        server = list.RootElement.GetProperty("data")[0].Deserialize<ServerConfig>(Json.options)!;
        string page = web.GetStringAsync(linked != null ? $"{address}/sign/account?account={linked}" : $"{server.sign.guest}?account={guest}&device_id=here")
            .GetAwaiter().GetResult();
        var message = HttpUtility.ParseQueryString(new Uri(HttpUtility.HtmlDecode(Regex.Match(page, "message://[^\"]+").Value)).Query);
        (account, token) = (message["account"]!, message["token"]!);
    }

    public void connect()
    {
        socket.Dispose();
        socket = new(SocketType.Stream, ProtocolType.Tcp) { ReceiveTimeout = Patience.milliseconds, NoDelay = true };
        socket.Connect(server.server_ip, server.server_port);
    }

    /// <summary>Signs in at the entrance and at the game, and gives the player a name if he has none.</summary>
    public S_AUTH_SESSION enter(string name = "Somebody")
    {
        connect();
        check(ask<S_GET_SERVER>(C_GET_SERVER.CreateBuilder().SetAccount(account).SetToken(token).Build()).Result);
        token = next<S_UPDATE>().ServerInfo.Token;
        var answer = authenticate();
        if (answer.NewUser) check(ask<S_CREATE_USER>(C_CREATE_USER.CreateBuilder().SetName(name).Build()).Result);
        return answer;
    }

    static void check<T>(T result) where T : struct, Enum
    {
        if (!result.Equals(default(T))) throw new InvalidOperationException($"The server says {result}.");
    }

    public S_AUTH_SESSION authenticate()
    {
        connect();
        return ask<S_AUTH_SESSION>(C_AUTH_SESSION.CreateBuilder().SetAccount(account).SetToken(token).SetVersion(Device.version).Build());
    }

    /// <summary>Everything that the login brings, with the logon at its end.</summary>
    public List<Message> logIn(string name = "Somebody")
    {
        enter(name);
        send(C_LOGIN.CreateBuilder().SetJoinChannelNumber(1).Build());
        var messages = new List<Message>();
        while (messages.LastOrDefault() is not S_LOGON) messages.Add(next());
        received = 0;
        return messages;
    }

    public void send(Message message) => socket.Send(Wire.write(message));

    public T ask<T>(Message request) where T : Message
    {
        send(request);
        return next<T>();
    }

    /// <summary>The next message of this class; others before it are passed over.</summary>
    public T next<T>() where T : Message
    {
        while (true)
            if (next() is T wanted) return wanted;
    }

    public Message next()
    {
        var (length, opcode) = Framing.readHeader(read(Framing.header));
        var message = Wire.read(opcode, read(length))!;
        if (Wire.isCounted(message)) received++;
        return message;
    }

    byte[] read(int length)
    {
        byte[] bytes = new byte[length];
        for (int filled = 0; filled < length;)
        {
            int count = socket.Receive(bytes, filled, length - filled, SocketFlags.None);
            if (count == 0) throw new EndOfStreamException("The server has closed the line.");
            filled += count;
        }
        return bytes;
    }

    /// <summary>As when somebody trips over the cable.</summary>
    public void cut() => socket.Close(0);

    public void Dispose() => socket.Dispose();
}
