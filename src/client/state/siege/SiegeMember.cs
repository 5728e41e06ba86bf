using runtime.guild;

namespace runtime.siege;

/// <summary>A member of the guild in a siege.</summary>
public sealed class SiegeMember(GuildMember info)
{
    public long id = info.id;
    public GuildMember info = info;
    /// <summary>Null for a member who takes no part in the war.</summary>
    public WarAttacker? attacker;
    /// <summary>Null for a member without defences.</summary>
    public WarDefenser? defenser;
    /// <summary>Null until contributions have been asked for.</summary>
    public MemberContri? contribution;
    public SiegeBattleRecord attackRecord = new();

    public static int sort(SiegeMember a, SiegeMember b)
    {
        int order = a.contribution != null && b.contribution != null ? MemberContri.compare(a.contribution, b.contribution)
            : absentLast(a.contribution, b.contribution);
        if (order == 0) order = absentLast(a.defenser, b.defenser);
        if (order == 0) order = absentLast(a.attacker, b.attacker);
        return order != 0 ? order : GuildMember.sort(a.info, b.info);
    }

    public static int sortByMember(SiegeMember a, SiegeMember b) =>
        a.info.arenaTier != b.info.arenaTier ? b.info.arenaTier - a.info.arenaTier
        : a.info.official != b.info.official ? b.info.official - a.info.official
        : a.id.CompareTo(b.id);

    static int absentLast(object? a, object? b) => (a == null).CompareTo(b == null);
}

/// <summary>How often a member can still attack.</summary>
public sealed class WarAttacker(long id)
{
    public long userId = id;
    public int energy;

    public WarAttacker(pb_siege.Player message) : this(message.UserId) => energy = Received.count(message.RemainEnergy);
}

/// <summary>The defences of a member.</summary>
public sealed class WarDefenser(long id)
{
    public long userId = id;
    public readonly List<SiegeFormation> formations = [];

    public WarDefenser(pb_siege.Member message) : this(message.UserId) => init(message.FormationList);

    public void init(IReadOnlyList<pb_siege.FormationBrief> briefs)
    {
        formations.Clear();
        formations.AddRange(briefs.Select(create));
    }

    public SiegeFormation? getFormation(int formationId) => formations.Find(formation => formation.id == formationId);

    /// <summary>Takes the place of the defence with the same id.</summary>
    public void update(pb_siege.FormationBrief brief)
    {
        int at = formations.FindIndex(formation => formation.id == brief.Id);
        if (at < 0) formations.Add(create(brief));
        else formations[at] = create(brief);
    }

    public void remove(int formationId)
    {
        if (getFormation(formationId) is { } formation) formations.Remove(formation);
    }

    SiegeFormation create(pb_siege.FormationBrief brief) => new(brief) { userId = userId };
}
