using server.game;

namespace server.modules.events;

/// <summary>Phases that follow each other day and night, each cycle like the one before it.</summary>
/// <param name="minutes">How long each phase lasts.</param>
sealed class Timetable(params int[] minutes)
{
    const int minute = 60, hour = 60 * minute;

    public long length { get; } = minutes.Sum() * minute;

    /// <summary>Where somebody is in it. All moments are seconds.</summary>
    /// <param name="phase">From 0.</param>
    public readonly record struct Place(long begin, int phase, long phaseBegin, long phaseEnd);

    /// <summary>Cycles are called after the hour in which they begin.</summary>
    public static int numberOf(long begin) => (int)(begin / hour);

    /// <summary>Clocks that go by half hours begin their days in the middle of one.</summary>
    public static long beginOf(int number) => (long)number * hour + Now.at(Now.today) % hour;

    /// <param name="origin">When the first cycle of all begins, at some midnight.</param>
    public Place at(long origin, long now)
    {
        long begin = origin + (now - origin) / length * length, phaseBegin = begin;
        int phase = 0;
        while (phaseBegin + minutes[phase] * minute <= now) phaseBegin += minutes[phase++] * minute;
        return new(begin, phase, phaseBegin, phaseBegin + minutes[phase] * minute);
    }
}
