/// <summary>Templates lie in a bundle for each of their folders, as texts: "window/mail" is "mail" of the bundle "prefab/window".</summary>
public static class TemplateBundles
{
    const string root = "prefab/";

    /// <summary>
    /// Makes known what the content folder holds now; each template is read when it is first copied. The bundles are opened
    /// apart from those that stay open, because newer ones may arrive and then this is called again.
    /// </summary>
    public static void load()
    {
        var files = new Dictionary<string, Bundle>();
        string all = Path.Combine(AssetBundleLoader.assetPath, root);
        foreach (string path in Directory.GetFiles(all, "*", SearchOption.AllDirectories))
        {
            if (Bundle.open(path) is not { } bundle) continue;
            string folder = Path.GetRelativePath(all, path).Replace('\\', '/');
            foreach (var entry in bundle.entries)
                if (entry.kind == "text") files[$"{folder}/{entry.name}"] = bundle;
        }
        Templates.load(name => files.GetValueOrDefault(name)?.load<TextFile>(name[(name.LastIndexOf('/') + 1)..])?.text, files.Keys);
    }

    /// <summary>The template that callers know by its bundle and its name there.</summary>
    public static string nameOf(string path, string name) =>
        (path.StartsWith(root, StringComparison.Ordinal) ? path[root.Length..] : path) + "/" + name;
}
