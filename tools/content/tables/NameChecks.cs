using System.Text.RegularExpressions;
using client.data;

namespace content;

/// <summary>Names of pictures and sounds in the tables must lead to something.</summary>
static partial class NameChecks
{
    /// <summary>Names that code puts together are left out.</summary>
    [GeneratedRegex(@"event:/[\w/]+(\{school\}|(?![\w/{]))")]
    private static partial Regex sound();

    /// <summary>Columns that hold pictures are named after it: icon, starIcon, backgroundImage, banner ...</summary>
    static readonly string[] pictures = ["icon", "image", "banner", "ribbon"];

    static readonly string[] schools = ["water", "fire", "wood", "light", "dark"];

    /// <summary>What battles show: creatures, skills and the signs of buffs.</summary>
    static IEnumerable<(FileLine, string)> templates(TableSet tables)
    {
        foreach (var row in tables.rows[DBCFiles.MONSTER_FAMILY])
            foreach (string school in schools) yield return (row.line, $"character/{row.values["prefab"]}/{row.values["prefab"]}_{school}");
        foreach (var row in tables.rows[DBCFiles.SKILL_TEMPLATE])
            if (row.values.GetValueOrDefault("effect") is { Length: > 0 } effect)
                foreach (string school in schools) yield return (row.line, $"skill/common/{effect}_{school}");
        foreach (var row in tables.rows[DBCFiles.BUFF_TEMPLATE])
            foreach (string column in (string[])["appearEffect", "durativeEffect", "fadeEffect"])
                if (row.values.GetValueOrDefault(column) is { Length: > 0 } effect) yield return (row.line, "effect/common/" + effect);
    }

    public static void run(TableSet tables, Pack all)
    {
        Paintings.load(all);
        var sounds = all.files("sounds", "*.bank").SelectMany(f => f.text.Split([' ', '\n', '\r'])).Where(word => word.StartsWith("event:/")).ToHashSet();
        foreach (var row in tables.rows.Values.SelectMany(rows => rows))
            foreach (var column in TableSet.columns[row.file].Where(c => c.type == typeof(string) && !c.isLocalized && c.isPlain))
            {
                if (row.values.GetValueOrDefault(column.name) is not { Length: > 0 } name) continue;
                if (pictures.Any(p => column.name.EndsWith(p, StringComparison.OrdinalIgnoreCase)) && Art.fault(name) is { } fault)
                    all.error(row.line, $"{column.name}: {fault}");
                if (name.StartsWith("event:/") && !sounds.Contains(name))
                    all.error(row.line, $"{column.name}: there is no sound '{name}'{Guess.among(name, sounds)}");
            }
        foreach (var (file, text) in all.files("templates", "*.xml").Concat(all.code))
            foreach (Match heard in sound().Matches(text))
                if (schools.Select(school => heard.Value.Replace("{school}", school)).FirstOrDefault(name => !sounds.Contains(name)) is { } wrong)
                    all.error(new(file, text.AsSpan(0, heard.Index).Count('\n') + 1), $"there is no sound '{wrong}'{Guess.among(wrong, sounds)}");
        all.wanted.AddRange(templates(tables));
        foreach (var row in tables.rows[DBCFiles.RUNE_TEMPLATE])
            if (Art.fault($"icon_rune_{row.values["display"]}_white") is { } fault) all.error(row.line, $"display: {fault}");
    }
}
