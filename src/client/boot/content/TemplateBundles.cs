/// <summary>Templates lie in a bundle for each of their folders, as texts: "window/mail" is "mail" of the bundle "prefab/window".</summary>
public static class TemplateBundles
{
    /// <summary>Makes known what the content folder holds. They are read when they are first copied.</summary>
    public static void load()
    {
        var files = new Dictionary<string, string>();
        foreach (string path in Directory.GetFiles(Path.Combine(AssetBundleLoader.assetPath, "prefab")))
        {
            string folder = Path.GetFileName(path);
            if (AssetBundleLoader.loadBundle("prefab/" + folder) is not { } bundle) continue;
            foreach (var entry in bundle.entries)
                if (entry.kind == "text" && bundle.load<TextFile>(entry.name) is { } file) files[$"{folder}/{entry.name}"] = file.text;
        }
        Templates.load(files);
    }
}
