/*
 * Holds the tables of scenes, scenarios, dungeons, attrgeons and religeons and completes their
 * rows after loading. DBC.readAll first fills the fields through their Table attributes, then
 * _additionalProcess runs _createEnemy and later _createChapterIndex, which write derived values
 * into the loaded rows. _createEnemy also covers arena, tower and festival enemies, so those
 * tables must be loaded by then too. setDungeonBosses passes the boss of each dungeon wave to
 * setBoss with the extra spell of its mode.
 */
using client.data;
using commdef;
using dbc;
using key = dbc.key;

public static partial class DBC
{
    /// <summary>
    /// Table fields must stay public, static and not readonly: registry takes only such fields, and
    /// readAll uses it to put the old tables back after an error. Loading replaces the whole
    /// dictionary, so a reference kept from before still shows the old rows.
    /// </summary>
    [Table(DBCFiles.SCENE_TEMPLATE, key.SCENE_TEMPLATE.ID)]
    public static Dictionary<int, SceneTemplate> scenes = [];
    [Table(DBCFiles.SCENARIO_TEMPLATE, key.SCENE_TEMPLATE.ID)]
    public static Dictionary<int, ScenarioTemplate> scenarios = [];
    [Table(DBCFiles.SCENARIO_FLOOR, key.SCENARIO_FLOOR.ID)]
    public static Dictionary<int, ScenarioFloor> scenarioFloors = [];
    [Table(DBCFiles.SCENARIO_ENEMY, key.SCENARIO_ENEMY.ID)]
    public static Dictionary<int, ScenarioEnemy> scenarioEnemies = [];
    [Table(DBCFiles.SCENARIO_RUNE, key.SCENARIO_RUNE.DIFFICULTY)]
    public static Dictionary<DIFFICULTY, ScenarioRune> scenarioRunes = [];
    [Table(DBCFiles.SCENARIO_REWARD, key.SCENARIO_REWARD.BATTLE_ID)]
    public static Dictionary<int, ScenarioReward> scenarioRewards = [];
    [Table(DBCFiles.DUNGEON_TEMPLATE, key.DUNGEON_TEMPLATE.TYPE)]
    public static Dictionary<DUNGEON_TYPE, DungeonTemplate> dungeons = [];
    /// <summary>
    /// Two keys make a nested dictionary: the dungeon type leads to its floors, and the floor
    /// number to the row.
    /// </summary>
    [Table(DBCFiles.DUNGEON_FLOOR, key.DUNGEON_FLOOR.TYPE, key.DUNGEON_FLOOR.FLOOR)]
    public static Dictionary<DUNGEON_TYPE, Dictionary<int, DungeonFloor>> dungeonFloors = [];
    [Table(DBCFiles.DUNGEON_ENEMY, key.DUNGEON_ENEMY.ID)]
    public static Dictionary<int, DungeonEnemy> dungeonEnemies = [];
    [Table(DBCFiles.DUNGEON_HEROIC_OPTION, key.DUNGEON_HEROIC_OPTION.TYPE, key.DUNGEON_HEROIC_OPTION.NUMBER)]
    public static Dictionary<DUNGEON_TYPE, Dictionary<int, DungeonHeroicOption>> dungeonHeroicOptions = [];
    [Table(DBCFiles.DUNGEON_HEROIC_CATEGORY, key.DUNGEON_HEROIC_CATEGORY.ID)]
    public static Dictionary<int, DungeonHeroicCategory> dungeonHeroicCategories = [];
    [Table(DBCFiles.ATTRGEON_TEMPLATE, key.ATTRGEON_TEMPLATE.SCHOOL)]
    public static Dictionary<SCHOOL, AttrgeonTemplate> attrgeons = [];
    [Table(DBCFiles.ATTRGEON_FLOOR, key.ATTRGEON_FLOOR.SCHOOL, key.ATTRGEON_FLOOR.FLOOR)]
    public static Dictionary<SCHOOL, Dictionary<int, AttrgeonFloor>> attrgeonFloors = [];
    [Table(DBCFiles.RELIGEON_TEMPLATE, key.RELIGEON_TEMPLATE.ID)]
    public static Dictionary<int, ReligeonTemplate> religeons = [];
    [Table(DBCFiles.RELIGEON_FLOOR, key.RELIGEON_FLOOR.ID, key.ATTRGEON_FLOOR.FLOOR)]
    public static Dictionary<int, Dictionary<int, ReligeonFloor>> religeonFloors = [];
    /// <summary>
    /// Without a key the table becomes one object instead of a dictionary.
    /// </summary>
    [Table(DBCFiles.SCENARIO_CONSTANTS)]
    public static ScenarioConstants scenarioConstants = new();
    [Table(DBCFiles.DUNGEON_CONSTANTS)]
    public static DungeonConstants dungeonConstants = new();
    [Table(DBCFiles.ATTRGEON_CONSTANTS)]
    public static AttrgeonConstants attrgeonConstants = new();
    [Table(DBCFiles.RELIGEON_CONSTANTS)]
    public static ReligeonConstants religeonConstants = new();
    [Table(DBCFiles.DEMO_CONSTANTS)]
    public static DemoConstants demoConstants = new();

