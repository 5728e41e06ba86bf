namespace engine;

/// <summary>Sounds that share a volume: music, effects, voices.</summary>
sealed class SoundGroup(string name, string parameter)
{
    public readonly string name = name;
    /// <summary>The global number that the settings of the player change.</summary>
    public readonly string parameter = parameter;
    /// <summary>Written by the main thread, read by the device's.</summary>
    public volatile float volume = 1;
    public volatile float snapshot = 1;
}
