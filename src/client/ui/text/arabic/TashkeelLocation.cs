namespace ArabicTool;

/// <summary>A mark above or below a letter: its index in the line, and how many letters stand before it.</summary>
public readonly record struct TashkeelLocation(char tashkeel, int position, int letters)
{
    const char shadda = '\u0651';

    /// <summary>A shadda together with a fatha, a damma or a kasra.</summary>
    const char combined = '\uFC60';

    /// <summary>In the order of the combined marks.</summary>
    const string vowels = "\u064E\u064F\u0650";

    public static bool isMark(char ch) => ch is >= '\u064B' and <= '\u0653' or >= combined and < (char)(combined + 3);

    /// <summary>Both marks as one, if there is one for them.</summary>
    public TashkeelLocation? with(char next) => (tashkeel == shadda ? vowels.IndexOf(next) : next == shadda ? vowels.IndexOf(tashkeel) : -1) is var found and >= 0
        ? this with { tashkeel = (char)(combined + found), position = position + 1 }
        : null;

    /// <summary>Fonts lay two marks over a letter, but set a combined one beside it.</summary>
    public static string separate(string text)
    {
        for (int i = 0; i < vowels.Length; i++) text = text.Replace(((char)(combined + i)).ToString(), $"{shadda}{vowels[i]}");
        return text;
    }
}
