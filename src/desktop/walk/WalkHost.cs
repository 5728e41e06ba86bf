namespace desktop;

/// <summary>A window without a display, whose events come from a program instead of a player.</summary>
sealed class WalkHost(Window window) : IHost
{
    const int steps = 5;

    readonly Queue<HostEvent> events = new();

    public Vector2 size => window.size;
    /// <summary>Nobody looks before the end, and drawing takes long without a graphics card.</summary>
    public bool watched;
    public IRenderer? renderer => watched ? window.renderer : null;
    public IAudioOut? audio => null;

    public bool next(out HostEvent happened) => events.TryDequeue(out happened);

    public void tap(Vector2 at)
    {
        events.Enqueue(new(HostEventKind.pointerDown, at));
        events.Enqueue(new(HostEventKind.pointerUp, at));
    }

    /// <param name="isDown">Whether the finger comes or goes.</param>
    public void hold(Vector2 at, bool isDown) => events.Enqueue(new(isDown ? HostEventKind.pointerDown : HostEventKind.pointerUp, at));

    public void drag(Vector2 from, Vector2 to)
    {
        events.Enqueue(new(HostEventKind.pointerDown, from));
        for (int i = 1; i <= steps; i++) events.Enqueue(new(HostEventKind.pointerMoved, Vector2.Lerp(from, to, i / (float)steps)));
        events.Enqueue(new(HostEventKind.pointerUp, to));
    }

    public void type(string letters) => events.Enqueue(new(HostEventKind.text, text: letters));
}
