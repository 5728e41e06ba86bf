using commdef;
using server.game;
using server.modules.events;
using server.modules.gear;
using server.modules.monsters;

namespace tests.together;

/// <summary>Whatever a player touches in the rooms around the battles opens something, asks or explains, and leaves him with what is true.</summary>
public sealed class RoomsTest(GameTables tables) : IClassFixture<GameTables>
{
    /// <summary>Somebody who has something of everything.</summary>
    static Neighbour settle(Neighbours town)
    {
        var fennel = town.join("Fennel");
        town.give(fennel, static player =>
        {
            player.gain(gold: 1_000_000);
            player.user = player.user.ToBuilder().SetLevel(30).Build();
            foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon).Take(12)) player.obtain(MonsterRecords.body(row.id), 3, 20);
            foreach (int essence in DBC.essences.Keys) player.gainEssence(essence, 100);
            foreach (int scroll in DBC.scrolls.Keys) player.obtainScrolls(scroll, 20);
            var random = new Random(5);
            for (int i = 0; i < 24; i++) player.obtain(RuneRules.create(random, 1 + i % 8, 3, RUNE_QUALITY.RQ_RARE, (RUNE_SLOT)(1 + i % 6)));
            for (int i = 0; i < 8; i++) player.obtain(RelicRules.create(random, 1 + i % 3, RUNE_QUALITY.RQ_RARE));
            foreach (var type in Enum.GetValues<STONE_TYPE>().Where(static type => type != 0)) player.obtain(StoneRules.create(random, type, 1, RUNE_QUALITY.RQ_RARE, count: 3));
            Fair.renew(player);
            player.set(player.get<pb_loopevent.EventInfo>().ToBuilder().SetAccumulateActivepoint(400).SetUsedActivepoint(0).Build());
            FlashEvents.gain(player, Calendar.flash(Now.week).id, 60);
        });
        town.agree();
        fennel.run(static () => GuideManager.disable = true);
        return fennel;
    }

    [Theory]
    [InlineData("expeditions"), InlineData("duels"), InlineData("records"), InlineData("rivals"), InlineData("people"), InlineData("monsters"), InlineData("gear")]
    [InlineData("events"), InlineData("shops"), InlineData("goals"), InlineData("settings")]
    public void no_button_is_dead(string part)
    {
        _ = tables;
        using var town = new Neighbours();
        // Both festivals are open.
        town.setClock(new(2100, 1, 20, 18, 0, 0));
        var fennel = settle(town);
        string[] dead = [.. Rooms.of(part).SelectMany(room => DeadEnds.of(fennel, room))];
        Assert.True(dead.Length == 0, string.Join('\n', dead));
    }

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
        var fennel = settle(town);
        string[] faults = new Stroll(fennel, number("SEED", 1)).wander(Rooms.of(part), number("STEPS", 120), () => town.agree());
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    static int number(string name, int usual) => int.TryParse(Environment.GetEnvironmentVariable(name), out int given) ? given : usual;
}
