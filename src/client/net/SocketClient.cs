using System.Net.Sockets;

/// <summary>Takes a whole frame on a thread of the pool.</summary>
public delegate void SocketHandler(int opcode, ReadOnlySpan<byte> payload);

/// <summary>
/// The line to a server, one at a time. What becomes of a line is told with its number: that it is up, and exactly once that it
/// has ended, also if a newer one has taken its place.
/// </summary>
public sealed class SocketClient(SocketHandler handler, Action<bool, int> turned)
{
    enum DisType { Exception, Disconnect }

    const int MAX_READ = 16384;

    sealed class Line(int number)
    {
        public readonly int number = number;
        public readonly Socket socket = new(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        public volatile bool up;
        public Task writing = Task.CompletedTask;
        /// <summary>What has come and waits for its rest.</summary>
        public byte[] buffer = new byte[MAX_READ];
        public int filled;
    }

    volatile Line? line;

    /// <summary>Of the line that was begun last, counted from 1.</summary>
    public int number { get; private set; }

    public bool connected => line is { up: true };
    public bool connecting => line is { up: false };

    /// <summary>Returns at once; closes the line before.</summary>
    public void connect(string host, int port)
    {
        close();
        var next = new Line(++number);
        line = next;
        _ = run(next, host, port);
    }

    /// <summary>What the client ends itself is no fault.</summary>
    public void close()
    {
        if (line is { } open && end(open)) Log.print($"socket has been closed. #{open.number}");
    }

    /// <summary>Bytes of a message that has not arrived whole.</summary>
    public int RemainingBytes() => line?.filled ?? 0;

    /// <summary>For the search after faults: what was read last, as it came.</summary>
    public void PrintBytes() => Log.printError(Convert.ToHexString(line?.buffer ?? []));

    /// <summary>Without a line the message is dropped; what must arrive is kept by whoever sends it.</summary>
    public void send(int opcode, ReadOnlySpan<byte> payload)
    {
        if (line is not { up: true } to)
        {
            Log.printWarning("client.connected----->>false");
            return;
        }
        to.writing = write(to, to.writing, Framing.write(opcode, payload));
    }

    /// <summary>Each frame waits for the one before, so that they never mix on the way.</summary>
    static async Task write(Line to, Task before, byte[] frame)
    {
        await before.ConfigureAwait(false);
        try
        {
            for (var rest = frame.AsMemory(); rest.Length > 0;)
                rest = rest[await to.socket.SendAsync(rest).ConfigureAwait(false)..];
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // The reading side notices a dead line and reports it.
            Log.printWarning("_onWrite--->>>" + e.Message);
        }
    }

    async Task run(Line on, string host, int port)
    {
        try
        {
            await on.socket.ConnectAsync(host, port).ConfigureAwait(false);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException or ArgumentException)
        {
            lose(on, DisType.Exception, e.Message);
            return;
        }
        // Closed in the very moment in which it came up: the next read ends it.
        on.up = line == on;
        if (on.up) turned(true, on.number);
        var (reason, text) = (DisType.Disconnect, "bytesRead < 1");
        try
        {
            await read(on).ConfigureAwait(false);
        }
        catch (Exception e)
        {
            (reason, text) = (DisType.Exception, e.Message);
            if (e is not (SocketException or ObjectDisposedException)) Log.printError($"Reading from the server failed: {e}");
        }
        lose(on, reason, text);
    }

    void lose(Line lost, DisType reason, string text)
    {
        bool isNews = end(lost);
        if (isNews) Log.printWarning($"socket has been closed. #{lost.number}");
        turned(false, lost.number);
        if (isNews) Log.printWarning($"Connection was closed. Reason:>{text} Type:>{reason}");
    }

    /// <summary>Returns when the server has closed the line.</summary>
    async Task read(Line from)
    {
        while (true)
        {
            int got = await from.socket.ReceiveAsync(from.buffer.AsMemory(from.filled)).ConfigureAwait(false);
            // What a line still brings after a newer one has begun comes again on that one.
            if (got < 1 || from.number != number) return;
            int filled = from.filled + got, used = takeFrames(from.buffer.AsSpan(0, filled), out int wanted);
            from.buffer.AsSpan(used, filled - used).CopyTo(from.buffer);
            from.filled = filled - used;
            if (wanted > from.buffer.Length) Array.Resize(ref from.buffer, wanted);
        }
    }

    /// <summary>Hands on all whole frames; returns their length, and that of the unfinished one behind them.</summary>
    int takeFrames(ReadOnlySpan<byte> bytes, out int wanted)
    {
        int at = 0;
        for (wanted = Framing.header; bytes.Length - at >= Framing.header; at += wanted)
        {
            var (length, opcode) = Framing.readHeader(bytes[at..]);
            wanted = Framing.header + length;
            if (bytes.Length - at < wanted) break;
            handler(opcode, bytes.Slice(at + Framing.header, length));
        }
        return at;
    }

    /// <summary>False if it had ended before.</summary>
    bool end(Line ended)
    {
        bool isNews = Interlocked.CompareExchange(ref line, null, ended) == ended;
        ended.up = false;
        ended.socket.Dispose();
        return isNews;
    }
}
