namespace client.data;

/// <summary>A table that cannot be read, or a row that points to one that does not exist. Says where and what.</summary>
public sealed class TableError : Exception
{
    /// <param name="line">Line of the file, the header being line 1.</param>
    public TableError(string file, int line, string? column, string problem)
        : base($"{file}({line}): {(column == null ? "" : column + ": ")}{problem}") { }

    public TableError(string problem) : base(problem) { }
}
