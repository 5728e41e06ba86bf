using pb_siege;
using server.game;
using server.modules.events;

namespace server.modules.siege;

/// <summary>
/// When there are sieges: four a day, so that whoever plays for an evening sees all of one. Nothing is won and nothing rebuilt in the
/// break between the halves.
/// </summary>
/// <param name="begin">Of the first half, in seconds.</param>
readonly record struct SiegeClock(long begin)
{
    public const int minute = 60, hour = 60 * minute;
    const int preparation = 30, half = 120, skirmishes = 30;

    static Timetable timetable => new(preparation, half, rest / minute, half, skirmishes);
    static int rest => DBC.siegeConstants.warRestDurationHours * hour;

    static Timetable.Place place => timetable.at(Now.at(Now.today), Now.seconds);

    /// <summary>Those without a siege go by this. A siege may be over earlier.</summary>
    public static GLOBAL_PHASE phase => place.phase + GLOBAL_PHASE.GP_PREPARATION;
    public static long phaseEnd => place.phaseEnd;

    public static int cycle => Timetable.numberOf(place.begin);
    public static int nextCycle => Timetable.numberOf(place.begin + timetable.length);
    public static long cycleEnd => place.begin + timetable.length;

    public static SiegeClock of(int cycle) => new(Timetable.beginOf(cycle) + preparation * minute);

    /// <summary>How many minutes are fought in all.</summary>
    public const int minutes = 2 * half;
    public const int skirmish = skirmishes * minute;

    long halftime => begin + half * minute;

    /// <summary>The moment at which so many seconds have been fought.</summary>
    public long after(long fought) => begin + fought + (fought > half * minute ? rest : 0);

    public bool isFighting(long at) => at < halftime || at >= halftime + rest;

    /// <summary>When something that takes a while is done.</summary>
    public long done(long at, int seconds) => at < halftime && at + seconds > halftime ? at + seconds + rest : at + seconds;
}
