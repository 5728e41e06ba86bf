using System.Globalization;
using commdef;
using dbc;

namespace runtime.quest;

public sealed class WeeklyQuestVO(WeeklyQuest row)
{
    public int id = row.id;
    public WeeklyQuest template = row;
    public int curValue, maxValue = row.conditionCount;
    public bool getted;
    /// <summary>When it opens, and its place among the quests of that day, from 0.</summary>
    public int day, index;
    /// <summary>Its day has not come yet.</summary>
    public bool isFurture;
    string? _description;

    public bool completed => curValue >= maxValue;
    public bool canGet => completed && !isFurture;
    public string description => _description ??= strutil.param(template.condition.description, maxValue, getName(template.conditionParam));

    string? getName(int param) => template.conditionType switch
    {
        WEEKLY_QUEST_CONDITION.WQC_ATTRGEON_SCHOOL_CLEAR_TIMES => DBC.attrgeons.GetValueOrDefault((SCHOOL)param)?.name,
        WEEKLY_QUEST_CONDITION.WQC_RIFT_X_ENTER_TIMES => DBC.monsters.GetValueOrDefault(param)?.name,
        WEEKLY_QUEST_CONDITION.WQC_DUNGEON_X_CLEAR_TIMES => DBC.dungeons.GetValueOrDefault((DUNGEON_TYPE)param)?.name,
        _ => param.ToString(CultureInfo.InvariantCulture)
    };

    /// <summary>What can be collected first, what has been last.</summary>
    public static int compare(WeeklyQuestVO a, WeeklyQuestVO b) =>
        a.getted != b.getted ? (a.getted ? 1 : -1)
        : a.canGet != b.canGet ? (a.canGet ? -1 : 1)
        : a.index - b.index;
}
