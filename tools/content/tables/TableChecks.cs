using client.data;

namespace content;

/// <summary>Finds rows that hide each other and cells that lead to rows which do not exist.</summary>
static class TableChecks
{
    public static void run(TableSet tables, Pack into)
    {
        var keys = tables.rows.ToDictionary(t => t.Key, t => t.Value.Select(row => keyOf(TableSet.known[t.Key], row)).ToHashSet());
        foreach (var (file, rows) in tables.rows)
        {
            var table = TableSet.known[file];
            checkKeys(table, rows, into);
            foreach (var row in rows)
                foreach (var column in TableSet.columns[file])
                    checkColumn(column, row, keys, into);
        }
    }

    static string keyOf(Table table, SourceRow row) => table.keys.Count == 0 ? "" : row.values.GetValueOrDefault(table.keys[0].column, "0");

    static void checkKeys(Table table, List<SourceRow> rows, Pack into)
    {
        if (table.shape == TableShape.single && rows.Count > 1) into.error(rows[1].line, $"{table.file} has one row only; the first stands in {rows[0].line}");
        if (table.shape is not (TableShape.byKey or TableShape.byTwoKeys)) return;
        var seen = new Dictionary<string, SourceRow>();
        foreach (var row in rows)
        {
            string key = string.Join(", ", table.keys.Select(k => $"{k.column} {row.values.GetValueOrDefault(k.column, "0")}"));
            if (!seen.TryAdd(key, row)) into.error(row.line, $"{table.file} already has a row with {key} in {seen[key].line}");
        }
    }

    static void checkColumn(Column column, SourceRow row, Dictionary<string, HashSet<string>> keys, Pack into)
    {
        if (column.parts.Count == 0)
        {
            foreach (string name in column.isArray ? elements(column, row) : [column.name]) checkValue(column, row, name, other => other, keys, into);
            checkCount(column, TableSet.columns[row.file], row, other => other, into);
            return;
        }
        foreach (string record in column.isArray ? elements(column, row) : [column.name])
            foreach (var part in column.parts)
            {
                checkValue(part, row, $"{record}.{part.name}", other => $"{record}.{other}", keys, into);
                checkCount(part, column.parts, row, other => $"{record}.{other}", into);
            }
    }

    /// <summary>A reward of nothing is none. Only what is opened once and for all has no count.</summary>
    static void checkCount(Column column, IReadOnlyList<Column> siblings, SourceRow row, Func<string, string> sibling, Pack into)
    {
        if (column.kind is not { } kind || row.number(sibling(kind)) is not (not 0 and var number)) return;
        if (Enum.GetName(siblings.First(other => other.name == kind).type, number) is { } what && (what.EndsWith("_UPGRADE", StringComparison.Ordinal) || what.EndsWith("_UNLOCK", StringComparison.Ordinal))) return;
        string count = sibling(column.name.StartsWith("param", StringComparison.Ordinal) ? "count" : column.name.Replace("Param", "Count"));
        if (row.number(count) <= 0) into.error(row.line, $"{count}: nobody gets anything");
    }

    static IEnumerable<string> elements(Column column, SourceRow row) =>
        row.values.Keys.Where(k => k.StartsWith(column.name + ".")).Select(k => string.Join('.', k.Split('.').Take(2))).Distinct();

    static void checkValue(Column column, SourceRow row, string name, Func<string, string> sibling, Dictionary<string, HashSet<string>> keys, Pack into)
    {
        if (column.refers.Count == 0) return;
        int value = row.number(name);
        var files = column.getTables(value, other => row.number(sibling(other)));
        if (files.Count > 0 && !files.Any(file => keys[file].Contains(value.ToString())))
            into.error(row.line, $"{name}: {string.Join(" or ", files)} has no row {value}");
    }
}
