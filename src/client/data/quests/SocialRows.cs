/*
 * Holds the rows of the social quest tables and their limits; a column reaches a public field only
 * by having its exact name, so a field and its column must be renamed together.
 */
using client.data;
using commdef;

namespace dbc;

public class SocialConstants
{
    public int friendMaxCount, menteeMaxCount, menteeInactiveDays, mentorAidDailyUseCount, newbieDayAfterMaxLevel;
    public RUNE_QUALITY giveRuneQuality;
    public int giveRuneLevel, giveRuneStar, giveRuneCooldownDays, menteeDailyEnergy, mentorDailyEnergy;
}

public class SocialQuestTemplate
{
    public int id;
    [Refers(DBCFiles.SOCIAL_QUEST_LABEL, needed = true)] public int label;
    public int order;
    /// <summary>
    /// Starts as a blank record, so it is not null even when no boot_struct line fills it.
    /// </summary>
    public SocialQuestCondition condition = new();
    public SocialQuestReward reward = new();
    public int maxCollectCount;
}

public class SocialQuestLabel
{
    public int id;
    [Localized] public string name;
}

public class SocialQuestCondition
{
    public SOCIAL_QUEST_CONDITION type;
    public int param1, param2, count;
}

public class SocialQuestReward
{
    public SOCIAL_QUEST_REWARD_TYPE type;
    [Goods(nameof(type))] public int param;
    public int count;
}
