using System.Globalization;
using System.Text.RegularExpressions;
using client.data;

namespace content;

/// <summary>All rows of all tables, and the ways in which cells lead to other cells.</summary>
sealed partial class TableSet
{
    [GeneratedRegex(@"^(\d+|\(.+\))\.\.(\d+|\(.+\))(?: by (\d+))?$")]
    private static partial Regex range();

    readonly Dictionary<string, Dictionary<string, int>> named = [];

    /// <summary>Each file once, though the client keeps some in two ways.</summary>
    public static IReadOnlyDictionary<string, Table> known { get; } = Table.all.DistinctBy(t => t.file).ToDictionary(t => t.file);

    /// <summary>The columns of each table: the fields of its rows, and before them keys that are no field.</summary>
    public static IReadOnlyDictionary<string, Column[]> columns { get; } = known.Values.ToDictionary(t => t.file, t => (Column[])
        [.. t.keys.Where(k => t.columns.All(c => c.name != k.column)).Select(k => new Column(k.column, k.type, false, false, [], [])), .. t.columns]);

    public Dictionary<string, List<SourceRow>> rows { get; } = known.Keys.ToDictionary(file => file, _ => new List<SourceRow>());
    public CellReader reader { get; }

    public TableSet(Texts texts) => reader = new(this, texts);

    public void add(SourceRow row)
    {
        if (!columns.TryGetValue(row.file, out var all)) throw row.line.error($"no DBC file in src/client/data has a table '{row.file}'{Guess.among(row.file, known.Keys)}");
        string[] names = [.. all.SelectMany(c => c.parts.Select(p => $"{c.name}.{p.name}").Prepend(c.name))];
        if (row.cells.Keys.Except(names).FirstOrDefault() is { } wrong)
            throw row.line.error($"{row.file} has no column '{wrong}'{Guess.among(wrong, names)}");
        rows[row.file].AddRange(expand(row));
    }

    /// <summary>A row with 1..50 in a cell stands for fifty rows, with 10..50 by 10 for five.</summary>
    IEnumerable<SourceRow> expand(SourceRow row)
    {
        var (column, found) = row.cells.Select(cell => (cell.Key, range().Match(cell.Value))).FirstOrDefault(cell => cell.Item2.Success);
        if (column == null) return [row];
        int first = end(1), step = found.Groups[3].Success ? end(3) : 1;
        return Enumerable.Range(0, Math.Max(0, (end(2) - first) / step + 1)).SelectMany(i =>
            expand(new(row.file, row.line, new(row.cells) { [column] = (first + i * step).ToString(CultureInfo.InvariantCulture) })));

        int end(int group) => (int)new Formula(found.Groups[group].Value, name => number(row, name)).value();
    }

    /// <summary>A cell of the row as a number, for formulas.</summary>
    public double number(SourceRow row, string name)
    {
        if (!row.cells.TryGetValue(name, out string? cell)) throw new FormatException($"the row has no value for '{name}'{Guess.among(name, row.cells.Keys)}");
        if (Formula.isFormula(cell))
            return new Formula(cell, other => other != name ? number(row, other) : throw new FormatException($"'{name}' is worked out from itself")).value();
        return double.TryParse(cell, NumberStyles.Float, CultureInfo.InvariantCulture, out double plain) ? plain
            : columns[row.file].FirstOrDefault(c => c.name == name) is { } column ? reader.whole(row, column, cell)
            : throw new FormatException($"'{name}' is not a number");
    }

    /// <summary>What stands in the only row of a table of rules, as texts name it: "gwar_constants.keepMaxHp".</summary>
    public string rule(string table, string column, FileLine line) =>
        rows.GetValueOrDefault(table) is [var only] && only.cells.TryGetValue(column, out string? cell) ? int.TryParse(cell, out int number) ? strutil.grouped(number) : cell
            : throw line.error($"there is no rule {table}.{column}");

    /// <summary>A cell of the row as it appears in a name like skill_{id}: its text, or its number whatever word stands for it.</summary>
    public string format(SourceRow row, string name) =>
        columns[row.file].Any(c => c.name == name && c.type == typeof(string)) ? row.cells[name] : number(row, name).ToString("0", CultureInfo.InvariantCulture);

    /// <summary>The key of the row with that name; blanks may be written as underscores.</summary>
    public int? find(string file, string name) => index(file).TryGetValue(name.Replace('_', ' '), out int id) ? id : null;

    public IEnumerable<string> names(string file) => index(file).Keys;

    Dictionary<string, int> index(string file)
    {
        if (named.TryGetValue(file, out var found)) return found;
        named[file] = found = new(StringComparer.OrdinalIgnoreCase);
        var table = known[file];
        if (table.keys.Count == 0) return found;
        var key = columns[file].First(c => c.name == table.keys[0].column);
        foreach (var row in rows[file])
        {
            string id = row.cells.GetValueOrDefault(key.name, "");
            // Rows without a name of their own go by the name of what their key stands for.
            string name = row.cells.GetValueOrDefault("personalName") ?? row.cells.GetValueOrDefault("name") ?? id;
            found.TryAdd(name, reader.whole(row, key, id));
        }
        return found;
    }
}
