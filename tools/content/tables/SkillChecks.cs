using System.Text.RegularExpressions;
using client.data;
using static commdef.SPELL_EFFECT;

namespace content;

/// <summary>The text of a skill promises what its rules do: each number of the one stands in the other.</summary>
static partial class SkillChecks
{
    [GeneratedRegex(@"\{buff_(\d+)\}")]
    private static partial Regex effect();

    [GeneratedRegex(@"(?<![\w{])\d+")]
    private static partial Regex number();

    /// <summary>Shares, turns and strengths. Which effect it is the text says by name.</summary>
    [GeneratedRegex(@"(ratePct|[pP]aram\d?)$")]
    private static partial Regex measure();

    /// <summary>For this battle, and never.</summary>
    static readonly string[] unsaid = ["", "0", "999"];

    static readonly commdef.SPELL_EFFECT[] lasting = [SE_APPLY_BUFF, SE_APPLY_DEBUFF, SE_APPLY_SPECIAL_BUFF, SE_APPLY_SHIELD];

    public static void run(TableSet tables, Pack all)
    {
        var effects = tables.rows[DBCFiles.BUFF_TEMPLATE].Select(static row => row.values["id"]).ToHashSet();
        var rules = tables.rows[DBCFiles.SKILL_EFFECT].Concat(tables.rows[DBCFiles.SKILL_TRIGGER]).ToLookup(static row => row.values["skillId"]);
        foreach (var row in tables.rows[DBCFiles.SKILL_TEMPLATE])
        {
            string text = row.cells.GetValueOrDefault("rawDescription", "");
            foreach (Match name in effect().Matches(text))
                if (!effects.Contains(name.Groups[1].Value)) all.error(row.line, $"rawDescription: there is no effect {name}");
            string[] told = [.. number().Matches(text).Select(static found => found.Value)];
            var own = rules[row.values["id"]].ToList();
            var done = own.SelectMany(static rule => rule.values).Where(static value => measure().IsMatch(value.Key)).Select(static value => value.Value);
            foreach (string wrong in told.Except(done)) all.error(row.line, $"rawDescription: says {wrong}, but no rule of the skill does");
            foreach (string missing in own.SelectMany(promises).Except(unsaid).Except(told)) all.error(row.line, $"rawDescription: does not say {missing}, as the skill's rules do");
        }
    }

    /// <summary>How hard it strikes, and for how many turns something stays.</summary>
    static IEnumerable<string> promises(SourceRow rule) =>
        rule.values.Where(value => value.Key == "valueParam1"
            || value.Key.EndsWith(".param2", StringComparison.Ordinal) && lasting.Contains((commdef.SPELL_EFFECT)rule.number(value.Key.Replace("param2", "effect")))).Select(static value => value.Value);
}
