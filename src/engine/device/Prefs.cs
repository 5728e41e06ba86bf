using System.Globalization;

namespace engine;

/// <summary>
/// Texts and numbers under names that last from run to run. They are on the disk after <see cref="save"/>. Secret ones
/// stand apart, encrypted, in files that only this user can read. Main thread only.
/// </summary>
public static class Prefs
{
    static PrefsFile plain = new("", null), secrets = new("", null);
    static string? openedIn;

    public static bool has(string name) => text(name) != null;

    public static string? text(string name)
    {
        open();
        return secrets.values.GetValueOrDefault(name) ?? plain.values.GetValueOrDefault(name);
    }

    public static void set(string name, string value, bool secret = false)
    {
        open();
        (secret ? plain : secrets).remove(name);
        (secret ? secrets : plain).set(name, value);
    }

    public static void set(string name, double value) => set(name, value.ToString(CultureInfo.InvariantCulture));

    public static void remove(string name)
    {
        open();
        plain.remove(name);
        secrets.remove(name);
    }

    /// <summary>Writes now. A disk that refuses is reported, not thrown: the game goes on with what it has in memory.</summary>
    public static void save()
    {
        open();
        plain.save();
        secrets.save();
    }

    static void open()
    {
        if (openedIn == Device.dataFolder) return;
        openedIn = Device.dataFolder;
        plain = new(Path.Combine(openedIn, "preferences"), null);
        secrets = new(Path.Combine(openedIn, "secrets"), new SecretKey(Path.Combine(openedIn, "secrets.key")));
    }
}
