namespace tests.ui;

/// <summary>
/// Looks at what every frame shows, without drawing it, and tells what was there for one frame only: something that comes and goes, that is
/// gone for one frame, or that is first seen with other words, another picture or in another place than right afterwards.
/// </summary>
public sealed class Moments
{
    const float clear = 0.35f, far = 24, small = 150;

    readonly record struct Sight(float alpha, Area place, object? what);

    readonly Queue<Dictionary<Graphic, Sight>> frames = [];
    Dictionary<Graphic, Sight> now = [];
    static readonly Sight none = new(0, default, null);

    /// <summary>After each frame.</summary>
    public IEnumerable<string> look()
    {
        now = [];
        foreach (var canvas in Stage.canvases)
            if (canvas.camera is not { } camera || camera.running && camera.sees(canvas.node.layer)) visit(canvas.node, 1, new(0, 0, Screen.size.X, Screen.size.Y));
        frames.Enqueue(now);
        if (frames.Count > 4) frames.Dequeue();
        return frames.Count < 4 ? [] : compare();
    }

    public void cut() => frames.Clear();

    void visit(Node node, float alpha, Area open)
    {
        foreach (var component in node.components)
            if (component is Fader { running: true } fader) alpha *= fader.alpha;
        if (alpha <= 0.01f || node is not Box box) return;
        Vector2 a = box.toScreen(new(box.rect.x, box.rect.y)), b = box.toScreen(new(box.rect.right, box.rect.top));
        Vector2 c = box.toScreen(new(box.rect.x, box.rect.top)), d = box.toScreen(new(box.rect.right, box.rect.y));
        Vector2 low = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), size = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)) - low;
        var place = new Area(low.X, low.Y, size.X, size.Y);
        var seen = place.cut(open);
        foreach (var component in node.components)
        {
            if (component is Clip { running: true, byShape: false }) open = seen;
            if (component is not Graphic { running: true } graphic || seen.empty || seen.w * seen.h < small) continue;
            object? what = graphic switch { Text text => text.text, Image image => image.sprite, _ => null };
            if (graphic is Text { text: "" } or Image { sprite: null }) continue;
            now[graphic] = new(alpha * graphic.color.a, place, what);
        }
        if (open.empty) return;
        foreach (var child in node.children)
            if (child.active) visit(child, alpha, open);
    }

    IEnumerable<string> compare()
    {
        var all = frames.ToArray();
        foreach (var graphic in all[1].Keys.Concat(all[0].Keys.Where(graphic => !all[1].ContainsKey(graphic))))
        {
            Sight sight(int frame) => all[frame].GetValueOrDefault(graphic, none);
            var (before, moment, after, later) = (sight(0), sight(1), sight(2), sight(3));
            string? fault = null;
            if (moment.alpha > before.alpha + clear && moment.alpha > after.alpha + clear) fault = "is there for one frame";
            else if (moment.alpha < before.alpha - clear && moment.alpha < after.alpha - clear) fault = "is gone for one frame";
            else if (before.alpha < 0.05f && moment.alpha > clear && after.alpha > clear && later.alpha > clear)
            {
                if (!Equals(moment.what, after.what) && Equals(after.what, later.what)) fault = $"shows '{name(moment.what)}' before '{name(after.what)}'";
                else if (Vector2.Distance(moment.place.center, after.place.center) is var way && way > far
                    && Vector2.Distance(after.place.center, later.place.center) < way / 4) fault = FormattableString.Invariant($"jumps {way:0} pixels after its first frame");
            }
            if (fault != null && graphic.alive) yield return $"{graphic.node.path} {fault}";
            else if (fault != null) yield return $"{graphic.GetType().Name} '{name(moment.what ?? before.what)}' {fault}, and has ended";
        }
    }

    static string name(object? what) => what switch { Sprite sprite => sprite.name, string text => text, _ => "" };
}
