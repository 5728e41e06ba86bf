namespace tests.together;

public sealed class StrollTest(GameTables tables) : IClassFixture<GameTables>
{
    /// <summary>
    /// Whatever a player does, in whatever order, he knows what a new login would tell. Longer and other ways are found by hand:
    /// STEPS=2000 SEED=4 ./test who_strolls
    /// </summary>
    [Theory]
    [InlineData("town"), InlineData("monsters"), InlineData("gear")]
    public void who_strolls_around_knows_everything(string part)
    {
        _ = tables;
        using var town = new Neighbours();
        var fennel = Rooms.settle(town);
        string[] faults = new Stroll(fennel, number("SEED", 1)).wander(Rooms.of(part), number("STEPS", 120), () => town.agree());
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    static int number(string name, int usual) => int.TryParse(Environment.GetEnvironmentVariable(name), out int given) ? given : usual;
}
