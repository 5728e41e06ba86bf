using dbc;
using runtime.common;

/// <summary>The pages of the kettle's room.</summary>
public enum TAB_INDEX { CRAFT, FUSE, DECOMPOSE, SHOP }

/// <summary>What recipes make.</summary>
public enum CRAFT_TAB_INDEX { RUNE, STONE }

/// <summary>
/// The room of the kettle, which makes runes, stones and better essences, and gives essences for monsters that are let go. Next
/// to it essences are bartered for other things.
/// </summary>
public sealed class WindowCraft : WindowBase
{
    [Part] AreaTab tabArea;
    [Part] AreaCurrency currencyArea;
    [Part] Animator craftAnimator;
    [Part] AnimListener animListener;
    [Part] Button helpBtn, runeTabBtn, stoneTabBtn, targetBtn, okBtn;
    [Part] DataListVirtual choiceList, essenceList, goodslist;
    [Part] KettlePicture picture;
    [Part] Text nameLabel, descLabel, countLabel, costLabel, essenceTitle;
    [Part] Slider countBar;
    [Part] Node kettleGroup, shopGroup, subTabs;

    readonly RecipeBrewing runes = new(CRAFT_TAB_INDEX.RUNE), stones = new(CRAFT_TAB_INDEX.STONE);
    readonly FuseBrewing fusing = new();
    readonly FarewellBrewing farewell = new();
    Brewing brewing;
    /// <summary>What the kettle is at.</summary>
    Callback? wish;
    PanelItem itemPanel;
    PanelGoods goodsPanel;

    protected override void onAwake()
    {
        base.onAwake();
        itemPanel = PanelBase.createModal<PanelItem>("panel_item", node);
        itemPanel.setOperate(false);
        goodsPanel = PanelBase.createModal<PanelGoods>("panel_goods", node);
        goodsPanel.canBuy();
        brewing = runes;
        foreach (var one in (Brewing[])[runes, stones, fusing, farewell]) one.onChange = redraw;
        tabArea.onChange = onTabSelect;
        animListener.onKeyFrame = onKeyFrame;
        helpBtn.onClick = openHelp;
        (runeTabBtn.onClick, stoneTabBtn.onClick) = (() => show(runes), () => show(stones));
        choiceList.onSelect = row => brewing.choose(choiceList.datas![row]);
        (targetBtn.onClick, okBtn.onClick) = (() => brewing.pick(), () => brewing.start(playCraftEffect));
        countBar.changed += onCountChanged;
        essenceList.onItemClick = showEssence;
        goodslist.onItemClick = onGoodsSelect;
    }

    protected override void onOpen()
    {
        tabArea.selectIndex = 0;
        sys.listen(CraftEvent.SELECT_ESSENCE, onSelectEssence);
        sys.listen(ShopEvent.BUY_ITEM, buyGoods);
    }

    void onSelectEssence(int essence) => fusing.onSelectEssence(essence);

    protected override void onClose()
    {
        wish = null;
        foreach (var one in (Brewing[])[runes, stones, farewell]) one.choose(null);
    }

    public override int getTabIndex() => tabArea.selectIndex;

    void onTabSelect(int tab)
    {
        bool isShop = tab == (int)TAB_INDEX.SHOP;
        kettleGroup.active = !isShop;
        shopGroup.active = isShop;
        subTabs.active = tab == (int)TAB_INDEX.CRAFT;
        if (tab is (int)TAB_INDEX.CRAFT or (int)TAB_INDEX.FUSE) currencyArea.setStyle(CURRENCY_TYPE.GOLD, CURRENCY_TYPE.NONE, CURRENCY_TYPE.NONE, CURRENCY_TYPE.NONE);
        else currencyArea.setStyle(CURRENCY_TYPE.ESSENCE_NAT4, CURRENCY_TYPE.ESSENCE_NAT5, CURRENCY_TYPE.ESSENCE_LD, CURRENCY_TYPE.NONE);
        currencyArea.update();
        if (isShop) refreshShopList();
        else show((TAB_INDEX)tab switch { TAB_INDEX.FUSE => fusing, TAB_INDEX.DECOMPOSE => farewell, _ => runes });
    }

