using System.Text;
using client.data;

namespace tests;

/// <summary>
/// All data tables of the game with invented rows: the first key counts from 1, every other cell is 1. So each
/// reference finds its row, each text exists, and the whole load runs as it does with the real content.
/// </summary>
static class SampleTables
{
    public const int slots = 3;

    public static Dictionary<string, byte[]> make(int rows)
    {
        var files = new Dictionary<string, StringBuilder>
        {
            ["boot_struct"] = new("file\tfield\tkeys\tvalues"),
            ["dbc_lang"] = new("file\tfield\r\nerror_msg\tERROR"),
            ["boot_text"] = new("alias\r\nok"),
            ["lang_en"] = new("text\r\none\r\ntwo"),
            ["error_msg"] = new("ERROR\r\n1"),
            ["defnames"] = new("{\"names\":[\"none|first\"]}")
        };
        foreach (var table in Table.all.DistinctBy(table => table.file))
        {
            var names = new List<string>();
            foreach (var column in table.columns)
            {
                var own = namesOf(column);
                names.AddRange(own);
                if (!column.isPlain)
                {
                    var keys = string.Join(',', column.parts.Select(part => part.name));
                    files["boot_struct"].Append($"\r\n{table.file}\t{column.name}\t{keys}\t{string.Join(',', own)}");
                }
                foreach (var localized in own.Where(name => isLocalized(column, name)))
                    files["dbc_lang"].Append($"\r\n{table.file}\t{localized}");
            }
            // A key need not be a field of the row.
            names = [.. table.keys.Select(key => key.column).Union(names)];
            var text = files[table.file] = new(string.Join('\t', names));
            var rest = string.Concat(Enumerable.Repeat("\t1", names.Count - 1));
            for (var row = 1; row <= (table.shape == TableShape.single ? 1 : rows); row++)
                text.Append("\r\n").Append(table.keys.Count == 0 ? 1 : row).Append(rest);
        }
        return files.ToDictionary(file => file.Key, file => Encoding.UTF8.GetBytes(file.Value.ToString()));
    }

    static List<string> namesOf(Column column)
    {
        if (column.isPlain)
            return [column.name];
        var places = column.isArray ? Enumerable.Range(1, slots).Select(i => $"{column.name}.{i}") : [column.name];
        return [.. column.parts.Count == 0 ? places : places.SelectMany(place => column.parts.Select(part => $"{place}.{part.name}"))];
    }

    static bool isLocalized(Column column, string name) =>
        column.isLocalized || column.parts.Any(part => part.isLocalized && name.EndsWith("." + part.name, StringComparison.Ordinal));
}
