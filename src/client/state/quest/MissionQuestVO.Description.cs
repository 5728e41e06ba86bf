/*
 * Builds the sentence that tells the player what a mission asks for. description takes the text
 * for the condition type and hands it the count and the three parameters of the template row.
 * getFirst, getSecond and getThird each decide from that same condition type whether their
 * parameter is an id, an enum value or a plain number, and the small helpers below them turn it
 * into a coloured name. A new condition type whose parameter is an id needs a case in the method
 * for that position; without one the bare number is shown.
 */
using commdef;
using static commdef.MISSION_CONDITION;

namespace runtime.quest;

/// <summary>The text of a mission names what its numbers stand for.</summary>
public sealed partial class MissionQuestVO
{
    /// <summary>
    /// Null until description is first read. The finished text is kept from then on, so a later
    /// change of the template or the colours doesn't reach it.
    /// </summary>
    string? _description;

    /// <summary>
    /// The count goes in ahead of the three parameters. All three are resolved, even for a
    /// condition that uses fewer, so each method must cope with a parameter that means nothing.
    /// </summary>
    public string description => _description ??= strutil.param(
        DBC.getDefname(DEFNAMES.MISSION_CONDITION_NAME, template.conditionType),
        strutil.warp(strutil.grouped(template.conditionCount), Config.color.fontGreen),
        getFirst(template.conditionParam1), getSecond(template.conditionParam2), getThird(template.conditionParam3));

