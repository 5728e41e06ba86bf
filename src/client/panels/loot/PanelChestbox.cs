using commdef;
using runtime.loot;

/// <summary>The contents of a chest from the guild or a fair, which come up one after the other. A tap tells more about each.</summary>
public sealed class PanelChestbox : PanelBase
{
    const double listDelay = 0.5;

    [Part] TierStar tierStar;
    [Part] Image chestIcon;
    [Part] Text titleLabel;
    [Part] HorizontalGroup titleGroup;
    [Part] ScrollView scroller;
    [Part] DataListVirtual list;
    /// <summary>For what has been touched.</summary>
    [Part] Node cardPlace;

    PanelRune runePanel;
    PanelGem gemPanel;
    PanelRelic relicPanel;
    DataListChestVisual listVisual = null!;
    LootChest? _chest;
    double canCloseTime;

    protected override void onAwake()
    {
        base.onAwake();
        listVisual = list.node.get<DataListChestVisual>()!;
        list.onClick = onItemClicked;
        runePanel = PanelBase.createModal<PanelRune>("panel_rune", cardPlace);
        gemPanel = PanelBase.createModal<PanelGem>("panel_gem", cardPlace);
        relicPanel = PanelBase.createModal<PanelRelic>("panel_relic", cardPlace);
        runePanel.fromLocation = relicPanel.fromLocation = RUNE_LOCATION.LOOT;
    }

    protected override void onOpen()
    {
        hideCards();
        sys.listen(GemNotification.INDEX_SOLD, onStoneSold);
        sys.listen(RuneNotification.REMOVE, onRuneRemoved);
        sys.listen(RuneNotification.UPDATE, onRuneUpdated);
        sys.listen(RelicNotification.REMOVE, onRelicRemoved);
    }

    protected override void onClose()
    {
        hideCards();
        list.fill([]);
        scroller.enabled = false;
    }

    public void setChest(LootChest chest)
    {
        _chest = chest;
        tierStar.node.active = false;
        listVisual.enabled = true;
        if (chest.type == CHEST_TYPE.CHEST_GUILD && DBC.guildChests.TryGetValue(chest.id, out var guild)) showTitle(guild.name, guild.icon);
        else if (chest.type == CHEST_TYPE.CHEST_FESTIVAL && DBC.festivalChests.TryGetValue(chest.id, out var fair)) showTitle(fair.name, fair.icon);
        titleGroup.layout();
        list.datas = chest.items;
        canCloseTime = Time.real + listVisual.showDelay * chest.items.Count;
        invoke(listDelay, delayRefresh);
    }

    void showTitle(string name, string icon) => (titleLabel.text, chestIcon.sprite) = (name, Atlas.symbol?.get(icon));

    void delayRefresh()
    {
        scroller.enabled = true;
        list.refresh();
        scroller.position = Vector2.One;
    }

    /// <summary>Not before everything has come up.</summary>
    public override void onTryClose()
    {
        if (Time.real >= canCloseTime) hide();
    }

    void onItemClicked(int index)
    {
        switch (_chest?.items.ElementAtOrDefault(index))
        {
            case { stone: not null } item:
                gemPanel.popup();
                gemPanel.showChestStone(item);
                break;
            case { rune: { } rune }:
                runePanel.popup();
                runePanel.showRune(rune);
                break;
            case { relic: { } relic }:
                relicPanel.popup();
                relicPanel.showRelic(relic);
                break;
            case { missingRune: true }: View.alert(DBC.text.missing_rune_desc); break;
            case { missingRelic: true }: View.alert(DBC.text.missing_relic_desc); break;
            case { } item: View.open(WINDOW_ID.ITEMHELP, item); break;
        }
    }

    void hideCards() => runePanel.visible = gemPanel.visible = relicPanel.visible = false;

    void onStoneSold(int index) => markSold(_chest?.items.ElementAtOrDefault(index));
    void onRuneRemoved(int runeId) => markSold(_chest?.items.Find(item => item.rune?.id == runeId));
    void onRelicRemoved(int relicId) => markSold(_chest?.items.Find(item => item.relic?.id == relicId));

    void markSold(ChestItem? item)
    {
        hideCards();
        if (item == null) return;
        item.isSold = true;
        list.update(item);
    }

    void onRuneUpdated(runtime.rune.Rune rune)
    {
        if (runePanel.isShowing(rune.id)) runePanel.refresh();
    }
}
