/*
 * Turns the server's counts of alike monsters into single objects that can be told apart and
 * sorted. A StorageKey, made of template and physique, says which monsters are alike;
 * StoredMonsterGroup.updateCount compares the wanted count for a key with its list and adds or
 * removes StoredMonster objects until they match. Each object gets its own storedId, while toKey
 * leads back to the form the server knows. The static comparisons order monsters within a group
 * and the groups themselves, and Rainbowmon separately describes a quantity of material.
 */
using dbc;
using pb_common;

namespace runtime.monster;

/// <summary>A monster in the bank. The server only counts those alike; the client makes single ones of them to choose from.</summary>
public sealed class StoredMonster(StorageKey key)
{
    /// <summary>
    /// Shared by all instances and raised before use, so the first id is 1.
    /// </summary>
    static int _idBase;

    /// <summary>Known to this client only, and never given twice.</summary>
    public int storedId = ++_idBase;
    public int templateId = key.TemplateId;
    public MonsterTemplate template = DBC.monsters[key.TemplateId];
    public Physique physique = new(key.PhsiqueHp, key.PhsiqueDef, key.PhsiqueAtk);
    public SelectData? selectData;

    public string farewellName => Monster.nameWithStars(template.name, template.defaultStar, template.school);

    public StoredMonster(pb_monster.StorageMonster message) : this(message.Key) { }

    /// <summary>
    /// storedId and selectData play no part: monsters with the same key are interchangeable.
    /// </summary>
    public bool equal(StorageKey key) => template.id == key.TemplateId
        && (physique.attack, physique.defense, physique.hp) == (key.PhsiqueAtk, key.PhsiqueDef, key.PhsiqueHp);

    public bool equal(StoredMonster other) => templateId == other.templateId && physique.isEqual(other.physique);

    /// <summary>How requests name it.</summary>
    public StorageKey toKey() => StorageKey.CreateBuilder().SetTemplateId(templateId)
        .SetPhsiqueHp(physique.hp).SetPhsiqueAtk(physique.attack).SetPhsiqueDef(physique.defense).Build();

    /// <summary>
    /// Holds the same four values as toKey, as text. The invariant culture keeps it the same under
    /// every regional setting.
    /// </summary>
    public string getKey() => FormattableString.Invariant($"{template.id}_{physique.hp}_{physique.attack}_{physique.defense}");

    /// <summary>
    /// Highest hp first, then attack, then defense; 0 only if all three match. Subtracting gives
    /// the right sign as long as the differences fit an int.
    /// </summary>
    public static int defaultSort(StoredMonster a, StoredMonster b) =>
        a.physique.hp != b.physique.hp ? b.physique.hp - a.physique.hp
        : a.physique.attack != b.physique.attack ? b.physique.attack - a.physique.attack
        : b.physique.defense - a.physique.defense;

    public static int ascendingByHp(StoredMonster a, StoredMonster b) => by(a.physique.hp - b.physique.hp, a, b);
    /// <summary>
    /// Needs no call to by, since defaultSort already starts with hp from high to low.
    /// </summary>
    public static int descendingByHp(StoredMonster a, StoredMonster b) => defaultSort(a, b);
    public static int ascendingByAtk(StoredMonster a, StoredMonster b) => by(a.physique.attack - b.physique.attack, a, b);
    public static int descendingByAtk(StoredMonster a, StoredMonster b) => by(b.physique.attack - a.physique.attack, a, b);
    public static int ascendingByDef(StoredMonster a, StoredMonster b) => by(a.physique.defense - b.physique.defense, a, b);
    public static int descendingByDef(StoredMonster a, StoredMonster b) => by(b.physique.defense - a.physique.defense, a, b);

    /// <summary>
    /// Ties fall back to defaultSort, which runs from high to low even under an ascending order: at
    /// equal attack, hp 5 comes before hp 3.
    /// </summary>
    static int by(int order, StoredMonster a, StoredMonster b) => order != 0 ? order : defaultSort(a, b);
}

/// <summary>All monsters of a template in the bank.</summary>
public sealed class StoredMonsterGroup(int templateId)
{
    public int templateId = templateId;
    public MonsterTemplate template = DBC.monsters[templateId];
    public readonly List<StoredMonster> list = [];

    /// <summary>Takes away the last ones, so that what the player has picked stays as long as possible.</summary>
    public void updateCount(StorageKey key, int count)
    {
        // Positive if monsters have to be added, negative if some must go: a target of 1 with 3
        // alike in the list gives -2. Only one of the two loops below then runs.
        int missing = Received.count(count) - list.Count(stored => stored.equal(key));
        // The key must belong to this group's template, as the new monster takes its template from
        // the key.
        for (; missing > 0; missing--) list.Add(new(key));
        // Going backwards, a removal shifts only entries already visited. With a target of at
        // least 0 there are enough alike ones to reach 0 before the list runs out.
        for (int i = list.Count - 1; missing < 0; i--)
            if (list[i].equal(key))
            {
                list.RemoveAt(i);
                missing++;
            }
    }

    public static int compareByStar(StoredMonsterGroup a, StoredMonsterGroup b) =>
        a.template.defaultStar != b.template.defaultStar ? b.template.defaultStar - a.template.defaultStar
        : a.template.school != b.template.school ? a.template.school - b.template.school
        : b.templateId - a.templateId;

    /// <summary>
    /// Within a school compareByStar decides; its own school test then finds no difference, leaving
    /// star and template id.
    /// </summary>
    public static int compareBySchool(StoredMonsterGroup a, StoredMonsterGroup b) =>
        a.template.school != b.template.school ? a.template.school - b.template.school : compareByStar(a, b);

    public static int compareByFamily(StoredMonsterGroup a, StoredMonsterGroup b) =>
        a.template.familyId != b.template.familyId ? b.template.familyId - a.template.familyId : b.templateId - a.templateId;
}

/// <summary>Some evolution material of one star and level.</summary>
public sealed class Rainbowmon(int star, int level, int count, int templateId)
{
    /// <summary>0 stands for the usual one.</summary>
    public int templateId = templateId != 0 ? templateId : DBC.monsterConstants.rainbowmonId;
    public int star = star, level = level, count = count;

    /// <summary>
    /// Anything not at the highest level of its star counts as level 1.
    /// </summary>
    public Rainbowmon(int star, bool isMaxLevel, int count, int templateId)
        : this(star, isMaxLevel ? DBC.monsterStars[star].maxLevel : 1, count, templateId) { }
}
