using client.data;
using commdef;
using dbc;

public static partial class DBC
{
    [Table(DBCFiles.UI_TEXT)]
    public static UIText text = new();
    public static Dictionary<string, BootText> bootTexts = [];
    /// <summary>Every text of the loaded language; text 1 is the first.</summary>
    public static string[] langArr = [];
    public static DefineNames defnames = new();
    public static Dictionary<string, string> textMap = [], errorMsgMap = [];

    /// <summary>The interface text of a key that comes as data; the key itself when there is none.</summary>
    public static string getLoc(string value) => textMap.GetValueOrDefault(value.ToLowerInvariant(), value);

    /// <summary>The text of an error by the name of its code; the name itself when there is none.</summary>
    public static string getErrorMsg(string value) => errorMsgMap.GetValueOrDefault(value, value);

    /// <summary>The name of an enumeration's value.</summary>
    public static string getDefname(DEFNAMES enum1, int enum2) =>
        defnames.prasedNames.ElementAtOrDefault((int)enum1)?.ElementAtOrDefault(enum2) ?? "";

    public static string getDefname(DEFNAMES enum1, Enum enum2) => getDefname(enum1, Convert.ToInt32(enum2));

    public static string getBootText(string alias) =>
        bootTexts.GetValueOrDefault(alias)?.str.get(isShenhe ? "chs" : getShortName(Setting.device.lang)) ?? alias;

    static string getShortName(LANGUAGE_TYPE language) => Config.lang?.getName(language) ?? "en";

    static void loadLanguage()
    {
        langArr = DBCPraser.parseArray<string>("lang_" + (isShenhe ? "chs" : getShortName(_lang)));
        if (isShenhe)
            _overrideBanhaoLanguage();
        if (_lang is LANGUAGE_TYPE.LANG_CHS or LANGUAGE_TYPE.LANG_CHT or LANGUAGE_TYPE.LANG_JP or LANGUAGE_TYPE.LANG_KR)
            _replaceNonbreakingSpace();
    }

    /// <summary>Builds for a store's review replace some of the Chinese texts.</summary>
    static void _overrideBanhaoLanguage()
    {
        var texts = DBCPraser.parseArray<string>(DBCFiles.LANG_BANHAO);
        if (texts.Length > langArr.Length)
            throw new TableError(DBCFiles.LANG_BANHAO, langArr.Length + 2, null, "is longer than the Chinese texts it replaces");
        for (var i = 0; i < texts.Length; i++)
            if (texts[i] != "")
                langArr[i] = texts[i];
    }

    /// <summary>These languages wrap between characters, so a space must not invite a line break.</summary>
    static void _replaceNonbreakingSpace() => langArr = Array.ConvertAll(langArr, text => text.Replace(' ', '\u00a0'));

    static void _createDefine()
    {
        defnames = DBCPraser.parseJson<DefineNames>(DBCFiles.DEFNAMES);
        defnames.init();
    }

    static void _createTextMap()
    {
        textMap = readTexts(DBCFiles.UI_TEXT);
        text.nameMissing();
    }

    static void _createErrorMsgMap() => errorMsgMap = readTexts(DBCFiles.ERROR_MSG);

    static Dictionary<string, string> readTexts(string file)
    {
        DBCPraser.parseRaw(file, out var data, out var keys);
        if (data.Length == 0)
            throw new TableError(file, 2, null, "the row of texts is missing");
        var texts = new Dictionary<string, string>();
        for (var i = 0; i < keys.Length; i++)
            texts[keys[i]] = data[0][i] ?? keys[i];
        return texts;
    }
}
