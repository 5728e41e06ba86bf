/*
 * Describes one trophy and builds the texts shown for it. The table fills the public fields, and
 * fullname and condition are worked out from them on first use. Both depend on conditionType,
 * which decides what the two parameters mean.
 */
using client.data;
using commdef;

namespace dbc;

public class TrophyTemplate
{
    public int id;
    [Localized] public string name;
    public int groupId, priority;
    public string icon, ribbon;
    [Localized] public string description, conditionDesc;
    public TROPHY_CONDITION conditionType;
    [Refers(DBCFiles.TIER_TEMPLATE, nameof(conditionType), TROPHY_CONDITION.TC_ARENA_TALLY,
        TROPHY_CONDITION.TC_RTA_TALLY, TROPHY_CONDITION.TC_GWAR_TALLY, TROPHY_CONDITION.TC_SIEGE_TALLY, needed = true)]
    public int conditionParam1;
    public int conditionParam2;
    /// <summary>
    /// Caches, filled at the first read and kept: later changes to name, the parameters or the tier
    /// names do not show in a row already asked.
    /// </summary>
    string? _fullname, _condition;

    public string fullname => _fullname ??= isTally ? $"{name} - {DBC.tiers[(TIER)conditionParam1].name}" : name;
    /// <summary>
    /// A text from the table wins; null and empty both lead to the generated one.
    /// </summary>
    public string condition => string.IsNullOrEmpty(conditionDesc) ? _condition ??= createCondition() : conditionDesc;

    /// <summary>
    /// These four types use conditionParam1 as a tier, so keep them in step with the Refers list
    /// above.
    /// </summary>
    bool isTally => conditionType is TROPHY_CONDITION.TC_ARENA_TALLY or TROPHY_CONDITION.TC_RTA_TALLY
        or TROPHY_CONDITION.TC_GWAR_TALLY or TROPHY_CONDITION.TC_SIEGE_TALLY;

    /// <summary>
    /// Fills the pattern of the condition type with one or two values; types without an arm return
    /// the pattern unchanged.
    /// </summary>
    string createCondition()
    {
        var text = DBC.getDefname(DEFNAMES.TROPHY_CONDITION_NAME, conditionType);
        return conditionType switch
        {
            _ when isTally => strutil.param(text, DBC.tiers[(TIER)conditionParam1].name),
            TROPHY_CONDITION.TC_USER_LEVEL => strutil.param(text, conditionParam1),
            TROPHY_CONDITION.TC_MONSTER_SCHOOL_COLLECT =>
                strutil.param(text, DBC.getDefname(DEFNAMES.SCHOOL_TYPE, conditionParam1), conditionParam2),
            TROPHY_CONDITION.TC_SCENARIO_CLEAR => strutil.param(text, DBC.getDefname(DEFNAMES.DIFFICULTY, conditionParam1)),
            TROPHY_CONDITION.TC_BORN_STAR_TO_X_LEVEL => strutil.param(text, conditionParam1, conditionParam2),
            TROPHY_CONDITION.TC_TOWER_CLEAR => strutil.param(text, DBC.getDefname(DEFNAMES.TOWER_DIFFICULTY, conditionParam1)),
            _ => text
        };
    }
}
