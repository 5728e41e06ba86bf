/*
 * Holds the battles of festivals: a common FestivalBattleTemplate, and further rows for the
 * linear, survival and tagteam types that refer to it by battleId. The linear and tagteam battles
 * list enemy rows by id, and getList on those rows gives the fighters, without empty slots, in the
 * order for display or placement. Each enemy row builds that list once and then hands out the same
 * array.
 */
using client.data;
using commdef;

namespace dbc;

public class FestivalBattleTemplate
{
    public int id;
    [Localized] public string name, description, subName;
    [Refers(DBCFiles.MONSTER_TEMPLATE)] public int bossId;
    public FESTIVAL_BATTLE_TYPE type;
    public int monsterMax;
    [Refers(DBCFiles.SCENE_TEMPLATE, needed = true)] public int sceneId;
    public bool isCostKey, isCostEnergy;
    [Refers(DBCFiles.FESTIVAL_BATTLE_TEMPLATE)] public int requireClear;
    public int entranceNum;

    /// <summary>
    /// Adds subName as an aside only when there is one; null and empty count alike as none.
    /// </summary>
    public string fullname => string.IsNullOrEmpty(subName) ? name : strutil.aside(name, subName);
}

public class FestbattleConstants
{
    [Refers(DBCFiles.SKILL_TEMPLATE)] public int bossExtraSpell;
}

public class FestivalLinearBattle
{
    [Refers(DBCFiles.FESTIVAL_BATTLE_TEMPLATE, needed = true)] public int battleId;
    [Refers(DBCFiles.FESTIVAL_LINEAR_ENEMY)] public int[] enemyIds = [];
    public int lootPoint;
    public LinearChest lootChest = new();
    public bool noSupportHint;
    [Refers(DBCFiles.SKILL_TEMPLATE)] public int[] supportSpells = [];
}

public class LinearChest
{
    [Refers(DBCFiles.FESTIVAL_CHEST)] public int id;
    public int min, max;
}

public class FestivalLinearEnemy
{
    public int id;
    public Enemy boss = new();
    public Enemy[] creeps = [];
    Enemy[]? _enemies;

    /// <summary>
    /// The boss comes first if its template is not 0, followed by the filled creeps in their own
    /// order.
    /// </summary>
    public Enemy[] getList() => _enemies ??= [.. creeps.Prepend(boss).Where(enemy => enemy.template != 0)];
}

public class FestivalSurvivalBattle
{
    [Refers(DBCFiles.FESTIVAL_BATTLE_TEMPLATE, needed = true)] public int battleId;
    public int totalWave, limitTurn;
}

public class FestivalSurvivalEnemySet
{
    public int id;
    [Refers(DBCFiles.MONSTER_FAMILY)] public int[] families = [];
}

public class FestivalSurvivalLoopReward
{
    [Refers(DBCFiles.FESTIVAL_BATTLE_TEMPLATE, needed = true)] public int battleId;
    public int number, wave;
    public FestivalReward reward = new();
}

public class FestivalTagteamBattle
{
    [Refers(DBCFiles.FESTIVAL_BATTLE_TEMPLATE, needed = true)] public int battleId;
    [Refers(DBCFiles.CAMP_MODIFIER)] public int campModifier;
    public int limitTurn;
    [Refers(DBCFiles.FESTIVAL_TAGTEAM_ENEMY)] public int[] enemyIds = [];
}

public class FestivalTagteamEnemy
{
    public int id, index;
    public Enemy boss = new(), elite = new();
    public Enemy[] creeps = [];
    Enemy[]? _enemies;

    /// <summary>The creeps with boss and elite in their middle.</summary>
    public Enemy[] getList()
    {
        // The list is kept after the first call, so the enemy fields must be complete by then and
        // callers must leave the array alone.
        if (_enemies != null)
            return _enemies;
        // Empty slots go first, because the middle is measured on the creeps that remain.
        var list = creeps.Where(creep => creep.template != 0).ToList();
        // The boss goes in before the elite, and the middle is measured again for each. Creeps a,
        // b, c, d become a, b, boss, c, d and then a, b, elite, boss, c, d. With three creeps the
        // elite lands behind the boss: a, boss, elite, b, c.
        foreach (var leader in (Enemy[])[boss, elite])
            if (leader.template != 0)
                list.Insert(list.Count / 2, leader);
        return _enemies = [.. list];
    }
}

public class FestivalTagteamReward
{
    [Refers(DBCFiles.FESTIVAL_BATTLE_TEMPLATE, needed = true)] public int battleId;
    public int stage;
    [Refers(DBCFiles.RUNE_TEMPLATE)] public int rewardRuneType;
    public RUNE_QUALITY rewardRuneQuality;
    public int rewardPickCount;
}
