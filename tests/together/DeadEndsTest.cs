namespace tests.together;

/// <summary>Whatever a player touches in the rooms around the battles opens something, asks or explains.</summary>
public sealed class DeadEndsTest(GameTables tables) : IClassFixture<GameTables>
{
    [Theory]
    [InlineData("expeditions"), InlineData("duels"), InlineData("records"), InlineData("rivals"), InlineData("people"), InlineData("monsters"), InlineData("gear")]
    [InlineData("events"), InlineData("shops"), InlineData("goals"), InlineData("settings")]
    public void no_button_is_dead(string part)
    {
        _ = tables;
        using var town = new Neighbours();
        // Both festivals are open.
        town.setClock(new(2100, 1, 20, 18, 0, 0));
        var fennel = Rooms.settle(town);
        string[] dead = [.. Rooms.of(part).SelectMany(room => DeadEnds.of(fennel, room))];
        Assert.True(dead.Length == 0, string.Join('\n', dead));
    }
}
