/*
 * Holds the loop events, their quests, and the costs and prizes of their games. A
 * LoopeventTemplate lists its quests by id and can say which game it runs: game maps an
 * anniversary type to its everyday one, and hasSchool builds on that. Quests and games pay out
 * through separate reward types, each with its own enum.
 */
using client.data;
using commdef;

namespace dbc;

public class LoopeventConstants { public int loginActivepoint, FMCost, CMCost, CMNormalCount, PWCost; }

public class LoopeventTemplate
{
    /// <summary>
    /// A new anniversary type must also be added to game; without that it counts as a game of its
    /// own, and hasSchool is false for it. LET_POWERUP_RUNE_ANNIVERSARY, for example, becomes
    /// LET_POWERUP_RUNE and so has a school.
    /// </summary>
    public LOOPEVENT_TYPE type;
    public int pointShopType;
    /// <summary>
    /// describe fills the school's name into subtitle, and gives an empty string when there is no
    /// subtitle.
    /// </summary>
    [Localized] public string name, subtitle;
    public string banner;
    public LOOPEVENT_PERIOD period;
    public int dailyMaxPoint;
    [Refers(DBCFiles.LOOPEVENT_QUEST)] public int[] quests = [];

    /// <summary>
    /// Looks at period alone, while game looks at type alone, so the data has to set both to match.
    /// </summary>
    public bool isAnniversary => period == LOOPEVENT_PERIOD.LEP_ANNIVERSARY;

    /// <summary>Its second line, with the school that it is about.</summary>
    public string describe(SCHOOL school) => string.IsNullOrEmpty(subtitle) ? "" : strutil.param(subtitle, DBC.getDefname(DEFNAMES.SCHOOL_TYPE, school));

    /// <summary>Games of chance are for all schools.</summary>
    public bool hasSchool => game is LOOPEVENT_TYPE.LET_CUSTOM_RUNE or LOOPEVENT_TYPE.LET_POWERUP_RUNE or LOOPEVENT_TYPE.LET_CUSTOM_MONSTER;

    /// <summary>An anniversary has the same games as the rest of the year.</summary>
    public LOOPEVENT_TYPE game => type switch
    {
        LOOPEVENT_TYPE.LET_CUSTOM_RUNE_ANNIVERSARY => LOOPEVENT_TYPE.LET_CUSTOM_RUNE,
        LOOPEVENT_TYPE.LET_POWERUP_RUNE_ANNIVERSARY => LOOPEVENT_TYPE.LET_POWERUP_RUNE,
        LOOPEVENT_TYPE.LET_CUSTOM_MONSTER_ANNIVERSARY => LOOPEVENT_TYPE.LET_CUSTOM_MONSTER,
        _ => type
    };
}

public class LoopeventQuest
{
    public int id;
    [Localized] public string name;
    public LOOPEVENT_QUEST_CONDITION conditionType;
    public int conditionParam, conditionCount;
    public LoopeventQuestReward reward = new();
    public bool dailyReset, disableUpdate;
}

public class LoopeventQuestReward
{
    public LOOPEVENT_QUEST_REWARD type;
    [Goods(nameof(type))] public int param;
    public int count;
}

/// <summary>
/// The prize wheel, the card game and the fruit machine share this type, so a change here touches
/// all three.
/// </summary>
public class LoopeventPlayReward
{
    public LOOPEVENT_PLAY_REWARD type;
    [Goods(nameof(type))] public int param;
    public int count;
}

public class LoopeventRuneCustomConstants { public int createCost, randomSubattrCost; }

public class LoopeventRunePowerupConstants
{
    public int chooseSeedRuneCost, powerupCost, powerupMaxLevel, seedRuneMinStar;
    public RUNE_QUALITY seedRuneMinQuality;
    public int seedRuneLevel, lockAttrCount, lockAttrCountAnniversary;
}

public class LoopeventMonsterCustomConstants
{
    public int summonCost, repeatSummonCost, summonCostAnniversary, repeatSummonCostAnniversary, summonCostDarklight,
        repeatSummonCostDarklight;
}

public class PrizewheelTemplate
{
    public int slot;
    public bool isUpgrade;
    public LoopeventPlayReward reward1 = new(), reward2 = new(), reward3 = new();
}

public class CardmatchingTemplate
{
    public int id;
    public LOOPEVENT_CARD_TYPE type;
    public LoopeventPlayReward reward = new(), upgradeReward = new();
}

/// <summary>
/// Has no id: a row is told apart by its symbol and count.
/// </summary>
public class FruitmachineTemplate
{
    public FRUIT_MACHINE_SYMBOL symbol;
    public int count;
    public LoopeventPlayReward reward = new();
    public int multiplier, bonusTime;
}
