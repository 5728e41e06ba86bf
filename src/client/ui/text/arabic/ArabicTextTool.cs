/*
 * Character rules for RightToLeft under which a quote or bracket joins Arabic only when Arabic
 * follows an opening one or precedes a closing one.
 */
namespace ArabicTool;

/// <summary>For plain texts: letters only are Arabic.</summary>
public sealed class ArabicTextTool : RightToLeft<ArabicTextTool>, IArabicProfile
{
    public static bool IsArabicChar(char ch) => IArabicProfile.isLetter(ch);
    public static bool IsBeforePunctuation(char ch) => "\"'([{«".Contains(ch);
    public static bool IsAfterPunctuation(char ch) => "\"'):]}»".Contains(ch);
    public static string mirrors => "()[]{}«»";
    public static bool linksAlways => false;
}
