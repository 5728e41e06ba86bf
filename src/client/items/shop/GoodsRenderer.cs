/*
 * Fills a shop cell from whichever kind of goods it is given. refresh first calls clear, then
 * picks a method by the type of the data. Most of these go through the common show, which sets
 * name, picture, currency, price, limit and purchase count, and some then change what their shop
 * does differently. Such changes come last because they overwrite labels and marks that show has
 * set. Techs show levels in place of purchases, and goods for real money take their price and
 * purchases from the payment data.
 */
using commdef;
using dbc;
using runtime.shop;

/// <summary>A thing on a shelf, of whatever shop: what it is, what it costs, and how many more of it can be had.</summary>
public sealed partial class GoodsRenderer : LimitedItem
{
    [Part] HorizontalGroup limitLayout;
    [Part] Text cost2Label, freeLabel, soldoutLabel, tierLabel;
    [Part] Node currencyObj, currency2Obj, freeObj, lockObj, tierObj;
    [Part] Image currencyImage, currency2Image;
    /// <summary>The board under the things of a line goes on to its end.</summary>
    [Part] Image? shelf;

    public override void refresh()
    {
        // The methods below mostly switch on what they need, so leftovers of the former goods must
        // go first.
        clear();
        switch (data)
        {
            case GloryGoods goods: showGloryGoods(goods); break;
            case RtaGoods goods: showRtaGoods(goods); break;
            // Must stand before the plain TechTemplate case, which matches guild techs too.
            case TechTemplate { isGuild: true } tech: showGuildTech(tech); break;
            case TechTemplate tech: showArenaTech(tech); break;
            case EventGoods goods: showSupplyGoods(goods); break;
            case TokenGoods goods: showTokenGoods(goods); break;
            case PointGoods goods: showPointGoods(goods); break;
            case FestivalGoods goods: showFestivalGoods(goods); break;
            case DiamondGoods goods: showDiamondGoods(goods); break;
            case PaymentGoods goods: showRmbGoods(goods); break;
            case GuildGoods goods: showGuildGoods(goods); break;
            case EssenceGoods goods: showEssenceGoods(goods); break;
            case FlasheventGoods goods: showFlashGoods(goods); break;
        }
        // Runs after the switch because the limit text and its visibility are settled there.
        limitLayout.layout();
        // The right edge moves out by the empty places behind this cell: 2 of them at a width of
        // 100 give 200. Without a virtual container it stays at 0.
        if (shelf != null) shelf.box.offsetMax = new((containerVirtual?.emptyBehind(index) ?? 0) * rectTransform.size.X, 0);
    }

    void clear()
    {
        clearLimits();
        setWorth(null);
        setSoldout(false);
        freeObj.active = lockObj.active = tierObj.active = newObj.active = currency2Obj.active = cost2Label.node.active = false;
        currencyObj.active = true;
        itemImage.node.active = shopImage.node.active = runeSymbol.node.active = gemSymbol.node.active = false;
        countLabel.text = "";
    }

    public override void setSoldout(bool value)
    {
        base.setSoldout(value);
        soldoutLabel.text = texts.sold_out;
    }

    /// <summary>
    /// Shares the sold-out mark but goes to the base method, then puts its own text on it.
    /// </summary>
    public void setMaxLevel(bool value)
    {
        base.setSoldout(value);
        soldoutLabel.text = texts.maxlevel;
    }

    public void setPrice(int price) => setCostText(strutil.grouped(price));

    /// <summary>Above the picture, where other goods say how many there are: their pictures have an arrow in the corner.</summary>
    /// <param name="next">Below 1 if there is none.</param>
    public void setLevel(int current, int next) => setLimitText(next < 1 ? strutil.param(texts.lv_n, current) : $"{strutil.param(texts.lv_n, current)} {strutil.arrow} {next}");

    /// <summary>
    /// Takes over the limit label, so it has to come after setShopBuyLimit, or the purchase limit
    /// would replace it.
    /// </summary>
    public void setTierLimit(TIER tier)
    {
        setLimitText(texts.unlock_tier);
        tierObj.active = lockObj.active = true;
        UserHelper.setTier(tierLabel, tier);
    }

