using client.data;

namespace content;

/// <summary>Names of pictures and sounds in the tables must lead to something.</summary>
static class NameChecks
{
    /// <summary>Columns that hold pictures are named after it: icon, starIcon, backgroundImage, banner ...</summary>
    static readonly string[] pictures = ["icon", "image", "banner", "ribbon"];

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
        foreach (var row in tables.rows[DBCFiles.RUNE_TEMPLATE])
            if (Art.fault($"icon_rune_{row.values["display"]}_white") is { } fault) all.error(row.line, $"display: {fault}");
    }
}
