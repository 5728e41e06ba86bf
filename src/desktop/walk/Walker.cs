using System.Diagnostics;

namespace desktop;

/// <summary>Plays by what is on the screen: finds things by their names, touches them, and lets time pass.</summary>
/// <param name="patience">Seconds that anything may take.</param>
sealed class Walker(WalkHost host, Loop loop, double patience)
{
    /// <summary>The game drops what a frame takes longer.</summary>
    const double longest = 0.1;
    /// <summary>Between two frames others have their turn, above all the server.</summary>
    const int breath = 5;
    const int watchedFrames = 3;

    readonly Stopwatch clock = Stopwatch.StartNew();

    /// <summary>Seconds of the game in one of ours, at most twenty.</summary>
    public double pace { get; set; } = 1;

    /// <summary>Frames in real time: the server has to answer in between.</summary>
    public void pass(double seconds)
    {
        double last = clock.Elapsed.TotalSeconds, end = last + seconds;
        while (last < end)
        {
            Thread.Sleep(double.IsFinite(pace) ? breath : 0);
            double now = clock.Elapsed.TotalSeconds;
            // No time at an endless pace would be no number, and the game's clock would never be one again.
            loop.frame(now > last ? Math.Min((now - last) * pace, longest) : 0);
            last = now;
        }
    }

    /// <summary>Shorter at a faster pace, but long enough for the server to say what it has to.</summary>
    void wait(double seconds) => pass(seconds / Math.Clamp(pace, 1, 5));

    /// <param name="try">Does what may help, and says whether it has happened.</param>
    /// <param name="hindrance">Says what is in the way.</param>
    public void reach(string what, Func<bool> @try, Func<string>? hindrance = null)
    {
        double end = clock.Elapsed.TotalSeconds + patience;
        while (!@try())
        {
            if (clock.Elapsed.TotalSeconds > end) throw new Lost($"The way to {what} takes too long{hindrance?.Invoke()}");
            wait(0.1);
        }
    }

    /// <summary>Touches the first one of that name that can be seen.</summary>
    public void tap(string button) => tap(find(button) ?? throw new Lost($"There is no '{button}'"));

    public void tap(Box box) => tap(box.toScreen(box.rect.center));

    public void tap(Vector2 at)
    {
        host.tap(at);
        wait(0.3);
    }

    /// <summary>Keeps the finger there.</summary>
    public void hold(Vector2 at)
    {
        host.hold(at, isDown: true);
        wait(1);
        host.hold(at, isDown: false);
        wait(0.3);
    }

    /// <summary>Touches the screen at a part of its width and height.</summary>
    public void tap(float x, float y) => tap(host.size * new Vector2(x, y));

    public void drag(Vector2 from, Vector2 to)
    {
        host.drag(from, to);
        wait(0.5);
    }

    public void type(string letters)
    {
        host.type(letters);
        wait(1);
    }

    public void draw(string file)
    {
        // What moves in comes to rest first. Art is painted when it is first seen.
        pass(0.1);
        host.watched = true;
        for (int i = 0; i < watchedFrames; i++) loop.frame(1 / 30.0);
        host.renderer!.save(file);
        host.watched = false;
    }

    /// <summary>The first node of this name that can be seen.</summary>
    public static Box? find(string name) => shown.FirstOrDefault(box => box.name == name);

    public static IEnumerable<Box> shown => Scenes.all.SelectMany(static scene => scene.roots).SelectMany(within);

    /// <summary>What can be seen of a node, from the outside to the inside.</summary>
    public static IEnumerable<Box> within(Node node)
    {
        var left = new Stack<Node>([node]);
        while (left.TryPop(out var next))
        {
            if (!next.shown) continue;
            if (next is Box box) yield return box;
            for (int i = next.children.Count - 1; i >= 0; i--) left.Push(next.children[i]);
        }
    }
}
