using client.data;

namespace content;

/// <summary>Packs the tables and, since their cells hold numbers of texts, the texts of all languages.</summary>
sealed class Tables : IContentKind
{
    public void pack(Pack into)
    {
        var texts = new Texts();
        foreach (var (file, text) in into.files("texts", "*.txt")) into.attempt(() => texts.add(file, text, into));
        var tables = new TableSet(texts);
        foreach (var (file, text) in into.files("tables", "*.txt"))
            into.attempt(() =>
            {
                foreach (var row in TableFile.read(file, text)) into.attempt(() => tables.add(row));
            });

        foreach (var row in tables.rows.Values.SelectMany(rows => rows)) readRow(tables, row, into);
        if (into.errors.Any()) return;
        TableChecks.run(tables, into);
        NameChecks.run(tables, into);
        SkillChecks.run(tables, into);
        ConditionChecks.run(tables, into);
        TextChecks.run(texts, into);

        var writer = new TableWriter(into);
        foreach (var (file, rows) in tables.rows)
            if (file != DBCFiles.UI_TEXT) writer.write(TableSet.known[file], rows);
        texts.write(writer, tables, into);
        writer.writeDescriptions();
    }

    static void readRow(TableSet tables, SourceRow row, Pack into)
    {
        foreach (var column in TableSet.columns[row.file])
        {
            try
            {
                tables.reader.read(row, column);
            }
            catch (FormatException e) when (e is not ContentException)
            {
                into.error(row.line, $"{column.name}: {e.Message}");
            }
        }
    }
}
