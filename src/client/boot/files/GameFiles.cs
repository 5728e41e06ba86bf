using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using runtime.startup;

/// <summary>
/// The files of the game's content: as they came with the program, and in the content folder, where newer ones replace them.
/// Each of the two has a list of its files. Whatever a list says, nothing outside of the content folder is touched, and nothing
/// gets there that is not what the list promises.
/// </summary>
public static class GameFiles
{
    public const string list = "filelist.txt";

    /// <summary>No file of the game is larger.</summary>
    const long largest = 1L << 30;

    /// <summary>Came with the program and is only read.</summary>
    public static string shipped { get; set; } = Path.Combine(AppContext.BaseDirectory, "bundles");
    /// <summary>What the player reads if the program's own files are not what they should be.</summary>
    public static string complaint => $"The game's own files are missing or damaged.\nPlease install it again.\n{shipped}";

    public static string folder => Path.Combine(Device.dataFolder, "assets");

    public static bool isEmpty => !Directory.Exists(folder) || !Directory.EnumerateFileSystemEntries(folder).Any();

    /// <summary>Downloads wait here until they are complete.</summary>
    public static string downloads => Path.Combine(Device.dataFolder, "downloads");

    /// <summary>Throws if the text is no list, or one with a name that could lead out of the folder.</summary>
    public static FileListData<FilelistItem> read(string text)
    {
        var files = JsonSerializer.Deserialize<FileListData<FilelistItem>>(text, Json.options) ?? new();
        foreach (var file in files.data)
            if (file?.name == null || file.md5 == null || file.size is < 0 or > largest || placeOf(file.name) == null)
                throw new InvalidDataException($"The list of files has an entry that cannot be: {file?.name}");
        return files;
    }

    public static FileListData<FilelistItem> readShipped() => read(File.ReadAllText(Path.Combine(shipped, list)));

    /// <summary>Replaces the list of the content folder. It stands on one line.</summary>
    public static void write(FileListData<FilelistItem> files) => SafeFile.replace(Path.Combine(folder, list), Encoding.UTF8.GetBytes(Json.write(files)));

    public static string? placeOf(string name) => ContentPath.inside(folder, name);

    /// <summary>Whether the content folder has the file as the list promises it. Files may get lost, or be damaged.</summary>
    public static bool has(FilelistItem file) => placeOf(file.name) is { } place && File.Exists(place) && FileUtility.getFileHash(place) == file.md5;

    /// <summary>The same for a file that came with the program.</summary>
    public static bool isWhole(string name) =>
        readShipped().data.Find(file => file.name == name)?.md5 == FileUtility.getFileHash(Path.Combine(shipped, name));

    /// <summary>Puts a complete file into its place, where it replaces an older one at once. Throws if it is not what the list promises.</summary>
    public static void install(FilelistItem file, string from)
    {
        using (var content = File.OpenRead(from))
            if (content.Length != file.size || Convert.ToHexStringLower(MD5.HashData(content)) != file.md5)
                throw new InvalidDataException($"{file.name} is damaged.");
        string place = placeOf(file.name) ?? throw new InvalidDataException($"{file.name} lies outside of the game's folder.");
        makeRoom(place);
        File.Move(from, place, overwrite: true);
    }

    /// <summary>What was one file in an older version may be a folder now, or the other way round.</summary>
    static void makeRoom(string place)
    {
        string above = Path.GetDirectoryName(place)!, top = Path.GetFullPath(folder);
        for (string at = above; at.Length > top.Length; at = Path.GetDirectoryName(at)!)
            if (File.Exists(at)) File.Delete(at);
        Directory.CreateDirectory(above);
        if (Directory.Exists(place)) Directory.Delete(place, recursive: true);
    }
}
