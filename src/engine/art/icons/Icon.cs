namespace engine;

/// <summary>A plate, things laid on it from back to front, accents in the free corners, lights behind, and a badge.</summary>
sealed record Icon(Thing? plate, Thing[] things, Thing[] accents, Thing[] lights, Thing? badge)
{
    /// <summary>Reads "plate thing thing +accent !badge"; "-" stands for no plate.</summary>
    public static Icon parse(string text)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0) throw new FormatException("an icon needs a plate, or '-' for none");
        var behind = words.Where(w => w[0] == '+').Select(w => Thing.parse(w[1..])).ToLookup(t => Lights.has(t.shape));
        return new(
            words[0] == "-" ? null : Thing.parse(words[0]),
            [.. words.Skip(1).Where(w => w[0] is not ('+' or '!')).Select(Thing.parse)],
            [.. behind[false]],
            [.. behind[true]],
            words.FirstOrDefault(w => w[0] == '!') is { } badge ? Thing.parse(badge[1..]) : null);
    }
}
