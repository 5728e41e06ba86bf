using commdef;
using server.game;

namespace tests.server;

/// <summary>A client that begins anew, in another language perhaps, reads the tables with which a server in its process goes on playing.</summary>
public sealed class TablesTest(GameTables tables) : IClassFixture<GameTables>
{
    [Fact]
    public void the_game_never_sees_them_before_they_are_complete()
    {
        _ = tables;
        HashSet<(int effects, int names)> seen = [];
        using (var game = new GameThread(static () => { }))
        {
            bool ends = false;
            void look()
            {
                seen.Add((DBC.skills.Values.Sum(static skill => skill.effects?.Length ?? 0), DBC.buffNames.Count));
                if (!Volatile.Read(ref ends)) game.post(look);
            }
            game.post(look);
            for (int i = 0; i < 3; i++) GameTables.load(LANGUAGE_TYPE.LANG_EN);
            Volatile.Write(ref ends, true);
        }
        Assert.Single(seen);
    }
}
