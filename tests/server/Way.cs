using commdef;
using protocol;
using server.modules.battles;

namespace tests.server;

/// <summary>One way on, step by step: a chapter with all of its difficulties, a dungeon, a tower.</summary>
/// <param name="size">Of a team.</param>
/// <param name="place">Of a step, as the server counts places and floors.</param>
/// <param name="start">Begins a step as the client does.</param>
sealed class Way(string name, Expedition venue, int length, int size, Func<int, (int id, int floor)> place, Func<int, Message> start)
{
    public string name { get; } = name;
    public Expedition venue { get; } = venue;
    public int length { get; } = length;
    public int size { get; } = size;
    public Func<int, (int id, int floor)> place { get; } = place;
    public Func<int, Message> start { get; } = start;
    public int teams { get; init; } = 1;
    /// <summary>Who may go in, if not everybody.</summary>
    public SCHOOL school { get; init; } = SCHOOL.SCH_ALONE;

    /// <summary>Steps that are won now, and the most there ever were: towers begin anew each month.</summary>
    public int won
    {
        get;
        set => most = Math.Max(most, field = value);
    }

    public int most { get; private set; }
    public bool isOver => won >= length;
}
