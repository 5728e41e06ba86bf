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
    /// <summary>More waiting bytes than any login brings: the server is flooding us. Each message also costs some by itself.</summary>
    const int mostWaiting = 4 << 20, perMessage = 64;

    sealed record Receiver(Message empty, Action<Message> handler, Type? owner);
    readonly record struct Cached(OPCODE opcode, Message message, int number);
    readonly record struct Received(int size, Action work);

    static readonly ConcurrentDictionary<OPCODE, Receiver> receivers = new();
    static readonly ConcurrentQueue<Received> queue = new();
    static int waiting;
    static readonly Queue<Cached> caches = new();
    static readonly SocketClient socket = new(onReceive, static (up, line) => onMainThread(0, () => tell(up, line)));
    static Network? current;

    /// <summary>Whom the line leads or last led to, and what kind of net the device is in.</summary>
    public static SERVER_TYPE type;
    public static NETWORK_ENV env;

    /// <summary>How many counted messages came from the server, and how many counted requests went there.</summary>
    public static int serverNumber, clientNumber;
    public static bool ignorePong;

    static bool counting;
    /// <summary>The line on which the server counts too. On a newer one it first has to learn what it missed.</summary>
    static int countedLine;

    /// <summary>Set at the logon: from then on both sides count.</summary>
    public static bool startCount
    {
        get => counting;
        set => (counting, countedLine) = (value, socket.number);
    }

    public static bool isStarted => current is { alive: true };
    public static bool connecting => socket.connecting;
    public static bool connected => socket.connected;

    /// <summary>Begins a session of the network; it ends with the application's root.</summary>
    public static void startup()
    {
        type = SERVER_TYPE.NONE;
        env = NETWORK_ENV.NONE;
        serverNumber = 0;
        clientNumber = 0;
        startCount = false;
        caches.Clear();
        // What the last session left unread belongs to actors that are gone.
        while (take(out _)) { }
        var node = new Node("network", module.Main.body);
        current = node.add<Network>();
        node.add<PingChecker>();
        node.add<NetworkKeeper>();
    }

    public static void connect(string host, int port) => socket.connect(host, port);
    public static void closeAll() => socket.close();

    public static void printBytes()
    {
        Log.print($"{socket.RemainingBytes()} bytes wait for the rest of their message.");
        socket.PrintBytes();
    }


    /// <summary>One method takes all messages of a class; the last that asked.</summary>
    public static void recv<T>(Callback<T> handler) where T : Message
    {
        var opcode = Opcodes.of(typeof(T)) ?? throw new ArgumentException($"{typeof(T)} is no message of its own: there is no opcode of its name.");
        var owner = handler.Target?.GetType();
        if (receivers.TryGetValue(opcode, out var other) && other.owner != owner && isService(other.owner) && isService(owner))
            Log.printError($"{owner!.Name} takes {opcode} from {other.owner!.Name}.");
        receivers[opcode] = new(Message.defaultInstance(typeof(T)), message => handler((T)message), owner);
    }

    static bool isService(Type? type) => type?.IsSubclassOf(typeof(module.ServiceBase)) == true;

    /// <summary>Null if nobody takes such messages.</summary>
    internal static Action<Message>? receiverOf(OPCODE opcode) => receivers.GetValueOrDefault(opcode)?.handler;

    public static void send(OPCODE opcode, Message message)
    {
        byte[] payload = message.ToByteArray();
        if (payload.Length > Framing.longest)
        {
            // Kept for the next line it would fail there again, and the player would wait for an answer that never comes.
            Log.printError($"{opcode} has {payload.Length} bytes, but a frame holds {Framing.longest}: not sent.");
            return;
        }
        bool counted = startCount && !opcodeUncount.Contains(opcode);
        if (!counted || countedLine == socket.number) socket.send((int)opcode, payload);
        int number = 0;
        if (counted)
        {
            number = ++clientNumber;
            caches.Enqueue(new(opcode, message, number));
        }
        if (Log.startProtoLog && opcode != OPCODE.LOGIN_C_PING) Log.printProto($"({number})send {opcode}: {message}");
        // Before the first login begins there is no line, and none on its way: nobody would ever end the waiting.
        if ((counted || type != SERVER_TYPE.NONE) && opcodeCSet.Contains(opcode)) sys.dispatch(SystemEvent.MSG_SENT, opcode);
    }

    /// <summary>The server has the requests up to this number.</summary>
    public static void clearCache(int number)
    {
        while (caches.TryPeek(out var first) && first.number <= number) caches.Dequeue();
    }

    /// <summary>Goes on with the session on a new line: sends again what the server lacks.</summary>
    public static void resend(int number)
    {
        clearCache(number);
        var lost = caches.ToArray();
        caches.Clear();
        (clientNumber, countedLine) = (number, socket.number);
        foreach (var (opcode, message, _) in lost) send(opcode, message);
    }

    /// <summary>On the socket's thread. An unreadable message throws, which ends the line.</summary>
    static void onReceive(int number, ReadOnlySpan<byte> payload)
    {
        count(payload.Length + 2);
        int size = payload.Length + perMessage;
        if (Volatile.Read(ref waiting) + size > mostWaiting) throw new InvalidDataException("The server sends more than the game can take.");
        var opcode = (OPCODE)number;
        if (receivers.TryGetValue(opcode, out var receiver))
        {
            var message = receiver.empty.CreateBuilderForType().MergeFrom(payload).Build();
            if (Log.startProtoLog && opcode != OPCODE.LOGIN_S_PONG) Log.printProto($"recv {opcode}: {message}");
            onMainThread(size, () => processMessage(receiver.handler, opcode, message));
        }
        else
        {
            Log.printProto($"recv: not listened opcode #{opcode}");
            onMainThread(size, () =>
            {
                endWaiting(opcode);
                countMessage(opcode);
            });
        }
    }

    static void onMainThread(int size, Action work)
    {
        Interlocked.Add(ref waiting, size);
        queue.Enqueue(new(size, work));
    }

    /// <summary>The player waits no longer, also if nobody here takes the answer.</summary>
    static void endWaiting(OPCODE opcode)
    {
        if (opcodeS2C.TryGetValue(opcode, out var request)) sys.dispatch(SystemEvent.MSG_RECEIVED, request);
    }

    static void processMessage(Action<Message> handler, OPCODE opcode, Message message)
    {
        endWaiting(opcode);
        if (opcodeInit.Contains(opcode) || isBatch(opcode)) sys.dispatch(SystemEvent.INIT_MSG, opcode);
        try
        {
            handler(message);
        }
        finally
        {
            countMessage(opcode);
        }
    }

    /// <summary>Also what failed here or interests nobody has arrived. Left out, the server would send a later message twice after a broken line.</summary>
    static void countMessage(OPCODE opcode)
    {
        if (startCount && !opcodeUncount.Contains(opcode)) serverNumber++;
    }

    /// <summary>That an attempt has led to a line is no news any more when a newer one has begun.</summary>
    static void tell(bool up, int line)
    {
        if (!up) sys.dispatch(SocketEvent.DISCONNECTED);
        else if (line == socket.number) sys.dispatch(SocketEvent.CONNECTED);
    }

    static bool take(out Received item)
    {
        if (!queue.TryDequeue(out item)) return false;
        Interlocked.Add(ref waiting, -item.size);
        return true;
    }

    protected override void onStep()
    {
        while (take(out var item)) item.work();
    }

    protected override void onRemoved()
    {
        // A restart may have begun the next session already.
        if (current != this) return;
        closeAll();
        current = null;
    }
}
