namespace content;

/// <summary>A text in all languages that it has; English comes first and stands in for missing ones.</summary>
sealed record TextEntry(string key, FileLine line, Dictionary<string, string> languages)
{
    /// <summary>Nothing shows it, so it needs no translation.</summary>
    public bool isUnseen { get; set; }

    public string english => languages["en"];
    public string get(string language) => languages.GetValueOrDefault(language) ?? english;
}
