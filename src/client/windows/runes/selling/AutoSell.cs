using runtime.loot;
using runtime.relic;
using runtime.rune;
using runtime.stone;

/// <summary>What selling in batches takes by itself, as the player has set it.</summary>
static class AutoSell
{
    public static bool takes(Rune? rune) =>
        rune is { canSell: true } && !Setting.exclusivesell.dict.values.Exists(rule => RuneHelper.isExclusive(rule, rune))
        && Setting.batchsell.dict[rune.star] is { } rule
        && (rule.powered || rune.level < 1) && ((int)rune.quality <= rule.quality || rule.fixedAttr && rune.isFixedMainAttrRune);

    public static bool takes(Stone? stone) =>
        stone != null && Setting.batchsell.stone[(int)stone.type] is { } rule && ((int)stone.quality <= rule.quality || rule.fixedAttr && stone.isFlatAttr());

    public static bool takes(Relic? relic) =>
        relic is { canSell: true } && Setting.batchsell.relic[(int)relic.slot] is { } rule && (int)relic.quality <= rule.quality;

    /// <summary>Why it cannot be sold; nothing if it can.</summary>
    public static string? refusal(Rune rune) =>
        refusal(rune.equipMonster, rune.mark) ?? (Setting.runePreset.getById(rune.presetId) is { } plan ? strutil.param(DBC.text.preset_item_block, plan.name) : null);

    public static string? refusal(Relic relic) => refusal(relic.equipMonster, relic.mark);

    static string? refusal(int wearer, int mark) => wearer > 0 ? DBC.text.can_not_sell_equiped_item : mark > 0 ? DBC.text.lock_item_block : null;

    /// <summary>A box goes only if nothing in it is worth keeping.</summary>
    public static bool takes(LootBox box) =>
        box.runes?.TrueForAll(static offer => takes(offer.rune)) ?? box.stones?.TrueForAll(static offer => takes(offer.stone))
            ?? box.relics?.TrueForAll(static offer => takes(offer.relic)) ?? false;
}
