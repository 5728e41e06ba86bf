namespace client.data;

/// <summary>
/// Each list of goods has members of its own for what it holds. After the letters of the list they all use the same words, so that a
/// new list needs no rules of its own: all "..._GOLD" are gold, and all "..._RAINBOWMON3" have three stars.
/// </summary>
public static class GoodsWord
{
    public static string of(Enum kind)
    {
        string name = kind.ToString();
        return name[(name.IndexOf('_') + 1)..];
    }

    /// <summary>0 if the word names none.</summary>
    public static int starOf(string word) => word.FirstOrDefault(char.IsAsciiDigit, '0') - '0';
}
