/*
 * Declares the event tables of the static DBC class, which other code reads by key. The Table
 * attribute ties each field to its table and key columns, and the field's type has to match: one
 * key gives a dictionary of rows, or of lists where rows share the key, two keys give a dictionary
 * within a dictionary, and no key gives an array or a single object. The fields start empty, so
 * lookups make sense only after the tables have been filled.
 */
using client.data;
using commdef;
using dbc;
using key = dbc.key;

public static partial class DBC
{
    [Table(DBCFiles.FESTIVAL_TEMPLATE, key.FESTIVAL_TEMPLATE.ID)]
    public static Dictionary<int, FestivalTemplate> festivals = [];
    [Table(DBCFiles.FESTIVAL_QUEST_TEMPLATE, key.FESTIVAL_QUEST_TEMPLATE.ID)]
    public static Dictionary<int, FestivalQuestTemplate> festivalQuests = [];
    /// <summary>
    /// Keyed by the row's own id, so finding the rewards of one festival means filtering on
    /// festivalId.
    /// </summary>
    [Table(DBCFiles.FESTIVAL_POINT_DAILY_REWARD, key.FESTIVAL_POINT_DAILY_REWARD.ID)]
    public static Dictionary<int, FestivalPointDailyReward> festivalPointDailyRewards = [];
    /// <summary>
    /// Many rows share a festival, hence the list; a festival without rewards has no entry at all.
    /// </summary>
    [Table(DBCFiles.FESTIVAL_POINT_PROGRESS_REWARD, key.FESTIVAL_POINT_PROGRESS_REWARD.FESTIVAL_ID)]
    public static Dictionary<int, List<FestivalPointProgressReward>> festivalPointProgressRewards = [];
    /// <summary>
    /// The survival, linear and tagteam tables below use the same battle ids as keys, so one id
    /// finds both the common row and the details for its type.
    /// </summary>
    [Table(DBCFiles.FESTIVAL_BATTLE_TEMPLATE, key.FESTIVAL_BATTLE_TEMPLATE.ID)]
    public static Dictionary<int, FestivalBattleTemplate> festivalBattles = [];
    [Table(DBCFiles.FESTIVAL_SURVIVAL_BATTLE, key.FESTIVAL_SURVIVAL_BATTLE.BATTLE_ID)]
    public static Dictionary<int, FestivalSurvivalBattle> festivalSurvivalBattles = [];
    [Table(DBCFiles.FESTIVAL_SURVIVAL_ENEMY_SET, key.FESTIVAL_SURVIVAL_ENEMY_SET.ID)]
    public static Dictionary<int, FestivalSurvivalEnemySet> festivalSurvivalEnemySets = [];
    [Table(DBCFiles.FESTIVAL_SURVIVAL_REWARD, key.FESTIVAL_SURVIVAL_REWARD.BATTLE_ID)]
    public static Dictionary<int, List<FestivalSurvivalLoopReward>> festivalSurvivalLoopRewards = [];
    /// <summary>
    /// The enemyIds of a row here are keys into festivalLinearEnemies, one step further on.
    /// </summary>
    [Table(DBCFiles.FESTIVAL_LINEAR_BATTLE, key.FESTIVAL_LINEAR_BATTLE.BATTLE_ID)]
    public static Dictionary<int, FestivalLinearBattle> festivalLinearBattles = [];
    [Table(DBCFiles.FESTIVAL_LINEAR_ENEMY, key.FESTIVAL_LINEAR_ENEMY.ID)]
    public static Dictionary<int, FestivalLinearEnemy> festivalLinearEnemies = [];
    [Table(DBCFiles.FESTIVAL_TAGTEAM_BATTLE, key.FESTIVAL_TAGTEAM_BATTLE.BATTLE_ID)]
    public static Dictionary<int, FestivalTagteamBattle> festivalTagteamBattles = [];
    [Table(DBCFiles.FESTIVAL_TAGTEAM_ENEMY, key.FESTIVAL_TAGTEAM_ENEMY.ID)]
    public static Dictionary<int, FestivalTagteamEnemy> festivalTagteamEnemies = [];
    /// <summary>
    /// Read as festivalTagteamRewards[battleId][stage]; both keys together must be unique.
    /// </summary>
    [Table(DBCFiles.FESTIVAL_TAGTEAM_REWARD, key.FESTIVAL_TAGTEAM_REWARD.BATTLE_ID, key.FESTIVAL_TAGTEAM_REWARD.STAGE)]
    public static Dictionary<int, Dictionary<int, FestivalTagteamReward>> festivalTagteamRewards = [];
    [Table(DBCFiles.FESTIVAL_CHEST, key.FESTIVAL_CHEST.ID)]
    public static Dictionary<int, FestivalChest> festivalChests = [];
    /// <summary>
    /// The enum is the key, so a type has a single row, and an anniversary type has a row apart
    /// from that of its everyday game.
    /// </summary>
    [Table(DBCFiles.LOOPEVENT_TEMPLATE, key.LOOPEVENT_TEMPLATE.TYPE)]
    public static Dictionary<LOOPEVENT_TYPE, LoopeventTemplate> loopevents = [];
    [Table(DBCFiles.LOOPEVENT_QUEST, key.LOOPEVENT_QUEST.ID)]
    public static Dictionary<int, LoopeventQuest> loopeventQuests = [];
    [Table(DBCFiles.PRIZEWHEEL_TEMPLATE, key.PRIZEWHEEL_TEMPLATE.SLOT)]
    public static Dictionary<int, PrizewheelTemplate> prizewheels = [];
    [Table(DBCFiles.CARDMATCHING_TEMPLATE, key.CARDMATCHING_TEMPLATE.ID)]
    public static Dictionary<int, CardmatchingTemplate> cardmatchings = [];
    /// <summary>
    /// Without a key column the rows stay in a plain array, and a reader has to search it by symbol
    /// and count.
    /// </summary>
    [Table(DBCFiles.FRUITMACHINE_TEMPLATE)]
    public static FruitmachineTemplate[] fruitmachines = [];
    [Table(DBCFiles.FLASHEVENT_TEMPLATE, key.FLASHEVENT_TEMPLATE.ID)]
    public static Dictionary<int, FlasheventTemplate> flashevents = [];
    [Table(DBCFiles.FLASHEVENT_QUEST_TEMPLATE, key.FLASHEVENT_QUEST_TEMPLATE.ID)]
    public static Dictionary<int, FlasheventQuestTemplate> flasheventQuests = [];
    /// <summary>
    /// The inner key is the point value, so one event cannot hold two rewards at the same number of
    /// points.
    /// </summary>
    [Table(DBCFiles.FLASHEVENT_PROGRESS_REWARD, key.FLASHEVENT_PROGRESS_REWARD.EVENT_ID, key.FLASHEVENT_PROGRESS_REWARD.POINT)]
    public static Dictionary<int, Dictionary<int, FlasheventProgressReward>> flasheventProgressRewards = [];
    [Table(DBCFiles.FLASHEVENT_BOUNTY, key.FLASHEVENT_BOUNTY.ID)]
    public static Dictionary<int, FlasheventBounty> flasheventBounties = [];
    [Table(DBCFiles.FLASHEVENT_BOUNTY_SLOT, key.FLASHEVENT_BOUNTY_SLOT.EVENT_ID, key.FLASHEVENT_BOUNTY_SLOT.SLOT)]
    public static Dictionary<int, Dictionary<int, FlasheventBountySlot>> flasheventBountySlots = [];
    /// <summary>
    /// The constants tables are single objects. Starting them with new() means that an early read
    /// finds zeros and not null.
    /// </summary>
    [Table(DBCFiles.LOOPEVENT_CONSTANTS)]
    public static LoopeventConstants loopeventConstants = new();
    [Table(DBCFiles.RUNECUSTOM_CONSTANTS)]
    public static LoopeventRuneCustomConstants loopeventRuneCustomConstants = new();
    [Table(DBCFiles.RUNEPOWERUP_CONSTANTS)]
    public static LoopeventRunePowerupConstants loopeventRunePowerupConstants = new();
    [Table(DBCFiles.MONSTERCUSTOM_CONSTANTS)]
    public static LoopeventMonsterCustomConstants loopeventMonsterCustomConstants = new();
    [Table(DBCFiles.FESTBATTLE_CONSTANTS)]
    public static FestbattleConstants festbattleConstants = new();
}