    /// <summary>
    /// Count 0 and unknown kinds give null, which hides the limit.
    /// </summary>
    public void setShopBuyLimit(SHOP_BUY_LIMIT kind, int count) => setLimitText(count == 0 ? null : kind switch
    {
        SHOP_BUY_LIMIT.SBL_DAILY => strutil.param(texts.day_buy_limit, count),
        SHOP_BUY_LIMIT.SBL_WEEKLY => strutil.param(texts.week_buy_limit, count),
        SHOP_BUY_LIMIT.SBL_MONTHLY => strutil.param(texts.month_buy_limit, count),
        SHOP_BUY_LIMIT.SBL_ACCUMULATE => strutil.param(texts.accumulate_buy_limit, count),
        _ => null
    });

    /// <summary>What most shops have in common.</summary>
    /// <returns>How many the player has bought.</returns>
    int show(string name, Enum kind, int param, int count, Sprite? currency, int price, Dictionary<int, ShopRecord> records, int id, SHOP_BUY_LIMIT limit,
        int most, string? icon = null)
    {
        // Written first: showItem replaces it where the kind has a name and leaves it where it has
        // none.
        nameLabel.text = name;
        showItem(kind, param, count, icon);
        currencyImage.sprite = currency;
        setPrice(price);
        setShopBuyLimit(limit, most);
        int bought = records.GetValueOrDefault(id)?.buyCount ?? 0;
        // With most at 5 and 5 bought this shows 5/5 and sets the sold-out mark; with most at 0
        // both are off.
        setRemainCount(bought, most);
        return bought;
    }

    void showGloryGoods(GloryGoods row) =>
        show(row.name, row.type, row.param, row.count, Config.sprite.iconGlory, row.price, Runtime.shop.gloryShopRecords, row.id, row.limitType, row.limitCount);

    void showGuildGoods(GuildGoods row) =>
        show(row.name, row.type, row.param, row.count, Config.sprite.iconGpts, row.price, Runtime.shop.guildShopRecords, row.id, row.limitType, row.limitCount);

    void showTokenGoods(TokenGoods row) =>
        show(row.name, row.type, row.param, row.count, Config.sprite.iconToken, row.price, Runtime.shop.tokenShopRecords, row.id, row.limitType, row.limitCount, row.icon);

    void showDiamondGoods(DiamondGoods row) =>
        show(row.name, row.type, row.param, row.count, Config.sprite.iconDiamond, row.price, Runtime.shop.diamondShopRecords, row.id, row.limitType,
            row.limitCount, row.icon);

    void showRtaGoods(RtaGoods row)
    {
        show(row.name, row.type, row.param, row.count, Config.sprite.iconRtapts, row.price, Runtime.shop.rtaShopRecords, row.id, row.limitType, row.limitCount);
        // Until rta is initialized the current tier is not read, and the goods count as locked.
        if (!Runtime.rtaInitialized || Runtime.rta.current.tier < row.tierLimit) setTierLimit(row.tierLimit);
    }

    void showGuildTech(TechTemplate tech) => show(tech, Runtime.tech.getGuildTechLevel(Runtime.user.id, tech.id), DBC.techLevelGuild, Config.sprite.iconGpts);
    void showArenaTech(TechTemplate tech) => show(tech, Runtime.tech.getTechLevel(Runtime.user.id, tech.id), DBC.techLevelGlory, Config.sprite.iconGlory);

    void show(TechTemplate tech, int level, Dictionary<int, Dictionary<int, TechEffect>> levels, Sprite currency)
    {
        nameLabel.text = tech.name;
        showImage(Atlas.shop?.get(tech.icon));
        currencyImage.sprite = currency;
        // The row of the next level holds its price: at level 3 the row for 4 is looked up, and if
        // there is none the tech is at its maximum and no price is set.
        var next = levels.GetValueOrDefault(tech.effect)?.GetValueOrDefault(level + 1);
        setMaxLevel(next == null);
        setLevel(level, next == null ? 0 : level + 1);
        if (next != null) setPrice(next.cost);
    }

    void showSupplyGoods(EventGoods row)
    {
        var currency = row.costType switch
        {
            EVENTSHOP_COST_TYPE.ESCT_GOLD => Config.sprite.iconGold,
            EVENTSHOP_COST_TYPE.ESCT_EXPBOTTLE => Config.sprite.iconExpBottle,
            _ => Config.sprite.iconDiamond
        };
        show(row.name, row.type, row.param, row.count, currency, row.costCount, Runtime.shop.eventShopRecords, row.id, row.limitType, row.limitCount);
        var today = Runtime.shop.getEvtshopDetail(row.id);
        // If today's detail holds an actual rune or stone for a random kind, its name and a count
        // of one replace those that show wrote.
        if (row.type == EVENTSHOP_GOODS.ESG_DAILY_RANDOM_THEME_RUNE_5STAR && today?.rune is { } rune) setRune(rune);
        else if (row.type == EVENTSHOP_GOODS.ESG_DAILY_RANDOM_THEME_STONE && today?.stone is { } stone) setGem(stone);
    }

