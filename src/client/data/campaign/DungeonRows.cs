/*
 * Holds the rows for three kinds of repeatable battle: dungeons, attrgeons and religeons. In each
 * kind a template row describes the place and its loot, floor rows point back to it through its
 * key, and a constants row holds values shared by the whole kind. The keys differ: dungeons go by
 * DUNGEON_TYPE, attrgeons by SCHOOL and religeons by a plain id. The enemyIds of all three floor
 * types lead to the same DungeonEnemy rows, whose getList gives the fighters of a wave.
 */
using client.data;
using commdef;

namespace dbc;

public class DungeonTemplate
{
    public DUNGEON_TYPE type;
    [Localized] public string name;
    public SCHOOL school;
    [Localized] public string floorName;
    public string display, banner;
    [Refers(DBCFiles.MONSTER_TEMPLATE)] public int bossId;
    [Localized] public string description;
    public int dropHelpId;
    [Refers(DBCFiles.RUNE_TEMPLATE)] public int[] lootRuneType = [];
}

public class DungeonFloor
{
    /// <summary>How many waves come; the boss waits in the last one.</summary>
    public const int stages = 4;

    /// <summary>
    /// Names the dungeon and not this row, so the floors of one dungeon share it and differ by
    /// floor.
    /// </summary>
    [Refers(DBCFiles.DUNGEON_TEMPLATE, needed = true)] public DUNGEON_TYPE type;
    [Refers(DBCFiles.SCENE_TEMPLATE, needed = true)] public int sceneId;
    public int floor, energyCost;
    [Localized] public string lootDesc;
    public int clearRuneStar;
    public RUNE_QUALITY clearRuneQuality;
    [Refers(DBCFiles.DUNGEON_ENEMY)] public int[] enemyIds = [];
}

/// <summary>One wave of a dungeon, an attribute dungeon or a religeon.</summary>
public class DungeonEnemy
{
    public int id;
    public Enemy boss = new();
    public Enemy[] wards = [], creeps = [];
    /// <summary>
    /// Filled by the first getList call; later changes to boss, wards or creeps no longer reach the
    /// list.
    /// </summary>
    Enemy[]? _enemies;

    /// <summary>
    /// Puts the boss first, then wards, then creeps, and drops slots whose template is 0. With boss
    /// 0, wards 5 and 0 and creep 7 the result is 5, 7, so the first entry need not be the boss.
    /// Callers get the cached array itself and must not change it.
    /// </summary>
    public Enemy[] getList() =>
        _enemies ??= [.. ((Enemy[])[boss, .. wards, .. creeps]).Where(enemy => enemy.template != 0)];
}

public class DungeonHeroicOption
{
    public int id, number;
    [Refers(DBCFiles.DUNGEON_TEMPLATE, needed = true)] public DUNGEON_TYPE dungeonType;
    [Refers(DBCFiles.DUNGEON_HEROIC_CATEGORY, needed = true)] public int category;
    public string icon;
    [Localized] public string name, description;
    public DUNGEON_HEROIC_OPTION optionType;
    /// <summary>
    /// What these three mean depends on optionType, just as the benefit parameters go with
    /// benefitType.
    /// </summary>
    public int optionParam1, optionParam2, optionParam3;
    public DUNGEON_HEROIC_BENEFIT benefitType;
    public int benefitParam1, benefitParam2;
}

public class DungeonHeroicCategory
{
    public int id;
    [Localized] public string name;
    public int maxEnableCount;
    public string icon;
}

public class DungeonConstants
{
    public int battleMonsterMax;
    [Refers(DBCFiles.SKILL_TEMPLATE)] public int bossExtraSpell;
    public int heroicFloor;
}

public class AttrgeonTemplate
{
    [Localized] public string name;
    public SCHOOL school;
    public string banner;
    [Refers(DBCFiles.MONSTER_TEMPLATE)] public int bossId;
    [Localized] public string description;
    [Refers(DBCFiles.ESSENCE_TEMPLATE)] public int[] lootEssenceId = [];
}

public class AttrgeonFloor
{
    /// <summary>How many waves come; the boss waits in the last one.</summary>
    public const int stages = 3;

    [Refers(DBCFiles.ATTRGEON_TEMPLATE, needed = true)] public SCHOOL school;
    [Refers(DBCFiles.SCENE_TEMPLATE, needed = true)] public int sceneId;
    public int floor;
    [Refers(DBCFiles.DUNGEON_ENEMY)] public int[] enemyIds = [];
}

public class AttrgeonConstants
{
    public int battleMonsterMax;
    [Refers(DBCFiles.SKILL_TEMPLATE)] public int bossExtraSpell;
}

public class ReligeonTemplate
{
    public int id;
    [Localized] public string name;
    public SCHOOL school;
    public string banner;
    [Refers(DBCFiles.MONSTER_TEMPLATE)] public int bossId;
    [Localized] public string description;
    [Refers(DBCFiles.RELIC_CATEGORY)] public int[] lootRelicCategory = [];
}

public class ReligeonFloor
{
    /// <summary>How many waves come; the boss waits in the last one.</summary>
    public const int stages = 4;

    /// <summary>
    /// The id of the ReligeonTemplate, repeated on each of its floors, so it does not identify a
    /// floor by itself.
    /// </summary>
    [Refers(DBCFiles.RELIGEON_TEMPLATE, needed = true)] public int id;
    [Refers(DBCFiles.SCENE_TEMPLATE, needed = true)] public int sceneId;
    public int floor;
    [Refers(DBCFiles.DUNGEON_ENEMY)] public int[] enemyIds = [];
}

public class ReligeonConstants
{
    public int battleMonsterMax;
    [Refers(DBCFiles.SKILL_TEMPLATE)] public int bossExtraSpell;
}

public class DemoConstants
{
    [Refers(DBCFiles.SCENE_TEMPLATE)] public int battleScene;
}
