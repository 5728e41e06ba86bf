using commdef;
using pb_kept;
using pb_siege;

namespace server.modules.siege;

/// <summary>The keeps of a siege as they stand, and who reaches which.</summary>
sealed class SiegeMap
{
    readonly SortedDictionary<int, Keep> keeps = [];

    public IReadOnlyCollection<Keep> all => keeps.Values;
    public Keep? find(int id) => keeps.GetValueOrDefault(id);

    public void set(Keep keep)
    {
        keeps[keep.KeepId] = keep;
        foreach (var (id, other) in keeps.ToList())
            if (other.IsAlone != isAlone(other)) keeps[id] = other.ToBuilder().SetIsAlone(!other.IsAlone).Build();
    }

    IEnumerable<Keep> around(Keep keep) => DBC.siegeLinks.GetValueOrDefault(keep.KeepId)?.linkKeeps.Select(find).OfType<Keep>() ?? [];
    static bool touches(Keep keep, int camp) => DBC.siegeLinks.GetValueOrDefault(keep.KeepId)?.linkBaseCamp == camp;

    /// <summary>No way over keeps of the same camp leads to its base.</summary>
    bool isAlone(Keep keep)
    {
        List<Keep> reached = [keep];
        for (int i = 0; i < reached.Count; i++)
        {
            if (touches(reached[i], keep.CampId)) return false;
            reached.AddRange(around(reached[i]).Where(next => next.CampId == keep.CampId && !reached.Exists(known => known.KeepId == next.KeepId)).ToList());
        }
        return true;
    }

    public static bool isStanding(Keep keep, long at) => keep.PrepareEndTime <= at;

    /// <summary>Who has begun to take a keep may go on, whatever becomes of his own.</summary>
    public bool isReached(Keep keep, int camp, long at) =>
        touches(keep, camp) || keep.SlotList.Any(slot => isTaken(slot, camp)) || around(keep).Any(next => next.CampId == camp && isStanding(next, at));

    /// <summary>Keeps that are being rebuilt lead nowhere, but one can look out from them.</summary>
    public bool isSeen(Keep keep, int camp) => isReached(keep, camp, long.MaxValue);

    public bool isOpen(Keep keep, int camp, long at) => keep.CampId != camp && isStanding(keep, at) && isReached(keep, camp, at);

    /// <summary>After the siege only those get to a base who hold a keep in front of it.</summary>
    public bool isBaseOpen(int camp, int attacker, long at) => all.Any(keep => keep.CampId == attacker && touches(keep, camp) && isStanding(keep, at));

    public static bool isTaken(KeepSlot slot, int camp) => slot.TakerList.Any(taker => taker.CampId == camp);

    /// <summary>Keeps that bring something, and keeps that are cut off.</summary>
    public (int active, int alone) count(int camp, long at) =>
        (all.Count(keep => keep.CampId == camp && !keep.IsAlone && isStanding(keep, at)), all.Count(keep => keep.CampId == camp && keep.IsAlone));

    public static SIEGE_KEEP_LIMIT limitOf(Keep keep) => DBC.siegeKeeps[keep.KeepId].preset.type;

    public static bool lets(SIEGE_KEEP_LIMIT limit, Team team)
    {
        var stars = team.MemberList.Select(static member => DBC.monsters[member.Monster.Base.Template].defaultStar).DefaultIfEmpty(0).ToList();
        return SiegeHelper.isMatch(limit, stars.Sum(), stars.Max());
    }
}
