namespace engine;

/// <summary>Where lines end, and what happens to those that are too long.</summary>
public partial class TextLines
{
    const float smallest = 0.66f;

    /// <summary>Marks that begin or end something between East Asian words. A line that ends or begins with them looks like a mistake.</summary>
    const string opening = "（「『【《〈〔“‘<([", closing = "！？，。、；：）」』】》〉〕”’…％・ー>)]%";

    /// <summary>Breaks the text into lines and sums up their size; places stay as they were.</summary>
    internal void breakUp(ShapedText of, TextFlow flow, float spacing, float room)
    {
        lineList.Clear();
        (zoom, cut) = (1, false);
        room = MathF.Max(0, room - of.style.outline * 2);
        string text = of.text;
        for (int start = 0; start <= text.Length;)
        {
            int end = text.IndexOf('\n', start);
            if (end < 0) end = text.Length;
            if (flow == TextFlow.wrap) wrap(of, start, end, room);
            else lineList.Add(new(start, end, 0, 0, widthOf(of, start, end), 0));
            // The line feed belongs to the line that it ends.
            if (end < text.Length) lineList[^1] = lineList[^1] with { end = end + 1 };
            start = end + 1;
        }
        float widest = 0, height = 0;
        foreach (var line in lineList) widest = MathF.Max(widest, line.width);
        if (flow is TextFlow.fit or TextFlow.cut && widest > room + 0.5f)
        {
            zoom = flow == TextFlow.cut ? 1 : Math.Clamp(room / widest, smallest, 1);
            if (widest * zoom > room + 0.5f) shorten(of, room / zoom);
            widest = MathF.Min(widest, room / zoom);
        }
        for (int i = 0; i < lineList.Count; i++)
        {
            var line = lineList[i];
            lineList[i] = line with { width = line.width * zoom, height = largest(of, line) * lineHeight * spacing * zoom };
            height += lineList[i].height;
        }
        size = new(widest * zoom + of.style.outline * 2, height);
    }

    void wrap(ShapedText of, int start, int end, float room)
    {
        int chance = start;
        char before = '\0';
        float width = 0;
        for (int i = start; i < end; i++)
        {
            if (of.levels[i] == ShapedText.tag) continue;
            char c = of.text[i];
            if (before != 0 && breaks(before, c) && (isSpace(before) || !opening.Contains(before) && !closing.Contains(c) && !of.neverFirst.Contains(c))) chance = i;
            before = c;
            if (width + of.widths[i] > room + 0.01f && !isSpace(c) && i > start && of.widths[i] > 0)
            {
                // A word that is longer than the whole line breaks where it must.
                int next = chance > start ? chance : i;
                if (width > 0)
                {
                    lineList.Add(new(start, next, 0, 0, widthOf(of, start, next), 0));
                    start = chance = next;
                    width = 0;
                    for (int j = start; j < i; j++) width += of.widths[j];
                }
            }
            width += of.widths[i];
        }
        lineList.Add(new(start, end, 0, 0, widthOf(of, start, end), 0));
    }

    static bool isSpace(char c) => c is ' ' or '\t' or '\u200B';

    /// <summary>Lines break after spaces and on both sides of Chinese, Japanese and Korean characters.</summary>
    static bool breaks(char before, char after) =>
        !isSpace(after) && (isSpace(before) || isIdeograph(before) && after is not ('\u00A0' or '\u2060' or '\uFEFF')
            || isIdeograph(after) && before is not ('\u00A0' or '\u2060' or '\uFEFF'));

    static bool isIdeograph(char c) => c is >= '\u2E80' and < '\uD800' or >= '\uF900' and < '\uFB00' or >= '\uFF00' and < '\uFFF0';

    /// <summary>Spaces at the end of a line take no room.</summary>
    static float widthOf(ShapedText of, int start, int end)
    {
        while (end > start && (of.levels[end - 1] == ShapedText.tag || isSpace(of.text[end - 1]))) end--;
        float width = 0;
        for (int i = start; i < end; i++) width += of.widths[i];
        return width;
    }

    static float largest(ShapedText of, TextLine line)
    {
        float size = 0;
        foreach (var run in of.runs)
        {
            if (run.start >= line.end) break;
            if (run.end > line.first) size = MathF.Max(size, run.look.size);
        }
        return size > 0 ? size : of.style.size;
    }

    /// <summary>Cuts lines that are too long and leaves room for the dots.</summary>
    void shorten(ShapedText of, float room)
    {
        cut = true;
        float dots = of.addDots();
        for (int i = 0; i < lineList.Count; i++)
        {
            var line = lineList[i];
            if (line.width <= room + 0.5f) continue;
            float width = 0;
            int end = line.first;
            while (end < line.end && width + of.widths[end] + dots <= room) width += of.widths[end++];
            if (end > line.first && char.IsHighSurrogate(of.text[end - 1])) end--;
            lineList[i] = line with { end = end, width = widthOf(of, line.first, end) + dots };
        }
    }
}
