namespace tests.server;

/// <summary>
/// How long the places of the game stay a challenge, for somebody who comes five times a day and for somebody who comes once. Whoever changes enemies or
/// rewards sees here what becomes of it: ROAD_DAYS=84 ./test road_of_months tells all of it in some minutes, and ROAD_SEED gives them other luck.
/// </summary>
public sealed class RoadTest(GameTables tables) : IClassFixture<GameTables>
{
    static readonly int[] looks = [1, 3, 7, 14, 28, 42, 56, 70, 84, 112, 140, 168];

    static int number(string name) => int.TryParse(Environment.GetEnvironmentVariable(name), out int number) ? number : 0;

    /// <param name="visits">A day.</param>
    /// <param name="least">Floors of the story that he has won by then. Who has more is through before the game has shown him anything.</param>
    [Theory]
    [InlineData("diligent", 5, 7, 32, 50)]
    [InlineData("lazy", 1, 28, 35, 50)]
    public void road_of_months(string name, int visits, int days, int least, int most)
    {
        _ = tables;
        using var game = new TestGame(number("ROAD_SEED"));
        var (wanderer, asked) = (new Wanderer(game, visits), number("ROAD_DAYS"));
        wanderer.live(asked > 0 ? asked : days, day =>
        {
            if (asked > 0 && looks.Contains(day)) TestContext.Current.TestOutputHelper?.WriteLine($"{name}, day {day}: {wanderer.told()}");
        });
        if (asked == 0) Assert.InRange(wanderer.floors, least, most);
    }
}
