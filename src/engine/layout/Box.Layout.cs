namespace engine;

/// <summary>How a box gets its size from what it holds, and its place from a container.</summary>
public partial class Box
{
    static readonly Vector2 upperLeft = new(0, 1);

    Wish wanted = Wish.none;
    /// <summary>The size that the layout gave last. Another one was set by code, and stays.</summary>
    Vector2 given = new(float.NaN);

    internal Layout? layout;
    internal bool waits;

    /// <summary>What it asks of the container it stands in.</summary>
    public Wish wish
    {
        get => wanted;
        set
        {
            if (wanted == value) return;
            wanted = value;
            value.at?.apply(this);
            given = extra;
            Arranger.changed(this);
        }
    }

    /// <summary>It takes part in the flow of its container, or only lies in it.</summary>
    internal bool flows => wanted.at == null;

    /// <summary>The container around it decides about its size and place.</summary>
    bool isPlacedByContainer => flows && parent is Box { layout: not null };

    /// <summary>The size that it would like to have if it may be this wide.</summary>
    internal Vector2 measure(float room)
    {
        bool ownWidth = extra.X != given.X, ownHeight = extra.Y != given.Y;
        float width = ownWidth ? extra.X : wanted.width, height = ownHeight ? extra.Y : wanted.height;
        bool knowsWidth = ownWidth || width > 0, knowsHeight = ownHeight || height > 0;
        if (knowsWidth && knowsHeight) return new(width, height);
        float outer = knowsWidth ? width : wanted.maxWidth > 0 ? MathF.Min(wanted.maxWidth, room) : room;
        var content = layout?.measure(outer) ?? get<IMeasured>()?.measure(outer) ?? default;
        return new(knowsWidth ? width : MathF.Max(wanted.minWidth, content.X), knowsHeight ? height : content.Y);
    }

    /// <summary>Takes the place that a container gives.</summary>
    internal void put(float x, float y, float width, float height)
    {
        anchorMin = anchorMax = upperLeft;
        resize(new(width, height));
        anchored = new(x + width * ownPivot.X, -y - height * (1 - ownPivot.Y));
    }

    internal void resize(Vector2 to)
    {
        // A size that was set by code stays known as such when the container agrees with it.
        var next = new Vector2(extra.X != given.X && to.X == extra.X ? float.NaN : to.X, extra.Y != given.Y && to.Y == extra.Y ? float.NaN : to.Y);
        sizeDelta = to;
        if (wanted != Wish.none) given = next;
    }

    /// <summary>From now on only code decides about its size.</summary>
    internal void keepSize() => given = new(float.NaN);

    /// <summary>Grows or shrinks with its content where neither anchors nor code say otherwise.</summary>
    internal void fit()
    {
        if (wanted is { maxHeight: > 0, at: { } spot } && parent is Box around)
            resize(extra with { Y = -MathF.Max(spot.distance.along, around.size.Y - wanted.maxHeight) });
        if (wanted == Wish.none || wanted.at is { whole: true }) return;
        bool across = lowAnchor.X == highAnchor.X, along = lowAnchor.Y == highAnchor.Y;
        var needed = measure(across ? roomAround : size.X);
        var growth = new Vector2(across && extra.X == given.X ? needed.X - extra.X : 0, along && extra.Y == given.Y ? needed.Y - extra.Y : 0);
        if (growth == default) return;
        given += growth;
        sizeDelta += growth;
        if (wanted.at != null) anchored += wanted.at.shift(this, growth);
        // A column that code arranges may have been narrower when it placed its rows: those that fill it begin where it does.
        else if (growth.X != 0 && lowAnchor == upperLeft && parent is Box column && extra.X == column.size.X && column.get<Stack>() is { manual: true, vertical: true })
            anchored = anchored with { X = extra.X * ownPivot.X };
    }

    /// <summary>A row that code arranges gets as wide as its children ask, so it limits none of them.</summary>
    float roomAround => parent is Box around && !(flows && around.get<Stack>() is { manual: true, vertical: false }) ? around.size.X : Layout.endless;

    protected internal override void arrangementChanged() => Arranger.changed(this);
}
