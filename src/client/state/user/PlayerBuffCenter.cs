/*
 * Holds the account's buffs, sorted by id and with one entry per id, and answers what they add up
 * to. Messages enter through update and leave through remove, while the questions compute their
 * answer from the list each time. Free unequipping and the rune price check whether a buff is
 * still available; the sums and the list for a battle count whatever is held.
 */
using commdef;
using pb_user;
using runtime.battle;
using static commdef.USERBUFF_TYPE;

namespace runtime.user;

/// <summary>The player's buffs and what they do. The server says when one has ended, so some questions count all of them.</summary>
public sealed class PlayerBuffCenter
{
    public readonly List<PlayerBuff> buffs = [];

    public void update(Userbuff message)
    {
        if (message.Id == 0) return;
        if (buffs.Find(buff => buff.id == message.Id) is { } held)
        {
            // Changing the held object keeps its place in the list, since the id it is sorted by
            // stays the same.
            held.update(message);
            return;
        }
        var added = new PlayerBuff();
        // Has to come before the sort, which reads the id that this fills in.
        added.update(message);
        if (added.template == null) Log.printWarning($"There is no player buff {added.id} in the tables; it has no effect");
        buffs.Add(added);
        buffs.Sort(PlayerBuff.compare);
    }

    public void remove(int id)
    {
        if (buffs.FindIndex(buff => buff.id == id) is >= 0 and var index) buffs.RemoveAt(index);
    }

    public bool isFreeUnequip() => buffs.Exists(static buff => buff.type == UBT_FREE_UNEQUIP && buff.avialable);

    /// <summary>In percent. Only the first such buff counts.</summary>
    public int runePriceBonus() => buffs.Find(static buff => buff.type == UBT_RUNE_PRICE_INCREASE && buff.avialable)?.value ?? 0;

    /// <summary>
    /// Percentages add up and stop at 100, so 60 and 50 give 100 and the cost can't fall below
    /// zero. A buff without a template has type UBT_NONE and reaches no case that reads the
    /// template.
    /// </summary>
    public int getEnergyReducePct(BATTLE_TYPE battleType) => battleType == BATTLE_TYPE.BTL_TRAIN ? 0 : Math.Min(100, sum(buff => buff.type switch
    {
        UBT_ENEGY_REDUCE => true,
        UBT_ENEGY_REDUCE_BY_BATTLE_TYPE => buff.template!.param == (int)battleType,
        _ => false
    }));

    /// <summary>By how many percent more is dropped.</summary>
    public int getMf(SCHOOL school, BATTLE_TYPE battleType) => sum(buff => buff.type switch
    {
        UBT_MF_BONUS => true,
        UBT_MF_BONUS_BY_SCHOOL or UBT_MF_BONUS_BY_SCHOOL_LIMIT_TIMES => buff.template!.param == (int)school,
        UBT_MF_BONUS_BY_BATTLE_TYPE => buff.template!.param == (int)battleType,
        _ => false
    });

    int sum(Func<PlayerBuff, bool> counts) => buffs.Where(counts).Sum(static buff => buff.value);

    /// <summary>The buffs that a battle profits from.</summary>
    public List<PlayerBuff> getAvailableBuffs(BattleInfo info)
    {
        var (school, runeTypes) = getDrops(info);
        // The template must first allow the battle type, which also drops buffs without a
        // template. Types tied to a school, battle or rune then have to match their parameter; the
        // others pass.
        return [.. buffs.Where(buff => buff.template?.contains(info.battleType) == true && buff.type switch
        {
            UBT_MF_BONUS_BY_SCHOOL or UBT_MF_BONUS_BY_SCHOOL_LIMIT_TIMES or UBT_DROP_ONE_MORE_ESSENCE_IN_X_ATTRGEON =>
                buff.template.param == (int)school,
            UBT_ENEGY_REDUCE_BY_BATTLE_TYPE => buff.template.param == (int)info.battleType,
            UBT_DROP_DOUBLE_BY_RUNETYPE => runeTypes.Contains(buff.template.param),
            _ => true
        }).OrderBy(static buff => buff.id)];
    }

    /// <summary>
    /// Reads only the field of info that belongs to the battle type. Battles not listed get
    /// SCH_ALONE and no rune types, so no buff for a rune type matches them.
    /// </summary>
    static (SCHOOL school, int[] runeTypes) getDrops(BattleInfo info) => info.battleType switch
    {
        BATTLE_TYPE.BTL_SCENARIO => (DBC.scenarios[DBC.scenarioFloors[info.scenarioFloorId].chapterId].school, []),
        BATTLE_TYPE.BTL_DUNGEON => (DBC.dungeons[info.dungeonType].school, DBC.dungeons[info.dungeonType].lootRuneType),
        BATTLE_TYPE.BTL_RIFT => (DBC.monsters[info.riftBossId].school, DBC.rifts[info.riftBossId].runeTypes),
        BATTLE_TYPE.BTL_RAID => (info.raidSchool, DBC.raids[info.raidSchool].drops),
        BATTLE_TYPE.BTL_ATTRGEON => (info.attrgeonSchool, []),
        BATTLE_TYPE.BTL_RELIGEON => (DBC.religeons[info.religeonId].school, []),
        _ => (SCHOOL.SCH_ALONE, [])
    };
}
