using client.data;

namespace content;

/// <summary>Writes tables as src/client/data/FORMAT.md tells, and notes on the way which columns are arrays, records and texts.</summary>
sealed class TableWriter(Pack into)
{
    readonly List<string[]> structures = [["file", "field", "keys", "values"]], localized = [["file", "field"]];

    public void write(Table table, List<SourceRow> rows)
    {
        // The client reads an empty table as one without rows.
        if (rows.Count == 0)
        {
            write(table.file, []);
            return;
        }
        var used = rows.SelectMany(r => r.values.Keys).ToHashSet();
        var columns = new List<string>();
        foreach (var column in TableSet.columns[table.file])
        {
            string[] names = [.. column.isPlain ? [column.name] : column.isArray ? elements(column, used)
                : column.parts.Select(p => $"{column.name}.{p.name}").Where(used.Contains)];
            if (names.Length == 0 || column.isPlain && !used.Contains(column.name)) continue;
            if (!column.isPlain) describe(table.file, column, names);
            foreach (string name in names.Where(n => isText(column, n))) localize(table.file, name);
            columns.AddRange(names);
        }
        write(table.file, [[.. columns], .. rows.Select(row => columns.Select(c => row.values.GetValueOrDefault(c, "")).ToArray())]);
    }

    static IEnumerable<string> elements(Column column, HashSet<string> used)
    {
        string start = column.name + ".";
        int count = used.Where(n => n.StartsWith(start)).Select(n => int.Parse(n[start.Length..].Split('.')[0])).DefaultIfEmpty().Max();
        return Enumerable.Range(1, count).SelectMany(i => column.parts.Count == 0 ? [$"{start}{i}"] : column.parts.Select(p => $"{start}{i}.{p.name}"));
    }

    static bool isText(Column column, string name) =>
        column.parts.Count == 0 ? column.isLocalized : column.parts.First(p => name.EndsWith("." + p.name)).isLocalized;

    void describe(string file, Column column, string[] names) =>
        addStructure(file, column.name, column.parts.Count == 0 ? [] : column.isArray ? column.parts.Select(p => p.name) : names.Select(n => n[(column.name.Length + 1)..]), names);

    public void addStructure(string file, string field, IEnumerable<string> keys, IEnumerable<string> values) =>
        structures.Add([file, field, string.Join(',', keys), string.Join(',', values)]);

    public void localize(string file, string column) => localized.Add([file, column]);

    public void write(string file, IEnumerable<string[]> rows) =>
        into.add(DBCPraser.getBundle(file), "text", file, string.Join(DBCPraser.rowSplit, rows.Select(r => string.Join(DBCPraser.colSplit, r))));

    /// <summary>The tables that describe the others; call it last.</summary>
    public void writeDescriptions()
    {
        write("boot_struct", structures);
        write("dbc_lang", localized);
    }
}
