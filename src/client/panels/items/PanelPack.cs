/*
 * Shows the contents and price of a pack and sends the order. Each show method runs begin, which
 * remembers the goods and finds the pack, then fill for the texts and the two lists, then finish
 * for the price and the choice of a school. onPay works from what these left behind: the
 * remembered goods, needParam and the selected entry of schoolList. A later show method replaces
 * the goods of the one before.
 */
using commdef;
using dbc;
using runtime.rune;
using runtime.user;

/// <summary>
/// What is in a pack, before somebody pays for it. Of runes and stones the buyer chooses the school; cards also tell what comes every
/// day, and passes what they add to each challenge.
/// </summary>
public sealed class PanelPack : PanelBase
{
    [Part] Text titleLabel, descLabel, desc2Label, selectLabel, almightyLabel;
    [Part] DataListVirtual itemList, item2List, schoolList;
    [Part] Animator schoolAnim;
    [Part] Box schoolGroup;
    [Part] ScrollView moreScroll;
    [Part] Button payBtn, redeemBtn, infoBtn;

    /// <summary>
    /// True while a school must be chosen before paying; checkAlmighty sets it and onPay obeys it.
    /// </summary>
    bool needParam;
    /// <summary>
    /// begin writes this and the next field together: after it one of them is null, and before the
    /// first call both are, so that onPay does nothing.
    /// </summary>
    PaymentGoods? _paymentGoods;
    PaymentChallengeGoods? _challangeGoods;

    static UIText texts => DBC.text;

    protected override void onAwake()
    {
        base.onAwake();
        // One handler serves both, as setPrice leaves just one of the buttons visible.
        payBtn.onClick = redeemBtn.onClick = onPay;
        itemList.onClick = index => explain(itemList.datas![index]);
        item2List.onClick = index => explain(item2List.datas![index]);
        schoolList.onSelect = onSchoolClick;
    }

    static void explain(object? thing)
    {
        // A monster reward hands over only its param1; other things go to the help window whole.
        if (thing is ChallengeReward { type: CHALLENGE_REWARD.CHLGR_MONSTER } reward) View.open(WINDOW_ID.MONSTER_BRIEF, reward.param1);
        else View.open(WINDOW_ID.ITEMHELP, thing);
    }

    public void showPack(PaymentGoods goods)
    {
        var pack = begin(goods, null);
        string description = string.IsNullOrEmpty(pack.description) ? texts.payment_pack_desc : pack.description;
        // The null says that there is no second part, and fill then hides its heading and its
        // scroll view.
        fill(pack.name, description, pack.items, null, []);
        finish(goods, pack);
    }

    public void showMonthcard(PaymentGoods goods)
    {
        var pack = begin(goods, null);
        // The pack must hold a subscription, as a null from FindLast would throw here. Of several,
        // the last one decides the card.
        var card = DBC.subscribes[Array.FindLast(pack.items, static item => item.type == PAYMENT_BUNDLE_ITEM_TYPE.PBIT_SUBSCRIBE)!.param];
        // The card's rate is no item of the pack, so one is made for it and put at the end: a
        // subscription and two other things give three entries.
        object[] others = [.. pack.items.Where(static item => item.type != PAYMENT_BUNDLE_ITEM_TYPE.PBIT_SUBSCRIBE),
            new UserItem { type = USER_ITEM_TYPE.MF_UP, percent = card.mfRateUp }];
        // The first list takes what the card itself gives, without the empty SI_NONE entries, and
        // the second the rest of the pack.
        fill(pack.name, texts.month_card_daily_desc, [.. card.items.Where(static item => item.type != SUBSCRIBE_ITEM.SI_NONE)], texts.pack_reward_desc, others);
        finish(goods, pack);
    }

    public void showBattlepass(PaymentChallengeGoods goods)
    {
        var pack = begin(null, goods);
        var pass = DBC.battlepasses[goods.battlepassId];
        fill(texts.battlepass_pack, texts.pack_reward_desc, pack.items, strutil.param(texts.challenge_additional_desc, pass.name), [.. collect(pass)]);
        finish(goods, pack);
    }

    PaymentPack begin(PaymentGoods? goods, PaymentChallengeGoods? pass)
    {
        (_paymentGoods, _challangeGoods) = (goods, pass);
        // One of the two must be given, since the pack id is read from whichever isn't null.
        return DBC.paymentPacks[(goods ?? pass)!.packId];
    }

    void fill(string title, string description, IReadOnlyList<object?> things, string? description2, IReadOnlyList<object?> things2)
    {
        titleLabel.text = title;
        descLabel.text = strutil.format(description);
        desc2Label.text = strutil.format(description2 ?? "");
        itemList.fill(things);
        desc2Label.node.active = moreScroll.node.active = description2 != null;
        item2List.fill(things2);
    }

