using commdef;
using runtime.relic;
using runtime.rune;
using runtime.stone;

namespace runtime.loot;

/// <summary>Things that came together from a guild or a festival.</summary>
public sealed class LootChest
{
    public CHEST_TYPE type;
    public int id;
    public readonly List<ChestItem> items = [];

    public LootChest(pb_common.Chest message)
    {
        (type, id) = (message.Type, message.ChestId);
        Received.read(message.ItemList, sent =>
        {
            var item = new ChestItem(sent) { index = items.Count, type = type, chestId = id };
            items.Add(item);
            return item;
        });
    }
}

public sealed class ChestItem
{
    /// <summary>Its place in the chest, and its number on the server.</summary>
    public int index, itemIndex;
    public Stone? stone;
    public Rune? rune;
    public Relic? relic;
    /// <summary>The player has had it, and has it no more.</summary>
    public bool missingRune, missingRelic, isSold;
    public CHEST_TYPE type;
    public int chestId;

    public ChestItem(pb_common.ChestItem message)
    {
        itemIndex = message.ItemIndex;
        if (message.HasStone) stone = new(message.Stone);
        if (message.HasRuneId) missingRune = (rune = Runtime.rune.all.get(message.RuneId)) == null;
        if (message.HasRelicId) missingRelic = (relic = Runtime.relic.all.get(message.RelicId)) == null;
        isSold = missingRune || missingRelic;
    }
}
