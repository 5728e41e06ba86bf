using client.data;

namespace dbc;

public class Constants
{
    public int energyLimit, invitationMax, batteryEnergy, doubleExpDurationHour, freeUnequipDurationHour,
        defaultMultibattleCount, dungeonUsageCount, dungeonUsageFloorMin, usernameCharLength;
    public int[] battleSpeeds = []; // factor x 100
    public string nameValidAscii, nameInvalidKeywords;
    public int renameCostDiamond, luckycharmLimit, luckycharmDropTimes, luckycharmMfAdditional, playerAidChanceMax,
        expBottleCapacity, expBottleBaseCollectPct, profileTrophyMaxCount;
    [Refers(DBCFiles.SCROLL_TEMPLATE)] public int accountBindRewardScroll;
    public int accountBindRewardCount, lootCountLimit, lootCountBattleLimit;

    /// <summary>The energy of a battery in tenths.</summary>
    public int batteryDecienergy => batteryEnergy * runtime.user.User.energyUnit;
}

public class VersionConstants { public int replayExpireUtc; }