    void show(Brewing next)
    {
        brewing = next;
        (runeTabBtn.selected, stoneTabBtn.selected) = (next == runes, next == stones);
        if (Templates.find(next.row) is { } row) choiceList.setItemPrefab(row);
        choiceList.fill(next.choices);
        choiceList.setSelectIndexMute(0);
        next.choose(next.choices.FirstOrDefault());
    }

    void redraw()
    {
        if (!added) return;
        brewing.draw(picture);
        nameLabel.text = brewing.name;
        descLabel.text = strutil.format(brewing.description);
        countLabel.text = brewing.countText;
        okBtn.label = brewing.label;
        countBar.node.active = brewing.most > 1;
        (countBar.min, countBar.max) = (1, Math.Max(1, brewing.most));
        countBar.value = brewing.count;
        costLabel.text = strutil.grouped(brewing.cost);
        costLabel.color = Runtime.user.gold < brewing.cost ? Config.color.red : Config.color.white;
        essenceList.fill(brewing.essences);
        essenceTitle.text = brewing.essences.Length == 0 ? "" : brewing.areGains ? DBC.text.can_receive_items : DBC.text.craft_needs;
    }

    void onCountChanged(float value)
    {
        if ((int)value == brewing.count) return;
        brewing.count = (int)value;
        redraw();
    }

    void showEssence(object? essence)
    {
        if (essence is not EssenceEntity one) return;
        itemPanel.popup();
        itemPanel.setItem(Brewing.explain(one));
    }

    static void openHelp() => View.open(WINDOW_ID.HELP, new GameHelpData { title = DBC.text.craft_help_title, list = [.. DBC.craftHelps.Values] });

    // The kettle at work.

    void playCraftEffect(Callback asked)
    {
        wish = asked;
        block(true);
        craftAnimator.trigger(Trigger.Grind);
    }

    void onKeyFrame(string key)
    {
        if (key != KEY_FRAME.grindComplete) return;
        block(false);
        wish?.Invoke();
        wish = null;
    }

    // What happens meanwhile.

    public void updateCurrency()
    {
        currencyArea.update();
        if (kettleGroup.active) redraw();
        else goodslist.refresh();
    }

    public void showDecomposeResult() => farewell.forget();
    public void showFuseResult() => redraw();

    // Barter.

    public void refreshShopList() => goodslist.fill([.. DBC.essenceGoods.Values.OrderBy(static goods => goods.sortOrder)]);

    void onGoodsSelect(object? data)
    {
        if (data is not EssenceGoods goods) return;
        if (goods.limitCount > 0 && EssenceGoodsRenderer.left(goods) < 1)
        {
            View.prompt(DBC.text.sold_out);
            return;
        }
        goodsPanel.popup();
        goodsPanel.showGoods(goods);
    }

    void buyGoods(object chosen)
    {
        if (chosen is not EssenceGoods goods || !Brewing.hasEssences(goods.essences, 1)) return;
        View.open(WINDOW_ID.BUY, new BuyData
        {
            essence = goods.essences[0].id, content = strutil.param(DBC.text.purchase_with_n_currency, priceOf(goods),
                $"{goods.name} {strutil.x}{Math.Max(1, goods.count)}"), onYes = Handler.make(doBuyGoods, goods.id),
        });
    }

    static string priceOf(EssenceGoods goods) =>
        strutil.join(DBC.text.listed, goods.essences.Where(static essence => essence.id != 0).Select(static essence => $"{DBC.essences[essence.id].name}{strutil.space}{strutil.x}{essence.count}"));

    static void doBuyGoods(int id) => sys.dispatch(ShopEvent.BUY_ESSENCE_GOODS, id);
}
