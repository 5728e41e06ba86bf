using System.Globalization;
using System.Text.RegularExpressions;

namespace engine;

/// <summary>An icon as it stands in its file; it is taken apart when somebody first asks for it.</summary>
sealed record IconLine(FileLine line, string atlas, Vector2 size, string name, string text);

/// <summary>
/// Reads the lists of icons. <c>[atlas width]</c> or <c>[atlas widthxheight]</c> holds for the lines below it. What stands
/// after " # " is a note.
/// </summary>
static partial class IconFile
{
    [GeneratedRegex(@"^\[(?<atlas>\w+) (?<width>\d+)(x(?<height>\d+))?\]$")]
    private static partial Regex heading();

    [GeneratedRegex(@"\{([^}]*)\}")]
    private static partial Regex braces();

    [GeneratedRegex(@"<([^>]*)>")]
    private static partial Regex angles();

    public static void read(string file, string text, List<string> mistakes, Action<IconLine> found)
    {
        (string atlas, Vector2 size) = ("common", new(64));
        foreach (var (line, content) in Lines.of(file, text))
            line.attempt(mistakes, () =>
            {
                if (content[0] == '[') (atlas, size) = readHeading(content);
                else foreach (string one in expand(content, braces()).SelectMany(half => expand(half, angles())))
                {
                    int cut = one.IndexOf(' ');
                    if (cut < 0) throw new FormatException("after its name an icon needs a plate, or '-' for none");
                    found(new(line, atlas, size, one[..cut], one[cut..]));
                }
            });
    }

    static (string atlas, Vector2 size) readHeading(string text)
    {
        var match = heading().Match(text);
        if (!match.Success) throw new FormatException($"'{text}' should look like [atlas 64] or [atlas 480x150]");
        float width = float.Parse(match.Groups["width"].Value, CultureInfo.InvariantCulture);
        return (match.Groups["atlas"].Value, new(width,
            match.Groups["height"].Success ? float.Parse(match.Groups["height"].Value, CultureInfo.InvariantCulture) : width));
    }

    /// <summary>"a_{x|y} {p|q}" stands for "a_x p" and "a_y q": all groups of one kind of bracket move on together.</summary>
    static IEnumerable<string> expand(string text, Regex groups)
    {
        var first = groups.Match(text);
        if (!first.Success) return [text];
        int count = first.Groups[1].Value.Count('|') + 1;
        return Enumerable.Range(0, count).Select(i => groups.Replace(text, group =>
        {
            string[] choices = group.Groups[1].Value.Split('|');
            return choices.Length == count ? choices[i] : throw new FormatException($"{group.Value} should have {count} choices like {first.Value}");
        }));
    }
}