    void showPointGoods(PointGoods row)
    {
        // The price goes in as 0 because it depends on the purchase count that show returns;
        // showPoints sets it afterwards.
        int bought = show(row.name, row.type, row.param, row.count, Config.sprite.iconEvtpts, 0, Runtime.shop.pointShopRecords, row.id, row.limitType, row.limitCount);
        // Without a loopevent the comparison is false and the goods are not locked.
        showPoints(row.costPoint, row.costPointExtra, bought, Runtime.loopevent?.activepointAccumulate < row.unlockPoint);
    }

    void showFestivalGoods(FestivalGoods row)
    {
        int bought = show(row.name, row.type, row.param, row.count, symbol(DBC.festivals.GetValueOrDefault(row.festivalId)?.pointIcon), 0,
            Runtime.shop.festivalShopRecords, row.id, row.limitType, row.limitCount);
        // Without a festival the points count as 0, so the goods are locked if unlockPoint is
        // above 0.
        showPoints(row.costPoint, row.costPointExtra, bought, (Runtime.festival?.getFestival(row.festivalId)?.pointAccumulated ?? 0) < row.unlockPoint);
    }

    /// <param name="extra">By how much the price rises with each purchase.</param>
    void showPoints(int cost, int extra, int bought, bool isLocked)
    {
        // With a cost of 50, an extra of 10 and 3 bought, the next one costs 80.
        int price = cost + bought * extra;
        if (extra > 0) setLimitText(strutil.param(texts.price_increase, extra));
        lockObj.active = isLocked;
        setPrice(price);
        bool isFree = price == 0;
        // Relies on the purchase count that show has already handled: free goods that are sold out
        // offer nothing to get.
        freeObj.active = isFree && !soldoutObj.active;
        freeLabel.text = texts.get;
        if (isFree || isLocked) priceObj.active = false;
    }

    void showFlashGoods(FlasheventGoods row) =>
        show(row.name, row.type, row.param, row.count, symbol(DBC.flashevents.GetValueOrDefault(row.eventId)?.pointIcon), row.costPoint,
            Runtime.shop.flashShopRecords, row.id, row.limitType, row.limitCount);

    void showEssenceGoods(EssenceGoods row)
    {
        // Up to two essences make the price; a missing first one is handled as id 0 and amount 0.
        var (first, second) = (row.essences.ElementAtOrDefault(0), row.essences.ElementAtOrDefault(1));
        show(row.name, row.type, row.param, row.count, ThingIcons.essence(first?.id ?? 0), first?.count ?? 0, Runtime.shop.essenceShopRecords, row.id,
            row.limitType, row.limitCount);
        currency2Obj.active = cost2Label.node.active = second?.id > 0;
        if (second?.id > 0) (currency2Image.sprite, cost2Label.text) = (ThingIcons.essence(second.id), $"{second.count}");
    }

    void showRmbGoods(PaymentGoods row)
    {
        var pack = DBC.paymentPacks.GetValueOrDefault(row.packId);
        // A missing pack is allowed for, with the market id as the name, but the payment row must
        // exist.
        nameLabel.text = pack?.name ?? DBC.payments[row.paymentId].marketId;
        if (pack != null && isDiamondPack(pack)) setDiamondPack(row.icon, getPackDiamond(pack));
        else setPack(row.icon);
        setWorth(row.multiplier);
        showBought(row);
        currencyObj.active = false;
        setRMPrice(DBC.payments[row.paymentId]);
        checkNew(row);
    }

    /// <summary>
    /// A pack counts as diamonds only if its first diamond entry has a count above 0 and the other
    /// entries are diamonds or empty; one item of another kind makes it a plain pack.
    /// </summary>
    static bool isDiamondPack(PaymentPack pack) =>
        getPackDiamond(pack) > 0 && Array.TrueForAll(pack.items, static item => item.type is PAYMENT_BUNDLE_ITEM_TYPE.PBIT_DIAMOND or PAYMENT_BUNDLE_ITEM_TYPE.PBIT_NONE);

    static int getPackDiamond(PaymentPack pack) => Array.Find(pack.items, static item => item.type == PAYMENT_BUNDLE_ITEM_TYPE.PBIT_DIAMOND)?.count ?? 0;
}
