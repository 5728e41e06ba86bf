using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace content;

/// <summary>What one run of the packer has read, found wrong and put into bundles.</summary>
public sealed class Pack(string sources)
{
    readonly SortedDictionary<string, BundleWriter> bundles = new(StringComparer.Ordinal);
    readonly List<ContentException> found = [];

    /// <summary>Templates that tables name, with the place that does so.</summary>
    public List<(FileLine line, string template)> wanted { get; } = [];

    /// <summary>The folder content/.</summary>
    public string folder => sources;

    /// <summary>Everything that is wrong, in the order of files and lines.</summary>
    public IEnumerable<string> errors => found.Select(e => e.Message).Distinct();

    /// <summary>For each language the texts that players will see in English, with their places.</summary>
    public SortedDictionary<string, string[]> untranslated { get; } = [];

    /// <summary>Packs all content of the folder and checks it.</summary>
    public static Pack all(string sources)
    {
        var pack = new Pack(sources);
        var kinds = typeof(Pack).Assembly.GetTypes().Where(t => t.IsAssignableTo(typeof(IContentKind)) && !t.IsInterface)
            .OrderBy(t => t.Name, StringComparer.Ordinal).Select(t => (IContentKind)Activator.CreateInstance(t)!).ToArray();
        foreach (var kind in kinds) pack.attempt(() => kind.pack(pack));
        foreach (var kind in kinds) pack.attempt(() => kind.check(pack));
        return pack;
    }

    /// <summary>The program's own code, which says what of the content it asks for; none where only the content is.</summary>
    public IReadOnlyList<(string file, string text)> code => readCode ??= [.. files("../src", "*.cs").Where(static source => !source.file.Contains("/obj/"))];
    IReadOnlyList<(string, string)>? readCode;

    /// <summary>The files of a folder below content/, with the names that messages show.</summary>
    public IEnumerable<(string file, string text)> files(string folder, string pattern) =>
        from path in Directory.Exists(Path.Combine(sources, folder)) ? Directory.GetFiles(Path.Combine(sources, folder), pattern, SearchOption.AllDirectories) : []
        let file = Path.GetRelativePath(sources, path).Replace('\\', '/')
        orderby file
        select (file, File.ReadAllText(path));

    /// <summary>Makes sure that the bundle exists, be it empty.</summary>
    public BundleWriter bundle(string path)
    {
        if (!bundles.TryGetValue(path, out var writer)) bundles[path] = writer = new();
        return writer;
    }

    public void add(string bundle, string kind, string name, byte[] bytes)
    {
        if (!this.bundle(bundle).add(kind, name, bytes)) throw new ContentException($"The bundle {bundle} gets two items of kind {kind} named '{name}'");
    }

    public void add(string bundle, string kind, string name, string text) => add(bundle, kind, name, Encoding.UTF8.GetBytes(text));

    /// <summary>Notes the mistake and goes on, so that one run shows all of them.</summary>
    public void error(ContentException mistake) => found.Add(mistake);
    public void error(FileLine line, string message) => found.Add(line.error(message));

    /// <summary>Does the work and notes the mistake that ends it.</summary>
    public void attempt(Action work)
    {
        try
        {
            work();
        }
        catch (ContentException e)
        {
            error(e);
        }
    }

    /// <summary>Writes the bundles that have changed, their manifest and the list of files; gives the number of bundles written.</summary>
    public int save(string target)
    {
        // The client asks for the manifest under this name on every system. None of our bundles needs another.
        add("Android", "manifest", "AssetBundleManifest", BundleManifest.write([]));
        string list = Path.Combine(target, "filelist.txt");
        var before = File.Exists(list) ? JsonSerializer.Deserialize<FileList>(File.ReadAllText(list))! : new([], 0);
        // What is gone goes first: a bundle may become a folder.
        foreach (var old in before.data)
            if (!bundles.ContainsKey(old.name) && ContentPath.inside(target, old.name) is { } gone && File.Exists(gone))
                File.Delete(gone);
        int written = bundles.Count(b => b.Value.save(Path.Combine(target, b.Key)));
        saveList(list, target, before);
        return written;
    }

    /// <summary>The list by which the client and the server compare their files; they read its first line only.</summary>
    void saveList(string path, string target, FileList before)
    {
        var files = bundles.Keys.Select(name =>
        {
            byte[] bytes = File.ReadAllBytes(Path.Combine(target, name));
            return new ListedFile(name, Convert.ToHexStringLower(MD5.HashData(bytes)), bytes.Length);
        }).ToArray();
        if (!files.SequenceEqual(before.data)) File.WriteAllText(path, JsonSerializer.Serialize(new FileList(files, DateTimeOffset.UtcNow.ToUnixTimeSeconds())));
    }

    sealed record FileList(ListedFile[] data, long timestamp);
    sealed record ListedFile(string name, string md5, long size);
}
