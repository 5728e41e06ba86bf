namespace engine;

/// <summary>
/// Knows how each type of content is read from the bytes in a bundle. Types of the engine have their line here;
/// whoever brings another type adds its reader at the start of the program.
/// </summary>
public static class ItemReaders
{
    static readonly Dictionary<Type, (string kind, Delegate read)> readers = [];

    static ItemReaders()
    {
        add("text", (_, bytes) => new TextFile(bytes));
        add("atlas", (name, _) => new SpriteAtlas(name));
        add("manifest", (_, bytes) => new BundleManifest(bytes));
    }

    /// <summary>The kind is the word under which the packer stores such items.</summary>
    public static void add<T>(string kind, Func<string, byte[], T> read) where T : class => readers[typeof(T)] = (kind, read);

    internal static (string kind, Func<string, byte[], T> read) of<T>() where T : class =>
        readers.TryGetValue(typeof(T), out var reader) ? (reader.kind, (Func<string, byte[], T>)reader.read)
            : throw new InvalidOperationException($"Nothing reads {typeof(T).Name} from a bundle; add its reader to ItemReaders");
}
