/*
 * Turns a flash event condition into a readable, coloured sentence. getDesc takes the pattern for
 * the type from the DBC texts and fills in the count and two values, x and y. getValues handles
 * the types whose pair needs special treatment and leaves the others to getFirst and getSecond.
 * The small helpers at the end wrap a value in its colour. All of it relies on the DBC tables and
 * Config being loaded.
 */
using commdef;
using static commdef.FLASHEVENT_CONDITION;

namespace dbc;

/// <summary>What a quest or a bounty of a flash event asks for, and its text.</summary>
public class FlasheventCondition
{
    public FLASHEVENT_CONDITION type;
    /// <summary>
    /// Raw numbers whose meaning hangs on type: an id, an enum value or a plain amount.
    /// </summary>
    public int param1, param2, count;
    /// <summary>
    /// Keeps only the text for one time; getDesc builds a new string on each call.
    /// </summary>
    string? _description;

    /// <summary>
    /// Built on first use, so a later change to the parameters or to the loaded texts does not show
    /// here.
    /// </summary>
    public string description => _description ??= getDesc(1);

    /// <summary>
    /// Multiplies the required count, so a count of 5 with times 3 reads as 15; x and y stay as
    /// they are.
    /// </summary>
    public string getDesc(int times)
    {
        // x is usually made from param1 and y from param2, but rune attributes need both for x:
        // param2 tells whether the amount in param1 gets a percent sign.
        var (x, y) = getValues();
        // The order of arguments is fixed by the text patterns: count first, then x, then y.
        return strutil.param(DBC.getDefname(DEFNAMES.FLASHEVENT_CONDITION_NAME, type), strutil.grouped(count * times), x, y);
    }

    (string x, string y) getValues() => type switch
    {
        FEC_POWERUP_RUNE_Y_ATTR_TO_X_N_TIMES =>
            (yellow(DBC.runeAttrs[(RUNE_ATTR)param2].isPercentType ? $"{param1}{strutil.percent}" : param1),
                yellow(RuneHelper.getAttrName((RUNE_ATTR)param2))),
        FEC_POWERUP_RUNE_X_QUALITY_OR_ABOVE_N_TIMES => (quality(param1), yellow(param2)),
        FEC_DUNGEON_X_TYPE_Y_FLOOR_OR_ABOVE_CLEAR_N_TIMES or FEC_DUNGEON_X_TYPE_HEROIC_MODE_CLEAR_N_TIMES =>
            (yellow(DBC.dungeons[(DUNGEON_TYPE)param1].name), yellow(param2)),
        FEC_LOOT_X_STAR_OR_ABOVE_Y_SCHOOL_RUNE_N_TIMES => (yellow(param1), school(param2)),
        FEC_LOOT_X_QUALITY_OR_ABOVE_Y_SCHOOL_RUNE_N_TIMES => (quality(param1), school(param2)),
        FEC_RIFT_X_BOSS_Y_TIER_OR_ABOVE_N_TIMES =>
            (yellow(DBC.monsters[param1].name), yellow(DBC.getDefname(DEFNAMES.RIFT_RANK, param2))),
        FEC_GAIN_X_STONE_Y_QUALITY_OR_ABOVE_N_TIMES =>
            (yellow(RuneHelper.getStoneName((STONE_TYPE)param1)), quality(param2)),
        _ => (getFirst(), getSecond())
    };

