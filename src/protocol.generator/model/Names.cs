using System.Text;

namespace protocol.generator;

/// <summary>How the names of a schema become names of the generated code.</summary>
internal static class Names
{
    /// <summary>Upper case after an underscore and after a digit: `blessing_3school` gives `Blessing3School`.</summary>
    public static string pascal(string name)
    {
        var result = new StringBuilder();
        bool raise = true;
        foreach (char letter in name)
        {
            if (letter != '_')
                result.Append(raise ? char.ToUpperInvariant(letter) : letter);
            raise = letter == '_' || char.IsDigit(letter);
        }
        return result.ToString();
    }

    public static string lowerFirst(string name) => char.ToLowerInvariant(name[0]) + name.Substring(1);
}
