/// <summary>Theme, art, templates and their texts: what everything visible is made of.</summary>
static class Looks
{
    /// <summary>The bundle that they were taken from, to see whether another one holds newer ones.</summary>
    static string? source;

    /// <summary>From the files that came with the program, for the first screens.</summary>
    public static void load(Bundle bundle)
    {
        source = FileUtility.getFileHash(bundle.path);
        Art.load(bundle);
        Theme.load("theme.xml", bundle.load<TextFile>("theme.xml")?.text ?? "");
        TemplateBundles.load();
    }

    /// <summary>From the content folder, which may hold newer ones, and in the player's language.</summary>
    public static void renew()
    {
        if (FileUtility.getFileHash(Path.Combine(AssetBundleLoader.assetPath, "boot")) != source)
        {
            AssetBundleLoader.release("boot");
            if (AssetBundleLoader.loadBundle("boot") is { } bundle) load(bundle);
        }
        TemplateBundles.load();
        Templates.texts = DBC.textMap;
    }
}
