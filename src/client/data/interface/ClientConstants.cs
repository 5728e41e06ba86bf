using client.data;
using commdef;

namespace dbc;

/// <summary>Constants that the server does not know.</summary>
public class ClientConstants
{
    public int uniqueTipRate, deckMaxCount, deckPvpMaxCount, deckDungeonMaxCount;
    [Refers(DBCFiles.DIAMOND_GOODS)] public int buyEnergyGoods, buyInvitationGoods;
    public int pongLostDelayMs, pingIntervalMs, highLagMs, reconnectRetryIntervalMs, disconnectMaxCount,
        disconnectResetDelayMs, speedIndexMax, maintainNoticeStartSecond, maintainNoticeIntervalSecond, noticePullCount;
    [Refers(DBCFiles.TRAIN_TEMPLATE)] public int beginnerTrain;
    [Refers(DBCFiles.DIALOG_TEMPLATE)] public int beginnerDialog;
    public int expBottleTechId;
    [Refers(DBCFiles.GLORY_TECH)] public int scenarioEnergyTechId;
    [Refers(DBCFiles.GUILD_TECH)] public int mfTechId;
    [Refers(DBCFiles.WINDOW_JUMP)] public int arenaJumpId, guildJumpId, dungeonJumpId;
    public int loopeventOpenDay;
    [Refers(DBCFiles.KNOWLEDGE_HELP)] public int runeHelpId, runeSetHelpId;
    [Refers(DBCFiles.HELP_CONTENT)] public int powerupHelpSubid, runeQualitySubid;
    [Refers(DBCFiles.KNOWLEDGE_HELP)] public int relicHelpId;
    [Refers(DBCFiles.HELP_CONTENT)] public int religeonHelpId;
    public RUNE_QUALITY sellAlertQuality;
    public int sellAlertStar;
    [Refers(DBCFiles.KNOWLEDGE_HELP)] public int monsterHelpId;
    [Refers(DBCFiles.HELP_CONTENT)] public int levelupHelpSubid, evolveHelpSubid, transferHelpSubid, specializeHelpSubid;
    [Refers(DBCFiles.KNOWLEDGE_HELP)] public int buffHelpId;
    [Refers(DBCFiles.HELP_CONTENT)]
    public int buffHelpSubid, debuffHelpSubid, spbuffHelpSubid, dungeonHelpSubid,
        attrgeonHelpSubid, riftHelpSubid, raidHelpSubid;
    [Refers(DBCFiles.KNOWLEDGE_HELP)] public int areaHelpId, stoneHelpId;
    [Refers(DBCFiles.HELP_CONTENT)] public int reforgeHelpSubid, resetHelpSubid, convertAmplifyHelpSubid;
    public int[] skillCameraPushRates = [];
    public int chatBlocklistMax;
    [Refers(DBCFiles.GUIDE_TEMPLATE)] public int npcCompleteGuideId;
    public int runeQuickPowerupUnlockLevel;
    [Refers(DBCFiles.SCENARIO_TEMPLATE)] public int dungeonOpenScenarioId, arenaOpenScenarioId, towerOpenScenarioId;
    [Refers(DBCFiles.DUNGEON_TEMPLATE)] public DUNGEON_TYPE riftOpenDungeonType;
    public int riftOpenDungeonFloor, runePlanMaxCount;
    [Refers(DBCFiles.TROPHY_TEMPLATE)] public int skillTrophyNat3, skillTrophyNat4, skillTrophyNat5, craftUnlockTrophy;
    public int maxBlockCount;
    [Refers(DBCFiles.ESSENCE_TEMPLATE)] public int nat5EssenceId, nat4EssenceId, ldEssenceId, commonCoreId;
    [Refers(DBCFiles.RUNE_TEMPLATE)] public int runeSetCounter, runeSetEcho, runeSetRefresh, runeSetBash;
    public int festivalXmasId, festivalChunjieId;
}
