using commdef;
using runtime.battle;
using static commdef.BATTLE_TYPE;

/// <summary>What is special about kinds of battles.</summary>
public static partial class BattleHelper
{
    static BATTLE_TYPE current => Runtime.battle?.info?.battleType ?? BTL_NONE;

    public static bool isPvPBattle() => isArenaBattle() || isRTABattle() || current is BTL_GUILDWAR or BTL_GUILDWAR_NPC or BTL_SIEGE or BTL_AIARENA;
    public static bool isArenaBattle() => current is BTL_ARENA_NPC or BTL_ARENA_CHALLENGE;
    public static bool isRTABattle() => current is BTL_RTA_FRIENDLY or BTL_RTA_LADDER or BTL_RTA_PRACTISE;

    /// <summary>It can be repeated by itself.</summary>
    public static bool isContinuousBattle() => current is BTL_SCENARIO or BTL_DUNGEON or BTL_RIFT or BTL_RAID or BTL_ATTRGEON or BTL_RELIGEON;

    /// <summary>The player can say whom to help, or whom to attack first.</summary>
    public static bool isAllyFocusBattle() => current is BTL_DUNGEON or BTL_TOWER or BTL_RIFT or BTL_RAID or BTL_GUILDBOSS or BTL_ATTRGEON or BTL_RELIGEON;
    public static bool isEnemyFocusBattle() => current is BTL_DUNGEON or BTL_ATTRGEON or BTL_RELIGEON;

    public static BATTLE_SCENE getScene(BATTLE_TYPE type) => type switch
    {
        BTL_SCENARIO => BATTLE_SCENE.SCENARIO,
        BTL_DUNGEON => BATTLE_SCENE.DUNGEON,
        BTL_TOWER => BATTLE_SCENE.TOWER,
        BTL_GUILDWAR or BTL_GUILDWAR_NPC => BATTLE_SCENE.GWAR,
        BTL_RIFT => BATTLE_SCENE.RIFT,
        BTL_RAID => BATTLE_SCENE.RAID,
        BTL_SIEGE => BATTLE_SCENE.SIEGE,
        BTL_GUILDBOSS => BATTLE_SCENE.GUILDBOSS,
        BTL_ATTRGEON => BATTLE_SCENE.ATTRGEON,
        BTL_RELIGEON => BATTLE_SCENE.RELIGEON,
        BTL_FESTIVAL => BATTLE_SCENE.FESTIVAL,
        // All duels are fought in the arena.
        BTL_ARENA_NPC or BTL_ARENA_CHALLENGE or BTL_RTA_FRIENDLY or BTL_RTA_LADDER or BTL_AIARENA or BTL_RTA_PRACTISE => BATTLE_SCENE.ARENA,
        _ => BATTLE_SCENE.NONE,
    };

    /// <summary>Which of the player's monsters the team helps first; 0 for none.</summary>
    public static int getFocusId(BattleInfo battle) => battle.battleType switch
    {
        BTL_DUNGEON => Runtime.dungeon.getTactic(battle.dungeonType).focusAlly,
        BTL_RIFT => Runtime.rift.getTactic(battle.riftBossId).focusAlly,
        BTL_RAID => Runtime.raid.getTactic(battle.raidSchool).focusAlly,
        BTL_ATTRGEON => Runtime.attrgeon.getTactic(battle.attrgeonSchool).focusAlly,
        BTL_RELIGEON => Runtime.religeon.getTactic(battle.religeonId).focusAlly,
        BTL_TOWER => Setting.focus.tower,
        BTL_GUILDBOSS => Setting.focus.guildboss[battle.guildBossId],
        _ => 0,
    };
}
