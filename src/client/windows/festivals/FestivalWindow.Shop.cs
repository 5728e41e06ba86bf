/*
 * Builds the festival's shop and takes a purchase from click to request. showShop groups the goods
 * into shelves by the points that unlock them; a click either prompts, opens the rune choice or
 * pops up the goods panel. A ShopEvent.BUY_ITEM event then leads to buyGoods, which checks the
 * price and may ask for a count. Both ways end in ShopEvent.BUY_FESTIVAL_GOODS.
 */
using commdef;
using dbc;
using runtime.common;

/// <summary>The stall takes the points of the festival. A shelf opens with so many of them.</summary>
public abstract partial class FestivalWindow
{
    [Part] TitleWithLine[] pointTitles;
    [Part] DataListVirtual[] pointLists;

    PanelGoods goodsPanel = null!;
    /// <summary>For which the player chooses a kind of runes.</summary>
    int selectingGoodsId;

    void createShop()
    {
        goodsPanel = PanelBase.createModal<PanelGoods>("panel_goods", node);
        foreach (var list in pointLists) list.onItemClick = onGoodsSelect;
    }

    public void refreshShop()
    {
        foreach (var list in pointLists) list.validate();
    }

    void showShop()
    {
        // Shelves come in the order in which the table first names each unlock mark, since GroupBy
        // does not sort. The festival must exist; onOpen checks that before calling.
        List<List<FestivalGoods>> shelves = [.. DBC.festivalGoods.Values.Where(goods => !goods.obsoleted && goods.festivalId == festival!.template.id)
            .GroupBy(static goods => goods.unlockPoint).Select(static shelf => shelf.ToList())];
        for (int i = 0; i < pointTitles.Length; i++)
        {
            bool isUsed = i < shelves.Count;
            // Title and list share an index, and hiding the title's parent puts away an unused
            // shelf.
            pointTitles[i].node.parent!.active = isUsed;
            if (!isUsed) continue;
            shelves[i].Sort(FestivalGoods.compare);
            int mark = shelves[i][0].unlockPoint;
            // A shelf open from the start, with a mark below 1, shows its goods without a title.
            pointTitles[i].node.active = mark >= 1;
            pointTitles[i].setTitle(unlockText(mark));
            pointLists[i].fill(shelves[i]);
        }
    }

    string unlockText(int points) => strutil.param(texts.activepoint_unlock_n, strutil.grouped(points), festival!.template.pointName);

    static int bought(FestivalGoods goods) => Runtime.shop.festivalShopRecords.GetValueOrDefault(goods.id)?.buyCount ?? 0;

    void onGoodsSelect(object? data)
    {
        if (data is not FestivalGoods goods || festival == null) return;
        // A limitCount of 0 means no limit. Unlocking goes by the points ever gathered, not by
        // those left to spend.
        if (goods.limitCount > 0 && bought(goods) >= goods.limitCount) View.prompt(texts.sold_out);
        else if (festival.pointAccumulated < goods.unlockPoint) View.prompt(unlockText(goods.unlockPoint));
        else if (goods.type is >= FESTIVALSHOP_GOODS.FVSG_SPECIFIED_RUNE_5STAR and <= FESTIVALSHOP_GOODS.FVSG_SPECIFIED_ALMIGHTY_STONE) chooseRuneType(goods);
        else
        {
            if (goods.costPoint < 1) goodsPanel.canGet();
            else goodsPanel.canBuy();
            goodsPanel.popup();
            goodsPanel.showGoods(goods);
        }
    }

    void chooseRuneType(FestivalGoods goods)
    {
        bool isAlmighty = goods.type is FESTIVALSHOP_GOODS.FVSG_SPECIFIED_ALMIGHTY_RUNE_5STAR or FESTIVALSHOP_GOODS.FVSG_SPECIFIED_ALMIGHTY_STONE;
        selectingGoodsId = goods.id;
        View.open(WINDOW_ID.RUNETYPE, new RuneSelectData { runeTypes = [.. DBC.runes.Values.Where(rune => rune.isAlmighty == isAlmighty).Select(static rune => rune.type)], additionalAsk = true, onSelect = onSelectRune });
    }

    void onSelectRune(int type) => sys.dispatch(ShopEvent.BUY_FESTIVAL_GOODS, selectingGoodsId, type, 1);

    void buyGoods(object data)
    {
        if (data is not FestivalGoods goods || festival == null) return;
        // The price rises with each purchase: a cost of 100, an extra of 50 and 2 already bought
        // give 200.
        int price = goods.costPoint + goods.costPointExtra * bought(goods), points = festival.pointRemain;
        if (points < price) sys.dispatch(UserEvent.INSUFFICIENT_FESTIVAL_POINT, festival.id);
        else if (goods.limitType != SHOP_BUY_LIMIT.SBL_NONE) doBuyGoods(goods, 1);
        else
        {
            // At a fixed price this is a whole division, so 350 points at 100 each allow 3; a
            // rising price needs getBuyCount, which starts from the price of the next piece.
            int most = goods.costPointExtra != 0 ? mathutil.getBuyCount(price, goods.costPointExtra, points) : price > 0 ? points / price : 0;
            View.open(WINDOW_ID.COUNT, new CountingData { text = texts.batch_select_count, min = 1, max = most, onDone = count => doBuyGoods(goods, count) });
        }
    }

    /// <summary>
    /// The 0 stands where onSelectRune sends the chosen rune type.
    /// </summary>
    static void doBuyGoods(FestivalGoods goods, int count) => sys.dispatch(ShopEvent.BUY_FESTIVAL_GOODS, goods.id, 0, count);
}
