using commdef;
using pb_monster;
using tests.server;

namespace tests.services;

public sealed class CollectionTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    readonly GameLine line = new GameLine().logIn();

    public void Dispose() => line.Dispose();

    [Fact]
    public void the_first_login_brings_a_player_with_monsters_and_runes()
    {
        _ = tables;
        Assert.Equal("Somebody", Runtime.user.name);
        Assert.NotEmpty(Runtime.monster.bag);
        Assert.Same(Runtime.monster.rep, Runtime.monster.get(Runtime.user.repMonsterId));
        Assert.All(Runtime.monster.bag, static monster => Assert.True(monster.baseAttr.hp > 0));
        Assert.NotEqual(0, Runtime.rune.all.count);
    }
}
