using pb_common;
using runtime.loot;

/// <summary>Hands out the loot: one thing after the other through the chest, or all at once after several battles.</summary>
public sealed partial class WindowResult
{
    /// <summary>How the chest moves when there is a chest in it.</summary>
    public Motion animatorChest;

    readonly Queue<LootItem> _battleLoots = new();
    readonly List<LootBase> _baseLoots = [];
    /// <summary>Of several battles.</summary>
    List<LootItem>? _LootItems;

    void collectLoot()
    {
        _battleLoots.Clear();
        _baseLoots.Clear();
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
    protected override void openChest()
    {
        if (_LootItems == null && _battleLoots.Count == 0)
        {
            if (_unclaimedLoot.Count > 0) openNextLootBox();
            else if (!showingExit && !lootPanel.visible) showExit();
            return;
        }
        playChest();
    }

    protected override void openNextLootBox()
    {
        if (_LootItems is { } loots)
        {
            _LootItems = null;
            showList(loots, getHistory(loots));
        }
        else if (_battleLoots.TryDequeue(out var loot)) showChest().showLoot(loot);
        else openUnclaimed();
    }

    /// <summary>Boxes from earlier battles that still wait.</summary>
    static List<LootItem>? getHistory(List<LootItem> loots) => Runtime.loot.getBoxCount() == 0 ? null
        : [.. Runtime.loot.boxes.Where(box => !loots.Exists(loot => loot.picking?.id == box.id)).Select(static box => new LootItem(box))];
}