    /// <summary>
    /// X in the name of a condition is conditionParam1, Y the second and Z the third, wherever the
    /// letters stand. MC_RUNE_EQUIP_Y_TYPE_TO_X_TAG_MONSTER_N_COUNT names Y first, yet its tag is
    /// looked up here and its rune type in getSecond. An id that the tables don't know gives a null
    /// name instead of an exception. The last case shows the number itself, which suits levels,
    /// stars and the like.
    /// </summary>
    string getFirst(int p) => template.conditionType switch
    {
        MC_RUNE_LOOT_X_QUALITY_N_TIMES => quality(p),
        MC_MONSTER_LEVELUP_X_TAG_N_TIMES or MC_MONSTER_EVOLVE_X_TAG_N_TIMES or MC_MONSTER_SUMMON_X_TAG_N_TIMES or MC_MONSTER_SKILLUP_X_TAG_N_TIMES
            or MC_MONSTER_OWN_FULLY_SKILLED_X_TAG_N_COUNT or MC_MONSTER_SOULUP_X_TAG_N_TIMES or MC_RUNE_EQUIP_Y_TYPE_TO_X_TAG_MONSTER_N_COUNT
            or MC_RUNE_EQUIP_Y_TYPE_Z_LEVEL_OR_ABOVE_TO_X_TAG_MONSTER_N_COUNT or MC_MONSTER_ATTR_X_TAG_SPD_TO_Y or MC_MONSTER_ATTR_X_TAG_CR_TO_Y
            or MC_MONSTER_ATTR_X_TAG_HP_TO_Y or MC_MONSTER_ATTR_X_TAG_ACC_TO_Y or MC_MONSTER_ATTR_X_TAG_ATK_TO_Y
            or MC_TOWER_CLEAR_WITH_N_COUNT_X_TYPE_Y_STAR_OR_ABOVE_MONSTER => yellow(tag(p)),
        MC_MONSTER_LEVELUP_X_SCHOOL_N_TIMES or MC_MONSTER_EVOLVE_X_SCHOOL_N_TIMES or MC_MONSTER_SUMMON_X_SCHOOL_N_TIMES => yellow(school(p)),
        MC_MONSTER_SUMMON_X_SCROLL_N_TIMES => yellow(DBC.scrolls.GetValueOrDefault(p)?.name),
        MC_RUNE_LOOT_X_TYPE_N_TIMES or MC_RUNE_POWERUP_X_TYPE_N_TIMES or MC_RUNE_POWERUP_X_TYPE_TO_Y_LEVEL_N_TIMES
            or MC_RUNE_AMPLIFY_X_TYPE_Y_ATTR_N_TIMES or MC_RUNE_CONVERT_X_TYPE_Y_ATTR_N_TIMES or MC_RUNE_RESET_X_TYPE_N_TIMES
            or MC_RUNE_REFORGE_X_TYPE_N_TIMES => yellow(rune(p)),
        MC_RUNE_POWERUP_X_MAINATTR_TO_Y_LEVEL => yellow(RuneHelper.getAttrName((RUNE_ATTR)p)),
        MC_SCENARIO_X_PROGRESS or MC_SCENARIO_X_AUTO_CLEAR_N_TIMES or MC_SCENARIO_X_LOOT_RUNE_Y_MAINATTR_N_TIMES
            or MC_SCENARIO_X_LOOT_Y_STAR_RAINBOWMON_N_COUNT or MC_SCENARIO_X_LOOT_RUNE_Y_QUALITY_N_TIMES
            or MC_SCENARIO_X_CLEAR_WITH_LE_Y_COUNT_MONSTER or MC_SCENARIO_X_AUTO_CLEAR_WITH_Y_COUNT_Z_TAG_MONSTER_N_TIMES => yellow(floor(p)),
        MC_COMMON_BY_X_DIAMONDSHOP_N_TIMES => yellow(DBC.diamondGoods.GetValueOrDefault(p)?.name),
        MC_COMMON_BUY_X_ARENASHOP_N_TIMES => yellow(DBC.gloryGoods.GetValueOrDefault(p)?.name),
        MC_COMMON_X_ARENATECH_TO_Y_LEVEL => yellow(DBC.gloryTeches.GetValueOrDefault(p)?.name),
        MC_ARENA_TIER_X_OR_ABOVE or MC_ARENA_TALLY_TIER_X_OR_ABOVE or MC_ARENA_WIN_PLAYER_X_TIER_OR_ABOVE_N_TIMES =>
            yellow(DBC.tiers.GetValueOrDefault((TIER)p)?.name),
        MC_DUNGEON_X_FLOOR_Y_PROGRESS or MC_DUNGEON_X_FLOOR_Y_AUTOCLEAR_N_TIMES or MC_DUNGEON_X_FLOOR_Y_WITH_LUCKYCHARM_N_TIMES
            or MC_DUNGEON_X_LOOT_Y_STAR_OR_ABOVE_Z_RUNE_N_TIMES or MC_DUNGEON_X_LOOT_Y_STAR_OR_ABOVE_Z_MAINATTR_N_TIMES
            or MC_DUNGEON_X_LOOT_Y_STAR_OR_ABOVE_Z_QUALITY_N_TIMES or MC_DUNGEON_X_FLOOR_Y_WITH_Z_MF_OR_ABOVE_AUTOCLEAR_N_TIMES
            or MC_DUNGEON_X_FLOOR_Y_CLEAR_WITH_N_COUNT_Z_SCHOOL_MONSTER or MC_DUNGEON_X_FLOOR_Y_CLEAR_WITHOUT_Z_SCHOOL_MONSTER =>
            yellow(DBC.dungeons.GetValueOrDefault((DUNGEON_TYPE)p)?.name),
        MC_RIFT_X_DAMAGE_N or MC_RIFT_X_RANK_Y_PROGRESS or MC_RIFT_X_LOOT_Y_QUALITY_STONE_N_TIMES or MC_RIFT_X_LOOT_Y_RUNE_STONE_N_TIMES
            or MC_RIFT_X_LOOT_Y_SCHOOL_STONE_N_TIMES or MC_RIFT_X_LOOT_Y_ATTR_STONE_N_TIMES => yellow(DBC.monsters.GetValueOrDefault(p)?.name),
        MC_RIFT_X_AUTOCLEAR_N_TIMES => yellow(DBC.monsters.GetValueOrDefault(p) is { } boss ? strutil.aside(boss.name, school((int)boss.school)) : null),
        MC_TOWER_DIFFICULTY_X_FLOOR_Y_PROGRESS => yellow(DBC.getDefname(DEFNAMES.TOWER_DIFFICULTY, p)),
        MC_COMMON_X_GUILDTECH_TO_Y_LEVEL => yellow(DBC.guildTeches.GetValueOrDefault(p)?.name),
        MC_COMMON_BUY_X_GUILDSHOP_N_TIMES => yellow(DBC.guildGoods.GetValueOrDefault(p)?.name),
        MC_COMMON_CHALLENGE_X_COMPLETE => yellow(DBC.challenges.GetValueOrDefault(p) is { } challenge ? $"{pass(challenge.battlepass)} - {challenge.name}" : null),
        MC_COMMON_CHALLENGE_BATTLEPASS_X_COMPLETE_N_COUNT => yellow(pass(p)),
        _ => yellow(p)
    };

