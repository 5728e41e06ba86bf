/*
 * Describes a festival with its look, its battles, its quests and the rewards for its points.
 * Quests and point rewards refer back to the festival by festivalId, while the festival itself
 * lists its battles. Rewards are a type, a param and a count, and param can be understood only
 * together with type.
 */
using client.data;
using commdef;

namespace dbc;

public class FestivalTemplate
{
    [Localized] public string name;
    public int id;
    public string replaceHall;
    [Refers(DBCFiles.SCENE_TEMPLATE)] public int replaceArena;
    public int worldmapBtnIndex, chestAnimationIndex;
    public string worldmapHintIcon;
    [Refers(DBCFiles.SCENARIO_TEMPLATE)] public int requireScenarioId;
    [Refers(DBCFiles.WINDOW_TEMPLATE)] public WINDOW_ID eventWindowId, battleWindowId;
    [Refers(DBCFiles.FESTIVAL_BATTLE_TEMPLATE)] public int[] linearBattles = [];
    [Refers(DBCFiles.FESTIVAL_BATTLE_TEMPLATE)] public int otherBattle;
    public int keyMax;
    [Refers(DBCFiles.MOVIE_TEMPLATE)] public int movie;
    [Derived] public bool hasShop;
    [Localized] public string pointName, pointDesc;
    public string pointIcon;
    [Localized] public string keyName, keyDesc;
    public string keyIcon;
    public int titleIndex;
    public string banner;

    /// <summary>
    /// Keeps the order of linearBattles but drops ids that have no row in DBC.festivalBattles or
    /// whose battle is of another type. An unknown id gives null there, and null never equals
    /// FBT_LINEAR. It needs the festivalBattles table to be filled, and it builds a new list on
    /// each call.
    /// </summary>
    public List<int> getLinearBattles() =>
        [.. linearBattles.Where(id => DBC.festivalBattles.GetValueOrDefault(id)?.type == FESTIVAL_BATTLE_TYPE.FBT_LINEAR)];
}

public class FestivalQuestTemplate
{
    public int id;
    [Refers(DBCFiles.FESTIVAL_TEMPLATE, needed = true)] public int festivalId;
    [Localized] public string name, description;
    public string iconUrl;
    public FESTIVAL_QUEST_CONDITION conditionType;
    public int conditionParam1, conditionParam2, conditionCount;
    public FestivalReward[] rewards = [];
    public FESTIVAL_QUEST_COLLECT_TYPE collectType;
    public int collectDelayHour;
}

public class FestivalReward
{
    public FESTIVAL_REWARD_TYPE type;
    public int count;
    /// <summary>
    /// The attribute names the sibling field that decides which kind of goods this is, and nameof
    /// keeps that link right when the field is renamed.
    /// </summary>
    [Goods(nameof(type))] public int param;
}

public class FestivalChest
{
    public int id;
    [Localized] public string name, description;
    public string icon;
    public FestivalChestItem[] items = [];
}

public class FestivalChestItem
{
    /// <summary>
    /// Chest items have an enum of their own, so their type values must not be mixed with those of
    /// FestivalReward.
    /// </summary>
    public FESTIVAL_CHEST_REWARD_TYPE type;
    [Goods(nameof(type))] public int param;
    public int count;
}

public class FestivalPointDailyReward
{
    public int id;
    [Refers(DBCFiles.FESTIVAL_TEMPLATE, needed = true)] public int festivalId;
    public int requirePoint;
    public FestivalReward reward = new();
}

public class FestivalPointProgressReward
{
    [Refers(DBCFiles.FESTIVAL_TEMPLATE, needed = true)] public int festivalId;
    public int requirePoint, day;
    public bool isSpotlight;
    public FestivalReward reward = new();
}
