using client.data;
using commdef;

namespace tests.ui;

/// <summary>The tables of the real game, as the build has packed them.</summary>
static class GameTables
{
    static readonly string folder = Path.Combine(Project.folder, "build", "content");
    static readonly Dictionary<string, Bundle> bundles = [];

    static byte[]? read(string name)
    {
        string path = DBCPraser.getBundle(name);
        if (!bundles.TryGetValue(path, out var bundle)) bundles[path] = bundle = Bundle.open(Path.Combine(folder, path))!;
        return bundle.load<TextFile>(name)?.bytes;
    }

    public static void load(LANGUAGE_TYPE language = LANGUAGE_TYPE.LANG_EN)
    {
        var source = DBCPraser.source;
        DBCPraser.source = read;
        (Config.bases, AssetBundleLoader.assetPath) = (new(), folder);
        Config.lang = Resource.load<LanguageConfig>("Lang");
        DBC.boot();
        DBC.init(language);
        DBCPraser.source = source;
    }
}
