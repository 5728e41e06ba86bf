using desktop;

namespace tests.desktop;

public sealed class ComplaintsTest
{
    /// <summary>Some systems make a box as wide as its longest line.</summary>
    [Theory]
    [InlineData("The game is running already.", 1)]
    [InlineData("The game is running already.\nIts players lie in /home/nerrow/.local/share/glimmerfold", 2)]
    [InlineData("The game is running already. Its players lie in /home/somebody-with-a-long-name/.local/share/of/many/games/glimmerfold", 2)]
    [InlineData("averylongwordaverylongwordaverylongwordaverylongwordaverylongwordaverylongwordaverylongwordaverylongword", 2)]
    public void a_message_never_runs_off_the_screen(string message, int lines)
    {
        string[] shown = Window.broken(message).Split('\n');
        Assert.Equal((lines, true), (shown.Length, shown.All(static line => line.Length <= 70)));
        Assert.Equal(message.Replace("\n", ""), string.Concat(shown));
    }
}
