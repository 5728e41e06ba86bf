using System.Globalization;
using System.Text.RegularExpressions;
using client.data;

namespace content;

/// <summary>Turns what designers write into what the client reads: numbers for names and formulas, numbers of texts for texts.</summary>
sealed partial class CellReader(TableSet tables, Texts texts)
{
    [GeneratedRegex(@"\{(\w+)\}|<(\w+)>")]
    private static partial Regex placeholder();

    /// <summary>Fills the row's values for one column, which may be an array, a record or both.</summary>
    public void read(SourceRow row, Column column)
    {
        string? cell = row.cells.GetValueOrDefault(column.name);
        if (column.isPlain)
        {
            if (cell != null) row.values[column.name] = value(row, column, cell);
        }
        else if (!column.isArray)
        {
            if (cell is null || split(cell, ' ').Length > 0) readRecord(row, column, column.name, cell ?? "");
        }
        else
        {
            // Texts have commas of their own.
            string[] elements = split(cell ?? "", column.isLocalized ? '|' : ',');
            for (int i = 0; i < elements.Length; i++)
            {
                string name = $"{column.name}.{i + 1}";
                if (column.parts.Count > 0) readRecord(row, column, name, elements[i]);
                else row.values[name] = value(row, column, elements[i]);
            }
        }
    }

    /// <summary>What the cell leaves out may stand in columns like creeps.level, which hold for all elements.</summary>
    void readRecord(SourceRow row, Column column, string name, string cell)
    {
        string[] pieces = split(cell, ' ');
        if (pieces.Length > column.parts.Count) throw new FormatException($"'{cell}' has more values than {string.Join(", ", column.parts.Select(p => p.name))}");
        for (int i = 0; i < column.parts.Count; i++)
        {
            var part = column.parts[i];
            if (pieces.ElementAtOrDefault(i) is { } piece) row.values[$"{name}.{part.name}"] = value(row, part, piece);
            else if (row.cells.TryGetValue($"{column.name}.{part.name}", out string? common)) row.values[$"{name}.{part.name}"] = value(row, part, common);
        }
    }

    string value(SourceRow row, Column column, string cell)
    {
        if (cell is "" or "-") return "";
        if (column.type == typeof(string))
            return column.isLocalized ? texts.number(cell is ['<', .. var other, '>'] ? row.cells[other] : cell, row.line).ToString(CultureInfo.InvariantCulture)
                : placeholder().Replace(cell, found => found.Groups[1].Success ? tables.format(row, found.Groups[1].Value) : row.cells[found.Groups[2].Value]);
        if (column.type == typeof(bool))
            return cell switch { "yes" => "1", "no" => "0", _ => throw new FormatException($"'{cell}' must be yes or no") };
        if (column.type == typeof(float)) return number(row, cell).ToString("0.####", CultureInfo.InvariantCulture);
        return whole(row, column, cell).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>The number of a whole-number or enumeration cell.</summary>
    public int whole(SourceRow row, Column column, string cell)
    {
        if (cell is "" or "-") return 0;
        if (Formula.isFormula(cell) || char.IsDigit(cell[0]) || cell[0] == '-') return (int)Math.Round(number(row, cell), MidpointRounding.AwayFromZero);
        // Some keys are whole numbers in the row, but members of an enumeration in the registry.
        var type = column.type.IsEnum ? column.type : TableSet.known[row.file].keys.FirstOrDefault(k => k.column == column.name).type;
        if (type is { IsEnum: true }) return Words.member(type, cell);
        if (Words.anyMember(cell) is { } member) return member;
        string[] files = [.. column.refers.Select(r => r.file).Distinct()];
        if (files.Length == 0) throw new FormatException($"'{cell}' is not a whole number");
        return files.Select(file => tables.find(file, cell)).FirstOrDefault(id => id != null)
            ?? throw new FormatException($"'{cell}' is in no row of {string.Join(" or ", files)}{Guess.among(cell, files.SelectMany(tables.names))}");
    }

    double number(SourceRow row, string cell) =>
        Formula.isFormula(cell) ? new Formula(cell, name => tables.number(row, name)).value()
        : double.TryParse(cell, NumberStyles.Float, CultureInfo.InvariantCulture, out double plain) ? plain
        : throw new FormatException($"'{cell}' is not a number; formulas stand in brackets");

    /// <summary>Cuts at a sign, but not inside brackets. An underscore stands for a blank in names that lie between blanks.</summary>
    static string[] split(string cell, char at)
    {
        var pieces = new List<string>();
        int depth = 0, start = 0;
        for (int i = 0; i <= cell.Length; i++)
        {
            if (i < cell.Length && cell[i] != at || depth > 0 && i < cell.Length)
            {
                depth += cell[i] == '(' ? 1 : cell[i] == ')' ? -1 : 0;
                continue;
            }
            if (cell[start..i].Trim() is { Length: > 0 } piece) pieces.Add(piece);
            start = i + 1;
        }
        return pieces is ["-"] ? [] : [.. pieces];
    }
}
