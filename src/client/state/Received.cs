using System.Runtime.CompilerServices;

/// <summary>
/// Keeps out of the records what a server sends and the game's tables don't allow: it may be newer than this client, or
/// wrong. The rest of the message counts, and the log gets one line.
/// </summary>
public static class Received
{
    /// <summary>The records of all entries that can be read. Constructors look up their rows before they change anything.</summary>
    public static List<R> read<M, R>(IReadOnlyList<M> entries, Func<M, R> read) where M : notnull
    {
        var records = new List<R>(entries.Count);
        string? reason = null;
        foreach (var entry in entries)
            try
            {
                records.Add(read(entry));
            }
            catch (KeyNotFoundException e)
            {
                reason ??= $"{e.Message} In: {entry.ToString()!.ReplaceLineEndings(" ")}";
            }
        if (reason != null)
            Log.printWarning($"{entries.Count - records.Count} of {entries.Count} entries of {typeof(M).FullName} are left out. {reason}");
        return records;
    }

    /// <summary>The record of a part that a message may lack; null also for one that cannot be read.</summary>
    public static R? part<M, R>(M part, Func<M, R> read) where M : protocol.Message where R : class =>
        ReferenceEquals(part, part.DefaultInstanceForType) ? null : Received.read([part], read).FirstOrDefault();

    /// <summary>A row of so many places, filled by the positions that the entries name, from 1 on.</summary>
    public static R?[] place<M, R>(IReadOnlyList<M> entries, int places, Func<M, int> position, Func<M, R> read) where M : notnull
    {
        var row = new R?[places];
        Received.read(entries, entry =>
        {
            int at = position(entry);
            return at >= 1 && at <= places ? row[at - 1] = read(entry) : throw new KeyNotFoundException($"There are {places} positions, and {at} is none of them.");
        });
        return row;
    }

    /// <summary>A sum that ends at the largest number instead of failing.</summary>
    public static int sum(IEnumerable<int> counts) => (int)Math.Clamp(counts.Sum(static count => (long)count), int.MinValue, int.MaxValue);

    /// <summary>How many there are of something: never fewer than none.</summary>
    public static int count(int count, [CallerArgumentExpression(nameof(count))] string name = "")
    {
        if (count >= 0) return count;
        Log.printWarning($"The server sent {count} as {name}; it counts as 0");
        return 0;
    }
}
