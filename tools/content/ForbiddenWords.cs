namespace content;

/// <summary>Words that players must not write: words/sensitive_word.txt becomes the table of that name.</summary>
sealed class ForbiddenWords : IContentKind
{
    public void pack(Pack into)
    {
        foreach (var (file, text) in into.files("words", "*.txt"))
        {
            string[] words = [.. text.Split('\n').Select(line => line.Trim()).Where(line => line != "" && line[0] != '#')];
            into.add(DBCPraser.DBC_PATH, "text", Path.GetFileNameWithoutExtension(file), string.Join(DBCPraser.rowSplit, words.Prepend("word")));
        }
    }
}
