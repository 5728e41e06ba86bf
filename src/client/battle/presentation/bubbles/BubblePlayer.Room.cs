/// <summary>Words stand near their fighter, where they hide neither the heads of others nor each other.</summary>
public static partial class BubblePlayer
{
    const float gap = 14, line = 46;
    /// <summary>Places that are tried: rows over the fighter, half as many under it, and columns to each side.</summary>
    const int rows = 4, columns = 2;
    /// <summary>Over the bar of their fighter, so that its points can be read, or under its feet. Bosses have no bar there, and reach high.</summary>
    const float overBar = 84, beforeHead = -70, underFeet = -50;
    /// <summary>What belongs to the head, as shares of the width and height of a figure.</summary>
    const float headWidth = 0.6f, headHeight = 0.5f;
    /// <summary>The strip at the upper edge where bosses have their points, and the player his buttons.</summary>
    const float controls = 110;
    /// <summary>What it hides may be so much more if it stands one unit nearer.</summary>
    const float far = 20;

    /// <summary>From the place of the fighter's signs.</summary>
    static Vector3 roomFor(BeatElement element, BattleRole role)
    {
        if (BattleHelper.camera is not { alive: true } camera || BattleHelper.floatingLayer is not { } layer) return default;
        Vector2 seen(Vector3 point) => layer.toLocal(camera.toScreen(point).AsVector2());
        var (signs, feet, screen) = (seen(role.curAnchor.UIAnchor!.position), seen(role.node.position), layer.rect);
        var taken = elements.FindAll(other => other != element && other.isShown).ConvertAll(static other => other.area);
        foreach (int unit in battle.units.Keys)
        {
            if (scene!.getRole(unit) is not { visible: true, unit.isDied: false } other || other == role) continue;
            if (other.corners.Select(seen).ToArray() is not [var left, var right, var top]) continue;
            var (body, head) = (new Vector2(right.X - left.X, top.Y - left.Y), new Vector2((right.X - left.X) * headWidth, (top.Y - left.Y) * headHeight));
            // So heads count twice.
            taken.Add(new(left.X, left.Y, body.X, body.Y));
            taken.Add(new(top.X - head.X / 2, top.Y - head.Y, head.X, head.Y));
        }

        var (size, mid) = (element.size, element.middle);
        float above = signs.Y + mid + (role.bar == null ? beforeHead : overBar), below = feet.Y + underFeet;
        var (best, least) = (default(Area), float.MaxValue);
        for (int row = -rows / 2; row < rows; row++)
            for (int column = -columns; column <= columns; column++)
            {
                float x = signs.X + column * (size.X / 2 + gap), y = row < 0 ? below + (row + 1) * size.Y : above + row * line;
                var place = new Area(
                    Math.Max(screen.x, Math.Min(x - size.X / 2, screen.right - size.X)),
                    Math.Max(screen.y, Math.Min(y - size.Y / 2, screen.top - controls - size.Y)), size.X, size.Y);
                float hidden = far * Vector2.Distance(place.center, new(signs.X, above)) + taken.Sum(other => place.cut(other) is { empty: false } both ? both.w * both.h : 0);
                if (hidden < least) (best, least) = (place, hidden);
            }
        element.area = best;
        return new(best.center - signs - new Vector2(0, mid), 0);
    }
}
