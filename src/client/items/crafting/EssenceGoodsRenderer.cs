/*
 * Shows goods that are paid for in essences, with what is left of them and their price. refresh
 * fills the labels, the cell and the price list from data.
 */
using dbc;

/// <summary>Something that essences buy.</summary>
public sealed class EssenceGoodsRenderer : ChoiceItem
{
    [Part] Text nameLabel, limitLabel;
    [Part] ItemCell cell;
    [Part] DataListVirtual priceList;

    /// <summary>How often it can still be bought.</summary>
    public static int left(EssenceGoods goods) => goods.limitCount - (Runtime.shop?.essenceShopRecords.GetValueOrDefault(goods.id)?.buyCount ?? 0);

    protected override void onAwake()
    {
        // The cell takes its own clicks, so it has to select the row itself.
        cell.button!.onClick = onSelectSelf;
        priceList.type = LIST_SELECT_TYPE.NO_SELECT;
        priceList.onItemClick = static essence => View.open(WINDOW_ID.ITEMHELP, essence);
    }

    public override void refresh()
    {
        if (data is not EssenceGoods goods) return;
        nameLabel.text = goods.name;
        // A limit of 0 shows nothing. With a limit of 5, 3 bought leaves 2, and 5 bought reads as
        // sold out.
        limitLabel.text = goods.limitCount == 0 ? "" : left(goods) < 1 ? DBC.text.sold_out : strutil.param(DBC.text.craft_left, left(goods));
        cell.data = goods;
        cell.refresh();
        priceList.fill([.. goods.essences.Where(static essence => essence.id != 0)
            .Select(static essence => new EssenceEntity { id = essence.id, count = Runtime.craft?.getEssenceCount(essence.id) ?? 0, max = essence.count })]);
    }
}
