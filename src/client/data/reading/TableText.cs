namespace client.data;

/// <summary>The text of one table, cut into cells row by row. Positions in the text are kept, not pieces of it.</summary>
sealed class TableText
{
    public readonly string file;
    /// <summary>The header: the column names.</summary>
    public readonly string[] fields;
    public int line { get; private set; } = 1;

    readonly string text;
    readonly bool[]? localized;
    readonly List<Range> cells = [];
    int next;

    public TableText(string file, string text)
    {
        (this.file, this.text) = (file, text);
        fields = text[nextLine()].Split(DBCPraser.colSplit);
        if (DBCPraser.langFields?.GetValueOrDefault(file) is { } names)
            localized = [.. fields.Select(names.Contains)];
    }

    public bool isEmpty => text.Length == 0;

    /// <summary>Goes to the next row; false after the last one.</summary>
    public bool read()
    {
        if (next > text.Length)
            return false;
        var row = nextLine();
        line++;
        cells.Clear();
        // A table of one column holds whole lines: they may contain tabs.
        if (fields.Length == 1)
            cells.Add(row);
        else
            foreach (var cell in text.AsSpan(row).Split(DBCPraser.colSplit))
                cells.Add(new(row.Start.Value + cell.Start.Value, row.Start.Value + cell.End.Value));
        return true;
    }

    public ReadOnlySpan<char> this[int column] =>
        column < cells.Count ? text.AsSpan(cells[column])
        : next > text.Length && cells.Count == 1 ? throw error(column, "the last row is empty: a file must not end with a line break")
        : throw error(column, $"the row has only {cells.Count} cells");

    /// <summary>The cell as a value of a field's type.</summary>
    public object? value(Type type, int column) =>
        type == typeof(string) ? getText(column)
        : localized?[column] == true ? throw error(column, "is listed in dbc_lang but its field holds no text")
        : convert(type, column);

    /// <summary>The cell as text; in a localized column the text that its number stands for, null for none.</summary>
    public string? getText(int column)
    {
        if (localized?[column] != true)
            return new(this[column]);
        var number = (int)convert(typeof(int), column);
        return number < 1 ? null
            : number <= DBC.langArr.Length ? DBC.langArr[number - 1]
            : throw error(column, $"there is no text {number}, the string table ends at {DBC.langArr.Length}");
    }

    public int indexOf(string column) =>
        DBCPraser.indexOf(fields, column) is >= 0 and var index ? index : throw new TableError(file, 1, column, "is missing");

    public TableError error(int column, string problem) => new(file, line, fields[column], problem);

    object convert(Type type, int column)
    {
        var cell = this[column];
        try
        {
            return DBCPraser.convert(type, cell);
        }
        catch (FormatException problem)
        {
            throw error(column, problem.Message);
        }
    }

    Range nextLine()
    {
        var start = next;
        var length = text.AsSpan(start).IndexOf(DBCPraser.rowSplit);
        var end = length < 0 ? text.Length : start + length;
        next = end + DBCPraser.rowSplit.Length;
        return start..end;
    }
}
