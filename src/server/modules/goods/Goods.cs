/*
 * Gives a player goods of a kind named by an enum value from one of several tables, and gathers in
 * loot what can be shown of them. GoodsWord.of turns the value into a word, the word picks a
 * delegate in ways, and the delegate changes the player at once, by itself or through a method of
 * this object. One object can take several calls of add, which share its loot, so loot is complete
 * only after the last of them. A word without a way ends in an exception; isKnown asks the same
 * table and can tell beforehand.
 */
using client.data;
using commdef;
using pb_common;
using server.game;
using server.modules.monsters;
using server.modules.payment;
using server.modules.quests;

namespace server.modules;

/// <summary>
/// What a player is given at once. Each table has a list of its own for it, but the same goods have the same name in all of
/// them, after the letters of the list.
/// </summary>
/// <param name="from">Tells players where a box comes from.</param>
/// <param name="choice">The kind of runes that the player wants, where he may say so; else 0.</param>
sealed partial class Goods(Player player, LOOT_FROM from = LOOT_FROM.LF_CHALLENGE, int choice = 0)
{
    /// <summary>
    /// The delegates in ways are static and capture nothing, so they reach the player through this
    /// field of the object handed to them. Within the members the name means this field and not the
    /// constructor's parameter of the same name.
    /// </summary>
    readonly Player player = player;

    /// <summary>All that has come, as far as it can be shown together.</summary>
    public Loot.Builder loot { get; } = Loot.CreateBuilder();

    /// <summary>Somebody who is shown alone.</summary>
    public MonsterBase? monster { get; private set; }

    /// <summary>
    /// The short way for a single kind: the player has the goods when this returns, and the caller
    /// reads loot or monster from the result. It leaves from at LF_CHALLENGE and choice at 0, so
    /// whoever needs another source or a chosen kind of rune has to construct the object and call
    /// add himself.
    /// </summary>
    public static Goods give(Player player, Enum kind, int param, int count)
    {
        var goods = new Goods(player);
        goods.add(kind, param, count);
        return goods;
    }

    /// <summary>False for what nobody can be given here.</summary>
    public static bool isKnown(Enum kind) => ways.ContainsKey(GoodsWord.of(kind));

    /// <summary>How many monsters it brings.</summary>
    public static int monstersIn(Enum kind, int count) => GoodsWord.of(kind) switch
    {
        "MONSTER" or "FIXED_MONSTER" => monsters(count),
        var word => word.StartsWith("RAINBOWMON", StringComparison.Ordinal) ? count : 0
    };

    /// <summary>Most lists leave the number out.</summary>
    static int monsters(int count) => Math.Max(1, count);

    /// <summary>One thing out of a chest, as its client shows it. A rune has to be in the player's bag by then.</summary>
    /// <param name="place">Among all that may be in such a chest.</param>
    public static ChestItem unpack(Player player, int place, Enum kind, int param, int count)
    {
        // This really gives the goods and does not just describe them, so a second call for the
        // same thing gives it twice. The builder is a fresh one, which is why index 0 below can
        // only belong to this one thing.
        var loot = give(player, kind, param, count).loot;
        var item = ChestItem.CreateBuilder().SetItemIndex(place);
        // An item holds one stone and one rune id, so only the first of each is shown, even if
        // count brought more. Goods that put neither into loot, such as GLORY, leave an item that
        // has nothing but its place in the chest.
        if (loot.StoneCount > 0) item.SetStone(loot.GetStone(0));
        if (loot.RuneIdCount > 0) item.SetRuneId(loot.GetRuneId(0));
        return item.Build();
    }

    /// <summary>
    /// Can be called again and again on one object, and each call takes effect at once. Nothing is
    /// rolled back: if the third of three kinds is unknown, the first two have been given already
    /// when the exception comes. Callers with a whole list should therefore ask isKnown for all of
    /// it first. That answers for the kind only and says nothing about param.
    /// </summary>
    public void add(Enum kind, int param, int count)
    {
        if (!ways.TryGetValue(GoodsWord.of(kind), out var way)) throw new NotSupportedException($"Nobody can be given {kind} on this server.");
        way(this, param, count);
    }

