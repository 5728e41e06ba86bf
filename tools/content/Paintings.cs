namespace content;

/// <summary>
/// The theme, the lists of icons and the pictures go into the bundle "boot", since everything is painted from them; each atlas
/// has its name in a bundle of its own.
/// </summary>
sealed class Paintings : IContentKind
{
    static IEnumerable<(string file, string text)> sources(Pack from) =>
        from.files("", "theme.xml").Concat(from.files("icons", "*.txt").Where(f => !f.file.Contains("/licences/"))).Concat(from.files("art", "*.xml"))
            .Concat(from.files("figures", "*.*"));

    /// <summary>"skill" lies in "atlas/skill", but "emoji_miner" in "emoji/miner", and "index" is needed before all others.</summary>
    static string bundleOf(string atlas) => atlas switch
    {
        "alone" or "background" => atlas,
        "index" => "boot",
        _ => atlas.StartsWith("emoji_", StringComparison.Ordinal) ? atlas.Replace('_', '/') : "atlas/" + atlas,
    };

    public void pack(Pack into)
    {
        foreach (var (file, text) in sources(into)) into.add("boot", "text", file, text);
        load(into);
        foreach (string atlas in Art.atlases.Union(["index", "alone", "background", "portrait", "chara"])) into.add(bundleOf(atlas), "atlas", atlas, "");
        foreach (string mistake in Art.mistakes) into.error(new ContentException(mistake));
        foreach (string fault in Art.names.AsParallel().AsOrdered().Select(Art.fault).OfType<string>()) into.error(new ContentException(fault));
    }

    /// <summary>Makes all art known, for checks of names that lead to it.</summary>
    public static void load(Pack from) => Art.load(sources(from).Select(f => KeyValuePair.Create(f.file, f.text)));
}
