/*
 * Splits a pack's items over two lists, each spaced and scaled by its own count, and adds name,
 * limits and price; a tap on either list acts as a tap on the cell's button.
 */
using dbc;

/// <summary>A pack in its case. Its things stand in two lines, the longer one below.</summary>
public sealed class GoodsLargeRenderer : LimitedItem
{
    const int least = 3, most = 6;

    /// <summary>By how many things are in a line.</summary>
    public float[] itemGaps = [], scaleFactors = [];

    [Part] DataListVirtual list1, list2;

    protected override void onAwake() => list1.onClick = list2.onClick = _ => button?.onClick?.Invoke();

    public override void refresh()
    {
        clearLimits();
        setSoldout(false);
        if (data is not PaymentGoods goods) return;
        setWorth(goods.multiplier);
        var pack = DBC.paymentPacks[goods.packId];
        nameLabel.text = pack.name;
        fill(goods, pack.items);
        showBought(goods);
        setRMPrice(DBC.payments[goods.paymentId]);
        checkNew(goods);
    }

    void fill(PaymentGoods goods, PaymentPackItem[] items)
    {
        bool fits = items.Length is >= least and <= most;
        if (!fits) Log.printError($"Not capitable container for this pack:{goods.id}");
        // Whole-number division gives the odd item to the lower line: 5 items make 2 above and 3
        // below. A pack outside 3 to 6 leaves both lines empty.
        int above = fits ? items.Length / 2 : 0;
        fill(list1, items[..above]);
        fill(list2, fits ? items[above..] : []);
    }

    void fill(DataListVirtual line, PaymentPackItem[] items)
    {
        int count = items.Length;
        line.gap = new(itemGaps.ElementAtOrDefault(count), 0);
        // A missing factor, or one of 0 or less, counts as 1, so the line keeps its size.
        float scale = scaleFactors.ElementAtOrDefault(count) is > 0 and var factor ? factor : 1;
        line.node.localScale = new(scale, scale, 1);
        line.fill(items);
    }
}
