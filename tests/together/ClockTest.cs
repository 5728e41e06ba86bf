using server.game;

namespace tests.together;

public sealed class ClockTest(GameTables tables) : IClassFixture<GameTables>
{
    /// <summary>The clock of the machine jumps over midnight, Monday and the month, and back again.</summary>
    [Fact]
    public void each_day_comes_once_whatever_the_clock_does()
    {
        _ = tables;
        using var town = new Neighbours();
        // A Friday.
        var day = new DateTime(2100, 1, 29);
        town.setClock(day.AddHours(23.9));
        var fennel = town.join("Fennel");
        int days = 0;
        foreach (var (hours, come) in (ReadOnlySpan<(double, int)>)[(23.9, 1), (24.1, 1), (23.8, 0), (24.2, 0), (81, 1), (60, 0), (82, 0), (105, 1)])
        {
            town.setClock(day.AddHours(hours));
            days += come;
            town.runUntil(() => fennel.ask(static () => Runtime.reward.punchin!.date) == days && fennel.ask(static () => Runtime.reward.getCheckin(1)!.day) == days);
            town.agree();
        }
    }

    /// <summary>Somebody sets the clock of his own machine while he plays on it.</summary>
    [Fact]
    public void countdowns_go_by_the_clock_of_the_server()
    {
        _ = tables;
        using var town = new Neighbours();
        town.setClock(new(2100, 1, 6, 12, 0, 0));
        var fennel = town.join("Fennel");
        int left() => fennel.ask(static () => Runtime.arena.tallyRemain.remainSecond);
        int before = left(), ahead = 3 * 3600;
        Now.shift += ahead * 1000;
        town.runUntil(() => Math.Abs(before - ahead - left()) < 60, () => $"{before} {left()}");
    }
}
