namespace content;

/// <summary>
/// The templates of all views: templates/window/mail.xml becomes the text "mail" of the bundle "prefab/window". Each level also
/// has a bundle of its own, which names its scene.
/// </summary>
sealed class Views : IContentKind
{
    public void pack(Pack into)
    {
        foreach (var (file, text) in into.files("templates", "*.xml"))
        {
            string name = file["templates/".Length..^".xml".Length];
            int cut = name.LastIndexOf('/');
            if (cut < 0) into.error(new FileLine(file, 1), "a template stands in a folder, such as window/ or renderer/");
            else if (!name.StartsWith("preview/", StringComparison.Ordinal)) add(into, name[..cut], name[(cut + 1)..], text);
        }
    }

    static void add(Pack into, string folder, string name, string text)
    {
        into.add("prefab/" + folder, "text", name, text);
        if (folder == "level") into.add("scene/" + name, "scene", $"{folder}/{name}", "");
    }

    public void check(Pack all)
    {
        ContentFolder.load(all.folder);
        InterfaceClasses.register();
        foreach (var (line, name) in all.wanted)
            if (Templates.find(name) == null) all.error(line, $"there is no template '{name}'");
        foreach (string mistake in Theme.mistakes.Concat(faults().Select(static fault => "templates/" + fault))) all.error(new ContentException(mistake));
    }

    /// <summary>What is wrong in the files comes first: only a view without such mistakes can be laid out.</summary>
    static IEnumerable<string> faults()
    {
        foreach (string name in Templates.names.Where(Templates.isWhole)) Templates.find(name);
        string[] mistakes = [.. Templates.mistakes.Select(static mistake => mistake.Message).Distinct()];
        return mistakes.Length > 0 ? mistakes : Preview.names.SelectMany(LayoutCheck.faults);
    }
}
