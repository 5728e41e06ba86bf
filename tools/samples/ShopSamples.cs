/*
 * Shows the shops, the payment pages, the mail and the gifts for a player who has used some of
 * them. prepare gives Runtime new records before each view, so that a view can change or clear
 * them without touching the next. The public methods then open a window, alone or through turn,
 * which also selects a tab, or touch, which goes on to click a row.
 */
using commdef;
using runtime.payment;

namespace samples;

/// <summary>Everything that is sold or given away, for somebody who has bought some of it.</summary>
sealed class ShopSamples : Samples
{
    protected internal override void prepare()
    {
        // About 10.4 days ahead, in seconds. Within this method the name hides the inherited
        // later.
        long later = Runtime.time.utc + 900000;
        (Runtime.shop, Runtime.payment, Runtime.welfare, Runtime.mail, Runtime.reward, Runtime.summon) = (new(), new(), new(), new(), new(), new());
        (Runtime.user.glory, Runtime.user.guildpoint, Runtime.user.token, Runtime.user.rtapoint) = (2460, 3120, 85, 640);
        Runtime.tech.add(Runtime.user.id, [pb_common.Tech.CreateBuilder().SetId(2).SetLevel(3).Build()], []);
        // Pairs of id and count: good 1 was bought twice, 5 five times and 7 once.
        buy(Runtime.shop.diamondShopRecords, (1, 2), (5, 5), (7, 1));
        buy(Runtime.shop.gloryShopRecords, (2, 2));
        foreach (var (id, count) in ((int, int)[])[(4, 1), (5, 1)])
            Runtime.payment.shopRecords[id] = new(pb_payment.BuyRecord.CreateBuilder().SetId(id).SetBuyCount(count).Build());
        foreach (var row in DBC.progressGoods.Values) Runtime.payment.progressPacks[row.condition] = new(row);
        // Day 3 is the running one, with a value of 60; days before it are past, later ones are
        // untouched.
        foreach (var row in DBC.paymentPointRewards.Values)
            Runtime.payment.giftQuests[row.day] = new(row) { active = row.day == 3, outdate = row.day < 3, curValue = row.day == 3 ? 60 : 0 };
        foreach (var row in DBC.welfares.Values) Runtime.welfare.items[row.id] = new(row) { isGetted = row.id % 3 == 0 };
        foreach (int book in DBC.checkins.Keys) Runtime.reward.checkins[book] = new(pb_reward.Checkin.CreateBuilder().SetId(book).SetDay(3).SetEndUtc(later).Build());
        Config.server = new() { region = "local" };

        static void buy(Dictionary<int, runtime.shop.ShopRecord> records, params (int id, int count)[] bought)
        {
            foreach (var (id, count) in bought) records[id] = new(pb_shop.BuyRecord.CreateBuilder().SetId(id).SetBuyCount(count).Build());
        }
    }

    public void shop() => open(WINDOW_ID.SHOP);
    public void shopGlory() => open(WINDOW_ID.SHOP, WindowShop.TAB_INDEX.GLORY_SHOP);
    public void shopGuild() => open(WINDOW_ID.SHOP, WindowShop.TAB_INDEX.GUILD_SHOP);

    /// <summary>
    /// prepare makes no records for duels, so they are made here before the shop opens on that tab.
    /// </summary>
    public void shopDuels()
    {
        (Runtime.rta, Runtime.rtawatch, Runtime.rtalobby) = (new(), new(), new());
        Runtime.rta.current.tier = TIER.TIER_SILVER2;
        open(WINDOW_ID.SHOP, WindowShop.TAB_INDEX.RTA_SHOP);
    }

    public void shopGoods() => touch(WINDOW_ID.SHOP, "goodsList", 6);

    public void shopTech()
    {
        open(WINDOW_ID.SHOP, WindowShop.TAB_INDEX.GLORY_SHOP);
        // The rows after the glory goods are reached by counting past them: with 10 goods, row 11
        // is clicked.
        later(0.4, static () => part<DataListVirtual>(WINDOW_ID.SHOP, "goodsList").onClick!(DBC.gloryGoods.Count + 1));
    }

