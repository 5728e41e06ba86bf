namespace engine;

/// <summary>A line of a text: its first character and that of the next line, the place of its upper left corner, and its size.</summary>
public readonly record struct TextLine(int first, int end, float x, float y, float width, float height);

/// <summary>The place of a character: its left edge, the top of its line and its width, which is 0 for markup.</summary>
public readonly record struct TextCharacter(float x, float y, float width, bool leftward = false)
{
    /// <summary>Where a caret stands that is in front of it or behind it, in the order of reading.</summary>
    internal float edge(bool behind) => behind == leftward ? x : x + width;
}

/// <summary>Where the lines and characters of a text stand, in the space of its box.</summary>
public sealed partial class TextLines
{
    internal readonly record struct Placed(int glyph, Markup.Look look, float x, float baseline);

    /// <summary>Room for letters with marks above and tails below.</summary>
    internal const float lineHeight = 1.32f;
    /// <summary>Half the height of a capital letter; capitals stand in the middle of their line.</summary>
    const float middle = 0.357f;

    static readonly List<(ShapedText.Run run, int start, int end)> parts = [];

    readonly List<TextLine> lineList = [];
    TextCharacter[] characterList = [];
    int characterCount;
    internal readonly List<Placed> placed = [];

    public IReadOnlyList<TextLine> lines => lineList;
    public ReadOnlySpan<TextCharacter> characters => characterList.AsSpan(0, characterCount);

    /// <summary>Size of all lines together.</summary>
    public Vector2 size { get; private set; }

    /// <summary>Less than 1 for a text that had to shrink.</summary>
    public float zoom { get; private set; } = 1;

    /// <summary>The end of a line had to be cut off.</summary>
    public bool cut { get; private set; }

    /// <summary>The foot of a caret in front of a character, or behind the last one.</summary>
    public Vector2 caret(int index)
    {
        var line = lineOf(index);
        float x = index < line.end && index < characterCount && characterList[index].width > 0 ? characterList[index].edge(behind: false)
            : index > line.first ? characterList[index - 1].edge(behind: true) : line.x;
        return new(x, line.y - line.height);
    }

    TextLine lineOf(int index) => lineList[rowOf(index)];

    int rowOf(int index)
    {
        int row = lineList.Count - 1;
        while (row > 0 && lineList[row].first > index) row--;
        return row;
    }

    /// <summary>The first place of the line in which this one stands.</summary>
    public int start(int index) => lineOf(index).first;
    /// <summary>The last one: behind its last character a line that goes on stands already at the start of the next one.</summary>
    public int end(int index) => rowOf(index) is var row && row < lineList.Count - 1 ? lineList[row].end - 1 : lineList[row].end;

    /// <summary>The place between characters that is nearest to a point.</summary>
    public int near(Vector2 point)
    {
        int row = 0;
        while (row < lineList.Count - 1 && point.Y < lineList[row].y - lineList[row].height) row++;
        var line = lineList[row];
        int best = line.first, last = end(line.first);
        for (int i = line.first + 1; i <= last; i++)
            if (MathF.Abs(caret(i).X - point.X) < MathF.Abs(caret(best).X - point.X)) best = i;
        return best;
    }

    /// <summary>Places lines, characters and glyphs in an area; <paramref name="align"/> goes from the lower left (0, 0) to the upper right (1, 1).</summary>
    internal void place(ShapedText of, Area area, Vector2 align)
    {
        placed.Clear();
        characterCount = of.text.Length;
        if (characterList.Length < characterCount) characterList = new TextCharacter[characterCount + 8];
        Array.Clear(characterList);
        float edge = of.style.outline, top = area.top - (area.h - size.Y) * (1 - align.Y);
        // Lines that run to the left begin below each other, but stay on the side where they belong.
        var (room, side) = of.leftward && align.X == 0 ? (size.X, 1) : (area.w, align.X);
        for (int i = 0; i < lineList.Count; i++)
        {
            var line = lineList[i] with { x = area.x + edge + (room - edge * 2 - lineList[i].width) * side, y = top };
            lineList[i] = line;
            top -= line.height;
            placeLine(of, line, i);
        }
    }

    void placeLine(ShapedText of, in TextLine line, int number)
    {
        // What was cut off ends before the next line begins, or before the end of the text.
        int next = number + 1 < lineList.Count ? lineList[number + 1].first : of.text.Length;
        bool dotted = cut && line.end < next;
        parts.Clear();
        byte highest = 0;
        foreach (var run in of.runs)
        {
            if (run.start >= line.end) break;
            if (run.end <= line.first) continue;
            parts.Add((run, Math.Max(run.start, line.first), Math.Min(run.end, line.end)));
            highest = Math.Max(highest, run.level);
        }
        if (dotted) parts.Add((of.dots, of.dots.start, of.dots.end));
        reorder(highest);

        float x = line.x, baseline = line.y - line.height / 2 - largest(of, line) * middle * zoom;
        // Spaces at the end of a line that runs to the left stand before its visible part.
        if (of.leftward && !dotted)
            for (int i = line.end - 1; i >= line.first && (of.levels[i] == ShapedText.tag || isSpace(of.text[i])); i--) x -= of.widths[i] * zoom;
        foreach (var (run, start, end) in parts)
        {
            float left = x;
            for (int i = 0; i < run.glyphCount; i++)
            {
                int index = run.firstGlyph + i;
                var glyph = of.glyphs[index];
                if (glyph.at < start || glyph.at >= end) continue;
                placed.Add(new(index, run.look, x + glyph.x * zoom, baseline + glyph.y * zoom));
                x += glyph.advance * zoom;
            }
            placeCharacters(of, run, start, Math.Min(end, characterCount), left, x, line.y);
        }
    }

    void placeCharacters(ShapedText of, in ShapedText.Run run, int start, int end, float left, float right, float top)
    {
        for (int i = start; i < end; i++)
        {
            float width = of.widths[i] * zoom;
            if (run.level % 2 == 0)
            {
                characterList[i] = new(left, top, width);
                left += width;
            }
            else
            {
                right -= width;
                characterList[i] = new(right, top, width, true);
            }
        }
    }

    /// <summary>From logical to visible order: every stretch of a level and those above it is turned around, the highest first.</summary>
    static void reorder(byte highest)
    {
        for (int level = highest; level >= 1; level--)
            for (int i = 0; i < parts.Count; i++)
            {
                int start = i;
                while (i < parts.Count && parts[i].run.level >= level) i++;
                if (i > start + 1) parts.Reverse(start, i - start);
            }
    }
}
