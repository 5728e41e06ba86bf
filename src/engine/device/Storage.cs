namespace engine;

/// <summary>Tells once in a run that something which should last could not be stored: the disk is full, or a folder is closed.</summary>
public static class Storage
{
    static string? trouble;
    static bool told;

    /// <summary>May be called from every thread.</summary>
    public static void failed(string reason) => Interlocked.CompareExchange(ref trouble, reason, null);

    /// <summary>Why it failed, for whoever can tell the player. Nobody hears it twice.</summary>
    public static string? takeTrouble()
    {
        if (told || trouble == null) return null;
        told = true;
        return trouble;
    }
}
