/*
 * Keeps the rune and stone tables in static fields and ties runes to their schools. After runes
 * and runeSchools are loaded, _setAlmightyRuneDesc must run before _createRuneTypeToSchool,
 * because it removes the empty places from school.types that the second step would otherwise look
 * up as rune 0. The second step fills both runeToSchoolMap and the school of each rune, which
 * getRuneSchool and getRuneEssence read.
 */
using client.data;
using commdef;
using dbc;
using key = dbc.key;

public static partial class DBC
{
    [Table(DBCFiles.RUNE_TEMPLATE, key.RUNE_TEMPLATE.TYPE)]
    public static Dictionary<int, RuneTemplate> runes = [];
    [Table(DBCFiles.RUNE_ATTR, key.RUNE_ATTR.TYPE)]
    public static Dictionary<RUNE_ATTR, RuneAttrTemplate> runeAttrs = [];
    [Table(DBCFiles.RUNE_STAR, key.RUNE_STAR.STAR)]
    public static Dictionary<int, RuneStar> runeStars = [];
    [Table(DBCFiles.RUNE_QUALITY, key.RUNE_QUALITY.QUALITY)]
    public static Dictionary<RUNE_QUALITY, RuneQuality> runeQualities = [];
    [Table(DBCFiles.RUNE_POWERUP, key.RUNE_POWERUP.LEVEL)]
    public static Dictionary<int, RunePowerup> runePowerups = [];
    [Table(DBCFiles.RUNE_MAINATTR, key.RUNE_MAINATTR.SLOT)]
    public static Dictionary<RUNE_SLOT, RuneMainAttr> runeMainAttrs = [];
    /// <summary>
    /// Two keys make nested dictionaries: first the attribute, then the quality. An inner
    /// dictionary exists only for attributes that have a row.
    /// </summary>
    [Table(DBCFiles.AMPLIFIER_STAT, key.AMPLIFIER_STAT.ATTR, key.AMPLIFIER_STAT.QUALITY)]
    public static Dictionary<RUNE_ATTR, Dictionary<RUNE_QUALITY, StoneStat>> amplifierStats = [];
    [Table(DBCFiles.CONVERTER_STAT, key.CONVERTER_STAT.ATTR, key.CONVERTER_STAT.QUALITY)]
    public static Dictionary<RUNE_ATTR, Dictionary<RUNE_QUALITY, StoneStat>> converterStats = [];
    [Table(DBCFiles.STONE_GOLD, key.STONE_GOLD.TYPE, key.STONE_GOLD.QUALITY)]
    public static Dictionary<STONE_TYPE, Dictionary<RUNE_QUALITY, StoneGold>> stoneGolds = [];
    [Table(DBCFiles.RUNE_SCHOOL, key.RUNE_SCHOOL.SCHOOL)]
    public static Dictionary<SCHOOL, RuneSchool> runeSchools = [];
    /// <summary>
    /// The list keeps all rows with the same id, in file order, where a plain dictionary would keep
    /// only the last.
    /// </summary>
    [Table(DBCFiles.REWARD_RUNE_SET, key.REWARD_RUNE_SET.ID)]
    public static Dictionary<int, List<RewardRuneSet>> rewardRuneSets = [];
    [Table(DBCFiles.FIXED_RUNE, key.FIXED_RUNE.ID)]
    public static Dictionary<int, FixedRune> fixedRunes = [];
    [Table(DBCFiles.FIXED_STONE, key.FIXED_STONE.ID)]
    public static Dictionary<int, FixedStone> fixedStones = [];
    [Table(DBCFiles.RUNE_CONSTANTS)]
    public static RuneConstants runeConstants = new();

    public static Dictionary<int, SCHOOL> runeToSchoolMap = [];

    /// <summary>
    /// Throws for a rune that no school lists, and for every rune before the map is built.
    /// </summary>
    public static SCHOOL getRuneSchool(int type) => runeToSchoolMap[type];

    /// <summary>
    /// Writes the names of a school's runes into the text of its almighty rune: names A, B and C
    /// turn {0} into A/B/C. The placeholder is then gone, so a second run leaves the text as it is.
    /// </summary>
    static void _setAlmightyRuneDesc()
    {
        foreach (var school in runeSchools.Values)
        {
            // Schools with fewer kinds than others leave places empty.
            school.types = [.. school.types.Where(type => type != 0)];
            // Evaluated only when Join walks it, so nothing is looked up here if the instruction
            // is null.
            var names = school.types.Select(type => findKind(school, type).name);
            var almighty = findKind(school, school.typeAlmighty);
            almighty.instruction = almighty.instruction?.Replace("{0}", string.Join('/', names))!;
        }
    }

    /// <summary>
    /// Includes the almighty rune, which types need not list. If two schools name the same rune,
    /// the later one wins in the map and in the rune alike.
    /// </summary>
    static void _createRuneTypeToSchool()
    {
        runeToSchoolMap = [];
        foreach (var school in runeSchools.Values)
            foreach (var type in school.types.Append(school.typeAlmighty))
                findKind(school, type).school = runeToSchoolMap[type] = school.school;
    }

    /// <summary>
    /// Passes the table and school number along, so the lookup knows which row refers to the rune.
    /// </summary>
    static RuneTemplate findKind(RuneSchool school, int type) => find(runes, type, DBCFiles.RUNE_SCHOOL, (int)school.school);
}
