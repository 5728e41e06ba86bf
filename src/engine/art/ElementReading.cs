using System.Globalization;
using System.Xml.Linq;

namespace engine;

/// <summary>Reads the attributes of elements in content files.</summary>
static class ElementReading
{
    /// <summary>Refuses a misspelt attribute, which would otherwise do nothing without a word.</summary>
    public static void only(this XElement e, IReadOnlyCollection<string> known)
    {
        foreach (var a in e.Attributes())
            if (!known.Contains(a.Name.LocalName)) throw new FormatException($"<{e.Name}> has no attribute '{a.Name}'{Guess.among(a.Name.LocalName, known)}");
    }

    public static float number(this XElement e, string attribute, float otherwise) => e.numbers(attribute) is { } all ? all[0] : otherwise;

    /// <summary>Numbers with spaces between them; none if the attribute is missing.</summary>
    public static float[]? numbers(this XElement e, string attribute)
    {
        if (e.Attribute(attribute) is not { } found) return null;
        string[] words = found.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[words.Length];
        for (int i = 0; i < words.Length; i++)
            if (!float.TryParse(words[i], CultureInfo.InvariantCulture, out numbers[i])) throw new FormatException($"'{words[i]}' in '{attribute}' is no number");
        return numbers.Length > 0 ? numbers : throw new FormatException($"'{attribute}' is empty");
    }
}
