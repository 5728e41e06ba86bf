using System.Reflection;
using System.Runtime.InteropServices;

namespace engine;

/// <summary>The machine that the program runs on.</summary>
public static class Device
{
    /// <summary>Where the program keeps what must last: preferences, content, logs. Tests choose a folder of their own.</summary>
    public static string dataFolder { get; set; } = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        Assembly.GetEntryAssembly()?.GetName().Name ?? "engine");

    /// <summary>The version of the program.</summary>
    public static string version { get; } = typeof(Device).Assembly.GetName().Version!.ToString(3);

    public static string name => Environment.MachineName;
    public static string model => RuntimeInformation.OSArchitecture.ToString();
    public static string system => RuntimeInformation.OSDescription;

    /// <summary>The graphics card; empty where nothing is drawn.</summary>
    public static string graphics => Screen.host?.renderer?.name ?? "";

    /// <summary>The language that the system speaks, such as "en" or "zh-CN".</summary>
    public static string language { get; set; } = SystemLanguage.find();

    /// <summary>In megabytes.</summary>
    public static long memory => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20;

    /// <summary>Free bytes where the program keeps its files; none if nobody can tell.</summary>
    public static long freeSpace
    {
        get
        {
            try
            {
                Directory.CreateDirectory(dataFolder);
                return new DriveInfo(Path.GetFullPath(dataFolder)).AvailableFreeSpace;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
            {
                Log.error("The free space is unknown", e);
                return 0;
            }
        }
    }

    public static string clipboard
    {
        get => Screen.host?.clipboard ?? "";
        set { if (Screen.host is { } host) host.clipboard = value; }
    }

    /// <summary>Shows a page in the browser. The system would start programs just as gladly, so only safe addresses of the web get through.</summary>
    public static bool open(Uri address)
    {
        if (WebAddress.isSafe(address)) return Screen.host?.open(address) ?? false;
        Log.warning($"Not opened, because it is no safe address of the web: {WebAddress.forLog(address)}");
        return false;
    }

    /// <summary>Letters are typed into this field, a rectangle in pixels; none ends it.</summary>
    public static void type(Area? field) => Screen.host?.type(field);

    /// <summary>The program ends after this frame.</summary>
    public static void quit() => Screen.host?.quit();

    /// <summary>The same, because the game cannot go on and has no screen of its own to say so on.</summary>
    public static void fail(string reason)
    {
        Log.error(reason);
        Screen.host?.fail(reason);
    }
}
