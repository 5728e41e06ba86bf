using protocol;

namespace server.modules.chat;

/// <summary>What was said last in rooms that are there only as long as somebody is inside. A restart forgets it.</summary>
sealed class Rooms<T> where T : Message
{
    const int linesKept = 50;

    readonly Dictionary<long, List<(int number, T line)>> all = [];
    int last;

    public void say(long room, T line)
    {
        if (!all.TryGetValue(room, out var lines)) all[room] = lines = [];
        lines.Add((++last, line));
        if (lines.Count > linesKept) lines.RemoveAt(0);
    }

    public int lastOf(long room) => all.TryGetValue(room, out var lines) ? lines[^1].number : 0;
    public IEnumerable<T> after(long room, int number = 0) =>
        all.TryGetValue(room, out var lines) ? lines.Where(line => line.number > number).Select(static line => line.line) : [];

    /// <summary>What was said where nobody is any more is forgotten.</summary>
    public void keepOnly(IEnumerable<long> open)
    {
        foreach (long room in all.Keys.Except(open).ToList()) all.Remove(room);
    }
}
