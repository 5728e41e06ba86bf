/*
 * Supplies the generic Gear with what is particular to runes: six slots, table values for bag size
 * and take-off price, and the monster's own list of rune ids.
 */
using pb_monster;
using Rune = pb_common.Rune;

namespace server.modules.gear;

sealed class RuneGear : Gear<Rune>
{
    protected override int slots => 6;
    protected override int capacity => DBC.runeConstants.bagCapacity;
    protected override int idOf(Rune rune) => rune.Id;
    protected override int slotOf(Rune rune) => (int)rune.Data.Position;
    protected override int takeOffPrice(Rune rune) => DBC.runeStars[rune.Data.Star].unequipPrice;
    protected override IReadOnlyList<int> wornBy(RawMonster monster) => monster.RuneList;
    /// <summary>
    /// Clearing first makes the ids the whole outfit instead of an addition to it.
    /// </summary>
    protected override RawMonster.Builder dress(RawMonster.Builder naked, IEnumerable<int> ids) => naked.ClearRune().AddRangeRune(ids);
}
