/*
 * Turns the command line into one record that the drawing code reads. A single pass from left to
 * right sorts the arguments into plain words and options, so the two may be mixed in any order.
 * The first plain word becomes the folder and the others the views. Input that can't be understood
 * ends in a FormatException, whose message the program prints.
 */
using System.Globalization;

namespace pictures;

/// <summary>What the caller wants: DIR [VIEW ...] [--size 2400x1080] [--lang zh] [--away].</summary>
sealed record Order(string folder, string[] views, int width, int height, string language, bool away)
{
    const string usage = "Usage: ./pictures DIR [VIEW ...] [--size 2400x1080] [--lang zh] [--away]";

    public static Order read(string[] arguments)
    {
        var words = new List<string>();
        var (width, height, language) = (1920, 1080, "en");
        bool away = false;
        for (int i = 0; i < arguments.Length; i++)
        {
            string word = arguments[i];
            if (!word.StartsWith("--", StringComparison.Ordinal))
            {
                words.Add(word);
                continue;
            }
            if (word == "--away")
            {
                away = true;
                continue;
            }
            // Moves the index on to the value, so that the loop doesn't meet it again as a word.
            // The value is taken as it is, even with leading dashes: "--lang --away" asks for a
            // language called "--away".
            string value = ++i < arguments.Length ? arguments[i] : throw new FormatException($"{word} needs a value. {usage}");
            switch (word)
            {
                case "--size": (width, height) = readSize(value); break;
                // Players know the language as zh, the texts as chs.
                case "--lang": language = value == "zh" ? "chs" : value; break;
                default: throw new FormatException($"There is no option {word}. {usage}");
            }
        }
        if (words.Count == 0) throw new FormatException(usage);
        return new(words[0], [.. words.Skip(1)], width, height, language, away);
    }

    static (int, int) readSize(string text)
    {
        var parts = text.Split('x');
        // Both sides must be from 64 to 8192, bounds included. "2400x1080x2" fails with three
        // parts, "63x1080" by its range.
        if (parts.Length == 2 && int.TryParse(parts[0], CultureInfo.InvariantCulture, out int width) && int.TryParse(parts[1], CultureInfo.InvariantCulture, out int height)
            && width is >= 64 and <= 8192 && height is >= 64 and <= 8192) return (width, height);
        throw new FormatException($"A size looks like 2400x1080, not like {text}.");
    }
}
