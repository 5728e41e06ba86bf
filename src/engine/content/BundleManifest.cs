using System.Text;

namespace engine;

/// <summary>Says which bundles need which others. One line a bundle: its path, then the paths that it needs, with tabs between.</summary>
public sealed class BundleManifest
{
    readonly Dictionary<string, string[]> needs = [];

    public BundleManifest(byte[] bytes)
    {
        foreach (var line in Encoding.UTF8.GetString(bytes).Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            var paths = line.Split('\t');
            needs[paths[0]] = paths[1..];
        }
    }

    /// <summary>All bundles that this one needs, directly or through others, each once and never itself.</summary>
    public IReadOnlyList<string> dependencies(string path)
    {
        var found = new List<string>();
        collect(path);
        return found;

        void collect(string from)
        {
            foreach (var need in needs.GetValueOrDefault(from, []))
            {
                if (need == path || found.Contains(need)) continue;
                found.Add(need);
                collect(need);
            }
        }
    }

    public static byte[] write(IEnumerable<(string path, IEnumerable<string> needs)> bundles) =>
        Encoding.UTF8.GetBytes(string.Concat(bundles.Select(b => string.Join('\t', b.needs.Prepend(b.path)) + "\n")));
}
