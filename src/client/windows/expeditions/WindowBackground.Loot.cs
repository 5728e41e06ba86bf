/*
 * Shows the things won in battle and opens a fitting panel for the one tapped. lootPage reports
 * taps and the start and end of a sale through the callbacks set in bindLoot, and its isSelling
 * decides between detail panels and previews. Loot that arrives during a sale is noted in
 * needRefreshLoot and drawn when the sale ends. The methods for changed or removed runes and
 * relics touch an open panel just when it shows that very id.
 */
using runtime.loot;
using runtime.relic;
using runtime.rune;

/// <summary>What the battles have brought. A tap tells more about a thing; while many are sold at once it only shows them.</summary>
public sealed partial class WindowBackground
{
    [Part] LootPage lootPage;
    /// <summary>Where things are shown.</summary>
    [Part] Box previewAnchor;

    PanelItem _panelItem;
    PanelRune _panelRune;
    PanelGem _panelStone;
    PanelRelic _panelRelic;
    PanelChest _panelChest;
    PanelRune? _panelPreviewRune;
    PanelGem? _panelPreviewStone;
    PanelRelic? _panelPreviewRelic;

    /// <summary>Something came while things were being sold.</summary>
    bool needRefreshLoot;
    List<LootItem>? _LootItems;

    /// <summary>
    /// Has to run before the rest, which uses the page and the detail panels without a null check.
    /// </summary>
    void bindLoot()
    {
        (_panelItem, _panelStone) = (create<PanelItem>("panel_item"), create<PanelGem>("panel_gem"));
        (_panelRune, _panelRelic) = (create<PanelRune>("panel_rune"), create<PanelRelic>("panel_relic"));
        _panelRune.fromLocation = _panelRelic.fromLocation = RUNE_LOCATION.LOOT;
        _panelItem.setOperate(false);
        _panelChest = PanelBase.create<PanelChest>("panel_chest", node);
        lootPage.onShowItemDetail = showItemDetail;
        lootPage.onStartBatchSell = startBatchSell;
        lootPage.onEndBatchSell = endBatchSell;
    }

    T create<T>(string name) where T : PanelBase
    {
        var panel = PanelBase.createModal<T>(name, previewAnchor);
        panel.setAnchor(previewAnchor);
        return panel;
    }

    void showLoots()
    {
        // Set before the history is built, because inCurrentLoot reads it. With boxes 4, 5 and 6
        // held and 6 among the fresh loot, the history gets 4 and 5, so no box appears in both. A
        // null history means no boxes at all; an empty one, that all of them are fresh.
        _LootItems = [.. run.results.SelectMany(static result => result.res.loots)];
        var history = Runtime.loot.getBoxCount() == 0 ? null : Runtime.loot.boxes.Where(box => !inCurrentLoot(box.id)).Select(static box => new LootItem(box)).ToList();
        lootPage.showLoots(_LootItems, history);
    }

    bool inCurrentLoot(int pickId) => _LootItems?.Exists(loot => loot.picking?.id == pickId) == true;

    public void updateLoot()
    {
        // A redraw in mid-sale would replace the list being chosen from, so it is put off;
        // endBatchSell makes up for it.
        needRefreshLoot = lootPage.isSelling();
        if (!needRefreshLoot) showLoots();
    }

    void showItemDetail(LootItem loot)
    {
        if (lootPage.isSelling()) showSellingItem(loot);
        else showItem(loot);
    }

    void showItem(LootItem loot)
    {
        // The first match wins. A box still pending and not sold opens the chest; otherwise it
        // fails that pattern and is judged by the rune, relic or stone it carries.
        switch (loot)
        {
            case { item: { } item }:
                _panelItem.setItem(item);
                _panelItem.popup();
                break;
            case { currency: { } currency }:
                _panelItem.setCurrency(currency);
                _panelItem.popup();
                break;
            case { picking: { status: PICK_STATUS.PENDING } box, isSold: false }:
                _panelChest.visible = true;
                _panelChest.setBackground(true);
                _panelChest.showBox(box);
                _panelChest.canClose();
                break;
            case { rune: { } rune }:
                _panelRune.showRune(rune);
                _panelRune.popup();
                break;
            case { relic: { } relic }:
                _panelRelic.showRelic(relic);
                _panelRelic.popup();
                break;
            case { stone: not null }:
                // Set at each showing, since one panel serves sold and unsold stones in turn.
                _panelStone.cantOperate = loot.isSold;
                _panelStone.showLootStone(loot);
                _panelStone.popup();
                break;
        }
    }

