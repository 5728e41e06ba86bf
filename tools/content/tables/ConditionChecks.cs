using System.Text.RegularExpressions;
using commdef;

namespace content;

/// <summary>Nobody can fulfil a condition that no code counts or judges.</summary>
static partial class ConditionChecks
{
    /// <summary>All others are the server's business.</summary>
    static readonly Type[] judgedByClients = [typeof(AIARENA_CONDITION), typeof(DIALOG_TRIGGER_TYPE), typeof(TRAIN_CONDITION), typeof(SPELL_HIGHLIGHT_CONDITION)];

    /// <summary>A case says what to do when somebody counts; it counts nothing itself.</summary>
    [GeneratedRegex(@"^ *case .*", RegexOptions.Multiline)]
    private static partial Regex cases();

    [GeneratedRegex(@"\w+")]
    private static partial Regex word();

    public static void run(TableSet tables, Pack all)
    {
        if (all.code.Count == 0) return;
        HashSet<string> server = words(all, "server"), client = words(all, "client");
        foreach (var (file, rows) in tables.rows)
            foreach (var column in TableSet.columns[file].Where(static column => column.name.StartsWith("condition", StringComparison.Ordinal)))
                foreach (var part in column.parts.Count > 0 ? column.parts : [column])
                    foreach (var row in rows.Where(_ => part.type.IsEnum))
                    {
                        string name = part == column ? column.name : $"{column.name}.{part.name}";
                        if (Enum.GetName(part.type, row.number(name)) is { } asked && row.number(name) != 0
                            && !(judgedByClients.Contains(part.type) || asked.StartsWith("CT_CLIENT", StringComparison.Ordinal) ? client : server).Contains(asked))
                            all.error(row.line, $"{name}: no code counts {asked}");
                    }
    }

    static HashSet<string> words(Pack all, string side) => [.. all.code.Where(source => source.file.StartsWith($"../src/{side}/", StringComparison.Ordinal)).AsParallel()
        .SelectMany(static source => word().Matches(cases().Replace(source.text, "")).Select(static found => found.Value).Distinct())];
}
