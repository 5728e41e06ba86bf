namespace tests;

/// <summary>A host without window, picture or sound: events come from a list.</summary>
public sealed class TestHost : IHost
{
    public readonly Queue<HostEvent> events = new();

    public Vector2 size { get; set; } = new(1920, 1080);
    public IRenderer? renderer { get; set; }
    public IAudioOut? audio { get; set; }
    public string clipboard { get; set; } = "";

    /// <summary>A field is open, so typed letters arrive.</summary>
    public bool typing { get; private set; }
    public void type(Area? field) => typing = field != null;

    public bool next(out HostEvent happened) => events.TryDequeue(out happened);
}
