/*
 * Holds essences, the amounts of them used as costs and rewards, and the tables for fusing and
 * grouping them. EssenceEntity is the shared piece: other rows embed it singly or in arrays.
 */
using client.data;
using commdef;

namespace dbc;

/// <summary>An amount of one essence. Id 0 is an empty slot.</summary>
public class EssenceEntity
{
    [Refers(DBCFiles.ESSENCE_TEMPLATE)] public int id;
    public int count, max;

    /// <summary>
    /// Sorts by sortIndex, then by id: indexes 3 and 5 give -2, so e1 comes first; equal indexes
    /// with ids 12 and 10 give 2, so e2 does. Both ids need a row in DBC.essences, or the lookup
    /// throws.
    /// </summary>
    public static int compare(EssenceEntity e1, EssenceEntity e2) =>
        DBC.essences[e1.id].sortIndex - DBC.essences[e2.id].sortIndex is not 0 and var difference ? difference : e1.id - e2.id;
    /// <summary>
    /// Gives a separate object, so a changed count does not reach the table row.
    /// </summary>
    public EssenceEntity clone() => new() { id = id, count = count, max = max };
}

public class EssenceTemplate
{
    public int id;
    [Localized] public string name, description;
    public string icon;
    public SCHOOL school;
    public int sortIndex;
    public bool autoPrompt;
}

/// <summary>What a rune leaves behind when it is dissolved.</summary>
public class RuneEssence
{
    public int star;
    public RUNE_QUALITY quality;
    public SCHOOL school;
    /// <summary>
    /// The length comes from boot_struct and is the same for every row, so unused places remain as
    /// entries with id 0.
    /// </summary>
    public EssenceEntity[] essences = [];
}

public class EssenceFuse
{
    /// <summary>How often it is done in one go.</summary>
    public const int mostAtOnce = 10;

    public int id;
    [Refers(DBCFiles.ESSENCE_FUSE_CATEGORY, needed = true)] public int category;
    public EssenceEntity material = new(), reward = new();
    public int costGold;
}

public class EssenceFuseCategory
{
    public int id;
    [Localized] public string name, description;
    public string icon;
    [Localized] public string error;
}

public class EssenceHelixGroup
{
    public SCHOOL school;
    [Localized] public string name;
    [Refers(DBCFiles.ESSENCE_TEMPLATE)] public int[] essences = [];
}

public class EssenceAlternative
{
    /// <summary>
    /// The attribute applies to both fields of this declaration.
    /// </summary>
    [Refers(DBCFiles.ESSENCE_TEMPLATE, needed = true)] public int id, alternativeId;
}