    /// <summary>An enemy's place in its row says what it is.</summary>
    static void _createEnemy()
    {
        foreach (var row in scenarioEnemies.Values)
        {
            setType(UNIT_TYPE.UNIT_BOSS, row.boss);
            setType(UNIT_TYPE.UNIT_ELITE, row.elite);
            setType(UNIT_TYPE.UNIT_NORMAL, row.creeps);
        }
        foreach (var row in arenaEnemies.Values)
            setType(UNIT_TYPE.UNIT_NORMAL, row.monsters);
        // Floors of attrgeons and religeons name their waves by ids from this table, so their
        // enemies get their type here too.
        foreach (var row in dungeonEnemies.Values)
        {
            setType(UNIT_TYPE.UNIT_BOSS, row.boss);
            setType(UNIT_TYPE.UNIT_WARD, row.wards);
            setType(UNIT_TYPE.UNIT_NORMAL, row.creeps);
        }
        foreach (var row in towerEnemies.Values)
        {
            setType(UNIT_TYPE.UNIT_BOSS, row.bosses);
            setType(UNIT_TYPE.UNIT_NORMAL, row.creeps);
        }
        foreach (var row in festivalLinearEnemies.Values)
        {
            setType(UNIT_TYPE.UNIT_BOSS, row.boss);
            setType(UNIT_TYPE.UNIT_NORMAL, row.creeps);
        }
        foreach (var row in festivalTagteamEnemies.Values)
        {
            setType(UNIT_TYPE.UNIT_BOSS, row.boss);
            setType(UNIT_TYPE.UNIT_NORMAL, row.creeps);
        }
    }

    /// <summary>
    /// Takes a single enemy as well as an array, and an empty array changes nothing. The type is
    /// written into the row's own object. A null entry would throw, and readAll would then put the
    /// earlier tables back.
    /// </summary>
    static void setType(UNIT_TYPE type, params Enemy[] enemies)
    {
        foreach (var enemy in enemies)
            enemy.type = type;
    }

    /// <summary>
    /// Tells each scenario floor which chapter, place and difficulty it belongs to, which only the
    /// chapter's list of battles shows. All three ids of a battle must exist in scenarioFloors:
    /// find throws a TableError for a missing one, and the whole loading is undone.
    /// </summary>
    static void _createChapterIndex()
    {
        foreach (var (chapterId, chapter) in scenarios)
            for (var i = 0; i < chapter.battles.Length; i++)
            {
                var battle = chapter.battles[i];
                battle.chapterId = chapterId;
                place(battle.normalId, DIFFICULTY.DIFF_NORMAL);
                place(battle.hardId, DIFFICULTY.DIFF_HARD);
                place(battle.hellId, DIFFICULTY.DIFF_HELL);

                void place(int id, DIFFICULTY difficulty)
                {
                    var floor = find(scenarioFloors, id, DBCFiles.SCENARIO_TEMPLATE, chapterId);
                    floor.chapterId = chapterId;
                    // Floors count from 1: the battle at index 0 gives its normal, hard and hell
                    // rows floor 1, the one at index 4 gives floor 5. A row named by two battles
                    // keeps the values of the later one.
                    floor.floor = i + 1;
                    floor.difficulty = difficulty;
                }
            }
    }

    /// <summary>One table holds the waves of three modes. Those that no floor names count as dungeons.</summary>
    static void setDungeonBosses()
    {
        // The order matters: each wave first gets the dungeon spell, then the waves named by
        // attrgeon and religeon floors go through setBoss again with the spell of their mode. A
        // wave that an attrgeon floor names is thus handled twice, with the attrgeon spell second.
        setBosses(dungeonEnemies.Keys, dungeonConstants.bossExtraSpell);
        foreach (var floor in attrgeonFloors.Values.SelectMany(floors => floors.Values))
            setBosses(floor.enemyIds, attrgeonConstants.bossExtraSpell);
        foreach (var floor in religeonFloors.Values.SelectMany(floors => floors.Values))
            setBosses(floor.enemyIds, religeonConstants.bossExtraSpell);

        static void setBosses(IEnumerable<int> enemyIds, int extraSpell)
        {
            // An id without a wave is passed over here, while a missing floor in
            // _createChapterIndex stops the loading.
            foreach (var id in enemyIds)
                if (dungeonEnemies.TryGetValue(id, out var wave))
                    setBoss(wave.boss, extraSpell);
        }
    }
}
