namespace tests.together;

public sealed class HomelessTest(GameTables tables) : IClassFixture<GameTables>
{
    static string describe() => $"{LevelManager.curScene}, in a guild: {Runtime.guild.inGuild}, open: {string.Join(' ', DBC.windows.Keys.Where(View.isOpen))}";

    [Fact]
    public void who_loses_his_guild_while_a_battle_loads_comes_out_on_the_map()
    {
        _ = tables;
        using var town = new Neighbours();
        var fennel = town.join("Fennel");
        fennel.run(static (long guild) => sys.dispatch(GuildEvent.JOIN, guild), DBC.residentGuilds.Values.First(static one => one.isAutoJoin).id);
        town.runUntil(() => fennel.ask(static () => Runtime.guild.inGuild && Runtime.gboss != null), () => fennel.ask(describe));
        fennel.run(static () =>
        {
            View.open(WINDOW_ID.GUILDBOSS);
            View.saveStack();
            LevelManager.loadBattle(DBC.scenes.Values.First(), null);
            sys.dispatch(GuildEvent.QUIT);
        });
        town.runUntil(() => fennel.ask(static () => !Runtime.guild.inGuild), () => fennel.ask(describe));
        Assert.Equal(SCENE.UI, fennel.ask(static () => LevelManager.curScene));
        town.runUntil(() => fennel.ask(static () => LevelManager.curScene == SCENE.BATTLE), () => fennel.ask(describe));
        fennel.run(static () =>
        {
            LevelManager.unloadBattle();
            View.releaseStack();
        });
        town.runUntil(() => fennel.ask(static () => View.isOpen(WINDOW_ID.WORLDMAP) && !View.isOpen(WINDOW_ID.GUILDBOSS)), () => fennel.ask(describe));
    }
}
