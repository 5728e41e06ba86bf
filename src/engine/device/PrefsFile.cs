using System.Security.Cryptography;
using System.Text.Json;

namespace engine;

/// <summary>One file of preferences. A damaged one is set aside and counts as empty, so that it cannot stop the program.</summary>
sealed class PrefsFile
{
    readonly string path;
    readonly SecretKey? key;
    bool changed;

    public readonly Dictionary<string, string> values = [];

    public PrefsFile(string path, SecretKey? key)
    {
        (this.path, this.key) = (path, key);
        if (!File.Exists(path)) return;
        try
        {
            byte[] content = File.ReadAllBytes(path);
            values = JsonSerializer.Deserialize<Dictionary<string, string>>(key == null ? content : key.open(content)) ?? [];
        }
        catch (Exception e) when (e is JsonException or CryptographicException or IOException or UnauthorizedAccessException)
        {
            Log.warning($"{path} cannot be read and is kept as {path}.damaged: {e.Message}");
            attempt(() => File.Move(path, path + ".damaged", overwrite: true));
        }
    }

    public void set(string name, string value)
    {
        if (values.TryGetValue(name, out string? old) && old == value) return;
        values[name] = value;
        changed = true;
    }

    public void remove(string name) => changed |= values.Remove(name);

    public void save()
    {
        if (!changed) return;
        byte[] content = JsonSerializer.SerializeToUtf8Bytes(values);
        changed = !attempt(() => SafeFile.replace(path, key == null ? content : key.close(content), secret: key != null));
    }

    bool attempt(Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.warning($"{path} cannot be written: {e.Message}");
            Storage.failed(e.Message);
            return false;
        }
    }
}
