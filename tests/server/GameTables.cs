using commdef;

namespace tests.server;

/// <summary>The tables that the game ships with, for a whole class of tests.</summary>
public sealed class GameTables
{
    public static readonly string content = Path.Combine(AppContext.BaseDirectory, "bundles");

    public GameTables()
    {
        Bundle boot = Bundle.open(Path.Combine(content, "boot"))!, dbc = Bundle.open(Path.Combine(content, "dbc"))!;
        Sheets.feed(name => (DBCPraser.getBundle(name) == "boot" ? boot : dbc).load<TextFile>(name)?.bytes);
        DBC.boot();
        DBC.init(LANGUAGE_TYPE.LANG_EN);
        boot.close(true);
        dbc.close(true);
    }
}
