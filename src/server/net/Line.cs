using System.Net.Sockets;
using System.Threading.Channels;

namespace server.net;

/// <summary>What a line reports, on threads of the pool: each whole frame, and in the end that it is over.</summary>
interface ILineOwner
{
    /// <summary>Ends when the frame has been dealt with.</summary>
    Task received(Line line, int opcode, byte[] payload);
    void ended(Line line);
}

/// <summary>One connection of a client, from accepting it until either side closes it.</summary>
sealed class Line
{
    /// <summary>A socket that is closed at once takes back what the client has not read yet.</summary>
    static readonly TimeSpan farewell = TimeSpan.FromSeconds(2);

    /// <summary>So many frames may wait for the game. A client that floods it holds up nobody but himself.</summary>
    public const int ahead = 16;

    /// <summary>More than this waits only for a client that does not listen. He is cut off before he takes all memory.</summary>
    public const int mostUnsent = 8 << 20;

    readonly Socket socket;
    int unsent;
    readonly Channel<byte[]> outgoing = Channel.CreateUnbounded<byte[]>(new() { SingleReader = true });

    /// <summary>Who has proved to be at the other end, and what he plays. These belong to the thread of the game.</summary>
    public string? account;
    public Session? session;
    public bool closed { get; private set; }

    public Line(Socket socket, ILineOwner owner)
    {
        this.socket = socket;
        socket.NoDelay = true;
        _ = run(owner);
    }

    public void send(byte[] frame)
    {
        if (Interlocked.Add(ref unsent, frame.Length) <= mostUnsent) outgoing.Writer.TryWrite(frame);
        else socket.Dispose();
    }

    /// <summary>What was sent before still goes out; what comes in is not for the game any more.</summary>
    public void close()
    {
        closed = true;
        outgoing.Writer.TryComplete();
    }

    async Task run(ILineOwner owner)
    {
        using (socket)
        {
            Task reading = read(owner), writing = write();
            if (await Task.WhenAny(reading, writing).ConfigureAwait(false) == writing) await Task.WhenAny(reading, Task.Delay(farewell)).ConfigureAwait(false);
            close();
        }
        owner.ended(this);
    }

    async Task read(ILineOwner owner)
    {
        byte[] header = new byte[Framing.header];
        var waiting = new Queue<Task>();
        while (await fill(header).ConfigureAwait(false))
        {
            var (length, opcode) = Framing.readHeader(header);
            byte[] payload = new byte[length];
            if (!await fill(payload).ConfigureAwait(false)) return;
            waiting.Enqueue(owner.received(this, opcode, payload));
            if (waiting.Count == ahead) await waiting.Dequeue().ConfigureAwait(false);
        }
    }

    /// <summary>False at the end of the line.</summary>
    async Task<bool> fill(Memory<byte> bytes)
    {
        while (bytes.Length > 0)
        {
            int count;
            try
            {
                count = await socket.ReceiveAsync(bytes).ConfigureAwait(false);
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                return false;
            }
            if (count == 0) return false;
            bytes = bytes[count..];
        }
        return true;
    }

    async Task write()
    {
        try
        {
            await foreach (byte[] frame in outgoing.Reader.ReadAllAsync().ConfigureAwait(false))
            {
                for (var rest = frame.AsMemory(); rest.Length > 0;)
                    rest = rest[await socket.SendAsync(rest).ConfigureAwait(false)..];
                Interlocked.Add(ref unsent, -frame.Length);
            }
            socket.Shutdown(SocketShutdown.Send);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // The client has gone; its session waits for it.
        }
    }
}
