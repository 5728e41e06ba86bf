namespace tests.boot;

public sealed class ServerChoiceTest
{
    /// <summary>Each server is written as "id zone version", and "off" or "review" behind it.</summary>
    [Theory]
    [InlineData("1 east 1, 2 west 1", 0, 0, 2)]
    [InlineData("1 west 1, 2 west 1, 3 west 2", 0, 0, 2)]
    [InlineData("1 west 2, 2 west 3", 0, 0, 1)]
    [InlineData("1 west 1, 2 east 1 review, 3 east 1 review", 0, 0, 2)]
    [InlineData("1 west 1, 2 east 1", 0, 2, 2)]
    [InlineData("1 west 1, 2 east 1 off", 0, 2, 1)]
    [InlineData("1 west 1, 2 east 2", 0, 2, 1)]
    [InlineData("1 west 1, 2 east 2 off", 2, 1, 2)]
    [InlineData("1 west 1, 2 east 1", 7, 2, 1)]
    [InlineData("1 east 1, 2 west 1 off", 0, 0, 0)]
    public void the_client_finds_its_server(string servers, int fixedId, int savedId, int expected)
    {
        var list = new ServerList([.. servers.Split(", ").Select(static text => text.Split(' ')).Select(static words => new ServerConfig
        {
            id = int.Parse(words[0]), region = words[1], ver = words[2], disabled = words[^1] == "off", submit = words[^1] == "review",
        })]);
        Assert.Equal(expected, ServerChoice.find(list, fixedId, savedId, "west", "1")?.id ?? 0);
    }
}
