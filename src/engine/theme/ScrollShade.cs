namespace engine;

/// <summary>Lies over a list and shows where more follows: a soft shadow at the ends, and a thin bar.</summary>
sealed class ScrollShade : Graphic
{
    const float shade = 40, barWidth = 6, barMargin = 5, shortestBar = 48;
    /// <summary>Who hides less than this only wants to be dragged a little.</summary>
    const float least = 3;

    public required ScrollView scroll { get; init; }
    /// <summary>Over open scenery only the bar tells that there is more.</summary>
    public required bool dark { get; init; }

    protected override void onEnable()
    {
        scroll.moved += follow;
        redraw();
    }

    protected override void onDisable() => scroll.moved -= follow;

    void follow(Vector2 to) => redraw();

    protected override void build(Quads into)
    {
        Area window = box.rect, content = scroll.content.rect;
        float hidden = content.h - window.h;
        if (!scroll.vertical || hidden < least) return;
        float above = Math.Clamp(1 - scroll.position.Y, 0, 1) * hidden, below = hidden - above;
        // The shadow grows with what it hides, so that it does not jump in.
        if (dark)
        {
            add(into, new(window.x, window.top - shade, window.w, shade), Theme.current.colors.get("black/45"), default, above);
            add(into, new(window.x, window.y, window.w, shade), default, Theme.current.colors.get("black/45"), below);
        }
        float track = window.h - barMargin * 2, length = MathF.Max(shortestBar, track * window.h / content.h);
        float top = window.top - barMargin - (track - length) * above / hidden;
        Theme.look("scroll_bar").draw(into, new(window.right - barWidth - barMargin, top - length, barWidth, length));
    }

    static void add(Quads into, Area area, Color top, Color foot, float hidden)
    {
        float part = MathF.Min(1, hidden / shade);
        if (part > 0) into.add(PlainSprite.ask(into), area, top.withAlpha(top.a * part).pack(), foot.withAlpha(foot.a * part).pack());
    }
}
