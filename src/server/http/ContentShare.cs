using System.Text.Json;

namespace server.http;

/// <summary>The files that clients may download: those of the packed list and no others, whatever a request names.</summary>
sealed class ContentShare
{
    const string list = "filelist.txt";

    readonly HashSet<string> names = [list];
    readonly string folder;

    public ContentShare(string folder)
    {
        this.folder = folder;
        try
        {
            using var packed = JsonDocument.Parse(File.ReadAllBytes(Path.Combine(folder, list)));
            foreach (var file in packed.RootElement.GetProperty("data").EnumerateArray()) names.Add(file.GetProperty("name").GetString()!);
        }
        catch (Exception e) when (e is IOException or JsonException or KeyNotFoundException or InvalidOperationException)
        {
            throw new InvalidDataException(GameFiles.complaint, e);
        }
    }

    /// <summary>Null for a name that is not in the list.</summary>
    public string? find(string name) => names.Contains(name) ? Path.Combine(folder, name) : null;
}
