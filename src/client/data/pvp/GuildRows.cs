using client.data;
using commdef;

namespace dbc;

public class GuildConstants
{
    public int nameLength, introLength, noticeLength, yellLength, createUserLevel, createCostGold, viceleaderCount,
        memberCount, joinRequestCount, yellCostDiamond, yellCostGpts, quitCooldownHours, quitCooldownLevel,
        deleteMemberLimitDaily;
}

public class GuildGoods
{
    public int id, sortOrder;
    [Localized] public string name;
    public GUILDSHOP_GOODS type;
    public int count;
    [Goods(nameof(type))] public int param;
    public SHOP_BUY_LIMIT limitType;
    public int limitCount, price;
    public GUILD_OFFICIAL requireOfficial;

    public static int compare(GuildGoods a, GuildGoods b) => a.sortOrder - b.sortOrder;
}

public class GuildChest
{
    public int id;
    [Localized] public string name, description;
    public string icon;
    public GuildChestItem[] items = [];
}

public class GuildChestItem
{
    public GUILD_CHEST_ITEM_TYPE type;
    [Goods(nameof(type))] public int param;
    public int count;
}

public class GuildQuestTemplate
{
    public int id;
    [Refers(DBCFiles.GUILD_QUEST_GROUP, needed = true)] public int group;
    [Localized] public string name;
    public GuildQuestCondition condition = new();
    public GuildQuestReward normalReward = new(), rareReward = new();
    public int point, normalCollectCount, rareCollectCount, maxCollectCount;
}

public class GuildQuestCondition
{
    public GUILDQUEST_CONDITION_TYPE type;
    public int param1, param2, count;
}

public class GuildQuestReward
{
    public GUILDQUEST_REWARD_TYPE type;
    [Goods(nameof(type))] public int param;
    public int count;

    public GuildQuestReward clone() => new() { type = type, param = param, count = count };
}

public class GuildQuestGroup
{
    public int id;
    [Localized] public string name, description;
    public int color;
}

public class GuildQuestProgress
{
    public int id, point;
    [Refers(DBCFiles.GUILD_CHEST, needed = true)] public int chestId;
    [Derived] public int prevPoint;
}

public class GuildbossTemplate
{
    [Refers(DBCFiles.MONSTER_TEMPLATE, needed = true)] public int id;
    [Refers(DBCFiles.SCENE_TEMPLATE, needed = true)] public int sceneId;
}

public class GuildbossConstants
{
    public int battleMonsterMax, rewardDamage;
    [Refers(DBCFiles.SKILL_TEMPLATE)] public int bossExtraSpell;
    public int attackChanceWeekly, attackChanceWeeklyBuyMax, attackChanceBuyDiamond, bossLevel, bossStar;
    [Refers(DBCFiles.SCROLL_TEMPLATE)] public int tallyNokillScrollId, tallyKillScrollId;
    public int tallyScrollCount;
}

public class GwarConstants
{
    /// <summary>What a keep loses with each round that it loses.</summary>
    public const int roundHp = 3;

    public int needPlayerCount, attackChanceMax, keepMaxHp;
    [Refers(DBCFiles.SCENE_TEMPLATE)] public int battleScene;
    public int battleMonsterMax;
    [Refers(DBCFiles.SCROLL_TEMPLATE)] public int tallyScrollId;
}

public class GwarTier
{
    public TIER tier;
    public int rank;
    [Localized] public string rankDisplay;
    public int rankRate, battlePointBase, tallyScrollBase, tallyScrollPerPlayer, tallyGuildpointPerPlayer;

    public static int comparer(GwarTier a, GwarTier b) =>
        a.rank == b.rank ? a.rankRate - b.rankRate : a.rank == 0 ? 1 : b.rank == 0 ? -1 : a.rank - b.rank;
}

public class GwarNpc
{
    public int id;
    public TIER tier;
    public int score;
    [Localized] public string name;
    public int level, rewardGuildpoint;
    public int[] enemyLevels = [];
    [Refers(DBCFiles.GWAR_ENEMY)] public int[] enemyIds = [];

    /// <summary>Whom a player of this level meets.</summary>
    public GwarEnemy getEnemies(int playerLevel) => DBC.gwarEnemies[enemyIds[LevelBand.of(enemyLevels, playerLevel)]];
}

public class GwarEnemy
{
    public int id;
    public Enemy[] round1 = [], round2 = [];
}
