/*
 * Cuts text at three levels for the code that reverses lines. Sections part known tags from text,
 * nodes cut the text sections further into blocks of one direction, and sentences glue nodes
 * together again so that Arabic keeps its tags. Joined in order, the pieces give back the input,
 * except where GenerateBlockList is asked to turn marks around.
 */
using System.Text;

namespace ArabicTool;

/// <summary>Cuts a text into pieces of one direction.</summary>
public abstract partial class RightToLeft<Profile>
{
    /// <param name="isLinkPunction">Quotes and brackets go with the Arabic text beside them.</param>
    /// <param name="isConvertPunctuation">And turn around with it.</param>
    public static List<string> GenerateBlockList(string text, bool isLinkPunction, bool isConvertPunctuation)
    {
        var blocks = new List<string>();
        var block = new StringBuilder();
        bool before = false;
        for (int i = 0; i < text.Length; i++)
        {
            bool linked = isLinkPunction && links(text, i, before);
            // A space takes the direction of the next character that is no space, and spaces at
            // the end count as not Arabic. So an Arabic word between "ab" and "12" gives three
            // blocks, the last two each beginning with their space.
            bool arabic = linked || (text[i] == ' ' ? IsArabicCharAfterSpace(text, i) : isArabic(text, i));
            if (arabic != before && block.Length > 0)
            {
                blocks.Add(block.ToString());
                block.Clear();
            }
            block.Append(linked && isConvertPunctuation ? ConvertPunctuation(text[i]) : text[i]);
            before = arabic;
        }
        if (block.Length > 0) blocks.Add(block.ToString());
        return blocks;
    }

    static bool IsArabicCharAfterSpace(string text, int index)
    {
        while (index < text.Length && text[index] == ' ') index++;
        return index < text.Length && isArabic(text, index);
    }

    /// <summary>The sign of a number stays before it.</summary>
    static bool isArabic(string text, int index) => Profile.IsArabicChar(text[index])
        && !(text[index] is '+' or '-' && index + 1 < text.Length && char.IsDigit(text[index + 1]) && (index == 0 || !char.IsDigit(text[index - 1])));

    /// <summary>
    /// A straight quote both opens and closes, so Arabic on either side is enough to link it.
    /// </summary>
    static bool links(string text, int index, bool afterArabic)
    {
        bool opens = Profile.IsBeforePunctuation(text[index]), closes = Profile.IsAfterPunctuation(text[index]);
        return (opens || closes) && (Profile.linksAlways || closes && afterArabic || opens && index + 1 < text.Length && Profile.IsArabicChar(text[index + 1]));
    }

    /// <summary>
    /// Flipping the lowest bit of the index finds the twin: 0 and 1 swap, 2 and 3 swap. Each pair
    /// in mirrors must therefore start at an even index. Marks not listed, such as quotes, come
    /// back unchanged.
    /// </summary>
    public static char ConvertPunctuation(char mark) => Profile.mirrors.IndexOf(mark) is var at and >= 0 ? Profile.mirrors[at ^ 1] : mark;

    /// <summary>Each known tag is a section of its own.</summary>
    public static List<string> GenerateSectionList(string text)
    {
        var sections = new List<string>();
        int start = 0;
        while (FindNextTag(text, start, out var tag, out _))
        {
            if (tag.pos > start) sections.Add(text[start..tag.pos]);
            start = tag.pos + tag.len;
            sections.Add(text[tag.pos..start]);
        }
        if (start < text.Length) sections.Add(text[start..]);
        return sections;
    }

    /// <summary>
    /// Tags are kept whole, since cutting into blocks could split their angle brackets from their
    /// names. Marks are not turned yet, because ReverseSection cuts Arabic sentences again and
    /// turns them then.
    /// </summary>
    static List<string> GenerateNodeList(string text) =>
        [.. GenerateSectionList(text).SelectMany(static section => IsStartTag(section) || IsEndTag(section) ? [section] : GenerateBlockList(section, true, false))];

    /// <summary>Arabic words with the tags around them, and what lies between.</summary>
    static List<string> GenerateSentenceListByNodeList(List<string> nodes)
    {
        var sentences = new List<string>();
        void take(int from, int to)
        {
            if (to > from) sentences.Add(string.Concat(nodes[from..to]));
        }
        // Nodes before used are already in a sentence. For "ab ", a start tag, an Arabic word, its
        // end tag and " cd", the word at 2 widens to 1..4, which leaves "ab " before it and " cd"
        // after it.
        int used = 0;
        for (int i = 0; i < nodes.Count; i++)
        {
            if (!HasArabicChar(nodes[i])) continue;
            int start = i, end = i + 1;
            while (start > used && IsStartTag(nodes[start - 1])) start--;
            while (end < nodes.Count && IsEndTag(nodes[end])) end++;
            take(used, start);
            take(start, end);
            // The next one always belongs to what follows.
            (used, i) = (end, end);
        }
        take(used, nodes.Count);
        return sentences;
    }
}
