using pb_common;
using runtime.loot;

/// <summary>Hands out the loot: one thing after the other through the chest, or all at once after several battles.</summary>
public sealed partial class WindowResult
{
    /// <summary>How the chest moves: for one battle, for several, and when there is a chest in the chest.</summary>
    public Motion animatorSmall, animatorLarge, animatorChest;

    [Part] Box chestGroup;
    [Part] Animator chest;

    readonly Queue<LootItem> _battleLoots = new();
    readonly List<LootBase> _baseLoots = [];
    readonly List<LootItem> _unclaimedLoot = [];
    /// <summary>Of several battles.</summary>
    List<LootItem>? _LootItems;
    PanelChest chestPanel = null!;
    PanelLootbox lootPanel = null!;
    bool chestAppeard;

    void createPanels()
    {
        PrefabUtil.register<PanelChest>(PREFAB_TYPE.PANEL, "panel_chest");
        PrefabUtil.register<PanelLootbox>(PREFAB_TYPE.PANEL, "panel_lootbox");
        (chestPanel, lootPanel) = (PrefabUtil.get<PanelChest>()!, PrefabUtil.get<PanelLootbox>()!);
        lootPanel.setParent(bodyRect);
        chestPanel.setParent(bodyRect);
        lootPanel.onPanelHide = chestPanel.onPanelHide = onPanelClosed;
    }

    void collectLoot()
    {
        chestPanel.visible = lootPanel.visible = false;
        _battleLoots.Clear();
        _baseLoots.Clear();
        _unclaimedLoot.Clear();
        int lucky = 0;
        foreach (var result in battle.results ?? [])
        {
            _baseLoots.Add(result.lootBase);
            if (!result.hasLoot) continue;
            result.hasLoot = false;
            lucky++;
            foreach (var loot in result.loots) _battleLoots.Enqueue(loot);
        }
        if (battle.results == null)
            foreach (var loot in battle.arenaResult?.battleLoots ?? []) _battleLoots.Enqueue(new(loot));
        bool several = lucky > 1;
        chest.motion = several ? animatorLarge : _battleLoots.Any(static loot => loot.chest != null) ? animatorChest : animatorSmall;
        _LootItems = several ? [.. _battleLoots] : null;
        if (several) _battleLoots.Clear();
    }

    /// <summary>The chest comes in, opens for each thing, and makes room for the ways on when it is empty.</summary>
    void bringChest()
    {
        if (_LootItems == null && _battleLoots.Count == 0)
        {
            if (_unclaimedLoot.Count > 0) revealNext();
            else if (!showingExit && !lootPanel.visible) showExit();
            return;
        }
        chestGroup.active = blockTouch = true;
        chest.trigger(chestAppeard ? Trigger.Open : Trigger.Appear);
    }

    void revealNext()
    {
        if (_LootItems is { } loots)
        {
            _LootItems = null;
            lootPanel.visible = true;
            lootPanel.showLoots(loots, getHistory(loots));
        }
        else if (_battleLoots.TryDequeue(out var loot))
        {
            chestPanel.visible = true;
            chestPanel.setBackground(false);
            chestPanel.showLoot(loot);
        }
        else if (_unclaimedLoot is [{ picking: { } box }, ..])
        {
            _unclaimedLoot.RemoveAt(0);
            chestPanel.visible = true;
            chestPanel.setBackground(true);
            chestPanel.showBox(box);
            chestPanel.canClose();
        }
    }

    /// <summary>Boxes from earlier battles that still wait.</summary>
    static List<LootItem>? getHistory(List<LootItem> loots) => Runtime.loot.getBoxCount() == 0 ? null
        : [.. Runtime.loot.boxes.Where(box => !loots.Exists(loot => loot.picking?.id == box.id)).Select(static box => new LootItem(box))];

    void onPickAll(List<LootItem> boxes)
    {
        _unclaimedLoot.Clear();
        _unclaimedLoot.AddRange(boxes);
        revealNext();
    }

    void onPickOnce(LootItem box) => onPickAll([box]);

    void onStopLoot()
    {
        _unclaimedLoot.Clear();
        chestPanel.hide();
    }

    void onPanelClosed()
    {
        blockTouch = false;
        bringChest();
    }

    public void onSingleLooted()
    {
        if (chestPanel.visible) chestPanel.hide();
    }

    public void onCloseLoot()
    {
        if (chestPanel.visible) chestPanel.hide();
        else if (lootPanel.visible) lootPanel.hide();
    }
}
