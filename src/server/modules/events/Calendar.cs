using commdef;
using dbc;
using server.game;

namespace server.modules.events;

/// <summary>What goes on in the world, the same for all players. Nothing of it is stored: it follows from the number of the week.</summary>
static class Calendar
{
    /// <summary>Rewards can be taken for some days longer, and on Friday the next event is announced.</summary>
    public const int daysForRewards = 2, announcedOn = 4;

    /// <summary>A week with quests, points and luck of its own. They take turns.</summary>
    public static FlasheventTemplate flash(int week) => DBC.flashevents.Values.ElementAt(week % DBC.flashevents.Count);

    const int stretches = 6, daysInStretch = 5, monthsInYear = 12;

    /// <summary>
    /// The event of the fair. Six of them share a month, and each begins in the second in which the one before ends: that of the 1st, the 6th,
    /// the 11th, the 16th, the 21st and the 26th.
    /// </summary>
    public static LoopeventDate fair(int day)
    {
        var date = DateTime.MinValue.AddDays(day);
        int stretch = Math.Min((date.Day - 1) / daysInStretch, stretches - 1);
        var row = choose(date, stretch);
        var school = row.hasSchool ? (SCHOOL)(numberOf(date, stretch) % (int)SCHOOL.SCH_DARK + 1) : SCHOOL.SCH_ALONE;
        return new(row, school, begin(date, stretch), begin(date, stretch + 1));
    }

    static long begin(DateTime date, int stretch) =>
        Now.at(new DateTime(date.Year, date.Month, 1).AddMonths(stretch / stretches).AddDays(stretch % stretches * daysInStretch));

    static int numberOf(DateTime date, int stretch) => (date.Year * monthsInYear + date.Month) * stretches + stretch;

    /// <summary>Games of the first half of a month never follow each other in the second. The last month has richer ones, as far as there are some.</summary>
    static LoopeventTemplate choose(DateTime date, int stretch)
    {
        const int half = stretches / 2;
        var period = stretch < half ? LOOPEVENT_PERIOD.LEP_MONTH_EARLY : LOOPEVENT_PERIOD.LEP_MONTH_LATE;
        LoopeventTemplate[] rows = [.. DBC.loopevents.Values.Where(row => row.period == period)];
        var row = rows[((date.Year * monthsInYear + date.Month) * half + stretch % half) % rows.Length];
        return date.Month == monthsInYear && DBC.loopevents.Values.FirstOrDefault(rich => rich.isAnniversary && rich.game == row.game) is { } rich ? rich : row;
    }

    /// <summary>The festivals of a day. Each lasts for a month, and its last day is there for what was not collected; then the next time begins.</summary>
    public static IEnumerable<FestivalDate> festivals(int day)
    {
        const int middle = 16;
        var date = DateTime.MinValue.AddDays(day);
        // They begin half a month apart, so that one of them is always open.
        foreach (var (i, row) in DBC.festivals.Values.Index())
        {
            var begin = new DateTime(date.Year, date.Month, i % 2 == 0 ? 1 : middle);
            if (begin > date) begin = begin.AddMonths(-1);
            var next = begin.AddMonths(1);
            yield return new(row, Now.at(begin), Now.at(next.AddDays(-1)), Now.at(next));
        }
    }

    /// <summary>When a week begins, in seconds.</summary>
    public static long begin(int week) => Now.at(DateTime.MinValue.AddDays((double)week * Now.daysInWeek));

    /// <summary>The monsters that are this week's guests: two that were born with four stars, and one with five.</summary>
    public static int[] guests(int week)
    {
        var chance = new Random(week);
        return [.. born(4, 2), .. born(5, 1)];

        IEnumerable<int> born(int star, int count)
        {
            int[] all = [.. DBC.monsters.Values.Where(monster => monster.canSummon && monster.defaultStar == star).Select(static monster => monster.id)];
            chance.Shuffle(all);
            return all.Take(count);
        }
    }
}
