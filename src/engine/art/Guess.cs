namespace engine;

/// <summary>Finds what somebody probably meant by a misspelt name.</summary>
public static class Guess
{
    /// <summary>Ends a message with the nearest known name, or with nothing if none is near.</summary>
    public static string among(string wrong, IEnumerable<string> known)
    {
        string? best = null;
        int fewest = 2 + wrong.Length / 4;
        foreach (string name in known)
        {
            // Names whose lengths differ more than this cannot be near enough.
            if (Math.Abs(name.Length - wrong.Length) >= fewest) continue;
            int steps = distance(wrong, name);
            if (steps < fewest) (best, fewest) = (name, steps);
        }
        return best == null ? "" : $"; did you mean '{best}'?";
    }

    /// <summary>How many letters must be changed, added or removed; upper and lower case are the same.</summary>
    static int distance(string a, string b)
    {
        var row = new int[b.Length + 1];
        for (int j = 0; j <= b.Length; j++) row[j] = j;
        for (int i = 1; i <= a.Length; i++)
        {
            int diagonal = row[0];
            row[0] = i;
            for (int j = 1; j <= b.Length; j++)
            {
                int changed = diagonal + (char.ToLowerInvariant(a[i - 1]) == char.ToLowerInvariant(b[j - 1]) ? 0 : 1);
                diagonal = row[j];
                row[j] = Math.Min(changed, Math.Min(row[j], row[j - 1]) + 1);
            }
        }
        return row[b.Length];
    }
}
