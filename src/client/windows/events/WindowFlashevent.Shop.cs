/*
 * Sells the goods of the flash event that the window shows. A click either asks for a rune type or
 * opens the goods panel; both ways lead to buyGoods, the panel's through the BUY_ITEM event and
 * buyItem. There the points are checked, the purchase is confirmed if the settings ask for it, and
 * BUY_FLASH_GOODS is dispatched.
 */
using commdef;
using dbc;
using runtime.common;

/// <summary>The market of a short event. When that is over, only what was never counted anew is still sold.</summary>
public sealed partial class WindowFlashevent
{
    [Part] DataListVirtual goodsList;

    PanelGoods goodsPanel = null!;
    FlasheventGoods? selectingGoods;
    /// <summary>Whether the event was over when the goods were laid out.</summary>
    bool curExpired;

    void createShop()
    {
        goodsPanel = PanelBase.createModal<PanelGoods>("panel_goods", node);
        goodsPanel.canBuy();
        goodsList.onClick = onGoodsSelect;
    }

    void showGoods()
    {
        // Remembered so that updateRemainTime can tell when the event ends and lay out the goods
        // again. From then on daily, weekly and monthly goods are left out.
        curExpired = curEvent!.endTime.expired;
        List<FlasheventGoods> goods = [.. DBC.flashGoods.Values.Where(goods => goods.eventId == curEvent.id
            && !(curExpired && goods.limitType is SHOP_BUY_LIMIT.SBL_DAILY or SHOP_BUY_LIMIT.SBL_WEEKLY or SHOP_BUY_LIMIT.SBL_MONTHLY))];
        goods.Sort(FlasheventGoods.compare);
        goodsList.fill(goods);
    }

    public void refreshShop()
    {
        goodsList.validate();
        refreshHint();
    }

    void onGoodsSelect(int index)
    {
        if (goodsList.datas![index] is not FlasheventGoods goods) return;
        // Sold-out goods stop here, before any window opens.
        if (!runtime.shop.Data.isLeft(Runtime.shop.flashShopRecords, goods.id, goods.limitCount)) View.prompt(texts.sold_out);
        else if (goods.type is FLASHSHOP_GOODS.FSG_SPECIFIED_5STAR_RUNE or FLASHSHOP_GOODS.FSG_SPECIFIED_STONE)
        {
            selectingGoods = goods;
            // Almighty runes are not offered as a choice; the chosen type goes with the purchase.
            View.open(WINDOW_ID.RUNETYPE, new RuneSelectData { runeTypes = [.. DBC.runes.Values.Where(static rune => !rune.isAlmighty).Select(static rune => rune.type)], onSelect = type => buyGoods(selectingGoods!, type) });
        }
        else
        {
            goodsPanel.popup();
            goodsPanel.showGoods(goods);
        }
    }

    void buyItem(object data)
    {
        // Other kinds of goods in the same event are ignored. Type 0 is passed where no rune was
        // chosen.
        if (data is FlasheventGoods goods) buyGoods(goods, 0);
    }

    void buyGoods(FlasheventGoods goods, int runeType)
    {
        // Too few points end the purchase before the confirmation: 80 points for goods at 100 only
        // raise INSUFFICIENT_FLASHPOINT.
        if (curEvent!.point < goods.costPoint) sys.dispatch(UserEvent.INSUFFICIENT_FLASHPOINT, goods.eventId);
        else if (Setting.user.silentPopup) buy();
        else View.open(WINDOW_ID.BUY, new BuyData
        {
            flashpoint = goods.eventId, onYes = Handler.make(buy),
            content = strutil.param(texts.purchase_with_n_currency, $"{strutil.grouped(goods.costPoint)} {DBC.flashevents[goods.eventId].pointName}", goods.name),
        });

        void buy() => sys.dispatch(ShopEvent.BUY_FLASH_GOODS, goods.id, runeType);
    }
}
