namespace engine;

/// <summary>A device that plays what it is given: 48,000 pairs of left and right samples a second.</summary>
public interface IAudioOut
{
    /// <summary>The device calls this from its own thread whenever it needs more samples.</summary>
    void start(Action<Span<float>> fill);
}
