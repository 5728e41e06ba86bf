/*
 * Hands out runes, stones and relics, most of them rolled on the way from quality rates and the
 * kind the buyer chose. Runes and stones go to the player at once and are noted in loot. Boxes
 * instead become Picking records: their contents are rolled and stored, but nothing in them is
 * obtained yet, and loot gets only the box's id. RuneRules, StoneRules and RelicRules do the
 * making.
 */
using client.data;
using commdef;
using dbc;
using pb_common;
using server.game;
using server.modules.gear;

namespace server.modules;

/// <summary>Runes, stones and relics, and boxes with several of them, of which the player takes one.</summary>
sealed partial class Goods
{
    const int runeStar = 5, thingsInBox = 3;

    Random random => player.random;

    /// <summary>One that is better than most, where no table says how good it is.</summary>
    RUNE_QUALITY rollQuality(QualityItem? rates)
    {
        if (rates == null) return RUNE_QUALITY.RQ_RARE;
        // The places in this array are cast to RUNE_QUALITY, so their order must be that of the
        // enum.
        int[] shares = [rates.generalRate, rates.magicRate, rates.rareRate, rates.epicRate, rates.legendRate, rates.radiantRate];
        int rolled = random.Next(shares.Sum());
        // Takes share after share off the roll until it falls below zero. With shares 50, 30 and
        // 20, a roll of 60 leaves 10 and then -20, which gives place 1. The shares are weights and
        // need not add up to 100.
        return (RUNE_QUALITY)Array.FindIndex(shares, share => (rolled -= share) < 0);
    }

    /// <summary>The kind of runes that a buyer wants, where these goods let him choose one; else 0.</summary>
    public static int chosen(Enum kind, int type, Enum fault)
    {
        string word = GoodsWord.of(kind);
        if (!word.StartsWith("SPECIFIED", StringComparison.Ordinal)) return 0;
        bool isAlmighty = word.Contains("ALMIGHTY", StringComparison.Ordinal);
        // The type must be in the table, and be almighty exactly when the word of the goods says
        // so; anything else is refused with the caller's fault.
        return DBC.runes.TryGetValue(type, out var rune) && rune.isAlmighty == isAlmighty ? type : throw new Refused(fault);
    }

    /// <summary>
    /// Without a choice it is rolled anew at each reading, so the runes of one box can be of
    /// different kinds.
    /// </summary>
    int runeType => choice > 0 ? choice : any(DBC.runeSchools.Values.SelectMany(static school => school.types).Where(static type => type != 0));

    /// <summary>
    /// Needs at least one element to pick from.
    /// </summary>
    T any<T>(IEnumerable<T> from) => from.ToArray() is var all ? all[random.Next(all.Length)] : default!;

    RuneData newRune(QualityItem? rates) => RuneRules.create(random, runeType, runeStar, rollQuality(rates));

    /// <summary>
    /// The id exists only once the player has obtained the rune, so loot takes it from the result.
    /// </summary>
    void add(RuneData rune) => loot.AddRuneId(player.obtain(rune).Id);

    void addRunes(QualityItem? rates, int count)
    {
        for (int i = 0; i < count; i++) add(newRune(rates));
    }

    /// <summary>One for each slot, as far as the set goes.</summary>
    void addSet(List<RewardRuneSet> set)
    {
        // Slots count from 1 to RS_6 and then start over: place 0 gets slot 1, and the place after
        // RS_6 slot 1 again.
        for (int i = 0; i < set.Count; i++) add(RuneRules.create(random, set[i].runeType, set[i].star, set[i].quality, (RUNE_SLOT)(i % (int)RUNE_SLOT.RS_6 + 1)));
    }

    void addRuneBoxes(QualityItem? rates, int count)
    {
        for (int i = 0; i < count; i++)
            addBox(box => box.AddRangeLootRune(Enumerable.Range(1, thingsInBox).Select(id => LootRune.CreateBuilder().SetId(id).SetData(newRune(rates)).Build())));
    }

    /// <summary>Runes of one kind; 0 for any.</summary>
    public void addRuneBox(int type, RUNE_QUALITY quality, int things) =>
        addBox(box => box.AddRangeLootRune(Enumerable.Range(1, things)
            .Select(id => LootRune.CreateBuilder().SetId(id).SetData(RuneRules.create(random, type > 0 ? type : runeType, runeStar, quality)).Build())));

    void addScrollBoxes(ScrollChest row, int count)
    {
        // Zeros are dropped before numbering, so ids have no gaps: scrolls 12, 0, 15 get ids 1 and
        // 2.
        for (int i = 0; i < count; i++)
            addBox(box => box.AddRangeLootScroll(row.scrolls.Where(static scroll => scroll != 0)
                .Select(static (scroll, place) => LootScroll.CreateBuilder().SetId(place + 1).SetScrollId(scroll).Build())));
    }

    void addBox(Action<Picking.Builder> fill)
    {
        var box = Picking.CreateBuilder().SetId(player.newId()).SetFrom(from);
        fill(box);
        player.all<Picking>().put(box.Id, box.Build());
        loot.AddPickId(box.Id);
    }

    void addStones(STONE_TYPE type, QualityItem? rates, int count)
    {
        // Type and quality are rolled for each stone; without an attribute, StoneRules rolls one
        // for amplifiers and converters.
        for (int i = 0; i < count; i++) addStone(type, runeType, rollQuality(rates), RUNE_ATTR.RA_NONE, 1);
    }

    void addStones(ShopStone row, int count)
    {
        // The buyer's choice goes before the row's type, and a row with 0 leaves it to chance.
        for (int i = 0; i < count; i++) addStone(row.type, choice > 0 || row.runeType == 0 ? runeType : row.runeType, rollQuality(row), RUNE_ATTR.RA_NONE, 1);
    }

    /// <param name="type">0 for any.</param>
    void addStones(int type, int count) => addStones(type > 0 ? (STONE_TYPE)type : any(DBC.stoneGolds.Keys), null, count);

    /// <summary>
    /// One stone entry carries the whole count, at least 1.
    /// </summary>
    void addStones(FixedStone row, int count) => addStone(row.stoneType, row.runeType, row.quality, row.mainAttr, Math.Max(1, count));

    void addStone(STONE_TYPE type, int runeType, RUNE_QUALITY quality, RUNE_ATTR attr, int count)
    {
        var stone = StoneRules.create(random, type, runeType, quality, attr, count);
        player.obtain(stone);
        loot.AddStone(stone);
    }

    void add(FixedRelic row) => player.obtain(RelicRules.create(random, row.relicId, row.quality));
}
