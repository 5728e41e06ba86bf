using commdef;
using module.service;
using runtime.loopevent;

namespace tests.services;

public sealed class LoopeventTest : IDisposable
{
    /// <summary>Read anew each time, since a test changes them.</summary>
    readonly GameTables tables = new();
    readonly GameLine line = new();

    public void Dispose()
    {
        _ = tables;
        line.Dispose();
    }

    /// <summary>Every client and every server shuffle alike.</summary>
    [Theory]
    [InlineData(1, new[] { 9, 2, 11, 1, 16, 7, 6, 12, 3, 13, 5, 10, 15, 4, 14, 8 })]
    [InlineData(-1, new[] { 9, 2, 11, 1, 16, 7, 6, 12, 3, 13, 5, 10, 15, 4, 14, 8 })]
    [InlineData(0, new[] { 16, 10, 5, 11, 8, 14, 12, 4, 6, 13, 3, 1, 15, 2, 9, 7 })]
    public void a_seed_leads_to_the_same_places_everywhere(int seed, int[] places)
    {
        DBC.loopeventConstants.CMNormalCount = 5;
        var table = new CardmatchingInfo();
        LoopeventService.CM_Shuffle(table, seed);
        Assert.Equal(places, table.cards.Values.Select(static card => card.index));
    }

    /// <summary>The fair closes at midnight, whatever the player does then.</summary>
    [Fact]
    public void a_find_waits_for_the_end_of_a_live_duel()
    {
        line.logIn();
        line.goToTown();
        var find = pb_loot.S_PACK.CreateBuilder().SetLoot(pb_common.Loot.CreateBuilder().SetGold(5)).Build();
        Runtime.rta = new() { match = new() };
        line.push(find);
        Assert.Single(Runtime.loot.packs);
        Assert.False(View.isOpen(WINDOW_ID.LOOT));
        Runtime.rta.match = null;
        line.push(find);
        Assert.False(line.asked<runtime.loot.LootPack>().isEmpty());
    }

    [Fact]
    public void a_reel_begins_and_ends_between_its_neighbours()
    {
        var seen = Panel_LE_Fruitmachine.getSymbols(FRUIT_MACHINE_SYMBOL.FMS_GOLD, FRUIT_MACHINE_SYMBOL.FMS_FIRE, 6);
        Assert.Equal(35, seen.Count);
        Assert.Equal([FRUIT_MACHINE_SYMBOL.FMS_BOMB, FRUIT_MACHINE_SYMBOL.FMS_GOLD, FRUIT_MACHINE_SYMBOL.FMS_DIAMOND], seen.Take(3));
        Assert.Equal([FRUIT_MACHINE_SYMBOL.FMS_DIAMOND, FRUIT_MACHINE_SYMBOL.FMS_FIRE, FRUIT_MACHINE_SYMBOL.FMS_WATER], seen.TakeLast(3));
        seen = Panel_LE_Fruitmachine.getSymbols(FRUIT_MACHINE_SYMBOL.FMS_BOMB, FRUIT_MACHINE_SYMBOL.FMS_BOMB, 6);
        Assert.Equal((FRUIT_MACHINE_SYMBOL.FMS_WOOD, FRUIT_MACHINE_SYMBOL.FMS_GOLD), (seen[0], seen[^1]));
    }
}
