using System.Globalization;
using HarfBuzzSharp;
using GlyphBuffer = HarfBuzzSharp.Buffer;

namespace engine;

/// <summary>The glyphs of a text, before anyone says how wide it may be: lines of any width are made from them without shaping again.</summary>
sealed class ShapedText
{
    /// <summary>A glyph in canvas units; <paramref name="at"/> is the character that it begins with.</summary>
    public readonly record struct Glyph(FontFile file, ushort id, int at, float advance, float x, float y);

    /// <summary>Neighbours of one font, direction and look. Glyphs stand in the order in which they are seen.</summary>
    public readonly record struct Run(int start, int end, int firstGlyph, int glyphCount, byte level, Markup.Look look);

    /// <summary>Level of characters that belong to a tag and are never seen.</summary>
    public const byte tag = 255;

    /// <summary>Marks that all scripts write with the same characters, and that stand wider and higher between Chinese ones.</summary>
    const string sharedMarks = "…—“”‘’·";

    static readonly GlyphBuffer buffer = new();
    static readonly Language language = new("en");

    readonly List<Markup.Span> spans = [];

    public readonly List<Glyph> glyphs = [];
    public readonly List<Run> runs = [];
    public string text { get; private set; } = "";
    public TextStyle style { get; private set; } = TextStyle.usual;

    public string neverFirst { get; set; } = "";

    bool chinese;

    /// <summary>Room that each character takes.</summary>
    public float[] widths { get; private set; } = [];
    public byte[] levels { get; private set; } = [];

    /// <summary>The text begins with a word that runs from right to left.</summary>
    public bool leftward { get; private set; }

    /// <summary>The run of the dots that stand for what was cut off.</summary>
    public Run dots { get; private set; }

    public void set(string text, TextStyle style, bool tags, bool arranged)
    {
        (this.text, this.style) = (text, style);
        glyphs.Clear();
        runs.Clear();
        dots = default;
        if (widths.Length < text.Length) (widths, levels) = (new float[text.Length + 8], new byte[text.Length + 8]);
        Array.Clear(widths);
        Markup.read(text, style, tags, spans);
        findLevels(arranged);
        chinese = isChinese(text);
        foreach (var span in spans) split(span);
    }

    static bool isChinese(string text)
    {
        foreach (char c in text) if (c is >= '\u4E00' and <= '\u9FFF') return true;
        return false;
    }

    void findLevels(bool arranged)
    {
        levels.AsSpan().Fill(tag);
        foreach (var span in spans) levels.AsSpan(span.start, span.end - span.start).Clear();
        leftward = false;
        if (arranged || !Directions.anyRight(text)) return;

        // Tags are left out, or their letters would count as Latin words.
        var seen = new List<int>();
        for (int i = 0; i <= text.Length; i++)
        {
            if (i < text.Length && text[i] != '\n')
            {
                if (levels[i] != tag) seen.Add(i);
                continue;
            }
            Span<char> paragraph = new char[seen.Count];
            Span<byte> found = new byte[seen.Count];
            for (int j = 0; j < seen.Count; j++) paragraph[j] = text[seen[j]];
            leftward |= Directions.find(paragraph, found) == 1;
            for (int j = 0; j < seen.Count; j++) levels[seen[j]] = found[j];
            seen.Clear();
        }
    }

    void split(in Markup.Span span)
    {
        for (int start = span.start; start < span.end;)
        {
            if (text[start] < ' ')
            {
                start++;
                continue;
            }
            var file = fileFor(span.look.face, start, null);
            int end = start + 1;
            while (end < span.end && text[end] >= ' ' && levels[end] == levels[start] && fileFor(span.look.face, end, file) == file) end++;
            runs.Add(shape(text, start, end, levels[start], file, span.look));
            measure(runs[^1]);
            start = end;
        }
    }

    /// <summary>Spaces, accents and invisible characters stay with those before them, so that a sentence is not cut into words. Pictures have very wide spaces.</summary>
    FontFile fileFor(FontFace face, int at, FontFile? before)
    {
        char c = text[at];
        if (before != null && (c == ' ' && !before.pictures || char.IsLowSurrogate(c)
            || c > 0x2FF && CharUnicodeInfo.GetUnicodeCategory(c) is UnicodeCategory.NonSpacingMark or UnicodeCategory.Format)) return before;
        if (chinese && sharedMarks.Contains(c)) c = '。';
        return face.fileFor(char.IsHighSurrogate(c) && at + 1 < text.Length && char.IsLowSurrogate(text[at + 1]) ? char.ConvertToUtf32(c, text[at + 1]) : c);
    }

    Run shape(string from, int start, int end, byte level, FontFile file, in Markup.Look look)
    {
        buffer.ClearContents();
        buffer.AddUtf16(from.AsSpan(), start, end - start);
        buffer.Direction = level % 2 == 0 ? Direction.LeftToRight : Direction.RightToLeft;
        buffer.Language = language;
        buffer.GuessSegmentProperties();
        file.shaper.Shape(buffer, []);
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        float scale = file.em * look.size;
        int first = glyphs.Count;
        for (int i = 0; i < infos.Length; i++)
            glyphs.Add(new(file, (ushort)infos[i].Codepoint, (int)infos[i].Cluster, places[i].XAdvance * scale, places[i].XOffset * scale, places[i].YOffset * scale));
        return new(start, end, first, infos.Length, level, look);
    }

    void measure(in Run run)
    {
        for (int i = 0; i < run.glyphCount; i++)
        {
            var glyph = glyphs[run.firstGlyph + i];
            widths[glyph.at] += glyph.advance;
        }
        // Letters that melted into one glyph share its width, so that a caret can stand between them.
        for (int i = run.start; i < run.end;)
        {
            int end = i + 1;
            while (end < run.end && widths[end] == 0 && char.IsLetter(text[end])) end++;
            if (end > i + 1 && widths[i] > 0) widths.AsSpan(i, end - i).Fill(widths[i] / (end - i));
            i = end;
        }
    }

    /// <summary>Shapes the dots when they are first needed.</summary>
    public float addDots()
    {
        if (dots.glyphCount == 0)
        {
            var look = new Markup.Look(style.face, style.size, null);
            dots = shape("…", 0, 1, leftward ? (byte)1 : (byte)0, style.face.fileFor('…'), look) with { start = text.Length, end = text.Length + 1 };
            for (int i = 0; i < dots.glyphCount; i++) glyphs[dots.firstGlyph + i] = glyphs[dots.firstGlyph + i] with { at = text.Length };
        }
        float width = 0;
        for (int i = 0; i < dots.glyphCount; i++) width += glyphs[dots.firstGlyph + i].advance;
        return width;
    }
}
