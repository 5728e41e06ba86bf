using client.data;
using commdef;

namespace dbc;

public class ArenaTier
{
    public TIER tier;
    public int rankLowerBound, scoreLowerBound, tallyDiamond, tallyGlory, tallyScrollPiece, rewardGlory, scoreWhenWin,
        scoreWhenLose;

    /// <summary>Tiers with a rank bound first, by that bound; then the others, the highest score first.</summary>
    public static int comparer(ArenaTier a, ArenaTier b) =>
        a.rankLowerBound == b.rankLowerBound ? b.scoreLowerBound - a.scoreLowerBound
        : a.rankLowerBound == 0 ? 1
        : b.rankLowerBound == 0 ? -1
        : a.rankLowerBound - b.rankLowerBound;
}

/// <summary>A rival played by the computer. The player's level picks the line-up: enemyLevels and enemyIds belong together.</summary>
public class ArenaNpc
{
    public int id;
    [Localized] public string name;
    public int level;
    public TIER tier;
    public int score, rewardGlory, firstGlory, firstMystic;
    public int[] enemyLevels = [];
    [Refers(DBCFiles.ARENA_ENEMY)] public int[] enemyIds = [];

    /// <summary>Whom a player of this level meets.</summary>
    public Enemy[] getEnemies(int playerLevel) =>
        [.. DBC.arenaEnemies[enemyIds[LevelBand.of(enemyLevels, playerLevel)]].monsters.Where(static enemy => enemy.template != 0)];
}

public class ArenaEnemy
{
    public int id;
    public Enemy[] monsters = [];
}

public class ArenaConstants
{
    public int duelRefreshInterval, battleCostInvitation;
    [Refers(DBCFiles.SCENE_TEMPLATE)] public int battleScene;
    public int battleMonsterMax, tallyStartClock, maxPlayerCount, recordCount;
    [Refers(DBCFiles.SCROLL_PIECE)] public int tallyScrollPieceId;
    public TIER anonymousTier;
    public int anonymousRemainSecond;
}

public class AiarenaTier
{
    public TIER tier;
    public int attackWinPoint, attackLosePoint, defenseWinPoint, defenseLosePoint;
}

public class AiarenaReward
{
    public int number;
    public AIARENA_REWARD type;
    [Goods(nameof(type))] public int param;
    public int count;
    [Refers(DBCFiles.AIARENA_CONDITION)] public AIARENA_CONDITION conditionType;
    public int conditionParam, costPoint;
}

public class AiarenaCondition
{
    public int condition;
    [Localized] public string name, description;
}

public class AiarenaConstants
{
    [Refers(DBCFiles.SCENE_TEMPLATE)] public int battleScene;
    public int rivalCount;
}

public class GloryGoods
{
    public int id, sortOrder;
    [Localized] public string name;
    public ARENASHOP_GOODS type;
    [Goods(nameof(type))] public int param;
    public int count;
    public SHOP_BUY_LIMIT limitType;
    public int limitCount, price;

    public static int compare(GloryGoods a, GloryGoods b) => a.sortOrder - b.sortOrder;
}

/// <summary>The activity points that a kind of battle gives. The server works with this table, the client does not load it.</summary>
public class BattleActivepoint
{
    public BATTLE_TYPE battleType;
    public int gainActivepoint;
}
