/*
 * Fills the item help window for runes, rune chests, stones and relics. Each set method takes one
 * way of describing an item, from a finished Stone to a mere type and least quality, and hands
 * picture, name, text, count and quality line to item.fill. Where it passes null as the picture,
 * runeSymbol, gemSymbol or relicSymbol draws the item instead. Rune types and fixed relics without
 * a row in the tables leave the window as it was.
 */
using commdef;
using dbc;
using runtime.stone;

/// <summary>Runes, stones and relics, as far as they are known.</summary>
public sealed partial class WindowItemhelp
{
    /// <summary>
    /// A negative count would make the string constructor throw; here it gives an empty string, as
    /// 0 does.
    /// </summary>
    static string stars(int count) => new('★', Math.Max(0, count));
    static string nameOf(RUNE_QUALITY quality) => DBC.getDefname(DEFNAMES.RUNE_QUALITY, quality);
    /// <summary>
    /// atLeast falls back to this at its last quality: RQ_LEGEND for stones, RQ_RADIANT for runes
    /// and chests.
    /// </summary>
    static string exactly(RUNE_QUALITY quality) => strutil.param(texts.n_quality, nameOf(quality));
    /// <summary>There is nothing above the last one.</summary>
    static string atLeast(RUNE_QUALITY quality, RUNE_QUALITY last = RUNE_QUALITY.RQ_RADIANT) =>
        quality < last ? strutil.param(texts.n_quality_above, nameOf(quality)) : exactly(quality);

    /// <summary>
    /// Puts the two values of the rune's set attribute into the placeholders of the text.
    /// </summary>
    static string fill(string text, RuneTemplate rune) => strutil.param(text, rune.setAttr.value1, rune.setAttr.value2);

    /// <summary>
    /// For a rune whose quality and stars are known. The slot is not among the parameters, so the
    /// symbol is drawn for RS_2.
    /// </summary>
    void setRune(int type, RUNE_QUALITY quality, int star, int count)
    {
        if (!DBC.runes.TryGetValue(type, out var row)) return;
        item.fill(null, strutil.param(texts.n_rune, row.name), fill(row.instruction, row), count, stars(star));
        runeSymbol.setStyle(type, RUNE_SLOT.RS_2, quality);
    }

    /// <summary>
    /// With only the type known there is no quality to style a symbol by, so the row's icon is used
    /// and no stars are given.
    /// </summary>
    void setRune(int type, int count)
    {
        if (DBC.runes.TryGetValue(type, out var row)) item.fill(Atlas.rune?.get(row.icon), strutil.param(texts.n_rune, row.name), fill(row.instruction, row), count);
    }

    /// <summary>
    /// The quality is the least one, so the line reads as that quality or above, except for
    /// RQ_RADIANT.
    /// </summary>
    void setCustomRune(RUNE_QUALITY quality, int count) =>
        item.fill(pictures.getQualityRune(quality), texts.almighty_rune, texts.almighty_rune_desc, count, atLeast(quality));

    /// <summary>
    /// Qualities other than the two named share the plain chest.
    /// </summary>
    void setRuneChest(RUNE_QUALITY quality, int count) => item.fill(quality switch
    {
        RUNE_QUALITY.RQ_RADIANT => pictures.iconRuneChestBrilliant,
        RUNE_QUALITY.RQ_LEGEND => pictures.iconRuneChestLegend,
        _ => pictures.iconRuneChest,
    }, texts.almighty_runechest, texts.almighty_runechest_desc, count, atLeast(quality));

    /// <summary>
    /// Unlike the chest above, this one holds exactly the given quality. pickCount goes into the
    /// description; the count shown is 1.
    /// </summary>
    void setRuneTypeChest(int type, RUNE_QUALITY quality, int pickCount)
    {
        if (!DBC.runes.TryGetValue(type, out var row)) return;
        item.fill(pictures.getLootChest(quality), strutil.param(texts.x_rune_chest, row.name),
            strutil.param(texts.x_rune_n_pick_chest_desc, row.name, pickCount), 1, exactly(quality), fill(row.description, row));
    }

    void setStone(Stone stone, int count)
    {
        item.fill(null, stone.name ?? "", stone.description ?? "", count, exactly(stone.quality));
        showStone(stone.type, stone.quality, stone.runeType, stone.isOld);
    }

    /// <summary>
    /// minQuality is used as the exact quality, in the text and for the symbol alike.
    /// </summary>
    void setSpecifiedStone(ShopStone row, bool isAlmighty, int count)
    {
        string name = RuneHelper.getStoneName(row.type);
        item.fill(null, isAlmighty ? $"{texts.almighty} {name}" : name, getUse(row.type), count, exactly(row.minQuality));
        showStone(row.type, row.minQuality, row.runeType);
    }

    /// <summary>
    /// The quality reaches only the symbol; the text gets no quality line.
    /// </summary>
    void setFakeStone(STONE_TYPE type, int runeType, RUNE_QUALITY quality, int count)
    {
        item.fill(null, RuneHelper.getStoneName(type), getUse(type), count);
        showStone(type, quality, runeType);
    }

    /// <summary>The runes that it is for are still open.</summary>
    void setFakeStone(STONE_TYPE type, RUNE_QUALITY quality, int count) =>
        item.fill(pictures.getStoneIcon(type, quality), RuneHelper.getStoneName(type), getUse(type), count, atLeast(quality, RUNE_QUALITY.RQ_LEGEND));

    /// <summary>
    /// Types not listed give an empty text rather than an error.
    /// </summary>
    internal static string getUse(STONE_TYPE type) => type switch
    {
        STONE_TYPE.STONE_AMPLIFIER => texts.amplifier_desc_short,
        STONE_TYPE.STONE_CONVERTER => texts.converter_desc_short,
        STONE_TYPE.STONE_REFORGER => texts.reforger_desc_short,
        STONE_TYPE.STONE_RESETER => texts.reseter_desc_short,
        _ => "",
    };

    /// <summary>
    /// Switches the symbol on itself, so callers need only pass null as the picture.
    /// </summary>
    void showStone(STONE_TYPE type, RUNE_QUALITY quality, int runeType, bool isOld = false)
    {
        gemSymbol.node.active = true;
        gemSymbol.update((int)type, (int)quality, runeType, isOld);
    }

    void setFixedRelic(FixedRelic row)
    {
        if (!DBC.relics.TryGetValue(row.relicId, out var relic)) return;
        // The count is passed as 0. A unique relic differs only in the text chosen.
        item.fill(null, relic.name, strutil.param(relic.isUnique ? texts.reward_unique_relic_desc : texts.reward_relic_desc, RelicHelper.getLimitStr(relic)), 0,
            exactly(row.quality));
        relicSymbol.update(row);
    }

    void setShopRelic(ShopRelic row)
    {
        // Equal bounds name one quality, and a lower minimum reads as that quality or above,
        // whatever the maximum is. A minimum above the maximum gives no quality line.
        string quality = row.minQuality == row.maxQuality ? exactly(row.minQuality)
            : row.minQuality < row.maxQuality ? strutil.param(texts.n_quality_above, nameOf(row.minQuality)) : "";
        // A row with an icon of its own is drawn by relicSymbol. Otherwise the picture comes from
        // the slot and least quality, and the symbol is not touched.
        bool hasPicture = !string.IsNullOrEmpty(row.icon);
        item.fill(hasPicture ? null : pictures.getRelic(row.slot, row.minQuality), row.name, row.description, 1, quality);
        if (hasPicture) relicSymbol.update(row);
    }
}
