/*
 * Holds the tables of towers, rifts, raids and training, and turns some of them into data ready
 * for battle. _createTrainStage joins targets and enemies into stages by train and wave.
 * _createBossEnemy marks the bosses of rifts, raids, festivals and guilds and hands them their
 * extra skill. Both need their tables and constants loaded first, and both write into loaded rows
 * as well as into derived dictionaries.
 */
using client.data;
using commdef;
using dbc;
using key = dbc.key;

public static partial class DBC
{
    [Table(DBCFiles.TOWER_DROP, key.TOWER_DROP.FLOOR)]
    public static Dictionary<int, TowerDrop> towerDrops = [];
    /// <summary>
    /// Two key columns make two levels of dictionary: first the difficulty, then the floor.
    /// </summary>
    [Table(DBCFiles.TOWER_FLOOR, key.TOWER_FLOOR.DIFFICULTY, key.TOWER_FLOOR.FLOOR)]
    public static Dictionary<TOWER_DIFFICULTY, Dictionary<int, TowerFloor>> towerFloors = [];
    [Table(DBCFiles.TOWER_ENEMY, key.TOWER_ENEMY.ID)]
    public static Dictionary<int, TowerEnemy> towerEnemies = [];
    [Table(DBCFiles.TOWER_THEME, key.TOWER_THEME.ID, key.TOWER_THEME.INNER_FLOOR)]
    public static Dictionary<int, Dictionary<int, TowerTheme>> towerThemes = [];
    /// <summary>
    /// Several rows may share an id here, so the value is a list and not a single row.
    /// </summary>
    [Table(DBCFiles.RIFT_SEQUENCE, key.RIFT_SEQUENCE.ID)]
    public static Dictionary<int, List<RiftSequence>> riftSequenceses = [];
    /// <summary>
    /// getRiftRank takes the first row that fits, so the order of the rows matters. With scores 300
    /// and 100 for the same kind of outcome, damage 250 passes over the first and gets the second;
    /// below 100 it falls back to RR_D.
    /// </summary>
    [Table(DBCFiles.RIFT_RANK, key.RIFT_RANK.RANK)]
    public static Dictionary<RIFT_RANK, RiftRank> riftTiers = [];
    [Table(DBCFiles.RIFT_TEMPLATE, key.RIFT_TEMPLATE.ID)]
    public static Dictionary<int, RiftTemplate> rifts = [];
    [Table(DBCFiles.RIFT_MINION, key.RIFT_MINION.BOSS_ID)]
    public static Dictionary<int, RiftMinion> riftMinions = [];
    [Table(DBCFiles.RAID_TEMPLATE, key.RAID_TEMPLATE.SCHOOL)]
    public static Dictionary<SCHOOL, RaidTemplate> raids = [];
    [Table(DBCFiles.RAID_FLOOR, key.RAID_FLOOR.SCHOOL, key.RAID_FLOOR.DIFFICULTY)]
    public static Dictionary<SCHOOL, Dictionary<DIFFICULTY, RaidFloor>> raidFloors = [];
    [Table(DBCFiles.BATTLE_INTRO, key.BATTLE_INTRO.ID)]
    public static Dictionary<int, BattleIntro> battleIntros = [];
    [Table(DBCFiles.TRAIN_TEMPLATE, key.TRAIN_TEMPLATE.ID)]
    public static Dictionary<int, TrainTemplate> trains = [];
    [Table(DBCFiles.TRAIN_MONSTER, key.TRAIN_MONSTER.ID)]
    public static Dictionary<int, TrainPresetMonster> trainMonsters = [];
    [Table(DBCFiles.TRAIN_TARGET, key.TRAIN_TARGET.TRAIN_ID, key.TRAIN_TARGET.WAVE)]
    public static Dictionary<int, Dictionary<int, TrainTarget>> trainTargets = [];
    [Table(DBCFiles.TRAIN_CONDITION, key.TRAIN_CONDITION.TYPE)]
    public static Dictionary<TRAIN_CONDITION, TrainConditionTemplate> trainConditions = [];
    [Table(DBCFiles.TRAIN_ENEMY, key.TRAIN_ENEMY.ID)]
    public static Dictionary<int, TrainEnemy> trainEnemies = [];
    [Table(DBCFiles.TRAIN_ALLY, key.TRAIN_ALLY.TRAIN_ID)]
    public static Dictionary<int, List<TrainAlly>> trainAllies = [];
    [Table(DBCFiles.TOWER_CONSTANTS)]
    public static TowerConstants towerConstants = new();
    [Table(DBCFiles.RIFT_CONSTANTS)]
    public static RiftConstants riftConstants = new();
    [Table(DBCFiles.RIFT_ATTR)]
    public static RiftAttr riftAttr = new();
    [Table(DBCFiles.RAID_CONSTANTS)]
    public static RaidConstants raidConstants = new();

