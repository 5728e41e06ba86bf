using client.data;
using commdef;

namespace dbc;

public class SiegeConstants
{
    public GUILD_OFFICIAL enrollOfficial;
    public int userFormationCount, enrollNeedDefenseCount, siegeEnergyMax, keepSlotCount, resourcePointVictory,
        resourceKeepMinute, resourceBoostThreshold, resourceBoostCount, scorePlace1, scorePlace2, scorePlace3,
        victoryContributionAttack, victoryContributionDefense;
    [Refers(DBCFiles.SCENE_TEMPLATE)] public int battleScene;
    public int keepMarkCountMax, battleMonsterMax, warRestDurationHours;
    public pb_chat.SIEGE_EVENT keepBuildCompleteEvent, keepEmptyWarningEvent;
    public int keepEmptyWarningSecond;
    public int keepLimitStar = 12; // for tables without this column

    public int getScoreDelta(int place) => place switch { 1 => scorePlace1, 2 => scorePlace2, 3 => scorePlace3, _ => 0 };
}

public class KeepTemplate
{
    public int id, camp;
    [Refers(DBCFiles.PRESET_TEMPLATE, needed = true)] public int number;
    [Derived] public PresetTemplate preset;
}

public class PresetTemplate
{
    public int number;
    public SIEGE_KEEP_LIMIT type;
    [Localized] public string name;

    /// <summary>A word of the keep's icon name.</summary>
    public string display => type switch
    {
        SIEGE_KEEP_LIMIT.SKL_12_STAR => "mix",
        SIEGE_KEEP_LIMIT.SKL_NAT4 => "nat4",
        _ => "nat5"
    };
}

public class SiegeTier
{
    [Refers(DBCFiles.SIEGE_REWARD, needed = true)] public TIER tier;
    public int rank, rankRate;
    [Localized] public string rankDisplay;
    [Derived] public SiegeTierReward[] rewards = [];

    public static int comparer(SiegeTier a, SiegeTier b) =>
        a.rank == b.rank ? a.rankRate - b.rankRate : a.rank == 0 ? 1 : b.rank == 0 ? -1 : a.rank - b.rank;
}

public class SiegeReward
{
    public TIER tier;
    public int championDiamond, championGuildpoint, secondDiamond, secondGuildpoint, thirdDiamond, thirdGuildpoint;
}

public class SiegeTierReward { public int number, diamond, guildpoint; }

public class KeepLink
{
    public int id, linkBaseCamp;
    [Refers(DBCFiles.KEEP_TEMPLATE)] public int[] linkKeeps = [];
}

public class SiegeNotifyText
{
    public pb_chat.SIEGE_EVENT type;
    public int count;
    [Localized] public string desc;

    public static int sort(SiegeNotifyText a, SiegeNotifyText b) => a.count - b.count;
}
