namespace content;

/// <summary>
/// The templates of all views. "templates/window/mail.xml" becomes the item "mail" of the bundle "prefab/window"; each item
/// brings the parts that it uses.
/// </summary>
sealed class Views : IContentKind
{
    /// <summary>Parts travel with those who use them, and sample data stays at home.</summary>
    static readonly string[] kept = ["parts", "preview"];

    public void pack(Pack into)
    {
        var files = into.files("templates", "*.xml").ToDictionary(f => f.file["templates/".Length..^".xml".Length], f => f.text);
        foreach (string name in files.Keys)
        {
            int cut = name.IndexOf('/');
            if (cut < 0) into.error(new FileLine($"templates/{name}.xml", 1), "a template stands in a folder, such as window/ or renderer/");
            else if (!kept.Contains(name[..cut])) into.add("prefab/" + name[..cut], "template", name[(cut + 1)..], TemplatePack.write(name, files));
        }
    }
}
