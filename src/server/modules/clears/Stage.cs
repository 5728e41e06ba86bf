using commdef;

namespace server.modules.clears;

/// <summary>Something that can be cleared.</summary>
/// <param name="place">What kinds of battles call it in a start.</param>
/// <param name="option">One that made it harder; 0 for none.</param>
readonly record struct Stage(BATTLE_TYPE kind, int place, int floor, int option = 0)
{
    const int room = 1000, kinds = 100;

    /// <summary>No two have the same. Clears are stored under it, so it stays.</summary>
    public long number => (((long)option * kinds + (int)kind) * room + place) * room + floor;

    public static Stage of(long number)
    {
        var (rest, floor) = Math.DivRem(number, room);
        (rest, long place) = Math.DivRem(rest, room);
        var (option, kind) = Math.DivRem(rest, kinds);
        return new((BATTLE_TYPE)kind, (int)place, (int)floor, (int)option);
    }

    public bool exists => kind switch
    {
        BATTLE_TYPE.BTL_RIFT => DBC.rifts.ContainsKey(place),
        BATTLE_TYPE.BTL_RAID => DBC.raidFloors.GetValueOrDefault((SCHOOL)place)?.ContainsKey((DIFFICULTY)floor) == true,
        _ => floor >= 1 && floor <= floorsOf(kind, place),
    };

    /// <summary>0 if there is no such place.</summary>
    public static int floorsOf(BATTLE_TYPE kind, int place) => kind switch
    {
        BATTLE_TYPE.BTL_DUNGEON => DBC.dungeonFloors.GetValueOrDefault((DUNGEON_TYPE)place)?.Count,
        BATTLE_TYPE.BTL_ATTRGEON => DBC.attrgeonFloors.GetValueOrDefault((SCHOOL)place)?.Count,
        BATTLE_TYPE.BTL_RELIGEON => DBC.religeonFloors.GetValueOrDefault(place)?.Count,
        BATTLE_TYPE.BTL_TOWER => DBC.towerFloors.GetValueOrDefault((TOWER_DIFFICULTY)place)?.Count,
        _ => null,
    } ?? 0;

    /// <summary>By what its clears are ranked.</summary>
    public WALKTHROUGH_TYPE[] lists => kind switch
    {
        BATTLE_TYPE.BTL_DUNGEON or BATTLE_TYPE.BTL_RELIGEON or BATTLE_TYPE.BTL_RAID => [WALKTHROUGH_TYPE.PASS, WALKTHROUGH_TYPE.FAST, WALKTHROUGH_TYPE.MF],
        BATTLE_TYPE.BTL_ATTRGEON => [WALKTHROUGH_TYPE.PASS, WALKTHROUGH_TYPE.FAST, WALKTHROUGH_TYPE.ENERGY],
        BATTLE_TYPE.BTL_RIFT => [WALKTHROUGH_TYPE.PASS, WALKTHROUGH_TYPE.DAMAGE, WALKTHROUGH_TYPE.MF],
        BATTLE_TYPE.BTL_TOWER or BATTLE_TYPE.BTL_FESTIVAL => [WALKTHROUGH_TYPE.PASS],
        _ => [],
    };
}