    /// <summary>All that the challenges of a pass add, the same things together.</summary>
    static List<ChallengeReward> collect(BattlepassTemplate pass)
    {
        var all = new List<ChallengeReward>();
        foreach (int id in pass.challenges.Values.SelectMany(static group => group))
        {
            var reward = DBC.challenges[id].rewardBattlepass;
            // Equal type, param1 and param2 mean the same thing: 10 and 20 of it become one entry
            // of 30. The entries are new objects because count is added to; with the table's own
            // ones the sums would end up in DBC.challenges and grow at each showing.
            if (all.Find(known => (known.type, known.param1, known.param2) == (reward.type, reward.param1, reward.param2)) is { } same) same.count += reward.count;
            else all.Add(new() { type = reward.type, param1 = reward.param1, param2 = reward.param2, count = reward.count });
        }
        all.Sort(ChallengeReward.compare);
        return all;
    }

    /// <summary>
    /// begin must have run for these goods, because checkAlmighty reads _paymentGoods.
    /// </summary>
    void finish(PaymentGoods goods, PaymentPack pack)
    {
        setPrice(goods.paymentId);
        checkAlmighty(pack);
    }

    /// <summary>A voucher pays before money does.</summary>
    void setPrice(int paymentId)
    {
        var payment = DBC.payments[paymentId];
        // Vouchers are counted by price id, so a single one for this price is enough to switch to
        // redeeming.
        bool hasVoucher = Runtime.payment.getVoucherCount(payment.priceId) > 0;
        (payBtn.node.active, redeemBtn.node.active) = (!hasVoucher, hasVoucher);
        string price = PaymentHelper.getPrice(payment);
        (payBtn.label, redeemBtn.label) = (strutil.param(texts.price_and_deed, price, texts.buy), strutil.param(texts.price_and_deed, price, texts.redeem));
    }

    void checkAlmighty(PaymentPack pack)
    {
        // A battlepass leaves _paymentGoods null and so gets kind 0: it asks for no school,
        // whatever the itemType of its pack.
        var kind = _paymentGoods == null ? 0 : (PAYMENT_BUNDLE_ITEM_TYPE)pack.itemType;
        needParam = schoolGroup.active = kind != 0;
        if (!needParam) return;
        bool isRune = kind == PAYMENT_BUNDLE_ITEM_TYPE.PBIT_RUNE;
        // Runes fall through to STONE_NONE like any kind outside these four; isRune tells them
        // apart below.
        var stone = kind switch
        {
            PAYMENT_BUNDLE_ITEM_TYPE.PBIT_REFORGER => STONE_TYPE.STONE_REFORGER,
            PAYMENT_BUNDLE_ITEM_TYPE.PBIT_RESETER => STONE_TYPE.STONE_RESETER,
            PAYMENT_BUNDLE_ITEM_TYPE.PBIT_CONVERTER => STONE_TYPE.STONE_CONVERTER,
            PAYMENT_BUNDLE_ITEM_TYPE.PBIT_AMPLIFIER => STONE_TYPE.STONE_AMPLIFIER,
            _ => STONE_TYPE.STONE_NONE
        };
        selectLabel.text = texts.select_school_first;
        almightyLabel.text = isRune ? texts.almighty_rune_desc : stone != 0 ? texts.almighty_stone_desc : texts.school_inscription_desc;
        infoBtn.node.active = isRune || stone != 0;
        infoBtn.tooltip = new() { text = isRune ? texts.almighty_rune_match_rule : texts.almighty_stone_match_rune, position = TOOLTIP_POSITION.BOTTOM };
        // One entry for each school, holding the almighty rune type that onPay sends along with
        // the goods.
        schoolList.fill([.. DBC.runeSchools.Values.Select(school => new AlmightyItem { isRune = isRune, stoneType = stone, runeType = school.typeAlmighty })]);
        // Nothing is chosen beforehand: ElementAtOrDefault gives null for -1, so onPay refuses
        // until the buyer picks a school.
        schoolList.selectedIndex = -1;
    }

    void onSchoolClick(int index)
    {
        if (schoolList.datas?.ElementAtOrDefault(index) is not AlmightyItem choice) return;
        // The entry holds only the almighty rune type, so the school is looked up from it. Its
        // name and its runes then replace the general text that checkAlmighty wrote.
        var school = DBC.runeSchools[DBC.getRuneSchool(choice.runeType)];
        almightyLabel.text = strutil.param(texts.select_almighty_tips, DBC.getDefname(DEFNAMES.SCHOOL_TYPE, school.school),
            string.Concat(school.types.Select(static type => $"[{DBC.runes[type].name}] ")));
    }

    void onPay()
    {
        // The two goods fields are tested before needParam, so a battlepass is ordered without a
        // look at the school list.
        if (_challangeGoods != null) sys.dispatch(ShopEvent.BUY_ITEM, (object)_challangeGoods);
        else if (_paymentGoods == null) return;
        else if (!needParam) sys.dispatch(ShopEvent.BUY_ITEM, (object)_paymentGoods);
        else if (schoolList.datas?.ElementAtOrDefault(schoolList.selectedIndex) is AlmightyItem choice)
            sys.dispatch(ShopEvent.BUY_PARAMED_ITEM, (object)_paymentGoods, choice.runeType);
        else
        {
            // Without a valid choice no order is sent; the shake points the buyer to the schools.
            schoolAnim.trigger(Trigger.Shake);
            View.prompt(texts.select_school_first);
        }
    }
}
