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

    /// <summary>The interface texts: "key = English", and in the lines below the other languages by their short names.</summary>
    static Dictionary<string, string> texts(string folder, string language)
    {
        var found = new Dictionary<string, string>();
        foreach (string path in Directory.GetFiles(folder, "*.txt"))
        {
            var (wanted, key) = (true, "");
            foreach (string line in File.ReadLines(path))
                if (line.StartsWith('[')) wanted = line == "[ui_text]";
                else if (!wanted || line.StartsWith('#')) continue;
                else if (line.Split(" = ", 2) is [var name, var text]) found[key = name] = text;
                else if (line.StartsWith($"  {language} ", StringComparison.Ordinal)) found[key] = line[(language.Length + 3)..].TrimStart();
        }
        return found;
    }
}
