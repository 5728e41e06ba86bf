/*
 * Draws a card from a payment pack, with pictures for its daily items and other contents, and
 * either its price or the time left. refresh stops the old timer, fills the slots, and uses the
 * card id that fill returns to look for a running countdown. If there is one, the card is marked
 * sold out, and updateTime keeps scheduling itself until reset cancels it.
 */
using commdef;
using dbc;

/// <summary>A card that brings something every day. While one runs there is no price but the time that it still lasts.</summary>
public sealed class GoodsMonthcardRenderer : SaleItem
{
    const int patience = 300;
    const double hurry = 0.2;

    [Part] Image backgroundImage;
    [Part] Image[] itemImages;
    [Part] Text mainItemLabel, durationLabel, remainLabel;

    Countdown? remainTime;
    double interval;

    /// <summary>
    /// A max of 0 or less means no limit.
    /// </summary>
    public void setRemainCount(int bought, int max) => setSoldout(max > 0 && bought >= max);

    public override void refresh()
    {
        // Comes before the check of the data, so that a cell given something else stops counting
        // for its former card.
        reset();
        setSoldout(false);
        if (data is not PaymentGoods goods) return;
        setWorth(goods.multiplier);
        var pack = DBC.paymentPacks[goods.packId];
        nameLabel.text = pack.name;
        int card = fill(pack.items);
        remainTime = Runtime.payment.subscribeDict.GetValueOrDefault(card);
        setSoldout(remainTime != null);
        // With more than a day left, rare updates are enough; otherwise, and with no countdown at
        // all, the short delay is taken.
        interval = remainTime?.remainSecond > timeutil.DAY_SECOND ? patience : hurry;
        updateTime();
        setRMPrice(DBC.payments[goods.paymentId]);
        checkNew(goods);
    }

    /// <returns>Which card it is.</returns>
    int fill(PaymentPackItem[] items)
    {
        int slot = 0, card = 0;
        foreach (var image in itemImages) image.node.active = false;
        foreach (var item in items)
        {
            if (item.type == PAYMENT_BUNDLE_ITEM_TYPE.PBIT_NONE) continue;
            if (item.type != PAYMENT_BUNDLE_ITEM_TYPE.PBIT_SUBSCRIBE)
            {
                setItem(item, slot);
                continue;
            }
            card = item.param;
            var row = DBC.subscribes[card];
            backgroundImage.sprite = ResourceManager.loadAlone(row.bg);
            durationLabel.text = strutil.param(texts.monthcard_buy_limit, row.durationDays);
            // Each daily thing moves the slot on, so after two of them an item of the pack goes to
            // slot 2.
            foreach (var share in row.items)
                if (share.type != SUBSCRIBE_ITEM.SI_NONE) setItem(share, slot++);
        }
        return card;
    }

    void setItem(SubscribeItem item, int slot)
    {
        // Only the daily thing in slot 0 has its amount written out; the others are pictures
        // alone.
        if (slot == 0) mainItemLabel.text = strutil.param(texts.n_count_everyday, item.count);
        show(slot, item.type switch
        {
            SUBSCRIBE_ITEM.SI_GOLD => Config.sprite.iconGoldFew,
            SUBSCRIBE_ITEM.SI_DIAMOND => Config.sprite.iconDiamondFew,
            _ => ThingIcons.of(client.data.GoodsWord.of(item.type), item.param)
        });
    }

    void setItem(PaymentPackItem item, int slot) => show(slot, item.type switch
    {
        PAYMENT_BUNDLE_ITEM_TYPE.PBIT_GOLD => Config.sprite.iconGoldMany,
        PAYMENT_BUNDLE_ITEM_TYPE.PBIT_DIAMOND => Config.sprite.iconDiamondMany,
        PAYMENT_BUNDLE_ITEM_TYPE.PBIT_RAINBOWMON3 or PAYMENT_BUNDLE_ITEM_TYPE.PBIT_RAINBOWMON4 => Config.sprite.iconRainbowmon,
        _ => ThingIcons.of(client.data.GoodsWord.of(item.type), item.param)
    });

    void show(int slot, Sprite? picture)
    {
        // Things without a picture or beyond the last image are left out, though the slot counter
        // in fill still moves past them.
        if (picture == null || slot < 0 || slot >= itemImages.Length) return;
        itemImages[slot].node.active = true;
        itemImages[slot].sprite = picture;
    }

    void updateTime()
    {
        if (remainTime == null) return;
        remainLabel.text = strutil.param(texts.n_time_left, timeutil.D_H_M(remainTime.remainSecond));
        later(interval, updateTime);
    }

    public override void reset()
    {
        cancel(updateTime);
        remainTime = null;
    }
}
