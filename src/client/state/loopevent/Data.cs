using commdef;
using runtime.loot;

namespace runtime.loopevent;

/// <summary>The event that comes again and again. Its kind decides which game it has; the others are null.</summary>
public sealed class Data
{
    public bool hasEvent;
    /// <summary>Nothing for games without a school.</summary>
    public SCHOOL themeSchool;
    public LOOPEVENT_TYPE type;
    public Countdown duration = new(0);
    /// <summary>Points are earned by quests and spent in a shop.</summary>
    public int activepointUsed, activepointToday, activepointAccumulate;
    public readonly OrderedDictionary<int, EventQuestVO> quests = [];
    /// <summary>What the last draw has brought, until it is shown.</summary>
    public LootPack? pendingLoot;

    public RunecustomInfo? runecustom;
    public RunepowerupInfo? runepowerup;
    public MonstercustomInfo? monstercustom;
    public CardmatchingInfo? cardmatching;
    public PrizewheelInfo? prizewheel;
    public FruitmachineInfo? fruitmachine;

    public int getRemainPoint() => activepointAccumulate - activepointUsed;

    public bool hasQuestReward() => quests.Values.Any(static quest => quest.completed && !quest.getted);

    /// <summary>There is something in the shop that the player may and can buy.</summary>
    public bool hasPointReward() => DBC.loopevents.TryGetValue(type, out var row) && DBC.pointGoods.Values.Any(goods =>
        !goods.obsoleted && goods.shopType == row.pointShopType && activepointAccumulate >= goods.unlockPoint && getRemainPoint() >= goods.costPoint
        && shop.Data.isLeft(Runtime.shop.pointShopRecords, goods.id, goods.limitCount));
}

/// <summary>The last event, as long as its result can be claimed. Wheel, machine and cards leave nothing.</summary>
public sealed class ExpiredData
{
    public LOOPEVENT_TYPE type;
    public SCHOOL themeSchool;
    public Countdown duration = new(0);
    public RunecustomInfo? runecustom;
    public RunepowerupInfo? runepowerup;
    public MonstercustomInfo? monstercustom;
}

public sealed class EventQuestVO(dbc.LoopeventQuest row, SCHOOL themeSchool)
{
    public int id = row.id;
    public dbc.LoopeventQuest template = row;
    public int curValue, maxValue = row.conditionCount;
    public bool getted;
    public SCHOOL themeSchool = themeSchool;
    /// <summary>Its place in the list.</summary>
    public int index;

    public bool completed => curValue >= maxValue;

    public static int compare(EventQuestVO a, EventQuestVO b) => a.index.CompareTo(b.index);
}
