using client.data;
using commdef;

namespace dbc;

public class RtaTier
{
    public TIER tier;
    public int rankLowerBound, scoreLowerBound, rewardPoint, tallyDiamond, tallyMushroom;
}

public class RtaTheme
{
    public RTA_SEASON_THEME theme;
    [Refers(DBCFiles.SCENE_TEMPLATE)] public int scene;
    [Localized] public string title, description;
    public string icon;
}

public class RtaConstants
{
    public int pickCount, monsterLeastInBag, weeklyCoin, weeklyLesserCoin, pickVersatilityThreshold, battleInviteExpireSecond,
        requireUserLevel, battleSpeedIndex, lobbyMaxPlayerCount, lobbyMaxReplayCount, lobbyNameMaxLength,
        lobbyPasswordMaxLength, favMonsterMax;
}

public class RtaSeasonConstants { public RtaDaynightSeason daynight = new(); }

public class RtaDaynightSeason
{
    public int dayNightTurns, nightDamageIncreaseBase, nightDamageIncreasePerTimes, dayAccuracyIncrease;
    [Refers(DBCFiles.BUFF_TEMPLATE)] public BUFF_TYPE nightBeginApplyBuffType;
    public int nightBeginApplyBuffTurn;
}

public class RtaBattleConstants { public int prepareSeconds, bpWaitMs, instructionMs, turnMax, swapCooldown; }

public class RtaGoods
{
    public int id, sortOrder;
    [Localized] public string name;
    public RTASHOP_GOODS type;
    [Goods(nameof(type))] public int param;
    public int count;
    [Localized] public string description;
    public SHOP_BUY_LIMIT limitType;
    public int limitCount, price;
    public TIER tierLimit;

    public static int compare(RtaGoods a, RtaGoods b) => a.sortOrder - b.sortOrder;
}
