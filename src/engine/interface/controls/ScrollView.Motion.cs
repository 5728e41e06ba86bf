namespace engine;

/// <summary>How the content follows a finger or the wheel, glides on and springs back.</summary>
public partial class ScrollView
{
    /// <summary>Share of its speed that a thrown content loses each second, as an exponent.</summary>
    const float friction = 2;
    /// <summary>How fast a content springs back from beyond the end; higher is stiffer.</summary>
    const float spring = 18;
    /// <summary>Units for one notch of the wheel, and how fast it gets there.</summary>
    const float notch = 120, wheelSpeed = 16;

    Vector2 speed, wheelLeft, grip, gripContent, lastPlace;
    bool dragging;

    /// <summary>A touch holds a content that is still gliding.</summary>
    void IPointer.down(Touch touch) => speed = wheelLeft = default;

    public void beginDrag(Touch touch)
    {
        dragging = true;
        speed = default;
        wheelLeft = default;
        (grip, gripContent) = (view.toLocal(touch.position), content.anchored);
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
        if (wheeled != null)
        {
            wheeled(turn.Y);
            return true;
        }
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
}
