namespace content;

/// <summary>One row of a table as a designer wrote it: its cells by column, and its values once they are known.</summary>
sealed class SourceRow(string file, FileLine line, Dictionary<string, string> cells)
{
    /// <summary>The table that it belongs to.</summary>
    public string file { get; } = file;
    public FileLine line { get; } = line;
    public Dictionary<string, string> cells { get; } = cells;
    /// <summary>What the packed table holds, by column of the packed table.</summary>
    public Dictionary<string, string> values { get; } = [];

    public int number(string column) => int.TryParse(values.GetValueOrDefault(column), out int value) ? value : 0;
}
