using System.Collections.Concurrent;
using op;
using protocol;

/// <summary>
/// The messages between the services and the server. Frames become messages on the socket's thread and wait for the next
/// fixed step, where each goes to the one method that asked for its class. Requests are numbered from the logon on and
/// kept until the server has them, so that a broken line loses none.
/// </summary>
public sealed partial class Network : Component
{
    /// <summary>More waiting messages than any login brings: the server is flooding us.</summary>
    const int mostWaiting = 20000;

    sealed record Receiver(Message empty, Action<Message> handler);
    readonly record struct Cached(OPCODE opcode, Message message, int number);

    static readonly ConcurrentDictionary<OPCODE, Receiver> receivers = new();
    static readonly ConcurrentQueue<Action> queue = new();
    static readonly Queue<Cached> caches = new();
    static readonly SocketClient socket = new(onReceive, static name => queue.Enqueue(() => sys.dispatch(name)));
    static Network? current;

    /// <summary>Whom the line leads or last led to, and what kind of net the device is in.</summary>
    public static SERVER_TYPE type;
    public static NETWORK_ENV env;

    /// <summary>How many counted messages came from the server, and how many counted requests went there.</summary>
    public static int serverNumber, clientNumber;

    /// <summary>Set at the logon: from then on both sides count.</summary>
    public static bool startCount;
    public static bool ignorePong;

    public static bool isStarted => current is { alive: true };
    public static bool connecting => socket.connecting;
    public static bool connected => socket.connected;

    /// <summary>Begins a session of the network; it ends with the application's root.</summary>
    public static void startup()
    {
        (type, env, serverNumber, clientNumber, startCount) = (SERVER_TYPE.NONE, NETWORK_ENV.NONE, 0, 0, false);
        caches.Clear();
        // What the last session left unread belongs to actors that are gone.
        queue.Clear();
        current = new Node("network", module.Main.body).add<Network>();
    }

    public static void connect(string host, int port) => socket.connect(host, port);
    public static void closeAll() => socket.close();

    /// <summary>One method takes all messages of a class; the last that asked.</summary>
    public static void recv<T>(Callback<T> handler) where T : Message
    {
        var opcode = Opcodes.of(typeof(T)) ?? throw new ArgumentException($"{typeof(T)} is no message of its own: there is no opcode of its name.");
        receivers[opcode] = new(Message.defaultInstance(typeof(T)), message => handler((T)message));
    }

    public static void send(OPCODE opcode, Message message)
    {
        socket.send((int)opcode, message.ToByteArray());
        int number = 0;
        if (startCount && !isUncounted(opcode))
        {
            number = ++clientNumber;
            caches.Enqueue(new(opcode, message, number));
        }
        if (Log.startProtoLog && opcode != OPCODE.LOGIN_C_PING) Log.printProto($"({number})send {opcode}: {message}");
        if (isAwaited(opcode)) sys.dispatch(SystemEvent.MSG_SENT, opcode);
    }

    /// <summary>The server has the requests up to this number.</summary>
    public static void clearCache(int number)
    {
        while (caches.TryPeek(out var first) && first.number <= number) caches.Dequeue();
    }

    /// <summary>Sends again what the server lacks after a broken line.</summary>
    public static void resend(int number)
    {
        clearCache(number);
        var lost = caches.ToArray();
        caches.Clear();
        clientNumber = number;
        foreach (var (opcode, message, _) in lost) send(opcode, message);
    }

    /// <summary>On the socket's thread. An unreadable message throws, which ends the line.</summary>
    static void onReceive(int number, ReadOnlySpan<byte> payload)
    {
        count(payload.Length + 2);
        var opcode = (OPCODE)number;
        if (!receivers.TryGetValue(opcode, out var receiver))
        {
            Log.printProto($"recv: not listened opcode #{opcode}");
            return;
        }
        if (queue.Count >= mostWaiting) throw new InvalidDataException($"{mostWaiting} messages of the server are waiting already.");
        var message = receiver.empty.CreateBuilderForType().MergeFrom(payload).Build();
        if (Log.startProtoLog && opcode != OPCODE.LOGIN_S_PONG) Log.printProto($"recv {opcode}: {message}");
        queue.Enqueue(() => processMessage(receiver.handler, opcode, message));
    }

    static void processMessage(Action<Message> handler, OPCODE opcode, Message message)
    {
        if (requestOf(opcode) is { } request) sys.dispatch(SystemEvent.MSG_RECEIVED, request);
        if (isInitial(opcode)) sys.dispatch(SystemEvent.INIT_MSG, opcode);
        try
        {
            handler(message);
        }
        finally
        {
            // Also a message that failed here has arrived. Left out, the server would send a later one twice after a broken line.
            if (startCount && !isUncounted(opcode)) serverNumber++;
        }
    }

    protected override void onStep()
    {
        while (queue.TryDequeue(out var item)) item();
    }

    protected override void onRemoved()
    {
        // A restart may have begun the next session already.
        if (current == this) closeAll();
    }
}
