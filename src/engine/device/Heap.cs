using System.Runtime.InteropServices;

namespace engine;

/// <summary>What the C library does with memory that is free again.</summary>
public static class Heap
{
    const int mmapThreshold = -3, mostArenas = -8;

    /// <summary>
    /// Many threads paint art of all sizes. Left to itself, GNU's library keeps most of what they have freed, for each thread anew: a gigabyte
    /// after an evening. Programs ask for this before they start threads.
    /// </summary>
    public static void keepLittle()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            mallopt(mostArenas, 2);
            mallopt(mmapThreshold, 1 << 18);
        }
        catch (TypeLoadException)
        {
            // Other libraries have no such habit.
        }
    }

    [DllImport("libc")] static extern int mallopt(int what, int value);
}
