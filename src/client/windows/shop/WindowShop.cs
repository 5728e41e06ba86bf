using commdef;
using dbc;
using runtime.common;
using runtime.shop;

/// <summary>The shops for what players earn. It only asks; the handler of the shops buys.</summary>
public sealed class WindowShop : WindowBase
{
    public enum TAB_INDEX { DIAMOND_SHOP, GLORY_SHOP, GUILD_SHOP, RTA_SHOP, EVENT_SHOP }

    [Part] AreaCurrency currencyArea;
    [Part] AreaTab tabs;
    [Part] ScrollView scrollView;
    [Part] DataListVirtual goodsList;

    PanelGoods goodsPanel;
    PanelTech techPanel;
    TAB_INDEX tab;

    static UIText texts => DBC.text;

    protected override void onAwake()
    {
        base.onAwake();
        goodsPanel = PanelBase.createModal<PanelGoods>("panel_goods", node);
        techPanel = PanelBase.createModal<PanelTech>("panel_tech", node);
        goodsPanel.canBuy();
        tabs.onChange = index => onTabSelect((TAB_INDEX)index);
        goodsList.onClick = index => onGoodsSelect(goodsList.datas![index]!);
    }

    protected override void onOpen()
    {
        currencyArea.update();
        sys.listen(ShopEvent.BUY_ITEM, onBuyItem);
        var shown = initParam switch
        {
            GuildGoods or TechTemplate { isGuild: true } => TAB_INDEX.GUILD_SHOP,
            GloryGoods or TechTemplate => TAB_INDEX.GLORY_SHOP,
            TAB_INDEX index => index,
            _ => TAB_INDEX.DIAMOND_SHOP
        };
        // Live duels have a counter of their own.
        tabs.hideIndexes(shown == TAB_INDEX.RTA_SHOP ? [0, 1, 2, 4] : [(int)TAB_INDEX.RTA_SHOP]);
        tabs.selectIndex = (int)shown;
        if (initParam != null) scrollTo(initParam);
    }

    void scrollTo(object row)
    {
        var cell = goodsList.getRect(row);
        float hidden = scrollView.content.size.Y - scrollView.view.size.Y;
        if (cell.w > 0 && hidden > 0) scrollView.position = new(0, 1 - Math.Clamp((-cell.y - scrollView.view.size.Y / 2) / hidden, 0, 1));
    }

    /// <summary>Only diamond goods take each other's place when they are sold out.</summary>
    public void refreshList()
    {
        if (tab == TAB_INDEX.DIAMOND_SHOP) fill(diamondGoods());
        else goodsList.validate();
    }

    void onTabSelect(TAB_INDEX selected)
    {
        tab = selected;
        scrollView.position = Vector2.One;
        var (first, second) = tab switch
        {
            TAB_INDEX.DIAMOND_SHOP => (CURRENCY_TYPE.GOLD, CURRENCY_TYPE.DIAMOND),
            TAB_INDEX.GLORY_SHOP => (CURRENCY_TYPE.GLORY_ARENA, CURRENCY_TYPE.NONE),
            TAB_INDEX.GUILD_SHOP => (CURRENCY_TYPE.GLORY_GUILD, CURRENCY_TYPE.NONE),
            TAB_INDEX.RTA_SHOP => (CURRENCY_TYPE.GLORY_RTA, CURRENCY_TYPE.NONE),
            _ => (CURRENCY_TYPE.LOOPEVENT_TOKEN, CURRENCY_TYPE.NONE)
        };
        currencyArea.setStyle(first, second, CURRENCY_TYPE.NONE, CURRENCY_TYPE.NONE);
        currencyArea.update();
        fill(tab switch
        {
            TAB_INDEX.DIAMOND_SHOP => diamondGoods(),
            TAB_INDEX.GLORY_SHOP => [.. sorted(DBC.gloryGoods.Values, GloryGoods.compare), .. sorted(DBC.gloryTeches.Values, TechTemplate.compare)],
            TAB_INDEX.GUILD_SHOP => [.. sorted(DBC.guildGoods.Values.Where(static row => row.requireOfficial <= official), GuildGoods.compare),
                .. sorted(DBC.guildTeches.Values, TechTemplate.compare)],
            TAB_INDEX.RTA_SHOP => sorted(DBC.rtaGoods.Values, RtaGoods.compare),
            _ => sorted(DBC.tokenGoods.Values, TokenGoods.compare)
        });
    }

