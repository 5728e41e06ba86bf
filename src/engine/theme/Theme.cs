namespace engine;

/// <summary>What templates name instead of writing numbers: spaces, text styles and looks of frames.</summary>
public static class Theme
{
    static ThemeFile file = ThemeFile.empty;

    /// <summary>Takes the content file "theme.xml", whose colours <see cref="Art"/> has read already. Mistakes in it are logged; what they belong to keeps a plain look.</summary>
    public static void load(string name, string text)
    {
        var loaded = new ThemeFile(name, text);
        foreach (string mistake in loaded.mistakes) Log.error(mistake);
        file = loaded;
    }

    /// <summary>What is wrong in the file, each with its line.</summary>
    public static IReadOnlyList<string> mistakes => file.mistakes;

    public static Look look(string name) => find(file.looks, "look", name) ?? ThemeFile.plain;
    public static TextStyle text(string name) => find(file.texts, "text style", name) ?? TextStyle.usual;

    static T? find<T>(Dictionary<string, T> all, string what, string name) where T : class
    {
        if (all.TryGetValue(name, out var found)) return found;
        if (file != ThemeFile.empty) Log.error($"The theme has no {what} '{name}'{Guess.among(name, all.Keys)}");
        return null;
    }

    internal static ThemeFile current => file;
}
