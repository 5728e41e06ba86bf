using client.data;
using commdef;

namespace dbc;

public class TowerFloor
{
    public TOWER_DIFFICULTY difficulty;
    public int floor;
    [Refers(DBCFiles.SCENE_TEMPLATE, needed = true)] public int sceneId;
    public int monsterLevel, monsterStar;
}

public class TowerEnemy
{
    public int id, index;
    public Enemy[] bosses = [], creeps = [];
    Enemy[]? _enemies;

    /// <summary>The creeps with the bosses in their middle.</summary>
    public Enemy[] getList()
    {
        if (_enemies != null)
            return _enemies;
        var list = creeps.Where(creep => creep.template != 0).ToList();
        foreach (var boss in getBosses())
        {
            boss.bossExtraSpell = DBC.towerConstants.bossExtraSpell;
            list.Insert(list.Count / 2, boss);
        }
        return _enemies = [.. list];
    }

    /// <summary>As one group of a floor, which says how strong they are.</summary>
    /// <param name="index">Which one, from 0.</param>
    public TowerEnemy at(int index, TowerFloor floor)
    {
        Enemy grow(Enemy enemy) => new() { template = enemy.template, type = enemy.type, star = floor.monsterStar, level = floor.monsterLevel };
        return new() { id = id, index = index, bosses = Array.ConvertAll(bosses, grow), creeps = Array.ConvertAll(creeps, grow) };
    }

    public List<Enemy> getBosses() => [.. bosses.Where(boss => boss.template != 0)];
}

public class TowerTheme
{
    /// <summary>How many floors belong together; a boss waits on the last.</summary>
    public const int floors = 10;

    /// <summary>The last of the floors that belong together with this one.</summary>
    public static int lastFloor(int floor) => (floor + floors - 1) / floors * floors;

    public int id, innerFloor;
    [Refers(DBCFiles.TOWER_ENEMY)] public int[] enemies = [];
}

public class TowerDrop
{
    public int floor;
    public TowerReward normalReward = new(), firstReward = new();
}

public class TowerReward
{
    public TOWER_REWARD type;
    [Goods(nameof(type))] public int param;
    public int count;
}

public class TowerConstants
{
    public int resetDate, lootDiamond, battleGroupCount, battleMonsterMax, energyCost;
    [Refers(DBCFiles.SKILL_TEMPLATE)] public int bossExtraSpell;
}
