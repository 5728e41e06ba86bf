/*
 * Copies what is worth exporting out of monsters and bank entries into plain public fields. The
 * field initialisers read everything while the object is being built, so a dump is a snapshot that
 * does not follow later changes of the monster. MonsterDump nests the smaller dumps for physique,
 * attributes and talents.
 */
namespace runtime.monster;

// Monsters in the file that players may write of their data. The names of the fields stand in it.

public sealed class MonsterDump(Monster monster)
{
    public int id = monster.id, template = monster.templateId;
    public string family = monster.template.family.getPrefab();
    public int school = (int)monster.template.school, level = monster.level, star = monster.star, stack = monster.soulLevel, spec_star = monster.talentStar;
    public PhysiqueDump physique = new(monster.physique);
    /// <summary>
    /// Built from baseAttr alone, so the runes listed below are not counted in these numbers.
    /// </summary>
    public StatDump stat = new(monster.baseAttr);
    public List<int> spells = [.. monster.skills.Select(static skill => skill.level)];
    /// <summary>By slot; 0 where there is none.</summary>
    public List<int> gears = [.. Enumerable.Range(1, 6).Select(slot => monster.runes.GetValueOrDefault((commdef.RUNE_SLOT)slot)?.id ?? 0)];
    /// <summary>
    /// Ids that the talent table does not know are dropped first, since the indexer in the next
    /// step would throw on them.
    /// </summary>
    public List<SpecDump> specs = [.. monster.talentLevelMap.Where(static talent => DBC.talents.ContainsKey(talent.Key))
        .Select(static talent => new SpecDump(DBC.talents[talent.Key], talent.Value))];

    /// <summary>
    /// Ascending by id.
    /// </summary>
    public static int sort(MonsterDump a, MonsterDump b) => a.id.CompareTo(b.id);
}

public sealed class PhysiqueDump(Physique physique) { public int hp = physique.hp, attack = physique.attack, defense = physique.defense; }

public sealed class StatDump(MonsterAttr attr) { public int hp = attr.hp, attack = attr.attack, defense = attr.defense, speed = attr.speed; }

/// <summary>A talent. Columns count from 1.</summary>
public sealed class SpecDump(dbc.TalentTemplate talent, int level) { public int id = talent.id, tag = talent.tag, row = talent.line, column = talent.inlineIndex + 1, level = level; }

/// <summary>Monsters alike in the bank.</summary>
public sealed class BankMonsterDump(StoredMonster stored)
{
    public int template = stored.templateId;
    public string family = stored.template.family.getPrefab();
    /// <summary>
    /// Starts at 1 for the stored monster that the dump is made from.
    /// </summary>
    public int school = (int)stored.template.school, count = 1;
    public PhysiqueDump physique = new(stored.physique);
}
