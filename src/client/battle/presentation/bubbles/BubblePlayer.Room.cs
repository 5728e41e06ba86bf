/// <summary>Words stand near their fighter, where they hide neither each other nor heads and bars.</summary>
public static partial class BubblePlayer
{
    const float step = 22, columnStep = 40;
    /// <summary>So many steps up, down and to each side are tried.</summary>
    const int upwards = 16, downwards = 10, sideways = 7;
    /// <summary>Over the bar of their fighter, so that its points can be read. Bosses have no bar there, and reach high.</summary>
    const float overBar = 76, beforeHead = -70;
    /// <summary>What belongs to the head, as shares of the width and height of a figure.</summary>
    const float headWidth = 0.6f, headHeight = 0.5f;
    /// <summary>The strip at the upper edge where bosses have their points, and the player his buttons; and what the camera may push out at the sides.</summary>
    const float controls = 110, edge = 24;
    /// <summary>What it hides may be so much more if it stands one unit nearer. Other words must stay readable, so they count more than bodies.</summary>
    const float far = 14, words = 8, bars = 2;
    /// <summary>Between two words; they come up larger than they are read.</summary>
    static readonly Vector2 gap = new(20, 4);

    /// <summary>Where it belongs on the layer of all words.</summary>
    static Vector2 roomFor(BeatElement element, BattleRole role, FloatingUI hook)
    {
        if (BattleHelper.camera is not { alive: true } camera || BattleHelper.floatingLayer is not { } layer) return default;
        Vector2 seen(Vector3 point) => layer.toLocal(camera.toScreen(point).AsVector2());
        var taken = new List<(Area place, float weight)>();
        foreach (var other in elements)
            if (other != element && other.isShown) taken.Add((other.area, words));
        foreach (int unit in battle.units.Keys)
        {
            if (scene!.getRole(unit) is not { visible: true, unit.isDied: false } other) continue;
            if (other.bar is { visible: true, node: Box bar }) taken.Add((on(layer, bar), bars));
            if (other.corners.Select(seen).ToArray() is not [var left, var right, var top]) continue;
            var (body, head) = (new Vector2(right.X - left.X, top.Y - left.Y), new Vector2((right.X - left.X) * headWidth, (top.Y - left.Y) * headHeight));
            // So heads count twice.
            taken.Add((new(left.X, left.Y, body.X, body.Y), 1));
            taken.Add((new(top.X - head.X / 2, top.Y - head.Y, head.X, head.Y), 1));
        }

        float scale = hook.node.localScale.X;
        var (size, screen) = (element.size * scale + gap, layer.rect);
        var home = seen(role.curAnchor.UIAnchor!.position) + new Vector2(0, (role.bar == null ? beforeHead : overBar) * scale);
        var (best, least) = (home, float.MaxValue);
        for (int row = -downwards; row <= upwards; row++)
            for (int column = -sideways; column <= sideways; column++)
            {
                var middle = new Vector2(
                    Math.Clamp(home.X + column * columnStep, screen.x + edge + size.X / 2, Math.Max(screen.right - edge - size.X / 2, screen.x + edge + size.X / 2)),
                    Math.Clamp(home.Y + row * step, screen.y + size.Y / 2, screen.top - controls - size.Y / 2));
                var place = new Area(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y);
                float hidden = far * Vector2.Distance(middle, home);
                foreach (var (other, weight) in taken)
                    if (place.cut(other) is { empty: false } both) hidden += weight * both.w * both.h;
                if (hidden < least) (best, least) = (middle, hidden);
            }
        return best;
    }

    static Area on(Box layer, Box box)
    {
        var (low, high) = (layer.toLocal(box.toScreen(new(box.rect.x, box.rect.y))), layer.toLocal(box.toScreen(new(box.rect.right, box.rect.top))));
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }
}
