using commdef;

namespace tests;

/// <summary>The tables that the game ships with: for a whole class of tests as its fixture, or for one by <see cref="load"/>.</summary>
public sealed partial class GameTables
{
    public static readonly string content = Path.Combine(AppContext.BaseDirectory, "bundles");

    /// <summary>With what the client needs besides to show views.</summary>
    public static void load(LANGUAGE_TYPE language = LANGUAGE_TYPE.LANG_EN)
    {
        (Config.bases, AssetBundleLoader.assetPath) = (new(), content);
        Config.lang = Resource.load<LanguageConfig>("Lang");
        read(language);
    }

    static void read(LANGUAGE_TYPE language)
    {
        var source = DBCPraser.source;
        Bundle boot = Bundle.open(Path.Combine(content, "boot"))!, dbc = Bundle.open(Path.Combine(content, "dbc"))!;
        DBCPraser.source = name => (DBCPraser.getBundle(name) == "boot" ? boot : dbc).load<TextFile>(name)?.bytes;
        DBC.boot();
        DBC.init(language);
        DBCPraser.source = source;
        boot.close(true);
        dbc.close(true);
    }
}
