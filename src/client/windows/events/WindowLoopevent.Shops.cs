/*
 * Fills the shop tabs from the goods tables and leads a tap to a purchase. A tapped row is first
 * checked for being sold out, then opens a card, a chooser or a counter, or is bought directly.
 * ShopEvent.BUY_ITEM leads to buyGoods, which may ask for a number and otherwise passes to
 * buyGoodsByCount, where the order is dispatched. shownToday remembers the daily goods, so that a
 * refresh can put their card away once they change.
 */
using commdef;
using dbc;
using runtime.common;
using runtime.shop;

/// <summary>Three counters: one takes points of the fair, one money, one tokens. It only asks; the handler of the shops buys.</summary>
public sealed partial class WindowLoopevent
{
    /// <summary>
    /// Upper bounds of the counter for supplies: with 1001 bottles or more it goes to 100, with
    /// 1000 or fewer to 10.
    /// </summary>
    const int many = 100, some = 10, bottlesForMany = 1000;

    [Part] DataListVirtual goodsList;
    [Part] Node vendorLeaveObj;
    [Part] VerticalGroup pointLayout;
    [Part] ScrollView pointScroller;
    [Part] TitleWithLine[] pointTitles;
    [Part] DataListVirtual[] pointLists;

    PanelGoods goodsPanel;
    PanelRune runePanel;
    PanelGem gemPanel;
    /// <summary>For which the player chooses a kind of runes.</summary>
    int selectingGoodsId;
    /// <summary>The rune or the stone of the day whose card was opened last.</summary>
    EventshopDetail? shownToday;

    void createPanels()
    {
        goodsPanel = PanelBase.createModal<PanelGoods>("panel_goods", node);
        runePanel = PanelBase.createModal<PanelRune>("panel_rune", node);
        gemPanel = PanelBase.createModal<PanelGem>("panel_gem", node);
        runecustomSetting = PanelBase.createModal<PanelRunecustom>("panel_runecustom", node);
        (runePanel.fromLocation, gemPanel.fromShop) = (RUNE_LOCATION.LOOPEVENT, true);
        goodsList.onClick = onGoodsSelect;
        foreach (var list in pointLists) list.onItemClick = onPointGoodsSelect;
    }

    public void refreshShop()
    {
        goodsList.validate();
        foreach (var list in pointLists) list.validate();
        refreshHint();
        if (shownToday == null || Runtime.shop.getEvtshopDetail(shownToday.id) == shownToday) return;
        // Another day has begun, with other goods.
        foreach (var card in (PanelBase[])[runePanel, gemPanel])
            if (card.visible) card.hide();
        // Forgotten here, so later refreshes leave at the check above until another daily card is
        // opened.
        shownToday = null;
    }

    /// <summary>One shelf for each mark of points that opens it.</summary>
    void showPointShop()
    {
        // GroupBy yields the groups in the order their marks first turn up, so the order of the
        // table decides which shelf comes first. Sorting happens later and within a shelf alone.
        List<List<PointGoods>> shelves = [.. DBC.pointGoods.Values.Where(goods => !goods.obsoleted && goods.shopType == curEvent.pointShopType)
            .GroupBy(static goods => goods.unlockPoint).Select(static shelf => shelf.ToList())];
        // The loop follows the titles, not the shelves: with two shelves and four titles, the last
        // two titles are hidden through their parents. pointLists has to match pointTitles index
        // by index.
        for (int i = 0; i < pointTitles.Length; i++)
        {
            bool isUsed = i < shelves.Count;
            pointTitles[i].node.parent!.active = isUsed;
            if (!isUsed) continue;
            shelves[i].Sort(PointGoods.compare);
            // Goods of a shelf share one mark, so the first row speaks for them. Below 1 nothing
            // has to be earned beforehand.
            int mark = shelves[i][0].unlockPoint;
            pointTitles[i].setTitle(mark < 1 ? texts.daily_reward : strutil.param(texts.activepoint_unlock_n, strutil.grouped(mark), texts.event_pts));
            pointLists[i].fill(shelves[i]);
        }
        pointLayout.layout();
        pointScroller.position = Vector2.One;
    }

    void showEventShop()
    {
        List<EventGoods> goods = [.. DBC.eventGoods.Values.Where(goods => goods.loopeventType == curEvent.type)];
        goods.Sort(EventGoods.compare);
        goodsList.fill(goods);
        vendorLeaveObj.active = goods.Count == 0;
    }

