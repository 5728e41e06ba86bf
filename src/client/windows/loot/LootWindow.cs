using runtime.loot;

/// <summary>
/// A window that hands out what was won. A chest comes in and opens for each thing; much at once is listed, and boxes that the player
/// chooses there come up one after the other. What is in the chest is up to the window.
/// </summary>
public abstract class LootWindow : WindowBase
{
    /// <summary>How the chest moves: for little, and for much.</summary>
    public Motion animatorSmall, animatorLarge;

    [Part] protected Box chestGroup;
    [Part] protected Animator chest;

    protected PanelChest chestPanel = null!;
    protected PanelLootbox lootPanel = null!;
    /// <summary>Taps are ignored while something moves or a panel is shown.</summary>
    protected bool blockTouch, chestAppeard;
    /// <summary>Boxes from the list that the player wants to open now.</summary>
    protected readonly List<LootItem> _unclaimedLoot = [];

    /// <summary>What comes next: the chest, the next box, or the end.</summary>
    protected abstract void openChest();
    protected abstract void openNextLootBox();

    protected void createPanels(Node parent)
    {
        PrefabUtil.register<PanelChest>(PREFAB_TYPE.PANEL, "panel_chest");
        PrefabUtil.register<PanelLootbox>(PREFAB_TYPE.PANEL, "panel_lootbox");
        (chestPanel, lootPanel) = (PrefabUtil.get<PanelChest>()!, PrefabUtil.get<PanelLootbox>()!);
        lootPanel.setParent(parent);
        chestPanel.setParent(parent);
        lootPanel.onPanelHide = chestPanel.onPanelHide = onPanelClosed;
    }

    protected void beginLoot()
    {
        chestPanel.visible = lootPanel.visible = blockTouch = chestAppeard = false;
        _unclaimedLoot.Clear();
        sys.listen(AnimEvent.KEYFRAME, onKeyFrame);
        sys.listen(LootEvent.PICK_LOOT, onPickLoot);
        sys.listen(LootEvent.PICK_LOOT_ONCE, onPickLootOnce);
        sys.listen(LootEvent.STOP_LOOT, onStopLoot);
    }

    protected virtual void onKeyFrame(string key)
    {
        if (key == KEY_FRAME.chestAppeared) (chestAppeard, blockTouch) = (true, false);
        else if (key == KEY_FRAME.chestOpened) openNextLootBox();
    }

    protected void playChest()
    {
        chestGroup.active = blockTouch = true;
        chest.trigger(chestAppeard ? Trigger.Open : Trigger.Appear);
    }

    protected void showList(List<LootItem>? loots, List<LootItem>? history)
    {
        lootPanel.visible = true;
        lootPanel.showLoots(loots, history);
    }

    protected PanelChest showChest(bool isDark = false)
    {
        chestPanel.visible = true;
        chestPanel.setBackground(isDark);
        return chestPanel;
    }

    /// <summary>The next box that was chosen in the list, over it.</summary>
    protected void openUnclaimed()
    {
        if (_unclaimedLoot is not [{ picking: { } box }, ..]) return;
        _unclaimedLoot.RemoveAt(0);
        showChest(isDark: true).showBox(box);
        chestPanel.canClose();
    }

    void onPickLoot(List<LootItem> boxes)
    {
        _unclaimedLoot.Clear();
        _unclaimedLoot.AddRange(boxes);
        openNextLootBox();
    }

    void onPickLootOnce(LootItem box) => onPickLoot([box]);

    void onStopLoot()
    {
        _unclaimedLoot.Clear();
        chestPanel.hide();
    }

    void onPanelClosed()
    {
        blockTouch = false;
        openChest();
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

    public bool isShowingChest => chestPanel.visible;
}
