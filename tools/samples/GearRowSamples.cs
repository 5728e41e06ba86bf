/*
 * Lays rows of gear out on one sheet, each kind in the list that it is made for. gearRows() first
 * fills the bag through GearSamples.own, then picks the richest rune and relic from it and hands
 * them, with hand-made stones, costs and presets, to SampleSheet.fill under the name of a list.
 */
using commdef;
using dbc;
using runtime.stone;
using runtime.user;
using setting.game;

namespace samples;

/// <summary>Rows of runes, relics and stones, each in its real list.</summary>
[Place("")]
sealed class GearRowSamples : Samples
{
    public void gearRows()
    {
        // Must come first, since the rune and the relic below are picked from this bag.
        GearSamples.own(40, 8);
        var page = SampleSheet.open("gear_rows");
        // The most sub attributes win, and level decides between equals. At least two are needed,
        // as the first is amplified and the second converted.
        var rune = Runtime.rune.all.dict.Values.MaxBy(static rune => (rune.subAttrs.Count, rune.level))!;
        (rune.subAttrs[0].amplifyValue, rune.subAttrs[1].isConverted) = (4, true);
        // The values climb past the usual maximum: once the maximum for the first row, twice for
        // the second, and so on.
        foreach (var (rises, attr) in rune.subAttrs.Index()) attr.value = (1 + rises) * attr.template!.maxValue;
        var values = SampleSheet.fill(page, "bars", rune.subAttrs);
        // Decorations are registered by name before they are set.
        values.registerDeco(["locked", "size"]);
        values.decorateAll("size", (int)RUNE_QUALITY.RQ_EPIC);
        values.decorate(rune.subAttrs[1], "locked", 1);
        var best = SampleSheet.fill(page, "radiant", rune.subAttrs.Take(1));
        best.registerDeco(["size"]);
        best.decorateAll("size", (int)RUNE_QUALITY.RQ_RADIANT);
        SampleSheet.fill(page, "affixes", Runtime.relic.all.dict.Values.MaxBy(static relic => relic.affixes.Count)!.affixes);
        SampleSheet.fill(page, "picks", [1, 5, 91]);
        SampleSheet.fill(page, "costs", [new EssenceEntity { id = 12, count = 30 }, new UserCurrency { type = CURRENCY_TYPE.GOLD, count = 4200 },
            new UserCurrency { type = CURRENCY_TYPE.STONE_RESETER, count = 2 }]);
        SampleSheet.fill(page, "kinds", [STONE_TYPE.STONE_AMPLIFIER, STONE_TYPE.STONE_CONVERTER, STONE_TYPE.STONE_REFORGER, STONE_TYPE.STONE_RESETER]);
        SampleSheet.fill(page, "icons", DBC.runes.Keys.Cast<object>().Take(8));
        SampleSheet.fill(page, "signs", DBC.runes.Values.Take(8));
        // Ten presets with one rune id each: 1, 2, 3, 0 and again. Presets 4 and 8 get 0, an id
        // that own() gives to no rune.
        EquipPreset[] plans = [.. Enumerable.Range(1, 10).Select(static id => new EquipPreset { id = id, runes = [id % 4] })];
        SampleSheet.fill(page, "presets", plans).selectedIndex = 1;
        SampleSheet.fill(page, "sets", plans.Take(3));
        SampleSheet.fill(page, "stones", [new Stone(STONE_TYPE.STONE_AMPLIFIER, 1, RUNE_QUALITY.RQ_EPIC) { attr = RUNE_ATTR.RA_SPEED_VALUE, count = 3 },
            new Stone(STONE_TYPE.STONE_RESETER, 4, RUNE_QUALITY.RQ_RARE)]);
        // The last entry is null on purpose, so that the list has to draw an empty place too.
        SampleSheet.fill(page, "things", [new UserItem { type = USER_ITEM_TYPE.BATTERY, count = 5 }, new UserItem { type = USER_ITEM_TYPE.MF_UP, percent = 25 },
            new UserItem { type = USER_ITEM_TYPE.EVOLVEMON, param = 4, count = 1 }, null]).selectedIndex = 0;
    }
}
