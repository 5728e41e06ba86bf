using runtime.loot;

/// <summary>All that several battles have brought, with what the player can do about each thing.</summary>
public sealed class PanelLootbox : PanelBase
{
    [Part] Box lootAnim, operateGroup;
    [Part] LootPage lootPage;
    [Part] Button quitBtn, keepBtn, powerupBtn, sellBtn, buybackBtn, claimBtn, claimAllBtn;
    [Part] RuneReward runePanel;
    [Part] GemReward gemPanel;
    [Part] RelicReward relicPanel;
    [Part] PanelItem itemPanel;
    [Part] MonsterInfoRect monsterPanel;

    LootItem? _curItem;

    protected override void onAwake()
    {
        base.onAwake();
        itemPanel.setOperate(false);
        monsterPanel.hasMax = false;
        quitBtn.onClick = keepBtn.onClick = static () => sys.dispatch(LootNotification.LOOT_CLOSED);
        claimBtn.onClick = onClaim;
        claimAllBtn.onClick = lootPage.claimAll;
        powerupBtn.onClick = onPowerup;
        sellBtn.onClick = onSell;
        lootPage.onShowItemDetail = showItemDetail;
        lootPage.onStartBatchSell = () => operateGroup.active = false;
        lootPage.onEndBatchSell = () => operateGroup.active = true;
    }

    protected override void onOpen()
    {
        lootAnim.active = false;
        lootPage.init(true);
        lootPage.setBattleType(Runtime.battle.info.battleType);
        fullfill(0);
    }

    protected override void onClose()
    {
        lootAnim.active = false;
        operateGroup.active = true;
    }

    public void showLoots(List<LootItem>? loots, List<LootItem>? history)
    {
        lootAnim.active = true;
        lootPage.showLoots(loots, history);
        lootPage.autoScroll();
        lootPage.selectFirstItem();
    }

    void showItemDetail(LootItem data)
    {
        _curItem = data;
        foreach (var part in (Component[])[runePanel, gemPanel, relicPanel, itemPanel, monsterPanel, powerupBtn, sellBtn, buybackBtn, claimBtn, claimAllBtn])
            part.node.active = false;
        switch (data)
        {
            case { item: { } item }: showItem().setItem(item); break;
            case { currency: { } currency }: showItem().setCurrency(currency); break;
            case { monster: { } monster }:
                monsterPanel.node.active = true;
                monsterPanel.setMonster(monster);
                break;
            case { picking: { isMissing: true } }: showItem().setMissingPicking(); break;
            case { picking: { } box }:
                showItem().setLootChest(box);
                claimBtn.node.active = claimAllBtn.node.active = box.status == PICK_STATUS.PENDING;
                break;
            case { runeMissing: true }: showItem().setMissingRune(); break;
            case { rune: { } rune }:
                show(runePanel, rune);
                (powerupBtn.node.active, sellBtn.node.active) = (!data.isSold, !data.isSold && rune.canSell);
                break;
            case { relicMissing: true }: showItem().setMissingRelic(); break;
            case { relic: { } relic }:
                show(relicPanel, relic);
                sellBtn.node.active = !data.isSold && relic.canSell;
                break;
            case { stone: { } stone }:
                gemPanel.node.active = true;
                gemPanel.showStone(stone);
                sellBtn.node.active = !data.isSold;
                break;
        }
        keepBtn.node.active = !claimBtn.node.active;
    }

    PanelItem showItem()
    {
        itemPanel.visible = true;
        return itemPanel;
    }

    static void show(ListItem card, object gear)
    {
        card.node.active = true;
        card.data = gear;
        card.refresh();
    }

    void onClaim()
    {
        if (_curItem != null) sys.dispatch(LootEvent.PICK_LOOT_ONCE, _curItem);
    }

    void onPowerup()
    {
        if (_curItem?.rune is { } rune) View.open(WINDOW_ID.REINFORCE, rune);
    }

    void onSell()
    {
        if (_curItem?.rune is { } rune) sys.dispatch(RuneEvent.SELL, rune);
        else if (_curItem?.stone != null) sys.dispatch(GemEvent.SELL_LOOT, _curItem);
        else if (_curItem?.relic is { } relic) sys.dispatch(RelicEvent.SELL, relic);
    }
}
