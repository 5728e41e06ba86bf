namespace tests;

/// <summary>
/// A player without a screen: time runs as fast as the machine can, taps go through the real layout, and a button that
/// something covers cannot be tapped.
/// </summary>
public sealed class TestClient
{
    const double frame = 1 / 60.0;

    readonly Loop loop;

    public TestHost host { get; } = new();

    /// <summary>The surface on which a test builds its view.</summary>
    public Box canvas { get; }

    public TestClient()
    {
        loop = new(host);
        canvas = new("canvas");
        canvas.add<Canvas>();
    }

    public void run(double seconds = frame)
    {
        for (int left = Math.Max(1, (int)Math.Round(seconds / frame)); left > 0; left--) loop.frame(frame);
    }

    /// <summary>The front node of this name that can be seen; "mail/getBtn" is the one directly inside of "mail".</summary>
    public Box find(string id) =>
        Scenes.all.SelectMany(scene => scene.roots).SelectMany(all).LastOrDefault(box => box.shown && $"/{box.path}".EndsWith($"/{id}", StringComparison.Ordinal))
        ?? throw new InvalidOperationException($"There is no '{id}' to be seen.");

    static IEnumerable<Box> all(Node node) => node.children.SelectMany(all).Prepend(node).OfType<Box>();

    /// <summary>The middle of a node, after making sure that a finger there would reach it.</summary>
    Vector2 reach(string id)
    {
        run();
        var box = find(id);
        var at = box.toScreen(box.rect.center);
        if (!new Area(0, 0, host.size.X, host.size.Y).holds(at)) throw new InvalidOperationException($"'{id}' lies outside of the screen, at {at}.");
        if (Input.hits(at) is not [var front, ..]) throw new InvalidOperationException($"'{id}' takes no touches.");
        if (!box.holds(front.node)) throw new InvalidOperationException($"'{id}' is covered by {front.node.path}.");
        return at;
    }

    public void tap(string id)
    {
        var at = reach(id);
        host.events.Enqueue(new(HostEventKind.pointerDown, at));
        run();
        host.events.Enqueue(new(HostEventKind.pointerUp, at));
        run();
    }

    /// <summary>Presses a node and pulls the finger away, in pixels; then lifts it unless it shall stay.</summary>
    public void drag(string id, Vector2 by, double seconds = 0.2, bool lift = true)
    {
        var from = reach(id);
        host.events.Enqueue(new(HostEventKind.pointerDown, from));
        int steps = Math.Max(1, (int)(seconds / frame));
        for (int i = 1; i <= steps; i++)
        {
            run();
            host.events.Enqueue(new(HostEventKind.pointerMoved, from + by * i / steps));
        }
        run();
        if (lift) host.events.Enqueue(new(HostEventKind.pointerUp, from + by));
        run();
    }

    public void wheel(string id, float notches)
    {
        host.events.Enqueue(new(HostEventKind.wheel, reach(id), new(0, notches)));
        run();
    }

    public void type(string letters)
    {
        Assert.True(host.typing, "No text field is open.");
        host.events.Enqueue(new(HostEventKind.text, text: letters));
        run();
    }

    public void press(Key key, bool shift = false)
    {
        host.events.Enqueue(new(HostEventKind.keyDown, key: key, shift: shift));
        host.events.Enqueue(new(HostEventKind.keyUp, key: key, shift: shift));
        run();
    }

    /// <summary>Draws the screen with the real renderer and compares it with the stored picture of that name.</summary>
    public void shot(string name) => Shot.take(host, loop, name);
}
