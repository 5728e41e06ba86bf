/*
 * Shows one piece of goods or a present and reports a press of its button as ShopEvent.BUY_ITEM.
 * Each show method starts with begin, which stores the object to be sent and blanks what the last
 * one left. Most goods are drawn by PanelItem.setGoods; showGoods handles the runes and stones
 * that it declines, or hides the panel. The button is off from the start, until the window around
 * it calls canBuy, canGet or canVisit.
 */
using client.data;
using runtime.common;
using runtime.welfare;

/// <summary>
/// One thing for sale, or a present, taken from the shelf. What its button says and does is up to the window around it, which hears of
/// it by an event.
/// </summary>
public sealed class PanelGoods : PanelBase
{
    const int fiveStars = 5;

    [Part] PanelItem item;
    [Part] GemSymbol gemSymbol;
    [Part] Box btnGroup;
    [Part] Button buyBtn;

    object? _data;

    protected override void onAwake()
    {
        base.onAwake();
        buyBtn.onClick = onBuy;
        cantOperate();
    }

    protected override void onOpen() => item.visible = true;

    public void canBuy() => operate(DBC.text.buy);
    public void canGet() => operate(DBC.text.collect);
    public void canVisit() => operate(DBC.text.visit);
    public void cantOperate() => btnGroup.active = false;

    void operate(string label)
    {
        btnGroup.active = true;
        buyBtn.label = label;
    }

    void onBuy()
    {
        // Taken before hiding, so that the event carries the goods that were on display at the
        // click, whatever hiding sets off.
        var chosen = _data;
        hide();
        sys.dispatch(ShopEvent.BUY_ITEM, chosen!);
    }

    void begin(object shown)
    {
        _data = shown;
        item.fill(null, "", "", 0);
        gemSymbol.node.active = false;
    }

    /// <param name="goods">A row of any shop, or a present of the welfare.</param>
    public void showGoods(object goods)
    {
        begin(goods);
        // A present is judged by its template, though the present itself stays in _data to be
        // sent. If no reward can be read, the panel stays blank.
        if (Reward.of(goods is WelfareItem present ? present.template : goods) is not { } reward) return;
        string word = GoodsWord.of(reward.kind);
        // A voucher from the welfare has its own text. It then passes the switch below without a
        // match, so no details are added.
        if (goods is WelfareItem && word == "VOUCHER") item.setWelfareVoucher(reward.param, reward.count);
        else if (item.setGoods(word, reward.param, reward.count))
        {
            item.addDetails(word, reward.param);
            return;
        }
        switch (word)
        {
            // For these the player chooses a kind of runes somewhere else.
            case "SPECIFIED_RUNE_5STAR" or "SPECIFIED_ALMIGHTY_RUNE_5STAR" or "SPECIFIED_ALMIGHTY_STONE": hide(); break;
            // Must stand before the general SPECIFIED_STONE case. Goods of other types fall
            // through to that one and are drawn as a stone.
            case "SPECIFIED_STONE" when goods is dbc.PointGoods or dbc.FestivalGoods: hide(); break;
            // An id that is missing from the table fails the condition, and the panel stays as
            // begin left it.
            case "RANDOM_RUNE_5STAR" or "SPECIFIED_5STAR_RUNE" when DBC.shopRunes.TryGetValue(reward.param, out var rune): item.setUnknowRuneAbove(rune.minQuality, fiveStars, reward.count); break;
            case "RANDOM_STONE" or "SPECIFIED_STONE" when DBC.shopStones.TryGetValue(reward.param, out var stone):
                item.fill(null, RuneHelper.getStoneName(stone.type), WindowItemhelp.getUse(stone.type), reward.count);
                gemSymbol.node.active = true;
                gemSymbol.update((int)stone.type, (int)stone.minQuality, stone.runeType, false);
                break;
        }
    }

    public void showAccountLink(WelfareMiscItem link)
    {
        // The link itself becomes the object that a press sends, while the picture comes from the
        // scroll set in the constants.
        begin(link);
        item.setScroll(DBC.constants.accountBindRewardScroll, DBC.constants.accountBindRewardCount);
    }

    public void showUrlReward(WelfareMiscItem link)
    {
        begin(link);
        if (DBC.urlRewards.TryGetValue(link.param, out var page)) item.fill(Atlas.symbol?.get(page.icon), page.name, strutil.format(page.description), 0);
    }
}
