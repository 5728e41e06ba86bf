namespace engine;

/// <summary>Turns names that come from outside (file lists, manifests, tables) into places inside one folder.</summary>
public static class ContentPath
{
    static readonly HashSet<string> devices = new(StringComparer.OrdinalIgnoreCase)
    {
        "con", "prn", "aux", "nul", "com0", "com1", "com2", "com3", "com4", "com5", "com6", "com7", "com8", "com9",
        "lpt0", "lpt1", "lpt2", "lpt3", "lpt4", "lpt5", "lpt6", "lpt7", "lpt8", "lpt9",
    };

    /// <summary>The full path of the file, or nothing if the name could lead out of the folder. Parts are separated by "/" on every system.</summary>
    public static string? inside(string folder, string name)
    {
        string path = Path.GetFullPath(folder);
        foreach (var part in name.Split('/'))
        {
            if (!plain(part)) return null;
            path = Path.Combine(path, part);
            // A link could lead anywhere. Links above the folder are the player's own affair.
            if (new FileInfo(path).LinkTarget != null) return null;
        }
        return path;
    }

    /// <summary>Windows drops dots and spaces at the end of a name and takes "con.txt" for the device, so such names are refused everywhere.</summary>
    static bool plain(string part) =>
        part.Length > 0 && part[^1] is not ('.' or ' ') && !part.Any(c => char.IsControl(c) || "\\:*?\"<>|".Contains(c))
            && !devices.Contains(part.Split('.')[0].TrimEnd());
}