    void fill(IReadOnlyList<object> goods)
    {
        goodsList.fill(goods);
    }

    static List<T> sorted<T>(IEnumerable<T> rows, Comparison<T> compare)
    {
        List<T> list = [.. rows];
        list.Sort(compare);
        return list;
    }

    static GUILD_OFFICIAL official => Runtime.guild is { inGuild: true } guild ? guild.getMember(Runtime.user.id)?.official ?? 0 : 0;

    /// <summary>Of goods that follow each other the first one is shown that is not sold out, or else the last.</summary>
    static List<DiamondGoods> diamondGoods()
    {
        var hidden = new HashSet<int>();
        foreach (var row in DBC.diamondGoods.Values)
            if (row.nextId > 0) hidden.Add(bought(Runtime.shop.diamondShopRecords, row.id) >= row.limitCount ? row.id : row.nextId);
        return sorted(DBC.diamondGoods.Values.Where(row => !hidden.Contains(row.id)), DiamondGoods.compare);
    }

    static int bought(Dictionary<int, ShopRecord> records, int id) => records.GetValueOrDefault(id)?.buyCount ?? 0;

    static bool isSoldOut(object goods)
    {
        var shop = Runtime.shop;
        var (count, most) = goods switch
        {
            GloryGoods row => (bought(shop.gloryShopRecords, row.id), row.limitCount),
            GuildGoods row => (bought(shop.guildShopRecords, row.id), row.limitCount),
            RtaGoods row => (bought(shop.rtaShopRecords, row.id), row.limitCount),
            DiamondGoods row => (bought(shop.diamondShopRecords, row.id), row.limitCount),
            TokenGoods row => (bought(shop.tokenShopRecords, row.id), row.limitCount),
            _ => (0, 0)
        };
        return most > 0 && count >= most;
    }

    /// <summary>What everybody knows needs no panel.</summary>
    void onGoodsSelect(object goods)
    {
        if (isSoldOut(goods)) View.prompt(texts.sold_out);
        else if (goods is TechTemplate tech)
        {
            techPanel.popup();
            techPanel.showTech(tech);
        }
        else if (goods is RtaGoods duel && (!Runtime.rtaInitialized || Runtime.rta.current.tier < duel.tierLimit))
            View.prompt(strutil.param(texts.tier_buy_limit, DBC.tiers.GetValueOrDefault(duel.tierLimit)?.name));
        else if (goods is DiamondGoods { type: DIAMONDSHOP_GOODS.DSG_ENERGY or DIAMONDSHOP_GOODS.DSG_INVITATION or DIAMONDSHOP_GOODS.DSG_GOLD }
            or TokenGoods { type: TOKENSHOP_GOODS.TSG_ENERGY or TOKENSHOP_GOODS.TSG_INVITATION or TOKENSHOP_GOODS.TSG_GOLD }) buyGoods(goods, true);
        else
        {
            goodsPanel.popup();
            goodsPanel.showGoods(goods);
        }
    }

    void onBuyItem(object goods) => buyGoods(goods, false);

