/*
 * Tracks progress towards a reward that is collected in steps, and gives the quest its text and
 * sort order. The constructor ties a template row to its label and sets the first target through
 * refresh. The target is stored while nextTimes is computed on each read, so refresh has to run
 * after collectTimes changes.
 */
using commdef;
using dbc;

namespace runtime.social;

/// <summary>A quest for mentors. Its reward can be collected several times, each time for more.</summary>
public sealed class SocialQuestVO
{
    public int id;
    public SocialQuestTemplate template;
    /// <summary>The chain that it belongs to.</summary>
    public SocialQuestLabel label;
    public int curValue, maxValue, collectTimes;

    public SocialQuestVO(SocialQuestTemplate row)
    {
        id = row.id;
        template = row;
        label = DBC.socialQuestLabels[row.label];
        // collectTimes is still 0 here. With a count of 5 and 3 collections the targets run 5, 10,
        // 15, and the cap in nextTimes keeps 15 after the last.
        refresh();
    }

    /// <summary>After the reward was collected.</summary>
    public void refresh() => maxValue = template.condition.count * nextTimes;

    /// <summary>Which collection comes next, from 1.</summary>
    public int nextTimes => Math.Min(collectTimes + 1, template.maxCollectCount);
    /// <summary>
    /// Looks at progress only; isEnd tells whether a collection is left.
    /// </summary>
    public bool canClaim => curValue >= maxValue;
    public bool isEnd() => collectTimes >= template.maxCollectCount;
    public string name => label.name;

    public string description
    {
        get
        {
            // Three condition types hold an id first, which becomes a name, or null if its row is
            // missing.
            var (first, second) = getValues(template.condition.param1, template.condition.param2);
            return strutil.param(DBC.getDefname(DEFNAMES.SOCIAL_QUEST_CONDITION_NAME, template.condition.type),
                yellow(strutil.grouped(maxValue)), yellow(first), yellow(second));
        }
    }

    (object? first, object? second) getValues(int first, int second) => template.condition.type switch
    {
        SOCIAL_QUEST_CONDITION.SQD_MENTEE_FRIST_CLEAR_X_SCENARIO_Y_DIFFICUALTY =>
            (DBC.scenarios.GetValueOrDefault(first)?.name, DBC.getDefname(DEFNAMES.DIFFICULTY, second)),
        SOCIAL_QUEST_CONDITION.SQD_MENTEE_FRIST_CLEAR_X_DUNGEON_Y_FLOOR => (DBC.dungeons.GetValueOrDefault((DUNGEON_TYPE)first)?.name, second),
        SOCIAL_QUEST_CONDITION.SQD_MENTEE_FRIST_TALLY_ARENA_X_TIER_OR_ABOVE_MENTEE => (DBC.tiers.GetValueOrDefault((TIER)first)?.name, second),
        _ => (first, second)
    };

    static string yellow(object? text) => strutil.warp(text, Config.color.fontYellow);

    public static int compare(SocialQuestVO s1, SocialQuestVO s2) =>
        s1.label.id != s2.label.id ? s1.label.id - s2.label.id
        : s1.template.order != s2.template.order ? s1.template.order - s2.template.order
        : s1.template.id - s2.template.id;
}
