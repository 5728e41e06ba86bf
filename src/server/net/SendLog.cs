namespace server.net;

/// <summary>The last numbered messages to a client, in case the line breaks before they arrive.</summary>
sealed class SendLog
{
    const int mostMessages = 2000, mostBytes = 2 << 20;

    readonly Queue<byte[]> kept = new();
    int last, bytes;

    public IEnumerable<byte[]> frames => kept;

    public void add(byte[] frame)
    {
        kept.Enqueue(frame);
        last++;
        bytes += frame.Length;
        while (kept.Count > mostMessages || bytes > mostBytes) drop();
    }

    /// <summary>The client has everything up to this number.</summary>
    public void forget(int number)
    {
        while (kept.Count > 0 && last - kept.Count < number) drop();
    }

    public bool canResumeFrom(int number) => number <= last && number >= last - kept.Count;

    void drop() => bytes -= kept.Dequeue().Length;
}
