namespace engine;

/// <summary>Gives each event of the window to its receiver.</summary>
public static class Input
{
    /// <summary>A key has gone up.</summary>
    public static event Action<Key>? released;

    internal static void take(HostEvent happened)
    {
        if (happened.kind == HostEventKind.keyUp) released?.Invoke(happened.key);
    }

    internal static void reset() => released = null;
}
