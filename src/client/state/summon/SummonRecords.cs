using dbc;
using runtime.monster;

namespace runtime.summon;

/// <summary>Monsters that the player has wished for.</summary>
public sealed class SummonWish
{
    public int id;
    public List<int> templates;

    public SummonWish(pb_summon.Wishlist message)
    {
        id = message.Id;
        var wished = Received.read(message.MonsterIdList, static monster => DBC.monsters[monster]);
        wished.Sort(compare);
        templates = [.. wished.Select(static template => template.id)];
    }

    /// <summary>The ones that were born with so many stars.</summary>
    public List<int> getStarList(int star) => templates.FindAll(id => DBC.monsters[id].defaultStar == star);

    public static int compare(MonsterTemplate a, MonsterTemplate b) =>
        a.school != b.school ? a.school - b.school
        : a.defaultStar != b.defaultStar ? b.defaultStar - a.defaultStar
        : a.id.CompareTo(b.id);
}

/// <summary>A summoning that lets the player choose between monsters.</summary>
public sealed class BlessingPick
{
    public int scrollId;
    public Monster[] monsters;

    public BlessingPick(pb_summon.BlessingRecover message) : this(message.ScrollId, message.MonsterList) { }

    /// <summary>The player answers with the place of a monster, so none may be left out.</summary>
    public BlessingPick(int scrollId, IReadOnlyList<pb_summon.MonsterSummoned> candidates) =>
        (this.scrollId, monsters) = (scrollId, [.. candidates.Select(static candidate => new Monster(candidate))]);
}

/// <summary>What a summoning shows: a monster, or a choice.</summary>
public sealed class SummonResult
{
    public Monster? monster;
    public BlessingPick? blessing;

    public SummonResult(Monster monster) => this.monster = monster;
    public SummonResult(BlessingPick blessing) => this.blessing = blessing;
}

/// <summary>A summoning by its number.</summary>
public sealed record SummonData(int summonId);
