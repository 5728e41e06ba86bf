namespace client.data;

/// <summary>
/// Each list of goods has members of its own for what it holds. After the letters of the list they all use the same words, so that a
/// new list needs no rules of its own: all "..._GOLD" are gold, and all "..._RAINBOWMON3" have three stars.
/// </summary>
public static class GoodsWord
{
    /// <summary>Some lists spell a word in a way of their own, and messages hold their members as they are.</summary>
    static readonly Dictionary<string, string> spellings = new()
    {
        ["LUCKCHARM"] = "LUCKYCHARM",
        ["GUILD_POINT"] = "GUILDPOINT",
        ["BLESS_S3"] = "BLESSING_3SCHOOL",
        ["DEVELMON"] = "DEVILMON",
        ["DEVILMON_4"] = "DEVILMON4",
        ["EVOLVEMON_5"] = "EVOLVEMON5",
        ["RAINBOWMON_3"] = "RAINBOWMON3",
        ["RAINBOWMON_4"] = "RAINBOWMON4",
        ["RAINBOWMON2_LEVEL1"] = "RAINBOWMON2_LV1",
        ["DROPED_RELIC"] = "DROP_RELIC",
    };

    public static string of(Enum kind)
    {
        string name = kind.ToString(), word = name[(name.IndexOf('_') + 1)..];
        return spellings.GetValueOrDefault(word, word);
    }

    /// <summary>0 if the word names none.</summary>
    public static int starOf(string word) => word.FirstOrDefault(char.IsAsciiDigit, '0') - '0';
}
