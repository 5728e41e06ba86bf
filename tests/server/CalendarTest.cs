using commdef;
using pb_siege;
using server.game;
using server.modules;
using server.modules.duels;
using server.modules.events;
using server.modules.siege;

namespace tests.server;

public sealed class CalendarTest(GameTables tables) : IClassFixture<GameTables>
{
    /// <summary>All other tests play in a single time zone.</summary>
    static void standIn(string zone, Action check)
    {
        string? before = Environment.GetEnvironmentVariable("TZ");
        move(zone);
        try
        {
            check();
        }
        finally
        {
            move(before);
        }

        static void move(string? zone)
        {
            Environment.SetEnvironmentVariable("TZ", zone);
            TimeZoneInfo.ClearCachedData();
        }
    }

    [Theory]
    [InlineData("UTC")]
    [InlineData("Asia/Kolkata")]
    [InlineData("Asia/Kathmandu")]
    public void a_siege_begins_when_its_preparation_ends_on_clocks_of_all_countries(string zone) => standIn(zone, static () =>
    {
        Now.shift += (Now.tomorrow + 60 - Now.seconds) * 1000;
        Assert.Equal((GLOBAL_PHASE.GP_PREPARATION, SiegeClock.phaseEnd), (SiegeClock.phase, SiegeClock.of(SiegeClock.cycle).begin));
    });

    /// <summary>Also when summer begins and ends, which is at midnight in some countries.</summary>
    [Theory]
    [InlineData("UTC")]
    [InlineData("Europe/Berlin")]
    [InlineData("America/Santiago")]
    public void something_is_on_in_every_second_and_no_game_follows_itself(string zone) => standIn(zone, () =>
    {
        _ = tables;
        int first = Now.dayOf(Now.at(new(2026, 12, 1)));
        var before = Calendar.fair(first);
        var ofMonth = new HashSet<LOOPEVENT_TYPE>();
        for (int day = first; day < first + 800; day++)
        {
            var date = DateTime.MinValue.AddDays(day);
            var now = Calendar.fair(day);
            Assert.True(now.begin <= Now.at(date) && now.end >= Now.at(date.AddDays(1)), $"Nothing is on all through {date:d}.");
            if (now.begin == Now.at(date) && now != before)
            {
                Assert.Equal(before.end, now.begin);
                Assert.NotEqual(before.row.game, now.row.game);
            }
            before = now;

            if (date.Day == 1) ofMonth.Clear();
            ofMonth.Add(now.row.game);
            Assert.Equal(date.Month == 12 && now.row.game <= LOOPEVENT_TYPE.LET_CUSTOM_MONSTER, now.row.isAnniversary);
            if (date.Day == 28 && day > first + 31) Assert.Equal(6, ofMonth.Count);
        }
    });

    [Theory]
    [InlineData("Europe/Berlin")]
    [InlineData("America/Santiago")]
    public void who_looks_every_hour_is_visited_by_the_same_rivals_as_who_comes_back_after_days(string zone) => standIn(zone, () =>
    {
        _ = tables;
        DuelVenue venue = null!;
        using var game = new TestGame(modules: (store, players) =>
        {
            var modules = Modules.create(store, players, new Random(1));
            venue = modules.OfType<DuelVenue>().First();
            return modules;
        });
        long begin = Now.at(new(2026, 1, 1));
        for (int day = 0; day < 366; day += 3)
            Assert.Equal(visits(day * 24, 72), Enumerable.Range(day * 24, 72).SelectMany(hour => visits(hour, 1)));

        List<(dbc.Resident, long)> visits(int hour, int hours) =>
            venue.visits(game.player, DBC.residents.Values, begin + hour * timeutil.HOUR_SECOND, begin + (hour + hours) * timeutil.HOUR_SECOND);
    });
}
