namespace ArabicTool;

/// <summary>For the texts of the game, which are full of values: signs and brackets go with the Arabic words around them.</summary>
public sealed class ArabicUtil : RightToLeft<ArabicUtil>, IArabicProfile
{
    public static bool IsArabicChar(char ch) => IArabicProfile.isLetter(ch) || "()+-[]≤≥".Contains(ch);
    public static bool IsBeforePunctuation(char ch) => "\"'([{<≤«".Contains(ch);
    public static bool IsAfterPunctuation(char ch) => "\"'):]}>≥»".Contains(ch);
    public static string mirrors => "()[]{}<>≤≥«»";
    public static bool linksAlways => true;
}
