using System.Text.Json;
using System.Text.RegularExpressions;
using dbc;

namespace content;

/// <summary>
/// The texts that players read. A file of content/texts has sections: [ui_text], [error_msg], [boot_text], the names of values
/// like [SCHOOL_TYPE: SCHOOL], and [tables] for translations of what stands in English in the tables.
/// </summary>
sealed partial class Texts
{
    [GeneratedRegex(@"^\[(\w+)(?:: (\w+))?\]$")]
    private static partial Regex heading();

    [GeneratedRegex(@"^  (\w+) (.+)$")]
    private static partial Regex translation();

    [GeneratedRegex(@"\{(\w+)\.(\w+)\}")]
    private static partial Regex rule();

    [GeneratedRegex(@"\{\w*\}")]
    private static partial Regex hole();

    /// <summary>The short names of the languages that players can choose.</summary>
    static readonly string[] languages = [.. Resource.load<LanguageConfig>("Lang").languages.Select(l => l.name)];

    readonly Dictionary<string, Dictionary<string, TextEntry>> sections = [];
    readonly Dictionary<string, TextEntry> byEnglish = [];
    readonly List<TextEntry> numbered = [];
    readonly Dictionary<TextEntry, int> numbers = new(ReferenceEqualityComparer.Instance);

    public void add(string file, string text, Pack into)
    {
        (string section, string? type, TextEntry? last) = ("ui_text", null, null);
        int number = 0;
        foreach (string raw in text.Split('\n'))
        {
            var line = new FileLine(file, ++number);
            string content = raw.TrimEnd();
            if (content == "" || content[0] == '#') continue;
            if (heading().Match(content) is { Success: true } found)
            {
                (section, type) = (found.Groups[1].Value, found.Groups[2].Success ? found.Groups[2].Value : null);
                if (section is not ("ui_text" or "error_msg" or "boot_text" or "tables") && !Enum.IsDefined(typeof(DEFNAMES), section))
                    throw line.error($"there is no section '{section}'{Guess.among(section, Enum.GetNames<DEFNAMES>())}");
            }
            else if (translation().Match(content) is { Success: true } other && last != null)
            {
                string language = other.Groups[1].Value;
                if (!languages.Contains(language)) into.error(line, $"'{language}' is none of the languages {string.Join(", ", languages)}");
                else if (!last.languages.TryAdd(language, other.Groups[2].Value)) into.error(line, $"'{last.key}' has two texts in {language}");
            }
            else
            {
                last = read(line, content, section);
                into.attempt(() => keep(section, type, last));
            }
        }
    }

    static TextEntry read(FileLine line, string content, string section)
    {
        if (section == "tables") return new(content, line, new() { ["en"] = content });
        int cut = content.IndexOf(" = ", StringComparison.Ordinal);
        if (cut < 0) throw line.error("should be a key, ' = ' and the English text, or a language after two blanks and its text");
        return new(content[..cut], line, new() { ["en"] = content[(cut + 3)..] });
    }

    void keep(string section, string? type, TextEntry entry)
    {
        if (!sections.TryGetValue(section, out var entries)) sections[section] = entries = [];
        foreach (string name in section == "tables" ? [entry.key] : entry.key.Split(", "))
        {
            string key = type == null ? name : Words.member(Words.type(type), name).ToString();
            if (!entries.TryAdd(key, entry)) throw entry.line.error($"'{name}' already stands in {entries[key].line}");
        }
        if (section == "tables") byEnglish[entry.english] = entry;
        else if (hasWords(entry.english)) byEnglish.TryAdd(entry.english, entry);
    }

    /// <summary>Only words mean the same wherever they stand: "{0}" is a school in one text and the points of a blow in another.</summary>
    static bool hasWords(string text) => hole().Replace(text, "").Any(char.IsLetter);

    /// <summary>The number under which a table's text stands in the string tables.</summary>
    public int number(string english, FileLine line)
    {
        if (!byEnglish.TryGetValue(english, out var entry))
            byEnglish[english] = entry = new(english, line, hasWords(english) ? new() { ["en"] = english } : languages.ToDictionary(static language => language, _ => english));
        return number(entry);
    }

    int number(TextEntry entry)
    {
        if (numbers.TryGetValue(entry, out int known)) return known;
        numbered.Add(entry);
        return numbers[entry] = numbered.Count;
    }

    /// <summary>Texts that tell the rules of the game take the values from where the game has them.</summary>
    static string tell(TextEntry entry, string language, TableSet tables, Pack into)
    {
        string text = entry.get(language);
        into.attempt(() => text = rule().Replace(text, found => tables.rule(found.Groups[1].Value, found.Groups[2].Value, entry.line).Replace(", ", comma(language))));
        return text;
    }

    /// <summary>Between the values of a list.</summary>
    static string comma(string language) => language switch { "chs" => "、", "ar" => "، ", _ => ", " };

    public void write(TableWriter writer, TableSet tables, Pack into)
    {
        foreach (string table in (string[])["ui_text", "error_msg"])
        {
            var entries = section(table);
            writer.write(table, [[.. entries.Keys], [.. entries.Values.Select(e => number(e).ToString())]]);
            foreach (string key in entries.Keys) writer.localize(table, key);
        }
        string[] names = [.. Enum.GetNames<DEFNAMES>().Select(kind => list(section(kind)))];
        into.add("dbc", "text", "defnames", JsonSerializer.Serialize(new { names }));
        foreach (string language in languages)
            into.untranslated[language] = [.. numbered.Where(e => !e.isUnseen && !e.languages.ContainsKey(language)).Select(e => $"{e.line}: {e.english}")];
        foreach (string language in languages)
            writer.write("lang_" + language, [["text"], .. numbered.Select(e => new[] { tell(e, language, tables, into) })]);

        writer.write("boot_text", [["alias", .. languages], .. section("boot_text").Values.Select(e => languages.Select(e.get).Prepend(e.key).ToArray())]);
        writer.addStructure("boot_text", "str", languages, languages);
    }

    /// <summary>A table has asked for it too.</summary>
    public bool isInTables(TextEntry entry) => numbers.ContainsKey(entry);

    public IEnumerable<TextEntry> all => sections.Values.SelectMany(entries => entries.Values).Distinct();

    public IReadOnlyDictionary<string, TextEntry> section(string name) => sections.GetValueOrDefault(name) ?? new Dictionary<string, TextEntry>();

    /// <summary>The names of an enumeration's values from 0 on, with bars between.</summary>
    string list(IReadOnlyDictionary<string, TextEntry> entries) => entries.Count == 0 ? "" : string.Join('|',
        Enumerable.Range(0, entries.Keys.Max(int.Parse) + 1).Select(i => entries.TryGetValue(i.ToString(), out var entry) ? number(entry).ToString() : ""));
}