    /// <param name="isAsked">Also those who want no questions are asked.</param>
    void buyGoods(object goods, bool isAsked)
    {
        // Another window may lie above this one and sell its own goods in the same way.
        if (nameOf(goods) is not { } name) return;
        if (priceOf(goods) is not { } price)
        {
            View.prompt(texts.cant_upgrade_anymore);
            return;
        }
        var (user, order) = (Runtime.user, new BuyData { onYes = Handler.make(doBuyGoods, goods) });
        var (purse, shortage) = (0, "");
        switch (goods)
        {
            case TokenGoods:
                order.token = price;
                (purse, shortage) = (user.token, UserEvent.INSUFFICIENT_TOKEN);
                break;
            case RtaGoods:
                order.rtapts = price;
                (purse, shortage) = (user.rtapoint, UserEvent.INSUFFICIENT_RTAPTS);
                break;
            case DiamondGoods:
                order.diamond = price;
                (purse, shortage) = (user.diamond, UserEvent.INSUFFICIENT_DIAMOND);
                break;
            case GuildGoods or TechTemplate { isGuild: true }:
                order.guildpoint = price;
                (purse, shortage) = (user.guildpoint, UserEvent.INSUFFICIENT_GPTS);
                break;
            case GloryGoods or TechTemplate:
                order.glory = price;
                (purse, shortage) = (user.glory, UserEvent.INSUFFICIENT_GLORY);
                break;
        }
        string question = goods switch
        {
            TechTemplate => texts.upgrade_with_n_currency,
            DiamondGoods { type: DIAMONDSHOP_GOODS.DSG_DOUBLE_EXP } => texts.purchase_and_use_with_n_currency,
            _ => texts.purchase_with_n_currency,
        };
        order.content = strutil.param(question, strutil.grouped(price), name);
        if (purse < price) sys.dispatch(shortage);
        else if (!isAsked && Setting.user.silentPopup) doBuyGoods(goods);
        else View.open(WINDOW_ID.BUY, order);
    }

    /// <summary>Null for what has reached its highest level.</summary>
    static int? priceOf(object goods) => goods switch
    {
        TokenGoods row => row.price,
        GuildGoods row => row.price,
        RtaGoods row => row.price,
        GloryGoods row => row.price,
        DiamondGoods row => row.price,
        TechTemplate { isGuild: true } tech => DBC.techLevelGuild[tech.effect].GetValueOrDefault(Runtime.tech.getGuildTechLevel(Runtime.user.id, tech.id) + 1)?.cost,
        TechTemplate tech => DBC.techLevelGlory[tech.effect].GetValueOrDefault(Runtime.tech.getTechLevel(Runtime.user.id, tech.id) + 1)?.cost,
        _ => null,
    };

    /// <summary>Null for what is sold elsewhere.</summary>
    static string? nameOf(object goods) => goods switch
    {
        TokenGoods row => row.name,
        GuildGoods row => named(row.name, row.count),
        RtaGoods row => named(row.name, row.count),
        GloryGoods row => named(row.name, row.count),
        DiamondGoods row => named(row.name, row.count),
        TechTemplate tech => tech.name,
        _ => null,
    };

    static string named(string name, int count) => $"{name} {strutil.x}{strutil.shorten(count, Setting.device.languageWestern)}";

    void doBuyGoods(object goods)
    {
        techPanel.hide();
        switch (goods)
        {
            case GloryGoods row: sys.dispatch(ShopEvent.BUY_GLORY_GOODS, row.id); break;
            case RtaGoods row: sys.dispatch(ShopEvent.BUY_RTA_GOODS, row.id); break;
            case DiamondGoods row: sys.dispatch(ShopEvent.BUY_DIAMOND_GOODS, row.id); break;
            case GuildGoods row: sys.dispatch(GuildEvent.BUY_GOODS, row.id); break;
            case TokenGoods row: sys.dispatch(ShopEvent.BUY_TOKEN_GOODS, row.id); break;
            case TechTemplate tech: sys.dispatch(tech.isGuild ? GuildEvent.BUY_TECH : ShopEvent.BUY_GLORY_TECH, tech.id); break;
        }
    }
}
