using System.Globalization;

namespace engine;

/// <summary>Reads the tags inside a text: &lt;color=#RRGGBB&gt;, &lt;size=30&gt;, &lt;b&gt;, &lt;i&gt; and their ends. Anything else stays as it is typed.</summary>
public static class Markup
{
    /// <summary>A stretch of characters that look alike.</summary>
    internal readonly record struct Span(int start, int end, Look look);

    internal readonly record struct Look(FontFace face, float size, Color? color);

    static readonly string[] names = ["color", "size", "b", "i"];

    /// <summary>Makes the tags of a foreign text, such as a player's name, show as plain characters.</summary>
    public static string escape(string text) => text.Replace("<", "<\u2060");

    /// <summary>The text as it was before.</summary>
    public static string unescape(string text) => text.Replace("<\u2060", "<");

    internal static void read(string text, TextStyle style, bool tags, List<Span> into)
    {
        into.Clear();
        var look = new Look(style.face, style.size, null);
        int start = 0;
        if (tags && text.Contains('<'))
        {
            var open = new Stack<(string name, Look before)>();
            for (int at = text.IndexOf('<'); at >= 0; at = text.IndexOf('<', at + 1))
            {
                int end = text.IndexOf('>', at);
                if (end < 0) break;
                if (!readTag(text.AsSpan(at + 1, end - at - 1), style, open, ref look, out var before)) continue;
                if (at > start) into.Add(new(start, at, before));
                start = end + 1;
                at = end;
            }
        }
        if (start < text.Length) into.Add(new(start, text.Length, look));
    }

    static bool readTag(ReadOnlySpan<char> tag, TextStyle style, Stack<(string name, Look before)> open, ref Look look, out Look before)
    {
        before = look;
        bool ends = tag.StartsWith("/");
        int equals = tag.IndexOf('=');
        var name = ends ? tag[1..] : equals < 0 ? tag : tag[..equals];
        var value = equals < 0 ? default : tag[(equals + 1)..].Trim('"');
        foreach (string known in names)
        {
            if (!name.SequenceEqual(known)) continue;
            if (ends)
            {
                // An end without its start changes nothing but is no text either.
                if (open.TryPeek(out var last) && last.name == known) look = open.Pop().before;
                return true;
            }
            if (!apply(known, value, ref look)) return false;
            open.Push((known, before));
            return true;
        }
        return false;
    }

    static bool apply(string name, ReadOnlySpan<char> value, ref Look look)
    {
        switch (name)
        {
            case "b":
                look = look with { face = look.face.strong ?? look.face };
                return true;
            case "i":
                // None of the fonts is slanted.
                return true;
            case "size":
                if (!float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out float size) || size is not (> 0 and < 1000)) return false;
                look = look with { size = size };
                return true;
            default:
                if (!Color.tryParse(value.ToString(), out var color)) return false;
                look = look with { color = color };
                return true;
        }
    }
}