    /// <summary>
    /// Uses the same list and the same notice as the event shop, so a notice left by an empty event
    /// shop has to be switched off here.
    /// </summary>
    void showTokenShop()
    {
        List<TokenGoods> goods = [.. DBC.tokenGoods.Values];
        goods.Sort(TokenGoods.compare);
        goodsList.fill(goods);
        vendorLeaveObj.active = false;
    }

    static int bought(Dictionary<int, ShopRecord> records, int id) => records.GetValueOrDefault(id)?.buyCount ?? 0;

    /// <summary>
    /// Prompts the player as well as answering, so ask it just when a purchase is attempted. A
    /// limit of 0 or less means none; with a limit of 3 and 3 bought it prompts and gives true.
    /// </summary>
    static bool isSoldOut(Dictionary<int, ShopRecord> records, int id, int most)
    {
        bool isGone = most > 0 && bought(records, id) >= most;
        if (isGone) View.prompt(texts.sold_out);
        return isGone;
    }

    /// <summary>
    /// The price climbs with past purchases: base 100, extra 20 and 3 bought give 100 + 20 * 3 =
    /// 160.
    /// </summary>
    static int priceOf(PointGoods goods) => goods.costPoint + goods.costPointExtra * bought(Runtime.shop.pointShopRecords, goods.id);

    void onPointGoodsSelect(object? data)
    {
        if (data is not PointGoods goods || isSoldOut(Runtime.shop.pointShopRecords, goods.id, goods.limitCount)) return;
        // Two different sums count: the remaining points must cover the price, while the mark of
        // the shelf is held against the accumulated points.
        if (state.getRemainPoint() < priceOf(goods)) View.prompt(strutil.param(texts.not_enough_currency, texts.event_pts));
        else if (state.activepointAccumulate < goods.unlockPoint) View.prompt(strutil.param(texts.activepoint_unlock_n, strutil.grouped(goods.unlockPoint), texts.event_pts));
        else
            switch (goods.type)
            {
                case POINTSHOP_GOODS.PSG_SPECIFIED_RUNE_5STAR or POINTSHOP_GOODS.PSG_SPECIFIED_STONE:
                    // SCH_ALONE as theme lifts the school filter; otherwise the runes must belong
                    // to the theme school. Almighty runes are left to the case below, which
                    // ignores the school.
                    chooseRuneType(goods, DBC.runes.Values.Where(static rune => !rune.isAlmighty
                        && (state.themeSchool == SCHOOL.SCH_ALONE || DBC.getRuneSchool(rune.type) == state.themeSchool)));
                    break;
                case POINTSHOP_GOODS.PSG_SPECIFIED_ALMIGHTY_RUNE_5STAR or POINTSHOP_GOODS.PSG_SPECIFIED_ALMIGHTY_STONE:
                    chooseRuneType(goods, DBC.runes.Values.Where(static rune => rune.isAlmighty));
                    break;
                default:
                    if (goods.costPoint < 1) goodsPanel.canGet();
                    else goodsPanel.canBuy();
                    show(goods);
                    break;
            }
    }

    void show(object goods)
    {
        goodsPanel.popup();
        goodsPanel.showGoods(goods);
    }

    /// <summary>
    /// The id is kept in a field because the chooser gives back nothing but the rune type;
    /// onRuneTypeSelect joins the two again.
    /// </summary>
    void chooseRuneType(PointGoods goods, IEnumerable<RuneTemplate> kinds)
    {
        selectingGoodsId = goods.id;
        View.open(WINDOW_ID.RUNETYPE, new RuneSelectData { runeTypes = [.. kinds.Select(static rune => rune.type)], additionalAsk = true, onSelect = onRuneTypeSelect });
    }

    void onRuneTypeSelect(int type) => sys.dispatch(ShopEvent.BUY_POINT_GOODS, selectingGoodsId, type, 1);

    void onGoodsSelect(int index)
    {
        // isSoldOut sits in the guards, so a sold-out row matches no case: the prompt has been
        // shown and nothing else happens.
        switch (goodsList.datas![index])
        {
            case EventGoods goods when !isSoldOut(Runtime.shop.eventShopRecords, goods.id, goods.limitCount): choose(goods); break;
            case TokenGoods goods when !isSoldOut(Runtime.shop.tokenShopRecords, goods.id, goods.limitCount):
                // What everybody knows needs no panel.
                if (goods.type is TOKENSHOP_GOODS.TSG_ENERGY or TOKENSHOP_GOODS.TSG_INVITATION or TOKENSHOP_GOODS.TSG_GOLD) buyGoods(goods);
                else
                {
                    goodsPanel.canBuy();
                    show(goods);
                }
                break;
        }
    }

