using commdef;
using runtime.siege;

/// <summary>The rules of the siege map: who reaches which keep, and which defences are free.</summary>
public static partial class SiegeHelper
{
    /// <summary>A camp reaches its own keeps, those beside its base, and those linked to a keep that it holds.</summary>
    /// <param name="checkRebuilding">Keeps that are being rebuilt lead nowhere.</param>
    public static bool isLinked(int keepId, int campId, bool checkRebuilding)
    {
        if (Runtime.siege?.warInfo is not { } war) return false;
        if (war.getKeep(keepId)?.campId == campId) return true;
        return DBC.siegeLinks.GetValueOrDefault(keepId) is { } link
            && (link.linkBaseCamp == campId || link.linkKeeps.Any(linked => linked != 0 && leadsOn(war, linked, campId, checkRebuilding)));
    }

    /// <summary>Whether a camp holds a keep beside the base of another.</summary>
    public static bool isBaseLinked(int tarCampId, int campId, bool checkRebuilding) =>
        Runtime.siege?.warInfo is { } war
        && DBC.siegeLinks.Values.Any(link => link.linkBaseCamp == tarCampId && leadsOn(war, link.id, campId, checkRebuilding));

    static bool leadsOn(WarInfo war, int keepId, int campId, bool checkRebuilding) =>
        war.getKeep(keepId) is { } keep && keep.campId == campId && (!checkRebuilding || keep.prepareTime.expired);

    /// <summary>The defences that stand in a keep now, by owner. Before a war these are the preset keeps.</summary>
    public static Dictionary<long, List<int>> getUsingFormation()
    {
        var used = new Dictionary<long, List<int>>();
        foreach (var (userId, formationId) in getPlaced())
        {
            if (!used.TryGetValue(userId, out var formations)) used[userId] = formations = [];
            formations.Add(formationId);
        }
        return used;
    }

    static IEnumerable<(long userId, int formationId)> getPlaced() =>
        Runtime.siegeInWar ? getBlueSlots().Select(static slot => (slot.userId, slot.formationId))
        : Runtime.siege?.presets.keeps.SelectMany(static keep => keep.slots).Select(static slot => (slot.userId, slot.formationId)) ?? [];

    static IEnumerable<Slot> getBlueSlots()
    {
        var war = Runtime.siege!.warInfo!;
        return war.keeps.Where(keep => keep.campId == war.blueCampId).SelectMany(static keep => keep.slots);
    }

    /// <summary>The guild's free defences: first those that a kind of keep lets in, then the others.</summary>
    public static List<MemberFormation> getIdleFormations(SIEGE_KEEP_LIMIT type)
    {
        var used = getUsingFormation();
        var idle = new List<MemberFormation>();
        foreach (var member in Runtime.siege?.members.Values.ToArray() ?? [])
            foreach (var formation in member.defenser?.formations ?? [])
                if (used.GetValueOrDefault(member.id)?.Contains(formation.id) != true) idle.Add(describe(member, formation, type));
        idle.Sort(static (a, b) => a.isRuleMatch != b.isRuleMatch ? (a.isRuleMatch ? -1 : 1) : MemberFormation.sort(a, b));
        return idle;
    }

    static MemberFormation describe(SiegeMember member, SiegeFormation formation, SIEGE_KEEP_LIMIT type)
    {
        var row = new MemberFormation
        {
            userId = member.id,
            name = member.info.name,
            level = member.info.level,
            tier = member.info.arenaTier,
            formationId = formation.id,
            monsters = formation.team.members,
            winCount = formation.totalWinCount,
            loseCount = formation.totalLoseCount
        };
        row.calcFormationParam();
        row.isRuleMatch = isMatch(type, row.totalStar, row.maxStar);
        return row;
    }

    /// <summary>Whether a kind of keep lets a team in.</summary>
    /// <param name="totalStar">Stars that its monsters were born with, all and the most.</param>
    public static bool isMatch(SIEGE_KEEP_LIMIT type, int totalStar, int maxStar) => type switch
    {
        SIEGE_KEEP_LIMIT.SKL_NONE => maxStar <= 5,
        SIEGE_KEEP_LIMIT.SKL_NAT4 => maxStar <= 4,
        SIEGE_KEEP_LIMIT.SKL_12_STAR => DBC.siegeConstants.keepLimitStar != 0 && totalStar <= DBC.siegeConstants.keepLimitStar,
        _ => false
    };

    /// <summary>The kinds of keeps that let these monsters in.</summary>
    /// <param name="ids">Templates.</param>
    public static List<SIEGE_KEEP_LIMIT> getFormationLimits(IEnumerable<int> ids)
    {
        List<int> stars = [.. ids.Where(DBC.monsters.ContainsKey).Select(static id => DBC.monsters[id].defaultStar)];
        List<SIEGE_KEEP_LIMIT> limits = [SIEGE_KEEP_LIMIT.SKL_NONE];
        if (stars.Sum() <= 11) limits.Add(SIEGE_KEEP_LIMIT.SKL_12_STAR);
        if (stars.TrueForAll(static star => star <= 4)) limits.Add(SIEGE_KEEP_LIMIT.SKL_NAT4);
        return limits;
    }

    public static PresetSlot? getUsingPreset(long userId, int formationId) =>
        Runtime.siege?.presets.keeps.SelectMany(static keep => keep.slots).FirstOrDefault(slot => slot.userId == userId && slot.formationId == formationId);

    public static Slot? getUsingKeep(long userId, int formationId) =>
        Runtime.siegeInWar ? getBlueSlots().FirstOrDefault(slot => slot.userId == userId && slot.formationId == formationId) : null;
}
