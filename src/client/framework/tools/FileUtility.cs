using System.Text.Json;

/// <summary>Folders, digests and records on the disk.</summary>
public static class FileUtility
{
    /// <summary>The MD5 of the content in lower-case digits; empty if there is no such file.</summary>
    public static string getFileHash(string filePath)
    {
        try
        {
            return Utility.MakeFileMD5(filePath);
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
            engine.Log.error(e.Message);
            return "";
        }
    }

    public static void EmptyDirectory(string path)
    {
        if (!Directory.Exists(path))
        {
            engine.Log.warning("path not exist!");
            return;
        }
        foreach (string folder in Directory.GetDirectories(path)) Directory.Delete(folder, recursive: true);
        foreach (string file in Directory.GetFiles(path)) File.Delete(file);
    }

    /// <summary>False, and a warning, if that failed.</summary>
    public static bool CreateDirectory(string path, bool clearIfExists)
    {
        try
        {
            if (clearIfExists && Directory.Exists(path)) Directory.Delete(path, recursive: true);
            Directory.CreateDirectory(path);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            engine.Log.warning(e.ToString());
            return false;
        }
    }

    /// <param name="excludeExtensions">Each with its dot, in the same case as in the names.</param>
    public static void CopyDirectory(string srcPath, string dstPath, IReadOnlyCollection<string>? excludeExtensions, bool overwrite)
    {
        if (!Directory.Exists(srcPath))
        {
            engine.Log.warning("src path not exist!");
            return;
        }
        Directory.CreateDirectory(dstPath);
        foreach (string file in Directory.GetFiles(srcPath))
            if (excludeExtensions?.Contains(Path.GetExtension(file)) != true) File.Copy(file, PathCombine(dstPath, Path.GetFileName(file)), overwrite);
        foreach (string folder in Directory.GetDirectories(srcPath))
            CopyDirectory(folder, PathCombine(dstPath, Path.GetFileName(folder)), excludeExtensions, overwrite);
    }

    public static string PathCombine(params string[] paths) => string.Join('/', paths);

    public static bool TryReadJson<T>(string text, out T? value)
    {
        try
        {
            value = JsonSerializer.Deserialize<T>(text, Json.options);
            return true;
        }
        catch (Exception e) when (e is JsonException or NotSupportedException)
        {
            engine.Log.warning($"message = {e.Message}, stack = {e.StackTrace}");
            value = default;
            return false;
        }
    }

    public static bool TryReadJsonFromFile<T>(string path, out T? value)
    {
        if (File.Exists(path)) return TryReadJson(File.ReadAllText(path), out value);
        engine.Log.warning("Json file not exist! path = " + path);
        value = default;
        return false;
    }
}
