namespace engine;

/// <summary>The one finger that a mouse is while its button is down: who is pressed, entered and dragged.</summary>
sealed class Pointer
{
    /// <summary>A finger is never quite still: a drag begins after so many pixels of a screen 1080 high.</summary>
    const float tremble = 10;
    /// <summary>In seconds. Who clicks so soon beside a field that has got the keys has clicked twice to come there, and wants to type.</summary>
    const double glance = 0.3;

    /// <summary>Everybody with a receiver under the finger, the front one and those around it.</summary>
    readonly List<Node> inside = [];
    public readonly Dictionary<ulong, Vector2> fingers = [];
    bool isDown, dragging;
    Node? pressed, hovered;
    Vector2 start, last;
    double givenAt = double.NegativeInfinity;

    int count => Math.Max(1, fingers.Count);
    public Node? selected { get; private set; }

    /// <summary>Gives the touch if the event was one.</summary>
    public Touch? take(in HostEvent happened)
    {
        switch (happened.kind)
        {
            case HostEventKind.pointerDown:
                // A release can get lost when another window comes up.
                if (isDown) leave();
                return press(happened.position);
            case HostEventKind.pointerMoved:
                if (isDown) return move(happened.position);
                hover(receiver(Hits.find(happened.position)?.node));
                return null;
            case HostEventKind.pointerUp:
                return isDown ? release(happened.position) : null;
            case HostEventKind.pointerLeft:
                hover(null);
                return null;
            case HostEventKind.focusLost:
                fingers.Clear();
                hover(null);
                return isDown ? leave() : null;
            case HostEventKind.fingerMoved:
                fingers[happened.finger] = happened.position;
                return null;
            case HostEventKind.fingerUp:
                fingers.Remove(happened.finger);
                return null;
            case HostEventKind.wheel:
                wheel(happened.position, happened.turn);
                return null;
            default:
                return null;
        }
    }

    Touch press(Vector2 at)
    {
        hover(null);
        isDown = true;
        dragging = false;
        start = at;
        last = at;
        var touch = new Touch(at, at, default, TouchPhase.began, count);
        pressed = follow(touch);
        if (selected == null || Time.seen - givenAt >= glance) select(pressed);
        send(pressed, touch, static (to, touch) => to.down(touch));
        return touch;
    }

    Touch move(Vector2 to)
    {
        var touch = new Touch(to, start, to - last, TouchPhase.moved, count);
        last = to;
        follow(touch);
        if (!dragging && Vector2.Distance(to, start) > tremble * Screen.size.Y / 1080)
        {
            dragging = true;
            send(pressed, touch, static (to, touch) => to.beginDrag(touch));
        }
        if (dragging) send(pressed, touch, static (to, touch) => to.drag(touch));
        return touch;
    }

    Touch release(Vector2 at)
    {
        var touch = new Touch(at, start, at - last, TouchPhase.ended, count);
        isDown = false;
        send(pressed, touch, static (to, touch) => to.up(touch));
        if (dragging) send(pressed, touch, static (to, touch) => to.endDrag(touch));
        pressed = null;
        leaveAll(touch);
        hover(receiver(Hits.find(at)?.node));
        return touch;
    }

    /// <summary>Another program has come to the front: the finger goes far away, where its release clicks nothing.</summary>
    Touch leave()
    {
        leaveAll(new(last, start, default, TouchPhase.moved));
        return release(new(-10000));
    }

    /// <summary>Tells those that the finger has left and those that it has come to. Gives the one in front.</summary>
    Node? follow(Touch touch)
    {
        var front = Hits.find(touch.position)?.node;
        for (int i = 0; i < inside.Count; i++)
        {
            var left = inside[i];
            if (left.holds(front)) continue;
            inside.RemoveAt(i--);
            send(left, touch, static (to, touch) => to.exit(touch));
        }
        for (var at = receiver(front); at != null; at = receiver(at.parent))
        {
            if (inside.Contains(at)) continue;
            inside.Add(at);
            send(at, touch, static (to, touch) => to.enter(touch));
        }
        return receiver(front);
    }

    void leaveAll(Touch touch)
    {
        while (inside.Count > 0)
        {
            var left = inside[0];
            inside.RemoveAt(0);
            send(left, touch, static (to, touch) => to.exit(touch));
        }
    }

    void hover(Node? now)
    {
        if (now == hovered) return;
        var before = hovered;
        hovered = now;
        send(before, false, static (to, on) => to.hover(on));
        send(now, true, static (to, on) => to.hover(on));
    }

    /// <summary>Gives the keys to what no finger has chosen, such as the field of a window that opens.</summary>
    public void give(Node? node)
    {
        givenAt = Time.seen;
        select(node);
    }

    /// <summary>What cannot be seen would keep the keys to itself.</summary>
    void select(Node? node)
    {
        if (node == selected || node is { shown: false }) return;
        var before = selected;
        selected = node;
        send(before, false, static (to, on) => to.select(on));
        if (selected == node) send(node, true, static (to, on) => to.select(on));
    }

    /// <summary>The nearest scroll view that has somewhere to go takes the wheel, whatever lies on it.</summary>
    static void wheel(Vector2 at, Vector2 turn)
    {
        for (var node = Hits.find(at)?.node; node != null; node = node.parent)
            if (node.get<ScrollView>() is { running: true } scroll && scroll.wheel(turn)) return;
    }

    static Node? receiver(Node? from)
    {
        for (var at = from; at != null; at = at.parent)
            foreach (var component in at.components)
                if (component is IPointer && component.running) return at;
        return null;
    }

    /// <summary>An error in one receiver does not keep the others from hearing.</summary>
    static void send<T>(Node? to, T what, Action<IPointer, T> call)
    {
        if (to == null) return;
        int count = to.components.Count;
        for (int i = 0; i < count; i++)
        {
            if (to.components[i] is not IPointer receiver || !to.components[i].running) continue;
            try
            {
                call(receiver, what);
            }
            catch (Exception e)
            {
                Log.error($"{to.path}: {receiver.GetType().Name}, input", e);
            }
        }
    }

    public void reset()
    {
        inside.Clear();
        fingers.Clear();
        isDown = false;
        dragging = false;
        pressed = null;
        hovered = null;
        selected = null;
        givenAt = double.NegativeInfinity;
    }
}
