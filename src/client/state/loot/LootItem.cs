/*
 * Wraps a single won thing so that different kinds can stand in one list. Most constructors just
 * store an object that the caller already has, while the one for battle loot reads a message and
 * fills the field that matches its kind. For boxes, runes, relics and stones it consults the
 * player's stores in Runtime, so these must be up to date first: a rune that has not yet been
 * added there would be marked as missing and sold.
 */
using runtime.monster;
using runtime.relic;
using runtime.rune;
using runtime.stone;
using runtime.user;

namespace runtime.loot;

/// <summary>One thing that was won. It is one of these, or nothing.</summary>
public sealed class LootItem
{
    /// <summary>Its place in the list that shows it.</summary>
    public int number;
    public UserItem? item;
    public UserCurrency? currency;
    /// <summary>
    /// Stays set even when isSold is true, unlike rune and relic, which are null once they are
    /// missing.
    /// </summary>
    public Stone? stone;
    /// <summary>
    /// Whether a box was sold is told by its status; isSold stays false for it.
    /// </summary>
    public LootBox? picking;
    public Monster? monster;
    public Rune? rune;
    public Relic? relic;
    public LootChest? chest;
    /// <summary>The player has had it, and has it no more.</summary>
    public bool runeMissing, relicMissing, isSold;

    public LootItem(LootChest chest) => this.chest = chest;
    public LootItem(Rune rune) => this.rune = rune;
    public LootItem(Stone stone) => this.stone = stone;
    public LootItem(LootBox picking) => this.picking = picking;
    public LootItem(Relic relic) => this.relic = relic;

    /// <summary>
    /// A box that no longer waits is replaced by one that knows only its id, with status SOLD if
    /// its id is among the sold ones, otherwise OPEN.
    /// </summary>
    public LootItem(pb_common.BattleLoot loot)
    {
        // The first kind present wins and the rest is ignored: a message with both gold and a
        // stone yields only the gold. If no kind matches, all fields stay null.
        if (loot.HasBattery) item = some(USER_ITEM_TYPE.BATTERY, loot.Battery);
        else if (loot.HasDiamond) currency = money(CURRENCY_TYPE.DIAMOND, loot.Diamond);
        else if (loot.HasEnergy) currency = money(CURRENCY_TYPE.ENERGY, loot.Energy);
        else if (loot.HasGold) currency = money(CURRENCY_TYPE.GOLD, loot.Gold);
        else if (loot.HasGlory) currency = money(CURRENCY_TYPE.GLORY_ARENA, loot.Glory);
        else if (loot.HasScroll) item = some(USER_ITEM_TYPE.SCROLL, loot.Scroll.Count, loot.Scroll.Id);
        else if (loot.HasScrollPiece) item = some(USER_ITEM_TYPE.SCROLL_PIECE, loot.ScrollPiece.Count, loot.ScrollPiece.Id);
        else if (loot.HasEssence) item = some(USER_ITEM_TYPE.ESSENCE, loot.Essence.Count, loot.Essence.Id);
        else if (loot.HasMonster) monster = new(loot.Monster);
        else if (loot.HasRainbowmon) item = some(USER_ITEM_TYPE.RAINBOWMON, loot.Rainbowmon.Count, loot.Rainbowmon.Template, loot.Rainbowmon.Star);
        else if (loot.HasDevilmon) item = some(USER_ITEM_TYPE.DEVILMON, 1);
        else if (loot.HasEvolvemon) item = some(USER_ITEM_TYPE.EVOLVEMON, loot.Evolvemon.Count, loot.Evolvemon.Star);
        else if (loot.HasChest) chest = new(loot.Chest);
        else if (loot.HasFestpoint) currency = money(CURRENCY_TYPE.FESTIVAL_POINT, loot.Festpoint.Point, loot.Festpoint.Id);
        else if (loot.HasPickId)
            picking = Runtime.loot.getBox(loot.PickId)
                ?? new(loot.PickId) { status = Runtime.loot.isSold(loot.PickId) ? PICK_STATUS.SOLD : PICK_STATUS.OPEN };
        else if (loot.HasRuneId)
            runeMissing = isSold = (rune = Runtime.rune.all.get(loot.RuneId)) == null;
        else if (loot.HasRelicId)
            relicMissing = isSold = (relic = Runtime.relic.all.get(loot.RelicId)) == null;
        else if (loot.HasStone)
            isSold = Runtime.stone.getStoneCount(stone = new(loot.Stone)) == 0;
    }

    /// <summary>
    /// The meaning of the parameters depends on the type: param is an id for scrolls, pieces and
    /// essences, the star for EVOLVEMON, and the template for RAINBOWMON, whose star goes into
    /// param2.
    /// </summary>
    static UserItem some(USER_ITEM_TYPE type, int count, int param = 0, int param2 = 0) =>
        new() { type = type, count = Received.count(count), param = param, param2 = param2 };

    static UserCurrency money(CURRENCY_TYPE type, int count, int id = 0) => new() { type = type, count = Received.count(count), id = id };
}
