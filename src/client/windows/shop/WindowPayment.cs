using commdef;
using dbc;
using runtime.common;
using runtime.payment;

/// <summary>What is sold for real money. Vouchers pay first; everything else goes on at the checkout.</summary>
public sealed class WindowPayment : WindowBase
{
    public enum TAB_INDEX { LIMITED, EFFICIENT, BATTLEPASS, SUBSCRIBE, GEM, GIFT }

    const int alertSize = 24;

    [Part] AreaCurrency currencyArea;
    [Part] AreaTab tabs;
    [Part] ScrollView mainScroll, normalScroll, battlepassScroll, subscribeScroll, giftScroll;
    [Part] DataListVirtual mainList, normalList, battlepassList, subscribeList, giftList;
    [Part] Text tipLabel;

    PanelPack packPanel;
    TAB_INDEX tab;

    protected override void onAwake()
    {
        base.onAwake();
        packPanel = PanelBase.createModal<PanelPack>("panel_pack", node);
        tabs.onChange = onTabSelect;
        foreach (var list in (DataListVirtual[])[mainList, normalList, battlepassList, subscribeList])
            list.onClick = index => onGoodsSelect((PaymentGoods)list.datas![index]!);
    }

    protected override void onOpen()
    {
        sys.listen(ShopEvent.BUY_ITEM, buyGoods);
        sys.listen(ShopEvent.BUY_PARAMED_ITEM, buyGoodsWithParam);
        sys.listen(PaymentEvent.NEW_GOODS_VIEWED, refreshHint);
        tabs.selectIndex = (int)TAB_INDEX.LIMITED;
        refreshCurrency();
    }

    protected override void afterOpen() => refreshHint();

    public void refreshCurrency()
    {
        if (Runtime.payment.vouchers.Count > 0) currencyArea.setStyle(CURRENCY_TYPE.VOUCHER, CURRENCY_TYPE.GOLD, CURRENCY_TYPE.DIAMOND, CURRENCY_TYPE.NONE);
        else currencyArea.setStyle(CURRENCY_TYPE.GOLD, CURRENCY_TYPE.DIAMOND, CURRENCY_TYPE.NONE, CURRENCY_TYPE.NONE);
        currencyArea.update();
    }

    public void refreshHint()
    {
        hint(TAB_INDEX.LIMITED, Runtime.payment.newGoodsCount(PAYMENT_ITEM_TYPE.PIT_LIMITED));
        hint(TAB_INDEX.EFFICIENT, Runtime.payment.newGoodsCount(PAYMENT_ITEM_TYPE.PIT_EFFICIENT));
        hint(TAB_INDEX.SUBSCRIBE, Runtime.payment.newGoodsCount(PAYMENT_ITEM_TYPE.PIT_SUBSCRIBE));
        hint(TAB_INDEX.GEM, Runtime.payment.newGoodsCount(PAYMENT_ITEM_TYPE.PIT_DIAMOND));
        hint(TAB_INDEX.GIFT, Runtime.payment.hasTodayGift() ? 1 : 0);
    }

    void hint(TAB_INDEX which, int count) => tabs.setHint((int)which, count);

    void onTabSelect(int index)
    {
        tab = (TAB_INDEX)index;
        refreshList();
        // A card that runs is where it was.
        if (tab != TAB_INDEX.SUBSCRIBE) scroll.position = Vector2.One;
    }

    ScrollView scroll => tab switch
    {
        TAB_INDEX.BATTLEPASS => battlepassScroll,
        TAB_INDEX.SUBSCRIBE => subscribeScroll,
        TAB_INDEX.GEM => normalScroll,
        TAB_INDEX.GIFT => giftScroll,
        _ => mainScroll
    };

    public void refreshList()
    {
        foreach (var each in (ScrollView[])[mainScroll, normalScroll, battlepassScroll, subscribeScroll, giftScroll]) each.node.active = each == scroll;
        switch (tab)
        {
            case TAB_INDEX.LIMITED: fill(mainList, limited()); break;
            case TAB_INDEX.EFFICIENT: fill(mainList, listed(PAYMENT_ITEM_TYPE.PIT_EFFICIENT)); break;
            case TAB_INDEX.BATTLEPASS: fill(battlepassList, sorted(DBC.paymentChallengeGoods.Values)); break;
            case TAB_INDEX.SUBSCRIBE: fill(subscribeList, listed(PAYMENT_ITEM_TYPE.PIT_SUBSCRIBE)); break;
            case TAB_INDEX.GEM: fill(normalList, listed(PAYMENT_ITEM_TYPE.PIT_DIAMOND)); break;
            case TAB_INDEX.GIFT: fill(giftList, [.. Runtime.payment.giftQuests.Values]); break;
        }
        tipLabel.text = tab == TAB_INDEX.GIFT ? DBC.text.payment_gift_desc : DBC.text.purchase_hint;
    }

