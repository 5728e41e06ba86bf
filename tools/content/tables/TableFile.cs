using System.Text.RegularExpressions;

namespace content;

/// <summary>
/// Takes a file of content/tables apart. Its README tells how designers write: [table], "column = value" for all rows below,
/// a line of column names, rows.
/// </summary>
static partial class TableFile
{
    [GeneratedRegex(@"^\[(\w+)\]$")]
    private static partial Regex heading();

    [GeneratedRegex(@"^([\w.]+) = (.*)$")]
    private static partial Regex setting();

    [GeneratedRegex(@"\t+| {2,}")]
    private static partial Regex gap();

    [GeneratedRegex(@"^\s*#.*$| {2,}#.*$")]
    private static partial Regex note();

    public static IEnumerable<SourceRow> read(string file, string text)
    {
        (string table, FileLine start) = ("", new(file, 1));
        Dictionary<string, string> common = [];
        string[]? columns = null;
        int number = 0;
        foreach (string raw in text.Split('\n'))
        {
            var line = new FileLine(file, ++number);
            string content = note().Replace(raw.TrimEnd('\r'), "").Trim();
            if (content == "") continue;
            if (heading().Match(content) is { Success: true } found)
            {
                if (columns == null && common.Count > 0) yield return new(table, start, common);
                (table, start, common, columns) = (found.Groups[1].Value, line, [], null);
            }
            else if (table == "")
            {
                throw line.error("before the first row a line must name the table, like [monster_template]");
            }
            else if (setting().Match(content) is { Success: true } set)
            {
                common[set.Groups[1].Value] = set.Groups[2].Value;
            }
            else if (columns == null)
            {
                columns = gap().Split(content);
            }
            else
            {
                string[] cells = gap().Split(content);
                if (cells.Length > columns.Length)
                    throw line.error($"has {cells.Length} cells for {columns.Length} columns; two blanks begin a new cell");
                var row = new Dictionary<string, string>(common);
                for (int i = 0; i < cells.Length; i++) row[columns[i]] = cells[i];
                yield return new(table, line, row);
            }
        }
        if (columns == null && common.Count > 0) yield return new(table, start, common);
    }
}
