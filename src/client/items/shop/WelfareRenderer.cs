/*
 * Fills one row of the list of free gifts from the object in data. A WelfareItem is drawn from its
 * template, while a WelfareMiscItem is sorted by its type, some types only when their id is known
 * in DBC. Each of these paths ends in fill, which sets the five parts together, so a new kind of
 * gift needs only a name, a picture, an amount, a word for the button and the gotten mark. Data
 * that matches no path leaves the row as it was.
 */
using client.data;
using commdef;
using dbc;
using runtime.welfare;

/// <summary>A gift that costs nothing: one of a period, or what the game has to give away besides.</summary>
public sealed class WelfareRenderer : ListItem
{
    [Part] Image itemIcon;
    [Part] Text nameLabel, valueLabel, priceLabel;
    [Part] Node gettedObj;

    static UIText texts => DBC.text;
    static SpriteConfig pictures => Config.sprite;

    public override void refresh()
    {
        // The two kinds of data have no case in common. When a lookup in a case guard fails, no
        // other case takes over and fill isn't called.
        if (data is WelfareItem welfare) draw(welfare);
        else if (data is WelfareMiscItem misc)
            switch (misc.type)
            {
                case WELFARE_MISC_TYPE.COUPON: fill(texts.coupon_item, pictures.iconCoupon, "", texts.coupon, false); break;
                case WELFARE_MISC_TYPE.ACCOUNT_LINK: drawLink(); break;
                case WELFARE_MISC_TYPE.URL_REWARD when DBC.urlRewards.TryGetValue(misc.param, out var page): draw(page); break;
                case WELFARE_MISC_TYPE.PUNCHIN: fill(texts.monthly_checkin, pictures.iconCheckin, "", texts.check, true); break;
                case WELFARE_MISC_TYPE.CHECKIN when DBC.checkins.TryGetValue(misc.param, out var book):
                    // A book without a record gives null, which counts as nothing waiting. The
                    // button then says check and the gotten mark is on; with a reward waiting it
                    // says collect and the mark is off.
                    bool waits = Runtime.reward.getCheckin(book.id)?.hasUnclaimed() == true;
                    fill(book.name, Atlas.getSprite(book.icon), "", waits ? texts.collect : texts.check, !waits);
                    break;
            }
    }

    /// <summary>
    /// A null name becomes an empty label, so callers may pass the result of a failed lookup. The
    /// icon is handed on even when it is null.
    /// </summary>
    void fill(string? name, Sprite? icon, string value, string price, bool isGotten)
    {
        nameLabel.text = name ?? "";
        itemIcon.sprite = icon;
        valueLabel.text = value;
        priceLabel.text = price;
        gettedObj.active = isGotten;
    }

    static string times(int count) => "x" + shorten(count);
    static string shorten(int count) => strutil.shorten(count, Setting.device.languageWestern);

