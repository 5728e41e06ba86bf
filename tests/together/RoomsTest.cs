using commdef;
using server.modules.monsters;

namespace tests.together;

/// <summary>Whatever a player touches in the rooms around fights and duels opens something, asks or explains.</summary>
public sealed class RoomsTest(GameTables tables) : IClassFixture<GameTables>
{
    static void meet(params Action[] rooms)
    {
        using var town = new Neighbours();
        town.setClock(new(2100, 1, 2, 15, 0, 0));
        var fennel = town.join("Fennel");
        town.give(fennel, static player =>
        {
            player.gain(gold: 1_000_000);
            player.user = player.user.ToBuilder().SetLevel(30).Build();
            foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon).Take(12)) player.obtain(MonsterRecords.body(row.id), 3, 20);
        });
        town.runUntil(() => fennel.ask(static () => Runtime.monster.bag.Count(static monster => monster.level == 20)) >= 12);
        fennel.run(static () => GuideManager.disable = true);
        string[] dead = [.. rooms.SelectMany(room => DeadEnds.of(fennel, room))];
        Assert.True(dead.Length == 0, string.Join('\n', dead));
    }

    [Fact]
    public void no_button_of_an_expedition_is_dead()
    {
        _ = tables;
        meet(
            static () => View.open(WINDOW_ID.LOBBY_DUNGEON, DBC.clientConstants.dungeonJumpId),
            static () => View.open(WINDOW_ID.DUNGEON, DBC.dungeonFloors[DUNGEON_TYPE.DUNG_GIANT][1]),
            static () => View.open(WINDOW_ID.PREPARE, DBC.dungeonFloors[DUNGEON_TYPE.DUNG_GIANT][1]),
            static () => View.open(WINDOW_ID.TOWER),
            static () => View.open(WINDOW_ID.ABYSS),
            static () => View.open(WINDOW_ID.PRERIFT, DBC.rifts.Values.First()),
            static () => View.open(WINDOW_ID.RAID),
            static () => View.open(WINDOW_ID.PRERAID, DBC.raids[SCHOOL.SCH_WOOD]),
            static () => View.open(WINDOW_ID.STRATEGY, DUNGEON_TYPE.DUNG_GIANT));
    }

    [Fact]
    public void no_button_of_a_duel_is_dead() => meet(
        static () => View.open(WINDOW_ID.LOBBY_ARENA, DBC.clientConstants.arenaJumpId),
        static () => View.open(WINDOW_ID.ARENA),
        static () => View.open(WINDOW_ID.ARENAPLACEMENT),
        static () => View.open(WINDOW_ID.AIARENA),
        static () =>
        {
            View.open(WINDOW_ID.RTA);
            View.open(WINDOW_ID.RTAUI);
        },
        static () => View.open(WINDOW_ID.SPECTATE),
        static () => View.open(WINDOW_ID.RTALOBBY));
}
