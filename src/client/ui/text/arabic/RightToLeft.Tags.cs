namespace ArabicTool;

/// <summary>Keeps tags around the same words when lines are cut and turned around.</summary>
public abstract partial class RightToLeft<Profile>
{
    static readonly List<TagSt> sTagList = [new("<size=", "</size>"), new("<color=", "</color>"), new("<b>", "</b>"), new("<i>", "</i>")];

    public static IReadOnlyList<TagSt> TagList => sTagList;

    /// <summary>Another pair, such as "&lt;glow=" and "&lt;/glow&gt;".</summary>
    public static bool AddCustomTag(string startTag, string endTag)
    {
        string? wrong = !startTag.StartsWith('<') || !endTag.StartsWith("</", StringComparison.Ordinal) || !endTag.EndsWith('>') ? "Wrong tag style."
            : sTagList.Exists(tag => tag.end.Contains(endTag)) ? "The end tag already exist."
            : sTagList.Exists(tag => tag.start.Contains(startTag)) ? "The start tag already exist." : null;
        if (wrong == null) sTagList.Add(new(startTag, endTag));
        else Log.printError("[ArabicTool]" + wrong);
        return wrong == null;
    }

    /// <summary>The next known tag from a place on. Other angle brackets are text.</summary>
    public static bool FindNextTag(string str, int startPos, out TagSt outTag, out TagType tagType)
    {
        for (int at = str.IndexOf('<', startPos); at >= 0; at = str.IndexOf('<', at + 1))
        {
            int end = str.IndexOf('>', at);
            if (end < 0) break;
            string text = str[at..(end + 1)];
            foreach (var known in sTagList)
            {
                bool starts = text.StartsWith(known.start, StringComparison.Ordinal);
                if (!starts && text != known.end) continue;
                outTag = new(starts ? text : known.start, known.end, at, text.Length);
                tagType = starts ? TagType.TAG_TYPE_START : TagType.TAG_TYPE_END;
                return true;
            }
        }
        (outTag, tagType) = (new("", ""), TagType.TAG_TYPE_UNKNOW);
        return false;
    }

    public static bool IsStartTag(string text) => isTag(text, TagType.TAG_TYPE_START);
    public static bool IsEndTag(string text) => isTag(text, TagType.TAG_TYPE_END);
    static bool isTag(string text, TagType kind) => FindNextTag(text, 0, out var tag, out var found) && found == kind && tag.pos == 0 && tag.len == text.Length;

    /// <summary>Closes at the end of each string what is still open, and opens it again in the next one.</summary>
    static void PreDealTag(List<string> list)
    {
        var open = new Stack<TagSt>();
        for (int i = 0; i < list.Count; i++)
        {
            string text = list[i], front = "";
            for (int at = 0; FindNextTag(text, at, out var tag, out var type); at = tag.pos + tag.len)
            {
                if (type == TagType.TAG_TYPE_START) open.Push(tag with { line = i });
                else if (close(open, tag, "[ArabicTool]") is { } begun && begun.line < i) front = begun.start + front;
            }
            foreach (var tag in open)
            {
                if (tag.line < i) front = tag.start + front;
                text += tag.end;
            }
            list[i] = front + text;
        }
        reportOpen(open);
    }

    /// <summary>Start and end change places, so that the start comes first again when the order of the sections has been turned around.</summary>
    static void SwapTag(List<string> sections)
    {
        var open = new Stack<TagSt>();
        for (int i = 0; i < sections.Count; i++)
        {
            if (!FindNextTag(sections[i], 0, out var tag, out var type)) continue;
            if (type == TagType.TAG_TYPE_START) open.Push(tag with { line = i });
            else if (close(open, tag, "[ArabicTool][SwapTag]") is { } begun) (sections[begun.line], sections[i]) = (sections[i], sections[begun.line]);
        }
        reportOpen(open);
    }

    /// <summary>The start that belongs to an end. An end without one changes nothing.</summary>
    static TagSt? close(Stack<TagSt> open, TagSt tag, string source)
    {
        if (open.TryPeek(out var last) && last.end == tag.end) return open.Pop();
        Log.printError(last.end == null ? $"{source}The end tag[{tag.end}] do not have start tag.\n"
            : $"{source}The start tag {last.start} do not match end tag {tag.end}.\n");
        return null;
    }

    static void reportOpen(Stack<TagSt> open)
    {
        if (open.Count > 0) Log.printError($"[ArabicTool]There have {open.Count} tag not match.");
    }
}
