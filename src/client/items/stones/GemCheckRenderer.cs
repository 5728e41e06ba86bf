/*
 * Shows a stone to choose with its count, red when none is left, and a name made from what it
 * works on.
 */
using commdef;
using runtime.stone;

/// <summary>A stone that can be chosen, with what it would do.</summary>
public sealed class GemCheckRenderer : ChoiceItem
{
    [Part] GemSymbol symbol;
    [Part] Text countLabel, nameLabel;

    public override void refresh()
    {
        if (data is not Stone stone) return;
        symbol.update((int)stone.type, (int)stone.quality, stone.runeType, stone.isOld);
        countLabel.text = strutil.times(stone.count);
        countLabel.color = stone.count > 0 ? Config.color.white : Config.color.red;
        nameLabel.text = nameOf(stone);
    }

    /// <summary>
    /// Reforgers and reseters are named after their rune, with the slot number added only for old
    /// stones. Amplifiers and converters take the attribute name and the range for their quality,
    /// and other types get no name.
    /// </summary>
    static string nameOf(Stone stone) => stone.type switch
    {
        STONE_TYPE.STONE_REFORGER or STONE_TYPE.STONE_RESETER when stone.isOld =>
            named(stone, strutil.SLOT_NUMBERS[(int)stone.slot]),
        STONE_TYPE.STONE_REFORGER or STONE_TYPE.STONE_RESETER => named(stone),
        STONE_TYPE.STONE_AMPLIFIER => DBC.runeAttrs[stone.attr].name + rangeOf(stone, DBC.amplifierStats),
        STONE_TYPE.STONE_CONVERTER => DBC.runeAttrs[stone.attr].name + rangeOf(stone, DBC.converterStats),
        _ => "",
    };

    static string named(Stone stone, string slot = "") => strutil.param(DBC.text.kind_and_thing, DBC.runes[stone.runeType].name + slot, stone.name);

    /// <summary>
    /// An attribute missing from the table just gives no range, but one that is listed must have an
    /// entry for the stone's quality, as that is read by index.
    /// </summary>
    static string rangeOf(Stone stone, Dictionary<RUNE_ATTR, Dictionary<RUNE_QUALITY, dbc.StoneStat>> stats) =>
        stats.TryGetValue(stone.attr, out var byQuality) ? " " + byQuality[stone.quality].range : "";

    public override void decorate(string decorater, int value)
    {
        // The value 1 locks the button and any other number unlocks it.
        if (decorater == "locked" && button != null) button.disabled = value == 1;
    }
}