    /// <summary>
    /// Previews are made at the first sale and kept, as ??= skips them later. They must exist
    /// before showSellingItem, which uses them without a null check.
    /// </summary>
    void startBatchSell()
    {
        _panelPreviewRune ??= createPreview<PanelRune>("panel_rune");
        _panelPreviewRelic ??= createPreview<PanelRelic>("panel_relic");
        _panelPreviewStone ??= PanelBase.create<PanelGem>("panel_gem", previewAnchor);
        _panelPreviewRune.cantOperate = _panelPreviewRelic.cantOperate = _panelPreviewStone.cantOperate = true;
    }

    T createPreview<T>(string name) where T : GearPanel
    {
        var panel = PanelBase.create<T>(name, previewAnchor);
        panel.fromLocation = RUNE_LOCATION.NONE;
        return panel;
    }

    void showSellingItem(LootItem loot)
    {
        // Puts away the last preview first, so at most one is seen; things that are neither rune,
        // stone nor relic show none.
        hidePreviews();
        if (loot.rune is { } rune)
        {
            _panelPreviewRune!.showRune(rune);
            _panelPreviewRune.visible = true;
        }
        else if (loot.stone is { } stone)
        {
            _panelPreviewStone!.showStone(stone);
            _panelPreviewStone.visible = true;
        }
        else if (loot.relic is { } relic)
        {
            _panelPreviewRelic!.showRelic(relic);
            _panelPreviewRelic.visible = true;
        }
    }

    void hidePreviews()
    {
        foreach (var panel in (PanelBase?[])[_panelPreviewRune, _panelPreviewStone, _panelPreviewRelic]) panel?.visible = false;
    }

    void endBatchSell()
    {
        hidePreviews();
        if (!needRefreshLoot) return;
        needRefreshLoot = false;
        showLoots();
    }

    /// <summary>
    /// The order counts for hideDetail, which closes the first visible one and leaves others for
    /// the next call. Previews are not among them.
    /// </summary>
    PanelBase[] details => [_panelChest, _panelItem, _panelRune, _panelStone, _panelRelic];

    /// <summary>False if nothing was shown.</summary>
    bool hideDetail()
    {
        if (details.FirstOrDefault(static panel => panel.visible) is not { } open) return false;
        open.hide();
        return true;
    }

    void hideLoot()
    {
        // Cleared before the page ends its sale: if that calls endBatchSell here, a flag still set
        // would draw the loot again while it is being put away.
        needRefreshLoot = false;
        foreach (var panel in details) panel.visible = false;
        lootPage.endBatchSell();
    }

    void onStopLoot()
    {
        onSingleLooted();
        lootPage.unselectAll();
    }

    // The page follows by itself what becomes of its things.

    public void onSingleLooted()
    {
        if (_panelChest.visible) _panelChest.hide();
    }

    public void onPickOpened(int pickId) => onSingleLooted();

    public void onRuneRemoved(int runeId)
    {
        // Another rune may be on show, and its panel stays open.
        if (!_panelRune.isShowing(runeId)) return;
        _panelRune.clear();
        _panelRune.hide();
    }

    public void onRuneUpdated(Rune rune)
    {
        if (_panelRune.isShowing(rune.id)) _panelRune.showRune(rune);
    }

    public void onRelicRemoved(int relicId)
    {
        if (!_panelRelic.isShowing(relicId)) return;
        _panelRelic.clear();
        _panelRelic.hide();
    }

    public void onRelicUpdated(Relic relic)
    {
        if (_panelRelic.isShowing(relic.id)) _panelRelic.showRelic(relic);
    }

    /// <summary>
    /// The message brings a number and no id, so there is nothing to compare and a visible stone
    /// panel is closed.
    /// </summary>
    public void onStoneSold(int number)
    {
        if (!_panelStone.visible) return;
        _panelStone.clear();
        _panelStone.hide();
    }
}
