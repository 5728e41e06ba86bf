using client.data;
using commdef;

namespace dbc;

public class Attr { public int attack, defense, hp, speed, critPct, critDamagePct, accuracyPct, resistPct; }

public class MonsterTag
{
    public int id;
    [Localized] public string name, description;
    public string icon;
}

public class MonsterStance
{
    [Refers(DBCFiles.MONSTER_TEMPLATE, needed = true)] public int id;
    [Localized] public string originName, stanceName, description;
    public int stance;
    public string icon, btnNormal, btnStance;
    [Refers(DBCFiles.SKILL_TEMPLATE)] public int[] skills = [];
}

public class MonsterPower
{
    [Refers(DBCFiles.MONSTER_TEMPLATE, needed = true)] public int id;
    public int maxPoint;
    [Localized] public string name;
    public string icon, negativeIcon;
    [Localized] public string description;
    public bool alwaysDisplay;
    public int forward100;
}

public class MonsterLevelStat { public int star, level, attackRate, defenseRate, hpRate; }

public class AwakenEffect
{
    public AWAKEN_EFFECT type;
    public int param;
}

public class MonsterExp { public int level, expToNext; }
public class MonsterStar { public int star, baseLevel, maxLevel, evolvePrice, bornExp; }

/// <summary>A recipe that turns monsters into essences.</summary>
public class MonsterDecompose
{
    public int id;
    [Localized] public string name;
    public int star;
    public string icon;
    public int costGold, batchMax;
    public SCHOOL[] schools = [];
    public EssenceEntity[] essences = [];
    public bool onlyDuplicate, onlyOriginStar;
}

public class ReviewAreaTemplate
{
    public int id;
    [Localized] public string name;
    public string icon;
    public int sortIndex;
}

public class MonsterConstants
{
    public int bagInitSize, bagBuySlots, bagBuyCountMax, bagBuyCostGold, bagBuyCostDiamond;
    [Refers(DBCFiles.MONSTER_TEMPLATE)] public int rainbowmonId;
    [Refers(DBCFiles.MONSTER_FAMILY)] public int rainbowmonFamily;
    public int rainbowmonBattleExpBonusPct, monsterPowerupCost, monsterPowerupMaterialExpPct, transferCostGold, fuseCostGold,
        fuseMaterialStar, fuseMaterialCount, aiCostEnergy, makeEvolvemonCostGold, soulLevelMax;
}

public class ReviewConstants
{
    public const int pointsForStar = 10;

    public int submitPlayerLevel, submitMonsterLevel, submitScoreMax;
}
