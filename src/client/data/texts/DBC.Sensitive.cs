using System.Text.RegularExpressions;

public static partial class DBC
{
    public static void initSensitive()
    {
        strutil.sensitives.Clear();
        addSensitiveWords(DBCPraser.parseArray<string>("sensitive_word"));
    }

    /// <summary>What names are made of, and what they must not contain.</summary>
    public static void initNames()
    {
        strutil.setAsciiRegex(constants.nameValidAscii);
        strutil.setKeywordRegex(constants.nameInvalidKeywords);
    }

    public static void addSensitiveCN() => addSensitiveWords(DBCPraser.parseArray<string>("sensitive_word_cn"));

    /// <summary>Adds words that players must not write, some hundred to a pattern: one search then looks for all of them.</summary>
    public static void addSensitiveWords(string[] sensitiveWords)
    {
        // Texts are searched in lower case. An empty line would match every text.
        var words = sensitiveWords.Where(word => !string.IsNullOrWhiteSpace(word)).Select(word => Regex.Escape(word.ToLowerInvariant()));
        foreach (var group in words.Chunk(501))
            strutil.sensitives.Add(new($"({string.Join('|', group)})"));
    }
}
