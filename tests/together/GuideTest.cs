namespace tests.together;

public sealed class GuideTest(GameTables tables) : IClassFixture<GameTables>
{
    [Fact]
    public void whoever_has_been_shown_around_the_hall_is_not_shown_around_again()
    {
        _ = tables;
        using var town = new Neighbours();
        var fennel = town.join("Fennel");
        // He hears the greeting and what the buttons are for, until he has to use one.
        town.runUntil(() => fennel.ask(static () =>
        {
            if (GuideManager.curStep is { clickable: true } && GuideManager.isMasking) return true;
            if (View.getFirstWindowId() is not (WINDOW_ID.NONE or WINDOW_ID.DIALOG)) Neighbour.goBack();
            else Neighbour.touch(new(960, 20));
            return false;
        }), () => fennel.ask(static () => $"{GuideManager.curStep?.id} of {GuideManager.curGuide?.id}, open: {string.Join(' ', DBC.windows.Keys.Where(View.isOpen))}"));
        fennel.tap("mapBtn");
        town.runUntil(() => fennel.ask(static () => View.isOpen(WINDOW_ID.WORLDMAP)));
        town.runUntil(() => fennel.ask(static () => Runtime.newbie.isGuideComplete(1)));
        // The server hears of it a little later.
        town.agree("newbie");
        // He has seen enough for today.
        town.leave(fennel);
        Assert.Null(town.join("Fennel").ask(static () => GuideManager.curGuide));
    }
}
