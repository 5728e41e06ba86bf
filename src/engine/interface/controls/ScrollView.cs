namespace engine;

/// <summary>
/// Moves a content that is larger than its view. Positions go from 0 to 1: from left to right and from the foot (0) to
/// the top (1). They may be set beyond the ends; a content that fits is at 0.
/// </summary>
public sealed partial class ScrollView : Component, IPointer
{
    Box? shown, window;
    Area lastContent, lastView;

    /// <summary>The box that moves; the first child unless it is set.</summary>
    public Box content { get => shown ??= (Box)node.children[0]; set => shown = value; }

    /// <summary>The box through which it is seen; this one unless it is set.</summary>
    public Box view { get => window ?? (Box)node; set => window = value; }

    public bool horizontal { get; set; }
    public bool vertical { get; set; } = true;
    public ScrollEnd ends { get; set; }

    /// <summary>Takes the wheel instead, as on a map that comes nearer.</summary>
    public Action<float>? wheeled { get; set; }

    /// <summary>Tells the new position once a frame, also when content or view have changed their size.</summary>
    public event Action<Vector2>? moved;

    public Vector2 position
    {
        get
        {
            Area area = contentArea, view = this.view.rect;
            return new(share(view.x - area.x, area.w - view.w), share(view.y - area.y, area.h - view.h));
        }
        set
        {
            Area area = contentArea, view = this.view.rect;
            var way = new Vector2(distance(value.X, area.x, area.w, view.x, view.w), distance(value.Y, area.y, area.h, view.y, view.h));
            // A listener that only confirms the position must not stop the movement.
            if (way.X != 0) speed.X = wheelLeft.X = 0;
            if (way.Y != 0) speed.Y = wheelLeft.Y = 0;
            // A hand that still holds the content does not pull it back, and being put somewhere is no speed.
            gripContent += way;
            lastPlace = content.anchored += way;
            // Also if it is back where it was by the end of the frame: whoever listens may have seen it elsewhere.
            if (way != default) lastContent = default;

            static float distance(float value, float at, float size, float from, float room)
            {
                float way = from - value * (size - room) - at;
                return size - room > 0.01f && MathF.Abs(way) > 0.01f && float.IsFinite(way) ? way : 0;
            }
        }
    }

    static float share(float gone, float hidden) => hidden > 0.01f ? gone / hidden : 0;

    /// <summary>The rectangle of the content in the space of the view.</summary>
    Area contentArea
    {
        get
        {
            Area own = content.rect;
            Vector3 at = content.localPosition, scale = content.localScale;
            return new(at.X + own.x * scale.X, at.Y + own.y * scale.Y, own.w * scale.X, own.h * scale.Y);
        }
    }

    /// <summary>How far the content has to go back to leave no gap. One that fits rests where its pivot says.</summary>
    Vector2 wayBack(Vector2 moved = default)
    {
        Area area = contentArea, view = this.view.rect;
        var pivot = content.pivot;
        return new(horizontal ? way(area.x + moved.X, area.w, view.x, view.w, pivot.X) : 0, vertical ? way(area.y + moved.Y, area.h, view.y, view.h, pivot.Y) : 0);

        static float way(float at, float size, float from, float room, float pivot)
        {
            float way = size <= room ? from + (room - size) * pivot - at : at > from ? from - at : MathF.Max(0, from + room - at - size);
            return MathF.Abs(way) > 0.01f ? way : 0;
        }
    }

    protected override void onAwake() => TouchArea.cover(node);

    protected override void onDisable()
    {
        dragging = false;
        speed = default;
        wheelLeft = default;
    }

    void tell()
    {
        Area area = contentArea, view = this.view.rect;
        if (area == lastContent && view == lastView) return;
        moved?.Invoke(position);
        // What a listener has corrected is no news to it.
        (lastContent, lastView) = (contentArea, this.view.rect);
    }
}
