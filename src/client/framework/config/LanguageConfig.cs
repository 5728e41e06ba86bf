using commdef;

/// <summary>The languages of the game, in the order in which the settings offer them.</summary>
public sealed class LanguageConfig
{
    public List<LanguageEntity> languages = [];
    public List<LANGUAGE_TYPE> _types = [];

    public List<LANGUAGE_TYPE> getAllTypes()
    {
        if (_types.Count == 0) _types = languages.ConvertAll(static l => l.type);
        return _types;
    }

    /// <summary>The code of the language in the data tables and towards servers.</summary>
    public string getName(LANGUAGE_TYPE type) => find(type)?.name ?? "en";
    public string getAIHelpName(LANGUAGE_TYPE type) => find(type)?.aiHelpName ?? "en";

    LanguageEntity? find(LANGUAGE_TYPE type) => languages.Find(l => l.type == type);
}

public sealed class LanguageEntity
{
    public LANGUAGE_TYPE type;
    /// <summary>The languages of a system for which a first start chooses this one: "zh" also stands for "zh-CN".</summary>
    public List<string> systemLanguages = [];
    public string name = "", aiHelpName = "";

    public bool covers(string systemLanguage) =>
        systemLanguages.Exists(l => systemLanguage.Equals(l, StringComparison.OrdinalIgnoreCase)
            || systemLanguage.StartsWith(l + "-", StringComparison.OrdinalIgnoreCase));
}
