using System.Text.RegularExpressions;

namespace content;

/// <summary>Every text that templates and the server's answers ask for must exist, and each text hold the same values in all languages.</summary>
static partial class TextChecks
{
    [GeneratedRegex(@"""@(\w+)""")]
    private static partial Regex key();

    /// <summary>Strips of tabs name theirs in one list.</summary>
    [GeneratedRegex(@"tabLabels=""([\w ]+)""")]
    private static partial Regex labels();

    [GeneratedRegex(@"\w+")]
    private static partial Regex word();

    [GeneratedRegex(@"\{(\d|buff_\d+|f\d|\w+\.\w+)[|}]")]
    private static partial Regex value();

    /// <summary>Values, words that depend on one, and how it looks.</summary>
    static readonly Regex mark = new($@"{{(\d((\|([^{{|}}]|{{\d}})*){{2,5}})?|buff_\d+|f\d|\w+\.\w+|[ntm]|s\d+|send|end|#\w+|{string.Join('|', typeof(ColorConfig).GetFields().Select(static colour => colour.Name))})}}");

    [GeneratedRegex(@"\d+(?= ?[%٪])")]
    private static partial Regex share();

    /// <summary>A button that agrees and says "Cancel", or the other way round. Code and tests go by its name, players by what it says.</summary>
    [GeneratedRegex(@"id=""((yes|ok|confirm|accept|buy)Btn""[^>]* text=""@(cancel|not_now)|(no|cancel|reject)Btn""[^>]* text=""@(ok|done|buy|chat_accept))""")]
    private static partial Regex exchanged();

    public static void run(Texts texts, Pack all)
    {
        var known = texts.section("ui_text");
        foreach (var (file, text) in all.files("templates", "*.xml"))
            foreach (var (line, i) in text.Split('\n').Select((line, i) => (line, i)))
            {
                if (exchanged().Match(line) is { Success: true, Value: var button }) all.error(new(file, i + 1), $"the button says the opposite of its name: {button}");
                foreach (string name in key().Matches(line).Concat(labels().Matches(line)).SelectMany(static found => found.Groups[1].Value.Split(' ')))
                    if (!known.ContainsKey(name)) all.error(new(file, i + 1), $"there is no text '{name}'{Guess.among(name, known.Keys)}");
            }
        findUnseen(known, texts, all);

        foreach (string answer in answers().Where(a => !texts.section("error_msg").ContainsKey(a)))
            all.error(new("texts/errors.txt", 0), $"there is no text for the server's answer {answer}");
        foreach (var entry in texts.all)
            foreach (var (language, text) in entry.languages)
                if (mark.Replace(text, "").IndexOfAny(['{', '}']) >= 0) all.error(entry.line, $"'{entry.key}' has braces in {language} that mean nothing");
                else if (!values(text).SetEquals(values(entry.english))) all.error(entry.line, $"'{entry.key}' does not hold the same values in {language} as in English");
                else if (!shares(entry.english).IsSubsetOf(shares(text))) all.error(entry.line, $"'{entry.key}' does not say the same percentages in {language} as in English");
    }

    /// <summary>Looks for the names in the code and the templates.</summary>
    static void findUnseen(IReadOnlyDictionary<string, TextEntry> known, Texts texts, Pack all)
    {
        if (all.code.Count == 0) return;
        var words = all.code.Concat(all.files("templates", "*.xml")).AsParallel()
            .SelectMany(static source => word().Matches(source.text).Select(static found => found.Value).Distinct()).ToHashSet();
        foreach (var entry in known.Values.Distinct().Where(entry => !entry.key.Split(", ").Any(words.Contains) && !texts.isInTables(entry)))
        {
            entry.isUnseen = true;
            if (entry.languages.Count > 1) all.error(entry.line, $"nobody shows '{entry.key}', so it needs no translation");
        }
    }

    static HashSet<string> shares(string text) => [.. share().Matches(text).Select(v => v.Value)];
    static HashSet<string> values(string text) => [.. value().Matches(text).Select(static found => found.Groups[1].Value)];

    /// <summary>The reasons that the server gives when it refuses something; 0 is success.</summary>
    static IEnumerable<string> answers() =>
        from type in typeof(commdef.SCHOOL).Assembly.GetTypes()
        where type.IsEnum && type.Name is "ERROR_CODE" or "ErrorCode" or "FORMATION_ERROR" or "MATERIAL_ERROR"
        from name in Enum.GetNames(type)
        where Convert.ToInt32(Enum.Parse(type, name)) != 0
        select name;
}
