/// <summary>How much comes from the server, for the line of figures on the screen.</summary>
public sealed partial class Network
{
    const int maxLength = 50;
    static readonly Queue<(double time, int size)> samples = new();
    static int receivedSize;

    static void count(int bytes) => Interlocked.Add(ref receivedSize, bytes);

    public static void countStart()
    {
        receivedSize = 0;
        samples.Clear();
    }

    /// <summary>Bytes a second since the oldest sample.</summary>
    public static float countTick()
    {
        samples.Enqueue((Time.real, Interlocked.Exchange(ref receivedSize, 0)));
        if (samples.Count > maxLength) samples.Dequeue();
        double elapsed = Time.real - samples.Peek().time;
        return elapsed == 0 ? 0 : (float)(samples.Sum(static s => (long)s.size) / elapsed);
    }
}
