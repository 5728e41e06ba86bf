/*
 * Shows a relic that comes bare or inside loot; with other data it hides the symbol and the shine.
 */
using runtime.loot;
using runtime.relic;

/// <summary>A relic in the bag.</summary>
public sealed class RelicCell : GearCell
{
    [Part] RelicSymbol symbol;
    [Part] Image shineBg;

    public override void refresh()
    {
        var relic = data as Relic ?? (data as LootableRelic)?.relic;
        symbol.node.active = shineBg.node.active = relic != null;
        showState(relic);
        if (relic != null) symbol.update(relic);
    }
}
