namespace engine;

/// <summary>
/// Places the boxes of its children. It works when something has changed: at the end of the frame, or as soon as somebody
/// asks for a size.
/// </summary>
public abstract class Layout : Component
{
    /// <summary>Room without an end, to learn how large something would like to be.</summary>
    internal const float endless = 100_000;

    /// <summary>The children that take part, filled before <see cref="measureContent"/> and <see cref="arrangeContent"/>.</summary>
    protected readonly List<Box> flow = [];

    Edges edges;
    float distance, measuredRoom = float.NaN;
    Align alignment;
    Vector2 measured;
    bool stale = true;

    protected Box box => (Box)node;

    /// <summary>Between the sides of the box and the children.</summary>
    public Edges pad { get => edges; set { if (edges != value) { edges = value; changed(); } } }

    /// <summary>Between one child and the next.</summary>
    public float gap { get => distance; set { if (distance != value) { distance = value; changed(); } } }

    /// <summary>It works once, when the template is copied; later code moves the children, or calls <see cref="layoutNow"/>.</summary>
    public bool manual { get; set; }

    public Align align { get => alignment; set { if (alignment != value) { alignment = value; changed(); } } }

    /// <summary>The size of the children, if they may be this wide together.</summary>
    protected abstract Vector2 measureContent(float room);

    protected abstract void arrangeContent(Space inside);

    /// <summary>Call it when a setting has changed that decides about places.</summary>
    protected void changed()
    {
        if (node is Box { layout: not null } box) Arranger.changed(box);
    }

    protected override void onAwake()
    {
        if (node is not Box box) throw new InvalidOperationException($"{GetType().Name} needs a box to work in.");
        if (box.layout == this) return;
        box.layout = this;
        Arranger.changed(box);
    }

    /// <summary>Places the children at once, also those of a manual layout.</summary>
    public void layoutNow()
    {
        if (box.layout == null) (box.layout, stale) = (this, true);
        Arranger.changed(box);
        Arranger.settle();
    }

    internal Vector2 measure(float room)
    {
        if (measuredRoom == room) return measured;
        collect();
        var size = measureContent(MathF.Max(0, room - edges.across));
        measuredRoom = room;
        return measured = size + new Vector2(edges.across, edges.along);
    }

    internal void arrange()
    {
        if (!stale) return;
        stale = false;
        var size = box.size;
        collect();
        arrangeContent(new Space(0, 0, size.X, size.Y).shrink(edges));
        var children = node.children;
        for (int i = 0; i < children.Count; i++)
        {
            if (children[i] is not Box { active: true } child) continue;
            if (!child.flows) child.fit();
            child.layout?.arrange();
        }
        if (!manual) return;
        box.layout = null;
        box.keepSize();
    }

    /// <summary>Things that are off or have their own place take no part.</summary>
    void collect()
    {
        flow.Clear();
        var children = node.children;
        for (int i = 0; i < children.Count; i++)
            if (children[i] is Box { active: true, flows: true } child && takes(child)) flow.Add(child);
    }

    /// <summary>An empty text takes no place, and no gap.</summary>
    protected virtual bool takes(Box child) => child.wish is not { grow: 0, width: 0 } || child.get<Text>() is not { text: "" };

    /// <summary>What it holds has changed, so that it may need another size.</summary>
    internal void forget() => (stale, measuredRoom) = (true, float.NaN);

    /// <summary>It has another size, but still the same to hold.</summary>
    internal void stretch() => stale = true;
}
