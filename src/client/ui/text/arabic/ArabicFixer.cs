namespace ArabicTool;

/// <summary>
/// Gives every Arabic letter the shape that it has beside its neighbours. The letters keep their order: what is read first
/// stands first.
/// </summary>
public static class ArabicFixer
{
    public static string Fix(string str) => Fix(str, true, false);

    /// <param name="showTashkeel">Keep the marks of vowels.</param>
    /// <param name="useHinduNumbers">Write the digits that go with the script.</param>
    public static string Fix(string str, bool showTashkeel, bool useHinduNumbers)
    {
        (ArabicFixerTool.showTashkeel, ArabicFixerTool.useHinduNumbers) = (showTashkeel, useHinduNumbers);
        return string.Join('\n', str.Split('\n').Select(ArabicFixerTool.FixLine));
    }
}
