using System.Text;
using commdef;

namespace tests;

/// <summary>Tables written in a test: lines end as they do here, the reader gets what it expects.</summary>
static class Sheets
{
    public static void use(params (string name, string text)[] sheets)
    {
        var files = sheets.ToDictionary(sheet => sheet.name, sheet => Encoding.UTF8.GetBytes(sheet.text.ReplaceLineEndings("\r\n")));
        DBCPraser.source = files.GetValueOrDefault;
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