    void draw(WelfareItem item)
    {
        var (type, param, count) = (item.template.rewardType, item.template.rewardParam, item.template.rewardCount);
        // The same word serves twice: it gives the star of the monster gifts, and with param it
        // finds the picture of scrolls and their pieces.
        string word = GoodsWord.of(type);
        int star = GoodsWord.starOf(word);
        // Each type picks its name and picture as a pair. The last case gives back what the row
        // shows already, so a type that isn't listed changes neither of them.
        var (name, icon) = type switch
        {
            WELFARE_ITEM_TYPE.WIT_BATTERY => (texts.battery, pictures.iconBattery),
            WELFARE_ITEM_TYPE.WIT_INVITATION => (texts.invitation, pictures.iconInvitation),
            WELFARE_ITEM_TYPE.WIT_DOUBLE_EXP_CARD => (texts.exp_booster, pictures.iconExpCard),
            WELFARE_ITEM_TYPE.WIT_FREE_UNEQUIP_CARD => (texts.free_unequip, pictures.iconUnequipCard),
            WELFARE_ITEM_TYPE.WIT_GOLD => (texts.gold, pictures.iconGoldMany),
            WELFARE_ITEM_TYPE.WIT_DIAMOND => (texts.diamond, pictures.iconDiamondMany),
            WELFARE_ITEM_TYPE.WIT_LUCKYCHARM => (texts.luckycharm, pictures.iconLuckycharm),
            WELFARE_ITEM_TYPE.WIT_SCROLL => (DBC.scrolls.GetValueOrDefault(param)?.name, ThingIcons.of(word, param)),
            WELFARE_ITEM_TYPE.WIT_SCROLL_PIECE => (DBC.scrollPieces.GetValueOrDefault(param)?.name, ThingIcons.of(word, param)),
            WELFARE_ITEM_TYPE.WIT_RAINBOWMON2 or WELFARE_ITEM_TYPE.WIT_RAINBOWMON3 or WELFARE_ITEM_TYPE.WIT_RAINBOWMON4 =>
                (strutil.param(texts.n_star_rainbowmon, star), pictures.iconRainbowmon),
            WELFARE_ITEM_TYPE.WIT_EVOLVEMON3 or WELFARE_ITEM_TYPE.WIT_EVOLVEMON4 => (strutil.param(texts.n_star_evolvemon, star), pictures.getEvolvemon(star)),
            WELFARE_ITEM_TYPE.WIT_DEVILMON => (texts.devilmon, pictures.iconDevilmon),
            WELFARE_ITEM_TYPE.WIT_VOUCHER => (strutil.param(texts.n_price_voucher, DBC.prices.GetValueOrDefault(param)?.getFacevalue()), pictures.iconVoucher),
            _ => (nameLabel.text, itemIcon.sprite)
        };
        bool isMoney = type is WELFARE_ITEM_TYPE.WIT_GOLD or WELFARE_ITEM_TYPE.WIT_DIAMOND;
        // Money is written as a gain, "+" and the shortened count, and other goods as a multiple,
        // "x" and the count. WIT_NONE keeps the text that is in the label.
        fill(name, icon, type == WELFARE_ITEM_TYPE.WIT_NONE ? valueLabel.text : isMoney ? "+" + shorten(count) : times(count), texts.free, item.isGetted);
    }

    /// <summary>Guests have no account to link.</summary>
    void drawLink()
    {
        bool isGuest = Setting.account.method == LOGIN_METHOD.GUEST;
        // There are three outcomes: a guest reads that no account is linked, a linked player may
        // collect, and once that is claimed the mark is added. The mark stays off for a guest
        // whatever the claim flag says.
        fill(texts.account_link_reward, ThingIcons.scroll(DBC.constants.accountBindRewardScroll), times(DBC.constants.accountBindRewardCount),
            isGuest ? texts.account_not_link : texts.collect, !isGuest && Runtime.reward.accountLinkClaimed);
    }

    void draw(UrlReward page)
    {
        // A claimed page shows its own symbol without an amount and ends here, so the code below
        // deals only with unclaimed ones.
        if (Runtime.reward.claimedUrlRewards.Contains(page.id))
        {
            fill(page.name, Atlas.symbol?.get(page.icon), "", texts.collect, true);
            return;
        }
        bool isMoney = page.rewardType is URL_REWARD_TYPE.URT_DIAMOND or URL_REWARD_TYPE.URT_GOLD;
        var icon = page.rewardType switch
        {
            URL_REWARD_TYPE.URT_DIAMOND => pictures.iconDiamondMany,
            URL_REWARD_TYPE.URT_GOLD => pictures.iconGoldMany,
            _ => ThingIcons.of(GoodsWord.of(page.rewardType), page.rewardParam)
        };
        // The button leads through two steps: visit until the id is among the viewed pages, then
        // get.
        fill(page.name, icon, isMoney ? "+" + shorten(page.rewardCount) : times(page.rewardCount),
            Runtime.reward.viewedUrlRewards.Contains(page.id) ? texts.get : texts.visit, false);
    }
}
