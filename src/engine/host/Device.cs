using System.Runtime.InteropServices;

namespace engine;

/// <summary>The machine that the program runs on.</summary>
public static class Device
{
    public static string name => Environment.MachineName;
    public static string system => RuntimeInformation.OSDescription;

    /// <summary>In megabytes.</summary>
    public static long memory => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20;

    /// <summary>Free bytes where the program keeps its files.</summary>
    public static long freeSpace
    {
        get
        {
            try
            {
                return new DriveInfo(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile)).AvailableFreeSpace;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
            {
                Log.warning($"The free space is unknown: {e.Message}");
                return long.MaxValue;
            }
        }
    }

    public static string clipboard
    {
        get => Screen.host?.clipboard ?? "";
        set { if (Screen.host is { } host) host.clipboard = value; }
    }

    /// <summary>Shows a web address in the browser; anything else could start a program and is refused.</summary>
    public static bool open(Uri address)
    {
        if (address.IsAbsoluteUri && (address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp))
            return Screen.host?.open(address) ?? false;
        Log.warning($"Only web addresses can be opened, not {address}");
        return false;
    }

    /// <summary>Letters are typed into this field, a rectangle in pixels; none ends it.</summary>
    public static void type(Area? field) => Screen.host?.type(field);

    /// <summary>The program ends after this frame.</summary>
    public static void quit() => Screen.host?.quit();
}
