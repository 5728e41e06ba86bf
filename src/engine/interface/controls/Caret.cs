namespace engine;

/// <summary>Draws the caret of a text field, what is selected and a line under letters that are still being composed.</summary>
sealed class Caret : Graphic
{
    const float width = 2;

    public Text label = null!;
    public int at, from, composedFrom, composedTo;

    protected override void build(Quads into)
    {
        var lines = label.lines;
        if (from != at) mark(into, lines, Math.Min(from, at), Math.Max(from, at), 0, 1, label.style.top.withAlpha(0.3f));
        if (composedTo > composedFrom) mark(into, lines, composedFrom, composedTo, 0.05f, 0.1f, label.style.top);
        if (from != at) return;
        var foot = lines.caret(at);
        float height = label.style.size * TextLines.lineHeight;
        into.add(new(foot.X - width / 2, foot.Y + height * 0.08f, width, height * 0.84f), label.style.top);
    }

    /// <summary>Covers characters from a part of their line's height to another.</summary>
    static void mark(Quads into, TextLines lines, int start, int end, float low, float high, Color color)
    {
        foreach (var line in lines.lines)
            for (int i = Math.Max(start, line.first); i < Math.Min(end, line.end); i++)
            {
                var character = lines.characters[i];
                if (character.width > 0) into.add(new(character.x, line.y - line.height * (1 - low), character.width, line.height * (high - low)), color);
            }
    }
}
