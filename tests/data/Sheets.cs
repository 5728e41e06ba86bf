using System.Text;
using commdef;

namespace tests;

/// <summary>Tables written in a test: lines end as they do here, the reader gets what it expects.</summary>
static class Sheets
{
    static Func<string, byte[]?>? shipped;

    public static void feed(Dictionary<string, byte[]> files) => feed(files.GetValueOrDefault);

    public static void feed(Func<string, byte[]?> files)
    {
        shipped ??= DBCPraser.source;
        DBCPraser.source = files;
    }

    /// <summary>Lets tables come from bundles again, for the tests that follow.</summary>
    public static void restore() => DBCPraser.source = shipped ?? DBCPraser.source;

    public static void use(params (string name, string text)[] sheets)
    {
        feed(sheets.ToDictionary(sheet => sheet.name, sheet => Encoding.UTF8.GetBytes(sheet.text.ReplaceLineEndings("\r\n"))));
        DBCPraser.init("boot_struct");
        DBCPraser.setLang("dbc_lang");
    }

    /// <summary>Loads the whole registry; tables that are not given are empty.</summary>
    public static void load(params (string name, string text)[] sheets)
    {
        use([("ui_text", "gold\n0"), ("error_msg", "ERROR\n0"), .. sheets]);
        DBC.init(LANGUAGE_TYPE.LANG_EN);
    }
}