    void choose(EventGoods goods)
    {
        // Stored even when null, which clears the memory of an earlier card. Daily goods without a
        // detail go on to the later branches, like ordinary ones.
        var today = shownToday = Runtime.shop.getEvtshopDetail(goods.id);
        if (goods.type == EVENTSHOP_GOODS.ESG_DAILY_RANDOM_THEME_STONE && today != null)
        {
            gemPanel.showShopStone(today);
            gemPanel.popup();
        }
        else if (goods.type == EVENTSHOP_GOODS.ESG_DAILY_RANDOM_THEME_RUNE_5STAR && today != null)
        {
            runePanel.showShopRune(today);
            runePanel.popup();
        }
        else if (goods.limitType != SHOP_BUY_LIMIT.SBL_NONE)
        {
            goodsPanel.canBuy();
            show(goods);
        }
        else count(Runtime.user.expBottleCount > bottlesForMany ? many : some, chosen => sys.dispatch(ShopEvent.BUY_SUPPLY_GOODS, goods.id, chosen));
    }

    static void count(int most, Callback<int> onDone) =>
        View.open(WINDOW_ID.COUNT, new CountingData { text = texts.batch_select_count, min = 1, max = most, onDone = onDone });

    void buyGoods(object goods)
    {
        if (goods is PointGoods { limitType: SHOP_BUY_LIMIT.SBL_NONE } row && affordable(row) is > 1 and var most)
            count(most, chosen => sys.dispatch(ShopEvent.BUY_POINT_GOODS, row.id, 0, chosen));
        else buyGoodsByCount(goods);
    }

    /// <summary>
    /// With a fixed price the division rounds down: 250 points at 100 each give 2. Free goods give
    /// 0, so buyGoods opens no counter for them and takes one. A rising price is left to
    /// getBuyCount, starting from the present price.
    /// </summary>
    static int affordable(PointGoods goods) => goods.costPointExtra != 0 ? mathutil.getBuyCount(priceOf(goods), goods.costPointExtra, state.getRemainPoint())
        : goods.costPoint > 0 ? state.getRemainPoint() / goods.costPoint : 0;

    static void buyGoodsByCount(object goods)
    {
        var user = Runtime.user;
        switch (goods)
        {
            // The detail of the day stands for a row of the event goods; that row is looked up by
            // id and goes through this switch once more.
            case EventshopDetail today: buyGoodsByCount(DBC.eventGoods[today.id]); break;
            case PointGoods row: sys.dispatch(ShopEvent.BUY_POINT_GOODS, row.id, 0, 1); break;
            case TokenGoods row when user.token < row.price: sys.dispatch(UserEvent.INSUFFICIENT_TOKEN); break;
            case TokenGoods row:
                if (Setting.user.silentPopup) sys.dispatch(ShopEvent.BUY_TOKEN_GOODS, row.id);
                else View.open(WINDOW_ID.BUY, new BuyData { token = row.price, content = strutil.param(texts.purchase_with_n_currency, strutil.grouped(row.price), row.name), onYes = Handler.make(() => sys.dispatch(ShopEvent.BUY_TOKEN_GOODS, row.id)) });
                break;
            case EventGoods row:
                // Pairs what the player owns with the message for too little of it. Other cost
                // types get int.MaxValue, so the comparison finds no shortage and the order is
                // sent.
                var (purse, shortage) = row.costType switch
                {
                    EVENTSHOP_COST_TYPE.ESCT_EXPBOTTLE => (user.expBottleCount, UserEvent.INSUFFICIENT_EXPBOTTLE),
                    EVENTSHOP_COST_TYPE.ESCT_DIAMOND => (user.diamond, UserEvent.INSUFFICIENT_DIAMOND),
                    EVENTSHOP_COST_TYPE.ESCT_GOLD => (user.gold, UserEvent.INSUFFICIENT_GOLD),
                    _ => (int.MaxValue, "")
                };
                if (purse < row.costCount) sys.dispatch(shortage);
                else sys.dispatch(ShopEvent.BUY_SUPPLY_GOODS, row.id, 1);
                break;
        }
    }
}
