namespace engine;

/// <summary>Loads theme, art, texts and templates straight from the folder content/, so that a change is seen without packing anything.</summary>
public static class ContentFolder
{
    public static void load(string folder, string language = "en")
    {
        Art.load(folder);
        Theme.load("theme.xml", File.ReadAllText(Path.Combine(folder, "theme.xml")));
        string templates = Path.Combine(folder, "templates");
        Templates.load(Directory.GetFiles(templates, "*.xml", SearchOption.AllDirectories)
            .ToDictionary(path => Path.GetRelativePath(templates, path)[..^4].Replace('\\', '/'), File.ReadAllText));
        Templates.texts = texts(Path.Combine(folder, "texts"), language);
    }

    /// <summary>One file for each feature and language, with lines such as "mail = Mail". What a language lacks is shown in English.</summary>
    static Dictionary<string, string> texts(string folder, string language)
    {
        var found = new Dictionary<string, string>();
        foreach (string spoken in new[] { "en", language })
            if (Directory.Exists(Path.Combine(folder, spoken)))
                foreach (string path in Directory.GetFiles(Path.Combine(folder, spoken), "*.txt"))
                    foreach (string line in File.ReadLines(path))
                        if (line.Split('=', 2) is [var key, var text] && !line.StartsWith('#')) found[key.Trim()] = text.Trim().Replace("\\n", "\n");
        return found;
    }
}