    /// <summary>
    /// The waits are nested because the row can be clicked only after its tab is chosen: the tab
    /// after 0.4 seconds, the row after 0.6. later lowers the count and runs its step in one call,
    /// so the inner wait is counted before a frame can see zero.
    /// </summary>
    static void touch(WINDOW_ID window, string list, int row, int tab = 0)
    {
        open(window);
        later(0.4, () =>
        {
            select(window, tab);
            later(0.2, () => part<DataListVirtual>(window, list).onClick!(row));
        });
    }

    static void turn(WINDOW_ID window, int tab)
    {
        open(window);
        later(0.4, () => select(window, tab));
    }

    public void payment() => open(WINDOW_ID.PAYMENT);
    public void paymentPasses() => turn(WINDOW_ID.PAYMENT, 2);
    public void paymentCards() => turn(WINDOW_ID.PAYMENT, 3);
    public void paymentGems() => turn(WINDOW_ID.PAYMENT, 4);
    public void paymentGifts() => turn(WINDOW_ID.PAYMENT, 5);

    public void paymentPack()
    {
        // Drops the purchases from prepare, so that nothing in the list counts as bought.
        Runtime.payment.shopRecords.Clear();
        touch(WINDOW_ID.PAYMENT, "mainList", 2);
    }

    public void paymentCard() => touch(WINDOW_ID.PAYMENT, "subscribeList", 0, 3);
    public void paymentPass() => touch(WINDOW_ID.PAYMENT, "battlepassList", 0, 2);

    public void checkout()
    {
        open(WINDOW_ID.PAYMENT);
        later(0.4, static () => open(WINDOW_ID.CHECKOUT, new PaymentBuyOrder { goods = DBC.paymentGoods[4] }));
    }

    public void qrcode()
    {
        open(WINDOW_ID.PAYMENT);
        later(0.4, static () => open(WINDOW_ID.QRCODE, new CodeMatrix("http://127.0.0.1:8077/till?order=0123456789abcdef0123456789abcdef", 1024)));
    }

    public void mail()
    {
        // The first number is the mail's id and that of its text, so each may be used once; a
        // second would replace the first.
        write(5, 14, isNew: true, (MAIL_ITEM_TYPE.MI_SCROLL, 2, 2), (MAIL_ITEM_TYPE.MI_GOLD, 0, 50000), (MAIL_ITEM_TYPE.MI_BATTERY, 0, 3));
        write(4, 29, isNew: true, (MAIL_ITEM_TYPE.MI_DIAMOND, 0, 10));
        write(2, 6, isNew: false, (MAIL_ITEM_TYPE.MI_MONSTER, 103, 1));
        write(7, 25, isNew: false);
        write(1, 0.03, isNew: false, (MAIL_ITEM_TYPE.MI_INVITATION, 0, 5));
        Runtime.loot.boxes.Add(new(9));
        open(WINDOW_ID.MAIL);

        static void write(int text, double days, bool isNew, params (MAIL_ITEM_TYPE type, int param, int count)[] things)
        {
            // param goes into both the scroll and the monster field, and the type tells which
            // counts: 103 is a monster for MI_MONSTER, 2 a scroll for MI_SCROLL.
            var mail = pb_mail.MailData.CreateBuilder().SetMailId(text).SetDescId(text).SetExpireUtc(Runtime.time.utc + (long)(days * 86400))
                .AddRangeItem(things.Select(static thing => pb_mail.MailItem.CreateBuilder().SetType(thing.type).SetCount(thing.count).SetScrollId(thing.param)
                    .SetMonsterTemplate(thing.param).Build()));
            Runtime.mail.letters[text] = new(mail.Build()) { isNew = isNew };
        }
    }

    public void mailEmpty() => open(WINDOW_ID.MAIL);

    public void welfare() => open(WINDOW_ID.WELFARE);
    public void welfareMore() => turn(WINDOW_ID.WELFARE, 3);
    public void welfareGift() => touch(WINDOW_ID.WELFARE, "itemList", 1, 2);

    /// <summary>All gifts of a page were taken at once.</summary>
    public void welfareAll()
    {
        Templates.copy(Templates.find("canvas/main")!);
        welfare();
        // The makers show themselves first.
        later(7, static () =>
        {
            // All six notices go out in the same frame, or fewer if the table has fewer gifts.
            foreach (var gift in Runtime.welfare!.items.Values.Take(6)) sys.dispatch(GetItemNotification.WELFARE, gift);
        });
    }
}
