using server.game;
using server.modules.monsters;

namespace tests.together;

static class Duellists
{
    const int kinds = 12;

    /// <summary>A player who has enough monsters for live duels.</summary>
    public static Neighbour joinArmed(this Neighbours town, string name)
    {
        var neighbour = town.join(name);
        town.give(neighbour, static player =>
        {
            player.user = player.user.ToBuilder().SetLevel(10).Build();
            foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon).Take(kinds)) player.obtain(MonsterRecords.body(row.id), 5, 40);
        });
        town.runUntil(() => neighbour.ask(static () => Runtime.monster.bag.Count) >= kinds);
        return neighbour;
    }

    /// <summary>Time passes faster than usual, until it has happened.</summary>
    public static void wait(this Neighbours town, Neighbour player, Func<bool> done)
    {
        int frames = 0;
        town.runUntil(() =>
        {
            if (++frames % 10 == 0) town.setClock(DateTime.Now.AddMilliseconds(Now.shift + 500));
            return player.ask(done);
        }, () => player.ask(describe));
    }

    public static string describe()
    {
        View.loadingScreen.removeBlock();
        return $"{LevelManager.curScene} {(Runtime.rta.isInDuel ? "own" : "watched")} {Runtime.rta.match?.phase} turn {Runtime.battle.getStage(Runtime.battle.myStageId)?.turn}, open: {string.Join(' ', DBC.windows.Keys.Where(View.isOpen))}";
    }
}
