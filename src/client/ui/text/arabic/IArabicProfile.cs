namespace ArabicTool;

/// <summary>Which characters run from right to left, and which marks go with them.</summary>
public interface IArabicProfile
{
    static abstract bool IsArabicChar(char ch);
    static abstract bool IsBeforePunctuation(char ch);
    static abstract bool IsAfterPunctuation(char ch);

    /// <summary>Marks that have a mirrored twin, in pairs.</summary>
    static abstract string mirrors { get; }

    /// <summary>A mark belongs to Arabic text wherever it stands, not only beside a letter.</summary>
    static abstract bool linksAlways { get; }

    /// <summary>Digits and their signs run from left to right in Arabic too.</summary>
    static bool isLetter(char ch) => ch is >= '\u0600' and < '\u0660' or > '\u066C' and <= '\u06FF' or >= '\u0750' and <= '\u077F' or >= '\uFB50' and <= '\uFDFF' or >= '\uFE70' and <= '\uFEFF';
}
