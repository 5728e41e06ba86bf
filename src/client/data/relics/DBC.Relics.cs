/*
 * Keeps the relic, essence and crafting tables in static fields and links them after loading. The
 * type of each field decides how its table is read: a dictionary by key, an array, or a single
 * row. In the dictionaries here a repeated key keeps the last row. The private steps below need
 * their tables filled first, and the recipe groups and rune essences also serve lookups made
 * later.
 */
using client.data;
using commdef;
using dbc;
using key = dbc.key;

public static partial class DBC
{
    [Table(DBCFiles.RELIC_TEMPLATE, key.RELIC_TEMPLATE.ID)]
    public static Dictionary<int, RelicTemplate> relics = [];
    [Table(DBCFiles.RELIC_AFFIX_TEMPLATE, key.RELIC_AFFIX_TEMPLATE.ID)]
    public static Dictionary<int, RelicAffixTemplate> relicAffixes = [];
    [Table(DBCFiles.RELIC_CATEGORY, key.RELIC_CATEGORY.ID)]
    public static Dictionary<int, RelicCategory> relicCategories = [];
    [Table(DBCFiles.RELIC_AFFIX_INFO, key.RELIC_AFFIX_INFO.TYPE)]
    public static Dictionary<RELIC_AFFIX_TYPE, RelicAffixInfo> relicAffixInfoes = [];
    [Table(DBCFiles.RELIC_AFFIX_GROUP, key.RELIC_AFFIX_GROUP.ID)]
    public static Dictionary<int, RelicAffixGroup> relicAffixGroups = [];
    [Table(DBCFiles.RELIC_QUALITY, key.RELIC_QUALITY.QUALITY)]
    public static Dictionary<RUNE_QUALITY, RelicQuality> relicQualities = [];
    [Table(DBCFiles.FIXED_RELIC, key.FIXED_RELIC.ID)]
    public static Dictionary<int, FixedRelic> fixedRelics = [];
    [Table(DBCFiles.ESSENCE_TEMPLATE, key.ESSENCE_TEMPLATE.ID)]
    public static Dictionary<int, EssenceTemplate> essences = [];
    [Table(DBCFiles.CRAFT_RECIPE, key.CRAFT_RECIPE.ID)]
    public static Dictionary<int, CraftRecipe> craftRecipes = [];
    [Table(DBCFiles.CRAFT_RECIPE_GROUP, key.CRAFT_RECIPE_GROUP.ID)]
    public static Dictionary<int, CraftRecipeGroup> craftRecipeGroups = [];
    /// <summary>
    /// An array because no single column identifies a row: school, star and quality do so together.
    /// </summary>
    [Table(DBCFiles.RUNE_ESSENCE)]
    public static RuneEssence[] runeEssences = [];
    [Table(DBCFiles.ESSENCE_FUSE, key.ESSENCE_FUSE.ID)]
    public static Dictionary<int, EssenceFuse> essenceFuses = [];
    [Table(DBCFiles.ESSENCE_FUSE_CATEGORY, key.ESSENCE_FUSE_CATEGORY.ID)]
    public static Dictionary<int, EssenceFuseCategory> essenceFuseCategories = [];
    [Table(DBCFiles.ESSENCE_HELIX_GROUP, key.ESSENCE_HELIX_GROUP.SCHOOL)]
    public static Dictionary<SCHOOL, EssenceHelixGroup> essenceHelixGroups = [];
    [Table(DBCFiles.ESSENCE_ALTERNATIVE, key.ESSENCE_ALTERNATIVE.ID)]
    public static Dictionary<int, EssenceAlternative> essenceAlternatives = [];
    /// <summary>
    /// Neither array nor keys, so the table is read as one row; an empty text gives a blank object.
    /// </summary>
    [Table(DBCFiles.RELIC_CONSTANTS)]
    public static RelicConstants relicConstants = new();

    /// <summary>
    /// Not read from a table: _createRelicAffixByType derives it from relicAffixes, so it is empty
    /// until then.
    /// </summary>
    public static Dictionary<RELIC_AFFIX_TYPE, RelicAffixTemplate> relicAffixesByType = [];

    /// <summary>
    /// Relies on the school that _createRuneTypeToSchool writes into the rune. An unknown type
    /// throws, while a missing combination of school, star and quality gives null.
    /// </summary>
    public static RuneEssence? getRuneEssence(int type, int star, RUNE_QUALITY quality)
    {
        var school = runes[type].school;
        return Array.Find(runeEssences, row => row.school == school && row.star == star && row.quality == quality);
    }

    /// <summary>
    /// Appends to the lists of the groups, so a second run over the same rows would enter each
    /// recipe twice.
    /// </summary>
    static void _createRecipeGroup()
    {
        foreach (var recipe in craftRecipes.Values)
            (find(craftRecipeGroups, recipe.group, DBCFiles.CRAFT_RECIPE, recipe.id).recipes ??= []).Add(recipe);
    }

    /// <summary>
    /// TryAdd keeps the first affix of a type: if ids 11 and 12 share one, in that order, 11 stays.
    /// Starting from a new dictionary makes the step repeatable.
    /// </summary>
    static void _createRelicAffixByType()
    {
        relicAffixesByType = [];
        foreach (var affix in relicAffixes.Values)
            relicAffixesByType.TryAdd(affix.type, affix);
    }

    /// <summary>
    /// Overwrites the names in place, so later readers get the result of nameBuffs. Names that are
    /// null or empty are passed over.
    /// </summary>
    static void _replaceBuffNames()
    {
        foreach (var info in relicAffixInfoes.Values)
            if (!string.IsNullOrEmpty(info.name))
                info.name = nameBuffs(info.name);
    }
}
