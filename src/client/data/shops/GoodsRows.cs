/*
 * Describes what the shops sell, with one row type for each table of goods. In all of them type
 * says what an article is and param which one, and GoodsAttribute derives from the names of the
 * enumeration's members the table that param must point into. The compare methods look at
 * sortOrder alone, so articles with the same number have no fixed order among themselves in an
 * unstable sort.
 */
using client.data;
using commdef;

namespace dbc;

public class DiamondGoods
{
    public int id, sortOrder;
    [Localized] public string name;
    public string icon;
    public int price;
    public DIAMONDSHOP_GOODS type;
    /// <summary>
    /// If the member's name after its first underscore is FIXED_RUNE, param must be a key of that
    /// table, and 0 is an error. A word that GoodsAttribute does not list, such as GOLD, leaves
    /// param unchecked. type must stay a public field of the row, as the attribute looks it up by
    /// name.
    /// </summary>
    [Goods(nameof(type))] public int param;
    public int count;
    public SHOP_BUY_LIMIT limitType;
    public int limitCount;
    /// <summary>
    /// 0 names no successor and passes the check.
    /// </summary>
    [Refers(DBCFiles.DIAMOND_GOODS)] public int nextId; // takes over once the limit is reached

    public static int compare(DiamondGoods a, DiamondGoods b) => a.sortOrder - b.sortOrder;
}

public class TokenGoods
{
    public int id, sortOrder;
    [Localized] public string name;
    public string icon;
    public int price;
    public TOKENSHOP_GOODS type;
    [Goods(nameof(type))] public int param;
    public int count;
    public SHOP_BUY_LIMIT limitType;
    public int limitCount;

    public static int compare(TokenGoods a, TokenGoods b) => a.sortOrder - b.sortOrder;
}

public class PointGoods
{
    public int id;
    [Localized] public string name;
    public int shopType, sortOrder, unlockPoint, costPoint, costPointExtra;
    public POINTSHOP_GOODS type;
    [Goods(nameof(type))] public int param;
    public int count;
    public SHOP_BUY_LIMIT limitType;
    public int limitCount;
    public bool obsoleted;

    public static int compare(PointGoods a, PointGoods b) => a.sortOrder - b.sortOrder;
}

public class FestivalGoods
{
    public int id;
    [Localized] public string name;
    [Refers(DBCFiles.FESTIVAL_TEMPLATE)] public int festivalId;
    public int sortOrder, unlockPoint, costPoint, costPointExtra;
    public FESTIVALSHOP_GOODS type;
    [Goods(nameof(type))] public int param;
    public int count;
    public SHOP_BUY_LIMIT limitType;
    public int limitCount;
    public bool obsoleted;

    public static int compare(FestivalGoods a, FestivalGoods b) => a.sortOrder - b.sortOrder;
}

public class EventGoods
{
    public int id, sortOrder;
    public string icon;
    [Localized] public string name;
    /// <summary>
    /// 0 is allowed, so an article need not be tied to a payment.
    /// </summary>
    [Refers(DBCFiles.PAYMENT_TEMPLATE)] public int paymentId;
    public EVENTSHOP_COST_TYPE costType;
    public int costCount;
    public LOOPEVENT_TYPE loopeventType;
    public EVENTSHOP_GOODS type;
    [Goods(nameof(type))] public int param;
    public int count;
    public SHOP_BUY_LIMIT limitType;
    public int limitCount;

    public static int compare(EventGoods a, EventGoods b) => a.sortOrder - b.sortOrder;
}

public class FlasheventGoods
{
    public int id;
    /// <summary>
    /// An article must belong to an event: 0 is an error here, unlike festivalId in FestivalGoods.
    /// </summary>
    [Refers(DBCFiles.FLASHEVENT_TEMPLATE, needed = true)] public int eventId;
    public int sortOrder;
    [Localized] public string name;
    public FLASHSHOP_GOODS type;
    public int count;
    [Goods(nameof(type))] public int param;
    public SHOP_BUY_LIMIT limitType;
    public int limitCount, costPoint;

    public static int compare(FlasheventGoods a, FlasheventGoods b) => a.sortOrder - b.sortOrder;
}

public class EssenceGoods
{
    public int id, sortOrder;
    [Localized] public string name;
    public ESSENCESHOP_GOODS type;
    public int count;
    [Goods(nameof(type))] public int param;
    public SHOP_BUY_LIMIT limitType;
    public int limitCount;
    /// <summary>
    /// Being an array, it needs a line in boot_struct to say which columns fill it.
    /// </summary>
    public EssenceEntity[] essences = [];

    public static int compare(EssenceGoods a, EssenceGoods b) => a.sortOrder - b.sortOrder;
}
