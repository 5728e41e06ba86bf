using commdef;
using runtime.loot;
using runtime.relic;
using runtime.rune;
using runtime.stone;

/// <summary>The cards that the player chooses from, and what becomes of his choice.</summary>
public sealed partial class PanelChest
{
    /// <summary>What the buttons act on: an offer, or gear that is the player's already.</summary>
    object? selectedData;
    /// <summary>What sells for most.</summary>
    object? best;
    List<object> gridDatas = [];

    void showGrid(string row, IEnumerable<object> offers, LOOT_TYPE type = LOOT_TYPE.NONE)
    {
        lootType = type;
        gridDatas = [.. offers];
        int count = gridDatas.Count;
        chooseLabel.text = count == 1 ? DBC.text.reward_item : DBC.text.choose_reward_item;
        runeGroup.active = true;
        // A list of one thing, in which nobody chooses, would keep the old choice.
        runeGrid.selectedIndex = -1;
        runeGrid.setItemPrefab(PrefabHelper.getPrefab(PREFAB_TYPE.RENDERER, row)!);
        var (inLine, scale) = count switch { <= 3 => (count, 1f), 4 => (2, 1), <= 6 => (3, 1), <= 8 => (4, 0.9f), _ => ((count + 2) / 3, 0.7f) };
        runeGrid.rowCount = inLine;
        runeGroup.localScale = new(scale, scale, 1);
        runeGrid.type = count == 1 ? LIST_SELECT_TYPE.NO_SELECT : LIST_SELECT_TYPE.ONE_SELECT;
        runeGrid.fill(gridDatas);
        selectedData = count == 1 ? gridDatas[0] : null;
        runePowerupBtn.node.active = type == LOOT_TYPE.RUNE;
        runeVgroup.layout();
        if (row is not "scroll_reward") invoke(revealTime, checkDialog);
    }

    /// <summary>The first gear has its story.</summary>
    static void checkDialog()
    {
        var found = DBC.dialogs.Values.FirstOrDefault(static row => row.condition == DIALOG_TRIGGER_TYPE.DTT_DROP_RUNE && Runtime.newbie?.isDialogComplete(row) == false);
        if (found != null) View.open(WINDOW_ID.DIALOG, found);
    }

    void onRuneGridSelected(int index) => selectedData = gridDatas.ElementAtOrDefault(index);

    static int priceOf(object? thing) => thing switch
    {
        LootableRune offer => offer.rune.price,
        LootableStone offer => offer.stone.price,
        LootableRelic offer => offer.relic.price,
        Rune rune => rune.price,
        Stone stone => stone.price,
        Relic relic => relic.price,
        _ => 0,
    };

    void checkBest()
    {
        if (!runeGroup.active || gridDatas.Count == 0) return;
        best = gridDatas.MaxBy(priceOf);
        priceGroup.active = true;
        priceLabel.text = strutil.grouped(priceOf(best));
        sellBtn.label = DBC.text.sell;
    }

    void onLootRune()
    {
        if (selectedData == null) View.prompt(DBC.text.select_battle_reward_first);
        else if (lootType == LOOT_TYPE.NONE) sys.dispatch(LootNotification.LOOTED);
        else if (selectedData is LootableRune rune) sys.dispatch(LootEvent.LOOT_RUNE, rune);
        else if (selectedData is LootableStone stone) sys.dispatch(LootEvent.LOOT_STONE, stone);
        else if (selectedData is LootableRelic relic) sys.dispatch(LootEvent.LOOT_RELIC, relic);
        else if (selectedData is LootableScroll scroll) sys.dispatch(LootEvent.LOOT_SCROLL, scroll);
    }

    void onPowerupRune()
    {
        switch (selectedData)
        {
            case null: View.prompt(DBC.text.select_battle_reward_first); break;
            case LootableRune offer: sys.dispatch(RuneEvent.LOOT_RUNE_AND_POWERUP, offer); break;
            case Rune rune:
                Runtime.rune.lootedRune = rune;
                View.open(WINDOW_ID.REINFORCE);
                break;
        }
    }

    /// <summary>Of a box the offer that brings most, whatever is chosen.</summary>
    void onAutoSell()
    {
        switch (priceOf(best) > 0 ? best : selectedData)
        {
            case LootableRune offer: sys.dispatch(LootEvent.SELL_RUNE, offer); break;
            case LootableStone offer: sys.dispatch(LootEvent.SELL_STONE, offer); break;
            case LootableRelic offer: sys.dispatch(LootEvent.SELL_RELIC, offer); break;
            case Rune rune: sys.dispatch(RuneEvent.SELL, rune); break;
            case Stone stone: sys.dispatch(GemEvent.SELL, stone, 1); break;
            case Relic relic: sys.dispatch(RelicEvent.SELL, relic); break;
        }
    }
}