    /// <summary>
    /// Only conditions whose second parameter stands for a name are listed. For
    /// MC_SCENARIO_X_LOOT_Y_STAR_RAINBOWMON_N_COUNT the first is a floor and is resolved in
    /// getFirst, while the stars fall through to the plain number here.
    /// </summary>
    string getSecond(int p) => template.conditionType switch
    {
        MC_SCENARIO_X_LOOT_RUNE_Y_QUALITY_N_TIMES or MC_RIFT_X_LOOT_Y_QUALITY_STONE_N_TIMES => quality(p),
        MC_MONSTER_OWN_STAR_X_OR_ABOVE_Y_TAG_N_COUNT => yellow(tag(p)),
        MC_MONSTER_OWN_STAR_X_OR_ABOVE_Y_SCHOOL_N_COUNT or MC_RIFT_X_LOOT_Y_SCHOOL_STONE_N_TIMES => yellow(school(p)),
        MC_RUNE_LOOT_X_STAR_Y_TYPE_N_TIMES or MC_RUNE_OWN_X_LEVEL_OR_ABOVE_Y_TYPE_N_COUNT or MC_RUNE_EQUIP_Y_TYPE_TO_X_TAG_MONSTER_N_COUNT
            or MC_RUNE_EQUIP_Y_TYPE_Z_LEVEL_OR_ABOVE_TO_X_TAG_MONSTER_N_COUNT or MC_RIFT_X_LOOT_Y_RUNE_STONE_N_TIMES => yellow(rune(p)),
        MC_RUNE_AMPLIFY_X_TYPE_Y_ATTR_N_TIMES or MC_RUNE_CONVERT_X_TYPE_Y_ATTR_N_TIMES or MC_SCENARIO_X_LOOT_RUNE_Y_MAINATTR_N_TIMES =>
            yellow(RuneHelper.getAttrName((RUNE_ATTR)p)),
        MC_RIFT_X_RANK_Y_PROGRESS => yellow(DBC.getDefname(DEFNAMES.RIFT_RANK, p)),
        MC_RIFT_X_LOOT_Y_ATTR_STONE_N_TIMES => yellow(DBC.runeAttrs.GetValueOrDefault((RUNE_ATTR)p)?.fullname),
        _ => yellow(p)
    };

    /// <summary>
    /// MC_DUNGEON_X_LOOT_Y_STAR_OR_ABOVE_Z_RUNE_N_TIMES uses all three methods: the dungeon's name
    /// from getFirst, the number of stars from getSecond and the rune's name from here.
    /// </summary>
    string getThird(int p) => template.conditionType switch
    {
        MC_DUNGEON_X_LOOT_Y_STAR_OR_ABOVE_Z_QUALITY_N_TIMES => quality(p),
        MC_DUNGEON_X_LOOT_Y_STAR_OR_ABOVE_Z_RUNE_N_TIMES => yellow(rune(p)),
        MC_DUNGEON_X_LOOT_Y_STAR_OR_ABOVE_Z_MAINATTR_N_TIMES => yellow(RuneHelper.getAttrName((RUNE_ATTR)p)),
        MC_SCENARIO_X_AUTO_CLEAR_WITH_Y_COUNT_Z_TAG_MONSTER_N_TIMES => yellow(tag(p)),
        MC_DUNGEON_X_FLOOR_Y_CLEAR_WITH_N_COUNT_Z_SCHOOL_MONSTER or MC_DUNGEON_X_FLOOR_Y_CLEAR_WITHOUT_Z_SCHOOL_MONSTER => yellow(school(p)),
        _ => yellow(p)
    };

    /// <summary>
    /// Takes any object because the cases hand it names, which may be null, as well as bare
    /// numbers.
    /// </summary>
    static string yellow(object? text) => strutil.warp(text, Config.color.fontYellow);
    /// <summary>
    /// Brings its own colour, so the cases that use it must not wrap it in yellow again. The same
    /// number picks the name and the colour; one beyond the end of the colour list gives the
    /// default value instead of an exception.
    /// </summary>
    static string quality(int p) => strutil.warp(DBC.getDefname(DEFNAMES.RUNE_QUALITY, p), Config.color.fontQualities.ElementAtOrDefault(p));
    /// <summary>
    /// Null for an unknown tag, and the same holds for rune and pass. The callers leave that to
    /// yellow.
    /// </summary>
    static string? tag(int p) => DBC.montags.GetValueOrDefault(p)?.name;
    static string school(int p) => DBC.getDefname(DEFNAMES.SCHOOL_TYPE, p);
    static string? rune(int p) => DBC.runes.GetValueOrDefault(p)?.name;
    static string? pass(int p) => DBC.battlepasses.GetValueOrDefault(p)?.name;

    /// <summary>
    /// Puts the chapter's name and the floor number together, with the difficulty set beside them.
    /// An unknown floor gives null; a known floor whose chapter is missing still gives a text, only
    /// with nothing before the space.
    /// </summary>
    static string? floor(int p) => DBC.scenarioFloors.GetValueOrDefault(p) is not { } floor ? null
        : strutil.aside($"{DBC.scenarios.GetValueOrDefault(floor.chapterId)?.name} {strutil.param(DBC.text.n_floor, floor.floor)}", DBC.getDefname(DEFNAMES.DIFFICULTY, floor.difficulty));
}