    static void fill(DataListVirtual list, IReadOnlyList<object> rows)
    {
        list.fill(rows);
    }

    static List<PaymentGoods> sorted(IEnumerable<PaymentGoods> rows)
    {
        List<PaymentGoods> list = [.. rows];
        list.Sort(PaymentGoods.compare);
        return list;
    }

    static List<PaymentGoods> listed(PAYMENT_ITEM_TYPE category) => sorted(DBC.paymentGoods.Values.Where(row => row.category == category && row.showNum != 0));

    /// <summary>Beginners are offered one pack after another, the newest of each kind.</summary>
    static List<PaymentGoods> limited()
    {
        var beginner = DBC.beginnerGoods.Values.Where(static row => !Runtime.payment.beginnersBoughtIds.Contains(row.id) && row.needLevel <= Runtime.user.level)
            .GroupBy(static row => row.tier).Select(static tier => tier.MaxBy(static row => row.id)!).MinBy(static row => row.tier);
        IEnumerable<PaymentGoods> first = beginner == null ? [] : [beginner];
        return [.. sorted(first.Concat(listed(PAYMENT_ITEM_TYPE.PIT_LIMITED))),
            .. Runtime.payment.progressPacks.Values.Where(static pack => pack is { achieved: true, bought: false }).Select(static pack => pack.template)];
    }

    static bool isSoldOut(PaymentGoods goods) => goods switch
    {
        PaymentChallengeGoods row => Runtime.quest?.getBattlepass(row.battlepassId)?.paymentActive == true,
        ProgressGoods row => Runtime.payment.progressPacks.GetValueOrDefault(row.condition)?.bought == true,
        BeginnerGoods => Runtime.payment.beginnersBoughtIds.Contains(goods.id),
        _ => goods.limitType != PAYSHOP_LIMIT.PSL_NONE && Runtime.payment.shopRecords.GetValueOrDefault(goods.id)?.buyCount >= goods.limitCount
    };

    void onGoodsSelect(PaymentGoods goods)
    {
        if (isSoldOut(goods)) View.prompt(DBC.text.sold_out);
        else if (goods.packId == 0 || goods.category == PAYMENT_ITEM_TYPE.PIT_DIAMOND) buyGoods(goods);
        else
        {
            packPanel.popup();
            if (goods is PaymentChallengeGoods pass) packPanel.showBattlepass(pass);
            else if (goods.category == PAYMENT_ITEM_TYPE.PIT_SUBSCRIBE) packPanel.showMonthcard(goods);
            else packPanel.showPack(goods);
        }
    }

    public void buyGoods(object goods) => buyGoodsWithParam(goods, 0);

    /// <param name="param">The kind of runes that the player has chosen; else 0.</param>
    public void buyGoodsWithParam(object chosen, int param)
    {
        if (chosen is not PaymentGoods goods) return;
        var payment = DBC.payments[goods.paymentId];
        var price = DBC.prices[payment.priceId];
        if (getAddictionLimit(price) is { } limit) View.open(WINDOW_ID.ALERT, new AlertData { content = limit.message, fontSize = alertSize });
        else if (Runtime.payment.getVoucherCount(price.id) < 1)
        {
            packPanel.hide();
            View.open(WINDOW_ID.CHECKOUT, new PaymentBuyOrder { goods = goods, param = param });
        }
        else
            View.open(WINDOW_ID.CONFIRM, new ConfirmData
            {
                content = strutil.param(DBC.text.voucher_redeem_confirm, price.getFacevalue(), PaymentHelper.getName(payment)),
                onYes = Handler.make(redeem, payment.id, param)
            });
    }

    void redeem(int paymentId, int param)
    {
        packPanel.hide();
        sys.dispatch(PaymentEvent.REDEEM, paymentId, param);
    }

    /// <summary>For testers: the server gives it without a payment.</summary>
    public static void doTestBuy(int paymentId, int param) => sys.dispatch(AddictionEvent.TEST_BUY, paymentId, param);

    /// <summary>What stands against it for somebody of the player's age; null if nothing does.</summary>
    static ChildCostLimit? getAddictionLimit(PriceTemplate price)
    {
        if (Runtime.addiction is not { info: { } person } spent) return null;
        int age = timeutil.getAge(Runtime.time.utc, person.cardNum);
        var limit = Array.Find(DBC.childCostLimits, row => row.ageLower <= age && age < row.ageUpper);
        return limit != null && (price.rmbPrice > limit.rmbOnce || spent.monthCost + price.rmbPrice > limit.rmbMonth) ? limit : null;
    }
}
