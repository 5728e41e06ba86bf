using client.data;
using commdef;
using dbc;
using key = dbc.key;

public static partial class DBC
{
    [Table(DBCFiles.MONSTER_FAMILY, key.MONSTER_FAMILY.ID)]
    public static Dictionary<int, MonsterFamily> families = [];
    [Table(DBCFiles.MONSTER_TEMPLATE, key.MONSTER_TEMPLATE.ID)]
    public static Dictionary<int, MonsterTemplate> monsters = [];
    [Table(DBCFiles.MONSTER_TAG, key.MONSTER_TAG.ID)]
    public static Dictionary<int, MonsterTag> montags = [];
    [Table(DBCFiles.MONSTER_POWER, key.MONSTER_POWER.ID)]
    public static Dictionary<int, MonsterPower> monsterPowers = [];
    [Table(DBCFiles.MONSTER_STANCE, key.MONSTER_STANCE.ID, key.MONSTER_STANCE.STANCE)]
    public static Dictionary<int, Dictionary<int, MonsterStance>> monsterStances = [];
    [Table(DBCFiles.REVIEW_AREA_TEMPLATE, key.REVIEW_AREA_TEMPLATE.ID)]
    public static Dictionary<int, ReviewAreaTemplate> reviewAreas = [];
    [Table(DBCFiles.TALENT_TEMPLATE, key.TALENT_TEMPLATE.ID)]
    public static Dictionary<int, TalentTemplate> talents = [];
    [Table(DBCFiles.TALENT_LEVEL, key.TALENT_LEVEL.TALENT, key.TALENT_LEVEL.LEVEL)]
    public static Dictionary<int, Dictionary<int, TalentLevel>> talentLevels = [];
    [Table(DBCFiles.TALENT_TEMPLATE, key.TALENT_TEMPLATE.TAG)]
    public static Dictionary<int, List<TalentTemplate>> talentByTag = [];
    [Table(DBCFiles.TALENT_EVOLVE, key.TALENT_EVOLVE.SCHOOL, key.TALENT_EVOLVE.STAR)]
    public static Dictionary<SCHOOL, Dictionary<int, TalentEvolve>> talentEvolves = [];
    [Table(DBCFiles.TALENT_FORGET)]
    public static TalentForget[] talentForgets = [];
    [Table(DBCFiles.MONSTER_LEVEL_STAT, key.MONSTER_LEVEL_STAT.STAR, key.MONSTER_LEVEL_STAT.LEVEL)]
    public static Dictionary<int, Dictionary<int, MonsterLevelStat>> monsterLevelStats = [];
    [Table(DBCFiles.AWAKEN_EFFECT, key.AWAKEN_EFFECT.TYPE)]
    public static Dictionary<AWAKEN_EFFECT, AwakenEffect> awakenEffects = [];
    [Table(DBCFiles.MONSTER_EXP, key.MONSTER_EXP.LEVEL)]
    public static Dictionary<int, MonsterExp> monsterExps = [];
    [Table(DBCFiles.MONSTER_STAR, key.MONSTER_STAR.STAR)]
    public static Dictionary<int, MonsterStar> monsterStars = [];
    [Table(DBCFiles.MONSTER_DECOMPOSE, key.MONSTER_DECOMPOSE.ID)]
    public static Dictionary<int, MonsterDecompose> monsterDecomposes = [];
    [Table(DBCFiles.MONSTER_CONSTANTS)]
    public static MonsterConstants monsterConstants = new();
    [Table(DBCFiles.TALENT_CONSTANTS)]
    public static TalentConstants talentConstants = new();
    [Table(DBCFiles.REVIEW_CONSTANTS)]
    public static ReviewConstants reviewConstants = new();

    public static Dictionary<int, Dictionary<SCHOOL, MonsterTemplate>> collectableMonstersBySchool = [];
    public static Dictionary<SCHOOL, List<MonsterTemplate>> collectableMonstersBySort = [];
    public static int collectableMonsterCount;

    public static MonsterTemplate? getCollectableByFamilyAndSchool(int familyId, SCHOOL schoolId) =>
        collectableMonstersBySchool.GetValueOrDefault(familyId)?.GetValueOrDefault(schoolId);

    static void _createMonsterSchool()
    {
        collectableMonstersBySchool = [];
        collectableMonstersBySort = [];
        collectableMonsterCount = 0;
        foreach (var monster in monsters.Values)
        {
            monster.family = find(families, monster.familyId, DBCFiles.MONSTER_TEMPLATE, monster.id);
            if (!monster.canObtain)
                continue;
            collectableMonsterCount++;
            groupOf(collectableMonstersBySchool, monster.familyId)[monster.school] = monster;
            groupOf(collectableMonstersBySort, monster.school).Add(monster);
        }
        foreach (var group in collectableMonstersBySort.Values)
            group.Sort(MonsterTemplate.comparer);
    }

    static void _applyMonsterStance()
    {
        foreach (var monster in monsters.Values)
            if (monsterStances.TryGetValue(monster.id, out var stances))
                monster.stance = stances.Values.First();
    }

    static void _checkTalentMaxLevel()
    {
        foreach (var talent in talents.Values)
        {
            if (!talentLevels.TryGetValue(talent.id, out var levels))
                continue;
            talent.maxLevel = levels.Count;
            if (talent.requireTalent > 0)
                find(talents, talent.requireTalent, DBCFiles.TALENT_TEMPLATE, talent.id).nextTalent = talent.id;
        }
    }
}
