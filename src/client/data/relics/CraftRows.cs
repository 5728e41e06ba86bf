/*
 * Groups craft recipes and finds the one that shows a given rune or school. DBC._createRecipeGroup
 * fills recipes after both tables are loaded, and the lookups here depend on that step.
 */
using client.data;
using commdef;

namespace dbc;

public class CraftRecipeGroup
{
    public int id;
    [Localized] public string name;
    public string icon;
    public int group;
    [Localized] public string label;
    public RUNE_QUALITY minQuality, maxQuality;
    [Derived] public List<CraftRecipe>? recipes;

    /// <summary>
    /// Recipes that show no rune are left out; a rune shown by two recipes appears twice.
    /// </summary>
    public List<int> getTypeList() => [.. known.Select(recipe => recipe.displayRune).Where(type => type != 0)];
    public List<SCHOOL> getSchoolList() => [.. known.Select(recipe => recipe.displaySchool).Where(school => school != 0)];
    /// <summary>
    /// The first match in table order wins, null when there is none.
    /// </summary>
    public CraftRecipe? getRecipe(int runeType) => known.FirstOrDefault(recipe => recipe.displayRune == runeType);
    public CraftRecipe? getRecipe(SCHOOL school) => known.FirstOrDefault(recipe => recipe.displaySchool == school);

    /// <summary>
    /// Covers a group that no recipe points to, whose list stays null.
    /// </summary>
    List<CraftRecipe> known => recipes ?? [];
}

public class CraftRecipe
{
    public int id;
    [Refers(DBCFiles.CRAFT_RECIPE_GROUP, needed = true)] public int group;
    [Refers(DBCFiles.RUNE_TEMPLATE)] public int displayRune;
    [Refers(DBCFiles.RUNE_SCHOOL)] public SCHOOL displaySchool;
    public int costGold;
    public EssenceEntity[] essences = [];

    /// <summary>
    /// A rune of its own comes first, then the almighty rune of the school, and null when both are
    /// 0.
    /// </summary>
    public RuneTemplate? getRuneTemplate() =>
        displayRune != 0 ? DBC.runes[displayRune]
        : displaySchool != 0 ? DBC.runes[DBC.runeSchools[displaySchool].typeAlmighty]
        : null;
}
