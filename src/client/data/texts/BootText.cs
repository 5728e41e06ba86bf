namespace dbc;

/// <summary>A text of the start-up screens, in all languages: no string table is loaded yet.</summary>
public class BootText
{
    public string alias;
    public LangString str = new();
}

/// <summary>One text in every language. The fields are the languages' short names.</summary>
public class LangString
{
    public string chs, cht, en, jp, kr, fr, de, es, ru, ar, vi, ind, th, pt, it, tr;

    /// <summary>The text in a language, English where that is missing.</summary>
    public string get(string fieldName) => getField(fieldName) is { Length: > 0 } text ? text : en;

    public string? getField(string fieldName) => typeof(LangString).GetField(fieldName)?.GetValue(this) as string;
}
