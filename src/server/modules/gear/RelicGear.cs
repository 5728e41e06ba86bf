/*
 * Fits relics into the rules of Gear. It supplies the sizes, prices and slots from the tables and
 * keeps the worn ids in the monster's relic list. putOn and wearSet call its check before they
 * take any gold.
 */
using commdef;
using pb_monster;
using server.game;
using Relic = pb_common.Relic;

namespace server.modules.gear;

sealed class RelicGear : Gear<Relic>
{
    protected override int slots => 2;
    protected override int capacity => DBC.relicConstants.bagCapacity;
    protected override int idOf(Relic relic) => relic.Id;
    protected override int slotOf(Relic relic) => (int)DBC.relics[relic.Data.TemplateId].slot;
    protected override int takeOffPrice(Relic relic) => DBC.relicConstants.unequipGold;
    protected override IReadOnlyList<int> wornBy(RawMonster monster) => monster.RelicList;
    /// <summary>
    /// The ids are the complete new list, so the old ones must go first.
    /// </summary>
    protected override RawMonster.Builder dress(RawMonster.Builder naked, IEnumerable<int> ids) => naked.ClearRelic().AddRangeRelic(ids);

    protected override void check(RawMonster monster, Relic relic, bool inSet)
    {
        var (row, wearer) = (DBC.relics[relic.Data.TemplateId], DBC.monsters[monster.Base.Template]);
        // In the school slot the schools must match; in any other, the monster must have the
        // relic's tag.
        bool fits = row.slot == RELIC_SLOT.RLS_SCHOOL ? row.school == wearer.school : wearer.tags.Contains(row.tag);
        // Stars are judged first, so a monster that fails both tests is refused for its stars.
        if (monster.Star < DBC.relicConstants.equipRequireStar)
            throw new Refused(inSet ? pb_relic.S_BATCH_EQUIP.Types.ERROR_CODE.MONSTER_STAR_LIMIT : pb_relic.S_EQUIP.Types.ERROR_CODE.MONSTER_STAR_LIMIT);
        // A whole set has no refusal of its own for this.
        if (!fits) throw new Refused(inSet ? pb_relic.S_BATCH_EQUIP.Types.ERROR_CODE.NO_RELIC : pb_relic.S_EQUIP.Types.ERROR_CODE.SCHOOL_OR_TAG_LIMIT);
    }
}
