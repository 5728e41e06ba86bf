namespace ArabicTool;

/// <summary>
/// Writes Arabic lines in the order in which they are seen from left to right, for labels that fix their lines themselves.
/// Latin words and numbers stay readable, brackets turn around, and tags still enclose the same words on every line.
/// </summary>
public abstract partial class RightToLeft<Profile> where Profile : IArabicProfile
{
    public static bool HasArabicChar(string text)
    {
        for (int i = 0; i < text.Length; i++)
            if (isArabic(text, i)) return true;
        return false;
    }

    /// <summary>Gives the letters their shapes and leaves their order.</summary>
    public static string Convert(string? text) =>
        string.Concat(GenerateBlockList(text ?? "", false, false).Select(static block => HasArabicChar(block) ? ArabicFixer.Fix(block) : block));

    /// <summary>Every line feed ends a line.</summary>
    public static string ReverseOnly(string? orgStr)
    {
        string text = orgStr ?? "";
        string[] lines = text.Split('\n');
        return Reverse(text, [.. lines.Select((line, i) => i < lines.Length - 1 ? line.Length + 1 : line.Length)], true);
    }

    /// <summary>The lengths of the lines with "|" between them.</summary>
    public static string ReverseOnly(string orgStr, string lineInfo) =>
        Reverse(orgStr, [.. lineInfo.Split('|').Select(static part => int.TryParse(part, out int length) ? length : 0)], true);

    /// <param name="lineinfo">The length of each line, line feeds included.</param>
    /// <param name="rtl">Also turn around the order of words and sentences, not only that of letters.</param>
    public static string Reverse(string text, IReadOnlyList<int> lineinfo, bool rtl)
    {
        if (text == "" || lineinfo.Count == 0) return "";
        var lines = new List<string>(lineinfo.Count);
        int start = 0;
        foreach (int length in lineinfo)
        {
            int left = text.Length - start;
            if (length > left) Log.printError($"[ArabicTool]length is big:{length} text.Length:{left} text total: {text.Length}");
            string line = text.Substring(start, Math.Clamp(length, 0, left));
            start += line.Length;
            lines.Add(line.EndsWith('\n') ? line[..^1] : line);
        }
        PreDealTag(lines);
        return string.Join('\n', lines.Select(line => DealSpacialLine(reverseLine(line, rtl))));
    }

    static string reverseLine(string text, bool rtl)
    {
        var sentences = GenerateSentenceListByNodeList(GenerateNodeList(text));
        PreDealTag(sentences);
        string line = "";
        bool afterArabic = false;
        foreach (string sentence in sentences)
        {
            string seen = sentence;
            if (HasArabicChar(sentence)) seen = reverseSentence(sentence, rtl);
            else if (rtl && afterArabic) seen = turnEnds(sentence);
            afterArabic = HasArabicChar(sentence);
            line = add(line, seen, rtl);
        }
        return line;
    }

    static string reverseSentence(string sentence, bool rtl)
    {
        var sections = GenerateSectionList(sentence);
        if (rtl) SwapTag(sections);
        return sections.Aggregate("", (seen, section) => add(seen, IsStartTag(section) || IsEndTag(section) ? section : ReverseSection(section, rtl), rtl));
    }

    static string ReverseSection(string section, bool rtl) =>
        GenerateBlockList(section, true, true).Aggregate("", (seen, block) => add(seen, HasArabicChar(block) ? ReverseString(block) : rtl && seen != "" ? turnEnds(block) : block, rtl));

    static string add(string line, string part, bool before) => before ? part + line : line + part;

    /// <summary>Latin text behind an Arabic one keeps its order. The spaces and full stops around it change sides, inside of its tags.</summary>
    static string turnEnds(string sentence)
    {
        var sections = GenerateSectionList(sentence);
        if (sections.Count == 3 && IsStartTag(sections[0]) && IsEndTag(sections[2])) return sections[0] + turnEnds(sections[1]) + sections[2];
        int start = 0, end = sentence.Length;
        while (start < end && isEnd(sentence[start])) start++;
        while (end > start && isEnd(sentence[end - 1])) end--;
        return ReverseString(sentence[end..]) + sentence[start..end] + ReverseString(sentence[..start]);

        static bool isEnd(char c) => char.IsWhiteSpace(c) || c is '.' or '!';
    }

    /// <summary>Marks of vowels stay behind their letter, over which they are drawn.</summary>
    public static string ReverseString(string text)
    {
        var seen = new char[text.Length];
        int place = text.Length;
        for (int start = 0, end; start < text.Length; start = end)
        {
            end = start + 1;
            while (end < text.Length && TashkeelLocation.isMark(text[end])) end++;
            place -= end - start;
            text.CopyTo(start, seen, place, end - start);
        }
        return new(seen);
    }

    /// <summary>A full stop behind the number that ends an Arabic line goes to the other side of the number.</summary>
    static string DealSpacialLine(string line)
    {
        string text = line.TrimEnd();
        if (text.Length <= 1 || text[^1] != '.') return line;
        int number = text.Length - 1;
        while (number > 0 && char.IsAsciiDigit(text[number - 1])) number--;
        string words = text[..number].TrimEnd(' ', '0', '1', '2', '3', '4', '5', '6', '7', '8', '9');
        if (number == text.Length - 1 || words == "" || !Profile.IsArabicChar(words[^1])) return line;
        return $"{text[..number]}{line[text.Length..]}.{text[number..^1]}";
    }
}
