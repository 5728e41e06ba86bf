/*
 * Row types for scrolls, their pieces and the chests that contain them. A scroll leads to its pool
 * and its scope by id, and may name another scroll it is attached to, from which DBC builds
 * scrollAttaches. The comparers give the orders for sorting lists, and the star texts are built
 * from minStar and maxStar.
 */
using client.data;

namespace dbc;

public class ScrollTemplate
{
    public int id;
    [Localized] public string name, description;
    public int costGold;
    [Refers(DBCFiles.SUMMON_POOL)] public int poolId;
    public bool isSpecial, isWish, canChooseSchool, alwaysShow;
    public int sortingOrder, sortingOrderRate;
    [Refers(DBCFiles.SCROLL_TEMPLATE)] public int attachToScroll;
    [Refers(DBCFiles.SUMMON_SCOPE)] public int scope;
    public bool canX10;
    public string icon, prefab;
    public int minStar, maxStar;
    string? _starDesc;

    /// <summary>
    /// Kept after the first reading, so DBC.text must be loaded by then. A scroll with equal limits
    /// shows one number instead of a range.
    /// </summary>
    public string starDesc => _starDesc ??= strutil.param(DBC.text.n_star, minStar == maxStar ? minStar : starRange);
    /// <summary>
    /// A joining word longer than one character gets spaces around it, a single sign does not: with
    /// "to" the range is "3 to 5", with "-" it is "3-5".
    /// </summary>
    public string starRange => strutil.to.Length > 1 ? $"{minStar} {strutil.to} {maxStar}" : $"{minStar}{strutil.to}{maxStar}";
    /// <summary>
    /// The bar rises with the scroll: from minStar 1 or 2 a monster of 3 stars is enough, from
    /// minStar 3 upwards it takes 4.
    /// </summary>
    public bool isPerfect(int star) => star > (minStar > 2 ? 3 : 2);
    public static int compare(ScrollTemplate t1, ScrollTemplate t2) => t1.sortingOrder - t2.sortingOrder;
    public static int sortByRate(ScrollTemplate t1, ScrollTemplate t2) => t1.sortingOrderRate - t2.sortingOrderRate;
}

public class ScrollPrefab
{
    [Refers(DBCFiles.SCROLL_TEMPLATE, needed = true)] public int id;
    public string[] schools = [];
}

public class ScrollPiece
{
    public int id;
    [Refers(DBCFiles.SCROLL_TEMPLATE, needed = true)] public int scrollId;
    [Localized] public string description, name;
    public string icon;
    public int fusionCount, sortingOrder;

    public static int compare(ScrollPiece t1, ScrollPiece t2) => t1.sortingOrder - t2.sortingOrder;
}

public class ScrollChest
{
    public int id;
    [Localized] public string description, name;
    public string icon;
    [Refers(DBCFiles.SCROLL_TEMPLATE)] public int[] scrolls = [];
}
