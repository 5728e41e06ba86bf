using System.IO.Compression;

namespace engine;

/// <summary>
/// An open file of content. It is read whole, so the file on disk may be replaced while its items are in use.
/// Items are unpacked and tested when they are first asked for, and kept.
/// </summary>
public sealed class Bundle
{
    byte[] file = [];
    readonly Dictionary<(string kind, string name), (BundleEntry entry, int start)> places = [];
    readonly Dictionary<(Type type, string name), object> loaded = [];

    public string path { get; }
    /// <summary>What it holds, in the order in which it was packed.</summary>
    public IReadOnlyList<BundleEntry> entries { get; }
    /// <summary>The first scene in it.</summary>
    public string? scene { get; }

    Bundle(string path, byte[] file)
    {
        this.path = path;
        this.file = file;
        entries = BundleIndex.read(file, out int start);
        foreach (var entry in entries)
        {
            if (!places.TryAdd((entry.kind, entry.name), (entry, start))) throw new InvalidDataException($"it holds '{entry.name}' twice");
            if (entry.kind == "scene") scene ??= entry.name;
            start += entry.packedSize;
        }
    }

    /// <summary>Gives nothing and logs the reason if there is no such file or it is damaged. May be called from every thread.</summary>
    public static Bundle? open(string path)
    {
        try
        {
            return new Bundle(path, File.ReadAllBytes(path));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.error($"Cannot open the bundle {path}: {e.Message}");
            return null;
        }
    }

    /// <summary>Opens the file on another thread. The result is empty if that failed.</summary>
    public static Op<Bundle> openLater(string path)
    {
        var opening = new Op<Bundle>();
        Task.Run(() =>
        {
            var bundle = open(path);
            Loop.post(() => opening.finish(bundle));
        });
        return opening;
    }

    /// <summary>The item of that type and name; nothing, with a line in the log, if it is missing or damaged.</summary>
    public T? load<T>(string name) where T : class
    {
        if (loaded.TryGetValue((typeof(T), name), out var known)) return (T)known;
        var (kind, read) = ItemReaders.of<T>();
        if (!places.TryGetValue((kind, name), out var place))
        {
            Log.warning($"The bundle {path} has no {kind} '{name}'");
            return null;
        }
        try
        {
            var item = read(name, unpack(place.entry, file.AsSpan(place.start, place.entry.packedSize)));
            loaded[(typeof(T), name)] = item;
            return item;
        }
        catch (Exception e)
        {
            Log.error($"Cannot read the {kind} '{name}' of the bundle {path}", e);
            return null;
        }
    }

    static byte[] unpack(BundleEntry entry, ReadOnlySpan<byte> packed)
    {
        var bytes = new byte[entry.size];
        if (packed.Length == bytes.Length) packed.CopyTo(bytes);
        else if (!BrotliDecoder.TryDecompress(packed, bytes, out int written) || written != bytes.Length) throw new InvalidDataException("it is damaged");
        if (BundleIndex.digest(bytes) != entry.digest) throw new InvalidDataException("it is damaged");
        return bytes;
    }

    /// <summary>Nothing can be loaded any more. Items that are in use stay alive unless they are to go as well.</summary>
    public void close(bool withItems)
    {
        if (withItems)
            foreach (var item in loaded.Values)
                (item as IDisposable)?.Dispose();
        loaded.Clear();
        places.Clear();
        file = [];
    }
}
