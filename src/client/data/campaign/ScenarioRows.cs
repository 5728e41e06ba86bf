/*
 * Describes the campaign as a chain of rows: a chapter holds its battles, a battle names one
 * ScenarioFloor per difficulty, and a floor names its scene and its ScenarioEnemy. Fields marked
 * Derived carry the position in that chain back down, so that a floor can name itself without a
 * search. ScenarioEnemy works out the wave count and the enemies to show.
 */
using client.data;
using commdef;

namespace dbc;

/// <summary>A chapter of the campaign.</summary>
public class ScenarioTemplate
{
    public int id;
    [Localized] public string name;
    public string icon;
    [Localized] public string description;
    public SCHOOL school;
    [Refers(DBCFiles.RUNE_TEMPLATE)] public int lootRune;
    [Refers(DBCFiles.MONSTER_TEMPLATE)] public int lootRainbowmon;
    public int[] lootExp = [];
    public ScenarioBattle[] battles = [];
}

public class ScenarioBattle
{
    public int floor;
    [Derived] public int chapterId;
    [Refers(DBCFiles.SCENARIO_FLOOR, needed = true)] public int normalId, hardId, hellId;
}

public class ScenarioFloor
{
    public int id;
    [Localized] public string name1;
    [Refers(DBCFiles.SCENARIO_ENEMY, needed = true)] public int enemyId;
    [Refers(DBCFiles.SCENE_TEMPLATE, needed = true)] public int sceneId;
    /// <summary>
    /// These and difficulty must be filled before fullname is read, since it looks up the chapter
    /// and the texts with them.
    /// </summary>
    [Derived] public int chapterId, floor;
    [Derived] public DIFFICULTY difficulty;

    public string fullname =>
        strutil.aside($"{DBC.scenarios[chapterId].name} - {strutil.param(DBC.text.n_floor, floor)}", DBC.getDefname(DEFNAMES.DIFFICULTY, difficulty));
}

public class ScenarioEnemy
{
    public int id;
    public Enemy boss = new(), elite = new();
    public Enemy[] creeps = [];
    public int[] counts = []; // enemies per wave, ended by 0
    Enemy[]? _enemies;

    /// <summary>
    /// Counts the entries before the first 0: 3, 4, 0, 0 gives 2 waves, 3, 4, 5 has no 0 and gives
    /// 3, and an empty array gives 0.
    /// </summary>
    public int maxWave => Array.IndexOf(counts, 0) is >= 0 and var end ? end : counts.Length;

    /// <summary>The enemies that the stage is known for: its boss, or else its elite and creeps.</summary>
    public Enemy[] getList() =>
        _enemies ??= boss.template != 0 ? [boss] : [.. creeps.Prepend(elite).Where(enemy => enemy.template != 0)];

    /// <summary>
    /// Falls back to the elite, then to the first filled creep, when there is no boss. An empty
    /// list gives the default value.
    /// </summary>
    public Enemy? getBoss() => getList().FirstOrDefault();
}

public class ScenarioRune
{
    public DIFFICULTY difficulty;
    public RUNE_QUALITY quality;
    public int minStar, maxStar;
}

public class ScenarioReward
{
    [Refers(DBCFiles.SCENARIO_FLOOR, needed = true)] public int battleId;
    public SCENARIO_FIRST_DROP type;
    [Goods(nameof(type))] public int param;
    public int count;
    public bool visible;
}

public class ScenarioConstants
{
    public int battleMonsterMax, energyCostNormal, energyCostHard, energyCostHell;

    public int getCost(DIFFICULTY diff) => diff switch
    {
        DIFFICULTY.DIFF_NORMAL => energyCostNormal,
        DIFFICULTY.DIFF_HARD => energyCostHard,
        DIFFICULTY.DIFF_HELL => energyCostHell,
        _ => 0
    };
}
