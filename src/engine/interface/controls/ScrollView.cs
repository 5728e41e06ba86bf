namespace engine;

/// <summary>
/// Moves a content that is larger than its view. Positions go from 0 to 1: from left to right and from the foot (0) to
/// the top (1). They may be set beyond the ends; a content that fits is at 0.
/// </summary>
public sealed class ScrollView : Component, IPointer
{
    /// <summary>Share of its speed that a thrown content loses each second, as an exponent.</summary>
    const float friction = 2;
    /// <summary>How fast a content springs back from beyond the end; higher is stiffer.</summary>
    const float spring = 18;
    /// <summary>Units for one notch of the wheel, and how fast it gets there.</summary>
    const float notch = 120, wheelSpeed = 16;

    Box? shown, window;
    Vector2 speed, wheelLeft, grip, gripContent, lastPlace;
    Area lastContent, lastView;
    bool dragging;

    /// <summary>The box that moves; the first child unless it is set.</summary>
    public Box content { get => shown ??= (Box)node.children[0]; set => shown = value; }

    /// <summary>The box through which it is seen; this one unless it is set.</summary>
    public Box view { get => window ?? (Box)node; set => window = value; }

    public bool horizontal { get; set; }
    public bool vertical { get; set; } = true;
    public ScrollEnd ends { get; set; }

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
            content.anchored += way;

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

    protected override void onAwake()
    {
        // Without a background of its own it would only move where something else takes the touch.
        if (node.get<Graphic>() == null) node.add<TouchArea>();
    }

    protected override void onDisable() => (dragging, speed, wheelLeft) = (false, default, default);

    /// <summary>A touch holds a content that is still gliding.</summary>
    void IPointer.down(Touch touch) => speed = wheelLeft = default;

    public void beginDrag(Touch touch)
    {
        (dragging, speed, wheelLeft) = (true, default, default);
        (grip, gripContent) = (view.toLocal(touch.start), content.anchored);
    }

    public void drag(Touch touch)
    {
        if (!dragging) return;
        var way = view.toLocal(touch.position) - grip;
        var target = gripContent + new Vector2(horizontal ? way.X : 0, vertical ? way.Y : 0);
        if (ends != ScrollEnd.free)
        {
            var back = wayBack(target - content.anchored);
            target += back;
            if (ends == ScrollEnd.elastic) target -= new Vector2(stretch(back.X, view.size.X), stretch(back.Y, view.size.Y));
        }
        content.anchored = target;
    }

    /// <summary>The farther it is pulled over the end, the less it follows.</summary>
    static float stretch(float way, float room) => room <= 0 ? 0 : way * room / (room + MathF.Abs(way) * 1.8f) * 0.55f;

    public void endDrag(Touch touch) => dragging = false;

    /// <summary>Gives false if there is nowhere to go.</summary>
    internal bool wheel(Vector2 turn)
    {
        Area area = contentArea, view = this.view.rect;
        bool across = horizontal && area.w > view.w + 0.01f, along = vertical && area.h > view.h + 0.01f;
        if (!across && !along) return false;
        // A view that only goes sideways follows the usual wheel as well.
        wheelLeft += new Vector2(across ? -turn.X + (along ? 0 : turn.Y) : 0, along ? -turn.Y : 0) * notch;
        speed = default;
        return true;
    }

    protected override void onLate()
    {
        if (shown == null && node.children.Count == 0) return;
        float seconds = Time.realDelta;
        var place = content.anchored;
        if (dragging)
        {
            // Averaged over about a tenth of a second, so that the throw follows the hand and not its last twitch.
            if (seconds > 0) speed = Vector2.Lerp(speed, (place - lastPlace) / seconds, MathF.Min(1, seconds * 12));
        }
        else
        {
            glide(seconds);
        }
        lastPlace = content.anchored;
        tell();
    }

    void glide(float seconds)
    {
        if (wheelLeft != default)
        {
            var step = wheelLeft.LengthSquared() < 1 ? wheelLeft : wheelLeft * (1 - MathF.Exp(-wheelSpeed * seconds));
            wheelLeft -= step;
            if (ends != ScrollEnd.free && wayBack(step) is var over && over != default) (step, wheelLeft) = (step + over, default);
            content.anchored += step;
            return;
        }
        var back = ends == ScrollEnd.free ? default : wayBack();
        if (speed == default && back == default) return;
        var way = new Vector2(glide(ref speed.X, back.X, seconds), glide(ref speed.Y, back.Y, seconds));
        if (ends == ScrollEnd.clamped)
        {
            var over = wayBack(way);
            if (over.X != 0) speed.X = 0;
            if (over.Y != 0) speed.Y = 0;
            way += over;
        }
        content.anchored += way;
    }

    /// <summary>Beyond the end a spring without swinging takes over, exact for every length of frame.</summary>
    static float glide(ref float speed, float back, float seconds)
    {
        float fade;
        if (back == 0)
        {
            fade = MathF.Exp(-friction * seconds);
            float way = speed * (1 - fade) / friction;
            speed = MathF.Abs(speed) < 5 ? 0 : speed * fade;
            return way;
        }
        if (MathF.Abs(back) < 0.2f && MathF.Abs(speed) < 20)
        {
            speed = 0;
            return back;
        }
        fade = MathF.Exp(-spring * seconds);
        float push = speed - spring * back, left = (-back + push * seconds) * fade;
        speed = (speed - spring * push * seconds) * fade;
        return left + back;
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
