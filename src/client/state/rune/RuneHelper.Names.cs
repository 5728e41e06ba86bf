/*
 * Turns stones, attributes and slots into the words that menus show, read from the DBC tables,
 * where the none value of an attribute or slot reads as "all".
 */
using commdef;

public static partial class RuneHelper
{
    /// <summary>
    /// A kind without a case here gets an empty name instead of an error.
    /// </summary>
    public static string getStoneName(STONE_TYPE stoneType) => stoneType switch
    {
        STONE_TYPE.STONE_AMPLIFIER => DBC.text.amplifier,
        STONE_TYPE.STONE_CONVERTER => DBC.text.converter,
        STONE_TYPE.STONE_REFORGER => DBC.text.reforger,
        STONE_TYPE.STONE_RESETER => DBC.text.reseter,
        _ => ""
    };

    /// <summary>An attribute's name; a mark tells the flat values from the rates of the same name.</summary>
    public static string getAttrName(RUNE_ATTR attr) => attr switch
    {
        RUNE_ATTR.RA_NONE => DBC.text.all,
        RUNE_ATTR.RA_ATTACK_VALUE or RUNE_ATTR.RA_DEFENSE_VALUE or RUNE_ATTR.RA_HP_VALUE => DBC.runeAttrs[attr].name + "+",
        RUNE_ATTR.RA_ATTACK_RATE100 or RUNE_ATTR.RA_DEFENSE_RATE100 or RUNE_ATTR.RA_HP_RATE100 =>
            DBC.runeAttrs[attr].name + strutil.percent,
        _ => DBC.runeAttrs[attr].name
    };

    /// <summary>
    /// The number shown is the enum's own value, so renumbering RUNE_SLOT would change what players
    /// read.
    /// </summary>
    public static string getSlotName(RUNE_SLOT slot) =>
        slot == RUNE_SLOT.RS_NONE ? DBC.text.all : strutil.param(DBC.text.slot_n, (int)slot);
}
