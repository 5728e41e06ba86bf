namespace engine;

/// <summary>Scales groups while it is switched on, and glides in and out.</summary>
sealed class SoundSnapshot(string path, double fade, Dictionary<SoundGroup, float> volumes)
{
    public readonly string path = path;
    public bool on;
    float amount;

    public void advance(double seconds)
    {
        float step = fade > 0 ? (float)(seconds / fade) : 1;
        amount = Math.Clamp(amount + (on ? step : -step), 0, 1);
    }

    public void leave() => (on, amount) = (false, 0);

    public float scaleOf(SoundGroup group) => volumes.TryGetValue(group, out float volume) ? float.Lerp(1, volume, amount) : 1;
}