    /// <summary>
    /// From the word to what is done with param and count; an underscore marks what a way ignores.
    /// TROPHY, RUNE_SET and RELIC pay no heed to count, while MONSTER and FIXED_MONSTER turn a
    /// count of 0 into 1. NONE is known and gives nothing. A new entry is enough for add and
    /// isKnown, but monstersIn has its own switch and needs the word too if it is to count
    /// monsters. A word entered twice raises no error: the later entry replaces the earlier.
    /// </summary>
    static readonly Dictionary<string, Action<Goods, int, int>> ways = new()
    {
        ["NONE"] = static (_, _, _) => { },
        ["GOLD"] = static (to, _, count) => to.addGold(count),
        ["DIAMOND"] = static (to, _, count) => to.addDiamonds(count),
        ["ENERGY"] = static (to, _, count) => to.player.gainEnergy(count),
        ["BATTERY"] = static (to, _, count) => to.addBatteries(count),
        ["INVITATION"] = static (to, _, count) => to.addInvitations(count),
        ["TOKEN"] = static (to, _, count) => to.addTokens(count),
        ["GLORY"] = static (to, _, count) => to.player.change(user => user.Glory += count),
        ["GUILDPOINT"] = static (to, _, count) => to.player.change(user => user.Guildpoint += count),
        ["RTAPOINT"] = static (to, _, count) => to.player.change(user => user.Rtapoint += count),
        ["LUCKYCHARM"] = static (to, _, count) => to.addLuckycharms(count),
        ["EXP_BOTTLE"] = static (to, _, count) => to.player.fillBottle(count * DBC.constants.expBottleCapacity),
        ["ESSENCE"] = static (to, param, count) => to.addEssences(param, count),
        ["VOUCHER"] = static (to, param, count) => Vouchers.add(to.player, param, count),

        ["DOUBLE_EXP"] = static (to, _, _) => CardModule.study(to.player),
        ["DOUBLE_EXP_CARD"] = static (to, _, count) => to.addStudyCandles(count),
        ["FREE_UNEQUIP_CARD"] = static (to, _, count) => to.player.change(user => user.FreeUnequipCard += count),
        ["USERBUFF_CARD"] = static (to, param, count) => to.addBuffCards(param, count),
        ["RENAME_CARD"] = static (to, _, count) => to.player.change(user => user.RenameCard += count),
        ["GUILD_SPEAKER"] = static (to, _, count) => to.player.change(user => user.GuildSpeaker += count),
        ["GUILD_RENAMER"] = static (to, _, count) => to.player.change(user => user.GuildRenamer += count),

        ["SCROLL"] = static (to, param, count) => to.addScrolls(param, count),
        ["SCROLL_PIECE"] = static (to, param, count) => to.addPieces(param, count),
        ["SCROLL_CHEST"] = static (to, param, count) => to.addScrollBoxes(DBC.scrollChests[param], count),
        ["BLESSING_3SCHOOL"] = static (to, _, count) => to.addBlessings(count),
        ["BLESSING_LIGHTDARK"] = static (to, _, count) => to.bless(state => state.BlessingLightdark += count),

        ["DEVILMON"] = static (to, _, count) => to.addDevilmons(count),
        ["DEVILMON4"] = static (to, _, count) => to.addLesserDevilmons(count),
        ["MUSHROOM"] = static (to, _, count) => to.player.change(user => user.MushroomCount += count),
        ["SOULMON"] = static (to, _, count) => to.addSoulmons(count),
        ["EVOLVEMON2"] = static (to, _, count) => to.addCards(2, count),
        ["EVOLVEMON3"] = static (to, _, count) => to.addCards(3, count),
        ["EVOLVEMON4"] = static (to, _, count) => to.addCards(4, count),
        ["EVOLVEMON5"] = static (to, _, count) => to.addCards(5, count),
        ["RAINBOWMON2"] = static (to, _, count) => to.addRainbowmons(2, count),
        ["RAINBOWMON3"] = static (to, _, count) => to.addRainbowmons(3, count),
        ["RAINBOWMON4"] = static (to, _, count) => to.addRainbowmons(4, count),
        ["RAINBOWMON2_LV1"] = static (to, _, count) => to.addRainbowmons(2, count, isYoung: true),
        ["RAINBOWMON3_LEVEL1"] = static (to, _, count) => to.addRainbowmons(3, count, isYoung: true),
        ["MONSTER"] = static (to, param, count) => to.addMonster(MonsterRecords.body(param), DBC.monsters[param].defaultStar, 1, monsters(count)),
        ["FIXED_MONSTER"] = static (to, param, count) => to.addMonster(DBC.fixedMonsters[param], monsters(count)),
        ["TROPHY"] = static (to, param, _) => TrophyModule.give(to.player, Trophy.CreateBuilder().SetId(param).SetUtc(Now.seconds).Build()),

        ["RUNE"] = static (to, param, count) => to.addRunes(DBC.paymentQualities.GetValueOrDefault(param), count),
        ["RUNE_CHEST"] = static (to, param, count) => to.addRuneBoxes(DBC.paymentQualities.GetValueOrDefault(param), count),
        ["RUNE_SET"] = static (to, param, _) => to.addSet(DBC.rewardRuneSets[param]),
        ["RANDOM_RUNE_5STAR"] = static (to, param, count) => to.addRunes(DBC.shopRunes.GetValueOrDefault(param), count),
        ["SPECIFIED_RUNE_5STAR"] = static (to, param, count) => to.addRunes(DBC.shopRunes.GetValueOrDefault(param), count),
        ["SPECIFIED_5STAR_RUNE"] = static (to, param, count) => to.addRunes(DBC.shopRunes.GetValueOrDefault(param), count),
        ["SPECIFIED_ALMIGHTY_RUNE_5STAR"] = static (to, param, count) => to.addRunes(DBC.shopRunes.GetValueOrDefault(param), count),
        ["AMPLIFIER"] = static (to, param, count) => to.addStones(STONE_TYPE.STONE_AMPLIFIER, DBC.paymentQualities.GetValueOrDefault(param), count),
        ["CONVERTER"] = static (to, param, count) => to.addStones(STONE_TYPE.STONE_CONVERTER, DBC.paymentQualities.GetValueOrDefault(param), count),
        ["RESETER"] = static (to, param, count) => to.addStones(STONE_TYPE.STONE_RESETER, DBC.paymentQualities.GetValueOrDefault(param), count),
        ["REFORGER"] = static (to, param, count) => to.addStones(STONE_TYPE.STONE_REFORGER, DBC.paymentQualities.GetValueOrDefault(param), count),
        ["STONE"] = static (to, param, count) => to.addStones(DBC.fixedStones[param], count),
        ["DROP_RUNE"] = static (to, _, count) => to.addRunes(null, count),
        ["DROP_STONE"] = static (to, param, count) => to.addStones(param, count),
        ["RANDOM_STONE"] = static (to, param, count) => to.addStones(DBC.shopStones[param], count),
        ["SPECIFIED_STONE"] = static (to, param, count) => to.addStones(DBC.shopStones[param], count),
        ["SPECIFIED_ALMIGHTY_STONE"] = static (to, param, count) => to.addStones(DBC.shopStones[param], count),
        ["RELIC"] = static (to, param, _) => to.add(DBC.fixedRelics[param]),

        ["EMOJI_PACKAGE"] = static (to, param, _) => to.addFaces(param),
        ["SUBSCRIBE"] = static (to, param, _) => to.subscribe(param),
    };
}
