using client.data;
using commdef;

namespace dbc;

public class FlasheventTemplate
{
    public int id, sortingOrder;
    [Localized] public string name, description, subtitle;
    public int titleIndex, subtitleIndex;
    public string pointIcon;
    [Localized] public string pointName, pointDesc;
    public string banner;
    [Refers(DBCFiles.SUMMON_BOOST)] public int boostId;
    [Refers(DBCFiles.SUMMON_WISHLIST)] public int wishlistId;
}

public class FlasheventQuestTemplate
{
    public int id;
    [Localized] public string name;
    [Refers(DBCFiles.FLASHEVENT_TEMPLATE, needed = true)] public int eventId;
    public FlasheventCondition condition = new();
    public int rewardPoint, maxCollectCount;
}

public class FlasheventProgressReward
{
    public int sortIndex, point;
    [Refers(DBCFiles.FLASHEVENT_TEMPLATE, needed = true)] public int eventId;
    public FlashProgressReward reward = new();
    public bool isGood;
    public int max;
}

public class FlasheventBounty
{
    public int id;
    [Localized] public string name;
    [Refers(DBCFiles.FLASHEVENT_TEMPLATE, needed = true)] public int eventId;
    public DIFFICULTY difficulty;
    public int category;
    public FlasheventCondition condition = new();
    public int conditionCount, rewardPoint;
    public FlashQuestReward reward = new();
}

public class FlasheventBountySlot
{
    public int slot;
    [Refers(DBCFiles.FLASHEVENT_TEMPLATE, needed = true)] public int eventId;
    public int nextHours, refreshGoldBase, refreshGoldIncrement, refreshDiamondBase, refreshDiamondIncrement;
}

public class FlashQuestReward
{
    public FLASHEVENT_QUEST_REWARD_TYPE type;
    [Goods(nameof(type))] public int param;
    public int count;
}

public class FlashProgressReward
{
    public FLASHEVENT_PROGRESS_REWARD_TYPE type;
    [Goods(nameof(type))] public int param;
    public int count;
}
