/*
 * Holds flash events and what they offer: quests, progress rewards and bounties, each tied to its
 * event by eventId. Quests and bounties both describe their task with a FlasheventCondition, which
 * also writes its text. Progress rewards can swap themselves for a substitute, depending on what
 * the player already owns.
 */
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
    /// <summary>
    /// Quests are keyed by their own id, so those of one event are found by comparing this field.
    /// </summary>
    [Refers(DBCFiles.FLASHEVENT_TEMPLATE, needed = true)] public int eventId;
    public FlasheventCondition condition = new();
    public int rewardPoint, maxCollectCount;
}

public class FlasheventProgressReward
{
    public int sortIndex, point;
    [Refers(DBCFiles.FLASHEVENT_TEMPLATE, needed = true)] public int eventId;
    /// <summary>
    /// rewardFor checks the type before it looks at param, because only for emoji packages is param
    /// the id of a package. With a package 7, a player who has 3 and 7 gets the substitute and one
    /// who has only 3 gets this; other types always give this.
    /// </summary>
    public FlashProgressReward reward = new();
    /// <summary>For those who have the faces that it would bring. Events come again, and nobody needs the same faces twice.</summary>
    public FlashProgressReward instead = new();
    public bool isGood;
    public int max;

    /// <param name="faces">The packages of faces that the player has.</param>
    public FlashProgressReward rewardFor(IEnumerable<int> faces) =>
        reward.type == FLASHEVENT_PROGRESS_REWARD_TYPE.FPRT_EMOJI_PACKAGE && faces.Contains(reward.param) ? instead : reward;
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

/// <summary>
/// Bounties pay with this type and progress with FlashProgressReward; the two use different enums,
/// so a param must be read with the type beside it.
/// </summary>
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
