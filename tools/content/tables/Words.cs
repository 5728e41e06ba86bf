using commdef;

namespace content;

/// <summary>Finds the number that a word stands for: a member of an enumeration.</summary>
static class Words
{
    static readonly Type[] types = [.. typeof(SCHOOL).Assembly.GetTypes().Concat(typeof(DBC).Assembly.GetTypes()).Where(t => t.IsEnum)];
    static readonly ILookup<string, int> everyMember = (
        from type in types
        from name in Enum.GetNames(type)
        select (name, value: Convert.ToInt32(Enum.Parse(type, name)))).Distinct().ToLookup(m => m.name, m => m.value, StringComparer.OrdinalIgnoreCase);

    public static Type type(string name) => types.FirstOrDefault(t => t.Name == name)
        ?? throw new ContentException($"There is no enumeration '{name}'{Guess.among(name, types.Select(t => t.Name))}");

    /// <summary>Members go by their whole name or without its first word: "water" is SCH_WATER.</summary>
    public static int member(Type type, string word)
    {
        string[] names = Enum.GetNames(type);
        string[] meant = [.. names.Where(n => same(n, word))];
        if (meant.Length == 0) meant = [.. names.Where(n => same(shorten(n), word))];
        return meant.Length switch
        {
            1 => Convert.ToInt32(Enum.Parse(type, meant[0])),
            0 => throw new FormatException($"'{word}' is no {type.Name}{Guess.among(word, names.Select(shorten).Concat(names).Select(n => n.ToLowerInvariant()))}"),
            _ => throw new FormatException($"'{word}' could be {string.Join(" or ", meant)}"),
        };
    }

    /// <summary>For whole numbers whose enumeration depends on another column; here only the whole name will do.</summary>
    public static int? anyMember(string word)
    {
        int[] values = [.. everyMember[word]];
        return values.Length == 1 ? values[0] : null;
    }

    static bool same(string a, string b) => a.Equals(b, StringComparison.OrdinalIgnoreCase);
    static string shorten(string name) => name[(name.IndexOf('_') + 1)..];
}
