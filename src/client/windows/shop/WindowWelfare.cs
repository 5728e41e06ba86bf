using commdef;
using runtime.common;
using runtime.welfare;

/// <summary>Everything that is given away: by the day, the week and the month, for codes, pages, visits, and for an account.</summary>
public sealed class WindowWelfare : WindowBase
{
    public enum TAB_INDEX { DAILY, WEEKLY, MONTHLY, MISC }

    const int codeLetters = 20;

    [Part] AreaCurrency currencyArea;
    [Part] AreaTab tabs;
    [Part] ScrollView scrollView;
    [Part] DataListVirtual itemList;
    [Part] Button allBtn;

    PanelGoods goodsPanel;
    TAB_INDEX tab;

    protected override void onAwake()
    {
        base.onAwake();
        goodsPanel = PanelBase.createModal<PanelGoods>("panel_goods", node);
        tabs.onChange = onTabSelect;
        itemList.onClick = index => onSelect(itemList.datas![index]!);
        allBtn.onClick = takeAll;
    }

    protected override void onOpen()
    {
        sys.listen(ShopEvent.BUY_ITEM, onTake);
        currencyArea.update();
        tabs.selectIndex = (int)TAB_INDEX.DAILY;
    }

    protected override void afterOpen() => refreshHint();

    public override void Close()
    {
        if (goodsPanel.visible) goodsPanel.hide();
        else base.Close();
    }

    void onTabSelect(int index)
    {
        tab = (TAB_INDEX)index;
        scrollView.position = Vector2.One;
        refresh();
    }

    public void refresh()
    {
        itemList.fill(tab == TAB_INDEX.MISC ? others() : gifts((WELFARE_REFRESH_TYPE)(tab + 1)));
        allBtn.node.active = waiting.Count() > 1;
    }

    /// <summary>What this page still has to give.</summary>
    IEnumerable<WelfareItem> waiting => itemList.datas!.OfType<WelfareItem>().Where(static gift => !gift.isGetted);

    void takeAll()
    {
        foreach (var gift in waiting.ToList()) sys.dispatch(WelfareEvent.GET, gift.id);
    }

    static List<WelfareItem> gifts(WELFARE_REFRESH_TYPE period)
    {
        List<WelfareItem> gifts = [.. Runtime.welfare?.items.Values.Where(item => item.template.refreshType == period) ?? []];
        gifts.Sort(WelfareItem.compare);
        return gifts;
    }

    static List<WelfareMiscItem> others()
    {
        var all = new List<WelfareMiscItem>();
        if (Native.getPlatform() != "ios") all.Add(new(WELFARE_MISC_TYPE.COUPON));
        if (!Runtime.reward.accountLinkClaimed) all.Add(new(WELFARE_MISC_TYPE.ACCOUNT_LINK));
        all.Add(new(WELFARE_MISC_TYPE.PUNCHIN));
        all.AddRange(Runtime.reward.checkins.Keys.Select(static id => new WelfareMiscItem(WELFARE_MISC_TYPE.CHECKIN) { param = id }));
        all.AddRange(DBC.urlRewards.Values.Where(static row => row.server == Config.server?.region)
            .Select(static row => new WelfareMiscItem(WELFARE_MISC_TYPE.URL_REWARD) { param = row.id }));
        return all;
    }

    public void refreshHint()
    {
        for (int i = 0; i < (int)TAB_INDEX.MISC; i++) tabs.setHint(i, Runtime.welfare?.newCount((WELFARE_REFRESH_TYPE)(i + 1)) ?? 0);
        tabs.setHint((int)TAB_INDEX.MISC, Runtime.reward.getUnclaimedURLCount() + (Runtime.reward.hasCheckinReward() ? 1 : 0));
    }

    public void showGetted(WelfareItem item)
    {
        itemList.update(item);
        allBtn.node.active = waiting.Count() > 1;
        refreshHint();
    }

    void onSelect(object chosen)
    {
        if (chosen is WelfareItem gift)
        {
            show(!gift.isGetted);
            goodsPanel.showGoods(gift);
        }
        else if (chosen is WelfareMiscItem misc) select(misc);
    }

    void show(bool canGet)
    {
        if (canGet) goodsPanel.canGet();
        else goodsPanel.cantOperate();
        goodsPanel.popup();
    }

    void select(WelfareMiscItem misc)
    {
        var reward = Runtime.reward;
        switch (misc.type)
        {
            case WELFARE_MISC_TYPE.COUPON:
                View.open(WINDOW_ID.NAME, new InputData
                {
                    title = DBC.text.input_coupon_code, checkInvalidChar = false, charLimit = codeLetters, canClose = true, upperType = INPUT_UPPER_TYPE.FULL,
                    validation = static (_, _, letter) => char.IsAsciiLetterOrDigit(letter) ? letter : '\0',
                    onYes = static code => sys.dispatch(WelfareEvent.REDEEM_COUPON, code)
                });
                break;
            case WELFARE_MISC_TYPE.ACCOUNT_LINK when Setting.account.method == LOGIN_METHOD.GUEST:
                View.confirm(DBC.text.goto_account_link, Handler.make(View.open, WINDOW_ID.SETTING, (object?)null));
                break;
            case WELFARE_MISC_TYPE.ACCOUNT_LINK:
                show(!reward.accountLinkClaimed);
                goodsPanel.showAccountLink(misc);
                break;
            case WELFARE_MISC_TYPE.URL_REWARD when !reward.claimedUrlRewards.Contains(misc.param) && reward.viewedUrlRewards.Contains(misc.param): sys.dispatch(WelfareEvent.GET_URL_REWARD, misc.param); break;
            case WELFARE_MISC_TYPE.URL_REWARD:
                goodsPanel.canVisit();
                goodsPanel.popup();
                goodsPanel.showUrlReward(misc);
                break;
            case WELFARE_MISC_TYPE.PUNCHIN: View.open(WINDOW_ID.PUNCHIN); break;
            case WELFARE_MISC_TYPE.CHECKIN: View.open(WINDOW_ID.CHECKIN, misc.param); break;
        }
    }

    void onTake(object chosen)
    {
        if (chosen is WelfareItem gift) sys.dispatch(WelfareEvent.GET, gift.id);
        else if (chosen is WelfareMiscItem { type: WELFARE_MISC_TYPE.ACCOUNT_LINK }) sys.dispatch(WelfareEvent.REDEEM_LINK_REWARD);
        else if (chosen is WelfareMiscItem { type: WELFARE_MISC_TYPE.URL_REWARD } link) visit(link.param);
    }

    /// <summary>Pages without a server belong to the one that this game is played on.</summary>
    void visit(int id)
    {
        if (!Uri.TryCreate(Config.server.login_url, UriKind.Absolute, out var home) || !Uri.TryCreate(home, DBC.urlRewards[id].url, out var page)
            || !WebAddress.isSafe(page) || !Device.open(page))
        {
            View.alert(DBC.text.access_failed);
            return;
        }
        Runtime.reward.viewedUrlRewards.Add(id);
        itemList.validate();
    }
}
