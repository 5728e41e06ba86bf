/*
 * Sorts a loot message into four lists, which together make up what is shown. Plain amounts become
 * PackItems through add, while boxes and runes arrive only as ids and are looked up in Runtime.
 * Those stores must therefore be updated before a pack is built, because an id that is not found
 * is dropped silently. A pack may thus be empty although its message was not.
 */
using runtime.stone;
using static PACK_TYPE;

namespace runtime.loot;

/// <summary>All that one event has brought, in the order in which it is shown.</summary>
public sealed class LootPack
{
    /// <summary>By which the server knows it.</summary>
    public int id;
    /// <summary>Money, items and monsters.</summary>
    public readonly List<PackItem> items = [];
    /// <summary>Boxes to choose from, as far as they wait.</summary>
    public readonly List<LootBox> boxes = [];
    /// <summary>Runes, then stones.</summary>
    public readonly List<LootItem> gears = [];
    public readonly List<LootItem> chests = [];

    public LootPack(pb_common.Loot loot)
    {
        // Bypasses add because there is no amount: the value goes into id, and count stays 0.
        if (loot.HasSubscribe) items.Add(new() { type = SUBSCRIBE, id = loot.Subscribe });
        // getBox gives null for a box that no longer waits, and OfType filters the nulls out.
        boxes.AddRange(loot.PickIdList.Select(Runtime.loot.getBox).OfType<LootBox>());
        // From here on, the order of the statements is the order within items, so moving one
        // changes what is shown first.
        foreach (var scroll in loot.ScrollList) add(SCROLL, scroll.Count, scroll.Id);
        if (loot.HasBlessS3) add(BLESS_S3, 1);
        foreach (var piece in loot.ScrollPieceList) add(SCROLL_PIECE, piece.Count, piece.Id);
        if (loot.HasChest) chests.Add(new(new LootChest(loot.Chest)));
        foreach (var mon in loot.RainbowmonList) add(RAINBOWMON, mon.Count, mon.Template, mon.Star, mon.Level);
        foreach (var essence in loot.EssenceList) add(ESSENCE, essence.Count, essence.Id);
        if (loot.HasDevilmon) add(DEVILMON, loot.Devilmon);
        if (loot.HasDevilmon4) add(DEVILMON4, loot.Devilmon4);
        // The star has to be named, or it would land in id, the next parameter.
        if (loot.HasEvolvemon) add(EVOLVEMON, loot.Evolvemon.Count, star: loot.Evolvemon.Star);
        if (loot.HasSoulmon) add(SOULMON, loot.Soulmon);
        if (loot.HasBattery) add(BATTERY, loot.Battery);
        if (loot.HasLuckycharm) add(LUCKYCHARM, loot.Luckycharm);
        if (loot.HasDoubleExpCard) add(DOUBLE_EXP_MAIL, loot.DoubleExpCard);
        if (loot.HasDiamond) add(DIAMOND, loot.Diamond);
        if (loot.HasGold) add(GOLD, loot.Gold);
        if (loot.HasToken) add(TOKEN, loot.Token);
        if (loot.HasInvitation) add(INVITATION, loot.Invitation);
        // Runes that the player no longer has are left out here, whereas a LootItem made from
        // battle loot keeps them, marked as missing.
        gears.AddRange(loot.RuneIdList.Select(Runtime.rune.all.get).OfType<rune.Rune>().Select(static rune => new LootItem(rune)));
        gears.AddRange(Received.read(loot.StoneList, static stone => new LootItem(new Stone(stone))));
    }

    /// <summary>
    /// Adds an entry even for a count of 0, so such a pack is not empty.
    /// </summary>
    void add(PACK_TYPE type, int count, int id = 0, int star = 0, int level = 0) =>
        items.Add(new() { type = type, id = id, star = star, level = level, count = Received.count(count) });

    /// <summary>
    /// Counts entries, not amounts: 500 gold is 1, and so is a chest, whatever it contains.
    /// </summary>
    public int getCount() => items.Count + boxes.Count + gears.Count + chests.Count;
    public bool isEmpty() => getCount() == 0;
    /// <summary>The player has to choose.</summary>
    public bool requirePick() => boxes.Exists(static box => box.count > 1);
}

public sealed class PackItem
{
    public PACK_TYPE type;
    public int id, star, level, count;
}