    /// <summary>The first value of conditions whose second one is a plain number.</summary>
    string getFirst() => type switch
    {
        FEC_USE_X_STONE_N_TIMES => yellow(RuneHelper.getStoneName((STONE_TYPE)param1)),
        FEC_RIFT_X_BOSS_KNOCKDOWN_N_TIMES or FEC_RIFT_X_BOSS_FULLY_HEAL_TRANSFORMED_ALLY_N_TIMES
            or FEC_RIFT_X_BOSS_KILL_SUMMON_UNIT_N_COUNT or FEC_RIFT_X_BOSS_BREAK_SHIELD_N_TIMES
            or FEC_RIFT_X_BOSS_SAVE_ALLY_N_TIMES or FEC_RIFT_X_BOSS_BLOCK_ALL_DAMAGE_BY_BUFF_N_TIMES =>
            yellow(DBC.monsters[param1].name),
        FEC_CLEAR_X_SCHOOL_ATTRGEON_Y_FLOOR_N_TIMES => yellow(DBC.attrgeons[(SCHOOL)param1].name),
        FEC_SUMMON_X_BOOSTED_FAMILIES_N_TIMES or FEC_EVOLVE_X_BOOSTED_FAMILIES_TO_Y_STAR_N_TIMES
            or FEC_X_BOOSTED_FAMILIES_PVP_BATTLE_N_TIMES => yellow(DBC.summonBoosts[param1].getNames(DBC.text.or)),
        FEC_USE_X_SCROLL_N_TIMES => yellow(DBC.scrolls[param1].name),
        FEC_CLEAR_SCENARIO_X_DIFFICIULTY_OR_ABOVE_N_TIMES or FEC_CLEAR_RAID_X_DIFFICULTY_OR_ABOVE_N_TIMES
            or FEC_CLEAR_Y_SCHOOL_RAID_X_DIFFICULTY_OR_ABOVE_N_TIMES => yellow(DBC.getDefname(DEFNAMES.DIFFICULTY, param1)),
        FEC_RIFT_X_TIER_OR_ABOVE_N_TIMES => yellow(DBC.getDefname(DEFNAMES.RIFT_RANK, param1)),
        FEC_ATTRGEON_LOOT_X_ESSENCE_N_COUNT => inColorOf(DBC.essences[param1].school, DBC.essences[param1].name),
        FEC_ATTRGEON_LOOT_X_CATEGORY_ESSENCE_N_COUNT => yellow(DBC.getDefname(DEFNAMES.ESSENCE_TYPE_NAME, param1)),
        FEC_POWERUP_X_RUNE_TO_LEVEL_Y_N_TIMES => yellow(DBC.runes[param1].name),
        FEC_ARENA_ATTACK_WIN_X_TIER_OR_ABOVE_PLAYER_N_TIMES or FEC_ARENA_DEFENSE_WIN_X_TIER_OR_ABOVE_PLAYER_N_TIMES =>
            yellow(DBC.tiers[(TIER)param1].name),
        FEC_SUMMON_X_SCHOOL_NAT_Y_N_TIMES => school(param1),
        FEC_SUMMON_X_FAMILY_MONSTER_N_TIMES or FEC_EVOLVE_X_FAMILY_TO_Y_STAR_N_TIMES
            or FEC_USE_X_FAMILY_PVP_BATTLE_N_TIMES => yellow(DBC.families[param1].name),
        FEC_RELIGEON_X_FLOOR_Y_OR_ABOVE_CLEAR_N_TIMES => yellow(DBC.religeons[param1].name),
        FEC_LOOT_X_QUALITY_OR_ABOVE_SCHOOL_RELIC_N_TIMES or FEC_LOOT_X_QUALITY_OR_ABOVE_TAG_RELIC_N_TIMES =>
            yellow(DBC.getDefname(DEFNAMES.RUNE_QUALITY, param1)),
        _ => yellow(param1)
    };

    /// <summary>
    /// The raid condition is the exception among the types that getValues passes on: its param2 is
    /// a school, and its param1 a difficulty.
    /// </summary>
    string getSecond() =>
        type == FEC_CLEAR_Y_SCHOOL_RAID_X_DIFFICULTY_OR_ABOVE_N_TIMES ? school(param2) : yellow(param2);

    /// <summary>
    /// Takes an object because callers pass both names and bare numbers.
    /// </summary>
    static string yellow(object value) => strutil.warp(value, Color32.from(Config.color.fontYellow));
    /// <summary>
    /// The quality number is also the index into fontQualities, so that array needs an entry for
    /// each quality in use.
    /// </summary>
    static string quality(int value) =>
        strutil.warp(DBC.getDefname(DEFNAMES.RUNE_QUALITY, value), Color32.from(Config.color.fontQualities[value]));
    static string school(int value) => inColorOf((SCHOOL)value, DBC.getDefname(DEFNAMES.SCHOOL_TYPE, value));
    /// <summary>
    /// Colour and text come separately, so that an essence can show its own name in the colour of
    /// its school.
    /// </summary>
    static string inColorOf(SCHOOL school, string text) => strutil.warp(text, Config.color.getSchoolTextColor(school));
}