    /// <summary>
    /// By train id, then by wave. Filled by _createTrainStage from four tables' worth of loading
    /// order: targets make the stages, enemies join them, trains get their count.
    /// </summary>
    public static Dictionary<int, Dictionary<int, TrainStage>> trainStages = [];
    /// <summary>
    /// By guild boss id, which also serves as the enemy's template. Filled by _createBossEnemy.
    /// </summary>
    public static Dictionary<int, Enemy> guildbossEnemies = [];

    /// <summary>The rank for the damage done to a rift's boss. The table lists the best ranks first.</summary>
    public static RIFT_RANK getRiftRank(int damage, bool isKilled) =>
        riftTiers.Values.FirstOrDefault(tier => tier.successKill == isKilled && tier.score <= damage)?.rank ?? RIFT_RANK.RR_D;

    /// <summary>
    /// The highest wave that has a reward: rewards at waves 5, 10 and 20 give 20. A battle without
    /// an entry gives 1, and the result is never lower than that.
    /// </summary>
    public static int getSurvivalLoopMax(int battleId) =>
        Math.Max(1, festivalSurvivalLoopRewards.GetValueOrDefault(battleId)?.Max(reward => reward.wave) ?? 1);

    static void _createTrainStage()
    {
        // The stages are made anew, so a second run does not put the same enemies into them twice.
        trainStages = [];
        foreach (var (trainId, targets) in trainTargets)
            foreach (var (wave, target) in targets)
                groupOf(trainStages, trainId)[wave] = new() { trainId = trainId, wave = wave, target = target, enemies = [] };
        // An enemy joins the stage of its own train and wave. Stages come from targets alone, so
        // the loop above has to be finished, and a wave with enemies needs a target row too.
        foreach (var enemy in trainEnemies.Values)
            find(find(trainStages, enemy.trainId, DBCFiles.TRAIN_ENEMY, enemy.id), enemy.wave, DBCFiles.TRAIN_ENEMY, enemy.id)
                .enemies.Add(enemy);
        // Counts the stages and does not look at their numbers: waves 1, 2 and 4 give 3.
        foreach (var train in trains.Values)
            train.waveCount = find(trainStages, train.id, DBCFiles.TRAIN_TEMPLATE, train.id).Count;
    }

    /// <summary>Bosses get the extra skill of their mode.</summary>
    static void _createBossEnemy()
    {
        // A rift's id is the id of its monster, so it also becomes the boss's template.
        foreach (var rift in rifts.Values)
        {
            setBoss(rift.boss, riftConstants.bossExtraSpell);
            rift.boss.template = rift.id;
        }
        foreach (var row in festivalLinearEnemies.Values)
            setBoss(row.boss, festbattleConstants.bossExtraSpell);
        foreach (var row in festivalTagteamEnemies.Values)
            setBoss(row.boss, festbattleConstants.bossExtraSpell);
        // A raid floor has two bosses, and both get the same extra skill.
        foreach (var floor in raidFloors.Values.SelectMany(floors => floors.Values))
        {
            setBoss(floor.bossLeft, raidConstants.bossExtraSpell);
            setBoss(floor.bossRight, raidConstants.bossExtraSpell);
        }
        guildbossEnemies = [];
        // Guild bosses have no enemy of their own in the table, so one is built for each id, with
        // the star and level that the constants set for all of them.
        foreach (var id in guildbosses.Keys)
        {
            guildbossEnemies[id] = new() { template = id, star = guildbossConstants.bossStar, level = guildbossConstants.bossLevel };
            setBoss(guildbossEnemies[id], guildbossConstants.bossExtraSpell);
        }
        setDungeonBosses();
    }

    /// <summary>
    /// Changes the given enemy itself, so the loaded row keeps the mark, and running it again with
    /// the same skill changes nothing.
    /// </summary>
    static void setBoss(Enemy boss, int extraSpell) => (boss.type, boss.bossExtraSpell) = (UNIT_TYPE.UNIT_BOSS, extraSpell);
}
