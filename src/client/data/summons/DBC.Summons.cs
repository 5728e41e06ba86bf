/*
 * Holds the data of player levels, cards and buffs, scrolls and summoning as static tables. The
 * Table attribute names the file and, for a dictionary, the column whose value becomes the key.
 * One index is derived: _createScrollAttaches groups the ids of scrolls by the scroll they are
 * attached to. It reads scrolls, so it has to run after that table is filled, and again if the
 * table is replaced.
 */
using client.data;
using commdef;
using dbc;
using key = dbc.key;

public static partial class DBC
{
    [Table(DBCFiles.USER_LEVEL, key.USER_LEVEL.LEVEL)]
    public static Dictionary<int, UserLevel> userLevels = [];
    [Table(DBCFiles.TIER_TEMPLATE, key.TIER_TEMPLATE.TIER)]
    public static Dictionary<TIER, TierTemplate> tiers = [];
    [Table(DBCFiles.USERBUFF_TEMPLATE, key.USERBUFF_TEMPLATE.ID)]
    public static Dictionary<int, UserbuffTemplate> userbuffs = [];
    [Table(DBCFiles.USERCARD_TEMPLATE, key.USERCARD_TEMPLATE.ID)]
    public static Dictionary<int, UsercardTemplate> usercards = [];
    [Table(DBCFiles.SCROLL_TEMPLATE, key.SCROLL_TEMPLATE.ID)]
    public static Dictionary<int, ScrollTemplate> scrolls = [];
    [Table(DBCFiles.SCROLL_PIECE, key.SCROLL_PIECE.ID)]
    public static Dictionary<int, ScrollPiece> scrollPieces = [];
    [Table(DBCFiles.SCROLL_CHEST, key.SCROLL_CHEST.ID)]
    public static Dictionary<int, ScrollChest> scrollChests = [];
    [Table(DBCFiles.SUMMON_SCOPE, key.SUMMON_SCOPE.ID)]
    public static Dictionary<int, SummonScope> summonScopes = [];
    [Table(DBCFiles.SCROLL_PREFAB, key.SCROLL_PREFAB.ID)]
    public static Dictionary<int, ScrollPrefab> scrollPrefabs = [];
    [Table(DBCFiles.SUMMON_POOL, key.SUMMON_POOL.ID)]
    public static Dictionary<int, SummonPool> summonPools = [];
    [Table(DBCFiles.SUMMON_POOL_RATE, key.SUMMON_POOL_RATE.ID)]
    public static Dictionary<int, SummonPoolRate> summonPoolRates = [];
    [Table(DBCFiles.SUMMON_WISHLIST, key.SUMMON_WISHLIST.ID)]
    public static Dictionary<int, SummonWishlist> summonWishlists = [];
    [Table(DBCFiles.SUMMON_BOOST, key.SUMMON_BOOST.ID)]
    public static Dictionary<int, SummonBoost> summonBoosts = [];
    /// <summary>
    /// Keyed by natural star rather than by an id, so there can be one cost for each star.
    /// </summary>
    [Table(DBCFiles.ENERGY_COST, key.ENERGY_COST.NAT_STAR)]
    public static Dictionary<int, EnergyCost> energyCosts = [];
    [Table(DBCFiles.MULTIBATTLE_LEVEL, key.MULTIBATTLE_LEVEL.ID)]
    public static Dictionary<int, MultibattleLevel> multibattleLevels = [];
    [Table(DBCFiles.FIXED_MONSTER, key.FIXED_MONSTER.ID)]
    public static Dictionary<int, FixedMonster> fixedMonsters = [];
    /// <summary>
    /// A single object, so no key column is given. SummonScope.getPityRate takes its pity
    /// thresholds and steps from here at each call.
    /// </summary>
    [Table(DBCFiles.SUMMON_CONSTANTS)]
    public static SummonConstants summonConstants = new();

    /// <summary>For each scroll the others that are counted with it.</summary>
    public static Dictionary<int, List<int>> scrollAttaches = [];
    /// <summary>
    /// Carries no Table attribute, unlike the tables above, and is 0 until it is assigned.
    /// </summary>
    public static int userMaxLevel;

    /// <summary>
    /// If scrolls 7 and 8 both have attachToScroll 3, the entry for 3 becomes [7, 8]. Scroll 3 is
    /// not in its own list, and a scroll that nothing is attached to has no entry, so readers must
    /// allow for a missing key.
    /// </summary>
    static void _createScrollAttaches()
    {
        // Starting from a new dictionary keeps a second run from adding the same ids twice.
        scrollAttaches = [];
        foreach (var scroll in scrolls.Values)
            if (scroll.attachToScroll != 0)
                groupOf(scrollAttaches, scroll.attachToScroll).Add(scroll.id);
    }
}
