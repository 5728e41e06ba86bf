using commdef;
using pb_rta;
using server.game;

namespace server.modules.live;

/// <summary>A month of live duels. Its rewards are given in the moment in which the next one begins.</summary>
static class LiveSeason
{
    const int months = 12, firstYear = 2024;

    public static int number => (Now.today.Year - firstYear) * months + Now.today.Month;

    public static long endOf(int season) => Now.at(new DateTime(firstYear, 1, 1).AddMonths(season));

    /// <summary>They take turns.</summary>
    public static RTA_SEASON_THEME theme => number % 2 == 0 ? RTA_SEASON_THEME.RST_SCHOOL_INVERSE : RTA_SEASON_THEME.RST_DAYNIGHT_SWITCH;

    public static Season now => Season.CreateBuilder().SetSeasonNum(number).SetTheme(theme).SetPhase(PHASE.MATCHING)
        .SetBeginUtc(Now.at(Now.today.AddDays(1 - Now.today.Day))).SetTallyUtc(Now.nextMonth).SetEndUtc(Now.nextMonth).Build();
}
