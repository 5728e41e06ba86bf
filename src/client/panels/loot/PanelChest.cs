using commdef;
using runtime.loot;

/// <summary>
/// Shows one thing that was won, over the whole window: what it is, or what a box offers, of which the player takes one. The window that
/// holds it hides it when the choice is made, and goes on.
/// </summary>
public sealed partial class PanelChest : PanelBase
{
    public enum LOOT_TYPE { NONE, RUNE, STONE, RELIC, SCROLL }

    const double revealTime = 0.5;
    const int monsterBorder = 40;

    [Part] Box lootAnim, runeGroup, itemGroup, monsterGroup, boxGroup, btnGroup, sellGroup, priceGroup, continueLabel;
    [Part] Box itemAnchor, monsterAnchor;
    [Part] Button quitBtn, touchBtn, runePowerupBtn, sellBtn;
    [Part] Image blackImage;
    [Part] Text chooseLabel, priceLabel;
    [Part] DataListVirtual runeGrid;
    [Part] VerticalGroup runeVgroup;
    [Part] HorizontalGroup btnsHgroup;
    [Part] MonsterInfoRect monsterPanel;
    [Part] public Button runeGetBtn;

    PanelItem panelItem = null!;
    PanelChestbox panelBox = null!;
    LOOT_TYPE lootType;
    bool canTouchExit;
    LootItem? _lootItem;

    protected override void onAwake()
    {
        base.onAwake();
        PrefabUtil.register<PanelItem>(PREFAB_TYPE.PANEL, "panel_item");
        PrefabUtil.register<PanelChestbox>(PREFAB_TYPE.PANEL, "panel_chestbox");
        (panelItem, panelBox) = (PrefabUtil.get<PanelItem>()!, PrefabUtil.get<PanelChestbox>()!);
        panelItem.setParent(itemAnchor);
        panelItem.setOperate(false);
        panelBox.setParent(boxGroup);
        panelBox.onPanelHide = onChestBoxClose;
        monsterPanel.hasMax = monsterPanel.hasAwake = monsterPanel.hasPhysique = false;
        runeGrid.onSelect = onRuneGridSelected;
        runeGetBtn.onClick = onLootRune;
        runePowerupBtn.onClick = onPowerupRune;
        touchBtn.onClick = onTouchClose;
        sellBtn.onClick = onAutoSell;
        quitBtn.onClick = onQuitClick;
    }

    protected override void onOpen()
    {
        btnGroup.active = lootAnim.active = quitBtn.node.active = false;
        panelItem.visible = panelBox.visible = false;
        best = null;
        fullfill(0);
        sys.listen(RuneNotification.SOLD, onGearSold);
        sys.listen(RelicNotification.SOLD, onGearSold);
        // Runes may bring less from now on.
        sys.listen(UserNotification.BUFF_UPDATE, checkBest);
    }

    protected override void onClose()
    {
        btnGroup.active = lootAnim.active = false;
        _lootItem = null;
        GuideManager.refresh();
    }

    public void setBackground(bool value) => blackImage.enabled = value;
    public void canClose() => quitBtn.node.active = true;
    public Box getItemPanelRect() => (Box)panelItem.node;

    void begin()
    {
        (lootType, selectedData) = (LOOT_TYPE.NONE, null);
        runeGroup.active = itemGroup.active = boxGroup.active = monsterGroup.active = sellGroup.active = continueLabel.active = quitBtn.node.active = false;
        lootAnim.active = true;
    }

    /// <summary>What has just come up cannot be tapped away.</summary>
    void finish()
    {
        var size = ((Box)monsterPanel.node).size;
        monsterAnchor.sizeDelta = size + new Vector2(monsterBorder);
        btnsHgroup.layout();
        canTouchExit = false;
        invoke(revealTime, onRevealed);
    }

    void onRevealed()
    {
        canTouchExit = btnGroup.active = true;
        // A chest with little in it may be closed already.
        if (boxGroup.active && !panelBox.visible) hide();
    }

    PanelItem showItem()
    {
        itemGroup.active = continueLabel.active = true;
        panelItem.visible = true;
        return panelItem;
    }

    public void showLoot(LootItem loot)
    {
        begin();
        _lootItem = loot;
        int runes = Runtime.rune.all.count;
        switch (loot)
        {
            case { picking: { } box } when box.isMissing || box.status != PICK_STATUS.PENDING: showItem().setMissingPicking(); break;
            case { picking: { } box }: showOffers(box, sellGear: box.stones != null || box.runes != null && runes >= 1); break;
            case { rune: { } rune }:
                showGrid("rune_reward", [rune]);
                sellGroup.active = runePowerupBtn.node.active = runes > 1;
                break;
            case { runeMissing: true }: showItem().setMissingRune(); break;
            case { relic: { } relic }: showGear("relic_reward", relic); break;
            case { relicMissing: true }: showItem().setMissingRelic(); break;
            case { stone: { } stone }: showGear("gem_reward", stone); break;
            case { item: { } item }: showItem().setItem(item); break;
            case { currency: { } currency }: showItem().setCurrency(currency); break;
            case { chest: { } chest }:
                boxGroup.active = panelBox.visible = true;
                panelBox.setChest(chest);
                break;
            case { monster: { } monster }:
                monsterGroup.active = continueLabel.active = true;
                monsterPanel.hasPhysique = monsterPanel.hasAwake = true;
                monsterPanel.setMonster(monster);
                break;
            default:
                continueLabel.active = true;
                Log.printError("no reward");
                break;
        }
        checkBest();
        finish();
    }

    void showGear(string row, object gear)
    {
        showGrid(row, [gear]);
        sellGroup.active = true;
    }

    /// <summary>A box to choose from, out of turn.</summary>
    public void showBox(LootBox box)
    {
        begin();
        bool isWon = box.from != LOOT_FROM.LF_CHALLENGE;
        showOffers(box, isWon && (box.runes != null ? Runtime.rune.all.count >= 1 : box.stones != null || box.relics != null));
        finish();
        checkBest();
    }

    void showOffers(LootBox box, bool sellGear)
    {
        if (box.runes != null) showGrid("rune_reward", box.runes, LOOT_TYPE.RUNE);
        else if (box.stones != null) showGrid("gem_reward", box.stones, LOOT_TYPE.STONE);
        else if (box.relics != null) showGrid("relic_reward", box.relics, LOOT_TYPE.RELIC);
        else if (box.scrolls != null) showGrid("scroll_reward", box.scrolls, LOOT_TYPE.SCROLL);
        sellGroup.active = sellGear;
    }

    /// <summary>Gear is left by its buttons, everything else by a tap anywhere. So is a find that shows nothing.</summary>
    void onTouchClose()
    {
        if (canTouchExit && (monsterGroup.active || itemGroup.active || continueLabel.active)) hide();
    }

    /// <summary>The escape key: what is already the player's is put away, and a choice waits for another time.</summary>
    public void leave()
    {
        if (quitBtn.node.active) onQuitClick();
        else if (canTouchExit) hide();
    }

    void onChestBoxClose()
    {
        if (canTouchExit) hide();
    }

    void onGearSold()
    {
        if (_lootItem is { } loot && (loot.rune != null || loot.stone != null || loot.relic != null)) hide();
    }

    static void onQuitClick() => sys.dispatch(LootEvent.STOP_LOOT);
}
