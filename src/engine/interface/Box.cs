namespace engine;

/// <summary>
/// A node of the interface: a rectangle that hangs on two anchors of its parent (parts of the parent's size, from the
/// lower left). Its own space has its origin at the pivot.
/// </summary>
public partial class Box : Node
{
    Vector2 lowAnchor = new(0.5f), highAnchor = new(0.5f), ownPivot = new(0.5f), place, extra = new(100);
    Vector2 currentSize;
    bool sizeIsOld = true;
    float depth;

    public Box(string name = "", Node? parent = null) : base(name, parent) { }

    public Vector2 anchorMin { get => lowAnchor; set => change(ref lowAnchor, value); }
    public Vector2 anchorMax { get => highAnchor; set => change(ref highAnchor, value); }
    public Vector2 pivot { get => ownPivot; set => change(ref ownPivot, value); }

    /// <summary>Where the pivot stands, measured from its place between the anchors.</summary>
    public Vector2 anchored
    {
        get
        {
            Arranger.settle();
            return place;
        }
        set { if (place != value) { place = value; moved(); } }
    }

    /// <summary>How much larger the box is than the distance of its anchors.</summary>
    public Vector2 sizeDelta
    {
        get => extra;
        set
        {
            if (extra == value) return;
            change(ref extra, value);
            Arranger.changed(this);
        }
    }

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 offsetMin
    {
        get => place - extra * ownPivot;
        set
        {
            var change = value - offsetMin;
            sizeDelta -= change;
            anchored += change * (Vector2.One - ownPivot);
        }
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    public Vector2 offsetMax
    {
        get => place + extra * (Vector2.One - ownPivot);
        set
        {
            var change = value - offsetMax;
            sizeDelta += change;
            anchored += change * ownPivot;
        }
    }

    public Vector2 size
    {
        get
        {
            Arranger.settle();
            // Asking the parent first keeps a rule: a box that knows its size has ancestors that know theirs.
            var around = (parent as Box)?.size ?? default;
            if (!sizeIsOld) return currentSize;
            sizeIsOld = false;
            return currentSize = (highAnchor - lowAnchor) * around + extra;
        }
    }

    /// <summary>The rectangle in its own space.</summary>
    public Area rect
    {
        get
        {
            var size = this.size;
            return new(-ownPivot.X * size.X, -ownPivot.Y * size.Y, size.X, size.Y);
        }
    }

    public override Vector3 localPosition
    {
        get => new(reference + place, depth);
        set
        {
            depth = value.Z;
            place = new Vector2(value.X, value.Y) - reference;
            moved();
        }
    }

    /// <summary>The point between the anchors that the pivot is measured from, in the parent's space.</summary>
    Vector2 reference
    {
        get
        {
            if (parent is not Box around) return default;
            var area = around.rect;
            return new Vector2(area.x, area.y) + area.size * (lowAnchor + (highAnchor - lowAnchor) * ownPivot);
        }
    }

    /// <summary>Takes a size that code has found, whatever its anchors do. The side on which a template has hung it stays where it is.</summary>
    public void setSize(Vector2 to)
    {
        var growth = to - size;
        sizeDelta += growth;
        if (wanted.at != null) anchored += wanted.at.shift(this, growth);
    }

    /// <summary>Fills the parent and leaves a margin on all sides.</summary>
    public void stretch(float margin = 0)
    {
        (anchorMin, anchorMax) = (Vector2.Zero, Vector2.One);
        (offsetMin, offsetMax) = (new(margin), new(-margin));
    }

    /// <summary>The point of its own space that appears at a pixel of the screen.</summary>
    public Vector2 toLocal(Vector2 screen) => fromWorld(above<Canvas>()?.toWorld(screen) ?? Screen.toInterface(screen));

    /// <summary>The pixel at which a point of its own space appears.</summary>
    public Vector2 toScreen(Vector2 local)
    {
        var point = Vector3.Transform(new Vector3(local, 0), matrix);
        return above<Canvas>()?.toScreen(point) ?? Screen.fromInterface(point);
    }

    /// <summary>The pixels that a part of its own space covers.</summary>
    public Area areaOnScreen(Area local)
    {
        Vector2 one = toScreen(new(local.x, local.y)), other = toScreen(new(local.right, local.top));
        Vector2 low = Vector2.Min(one, other), size = Vector2.Abs(other - one);
        return new(low.X, low.Y, size.X, size.Y);
    }

    internal Vector2 fromWorld(Vector3 point)
    {
        // The interface is seen straight on, so only the flat part of the matrix counts. A box that is scaled to nothing
        // has no way back: the result is no number, and no area holds it.
        var m = matrix;
        float x = point.X - m.M41, y = point.Y - m.M42, area = m.M11 * m.M22 - m.M12 * m.M21;
        return new Vector2(x * m.M22 - y * m.M21, y * m.M11 - x * m.M12) / area;
    }

    protected override void parentChanged() => resized();

    void change(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        resized();
    }

    void resized()
    {
        moved();
        if (sizeIsOld) return;
        sizeIsOld = true;
        Arranger.resized(this);
        foreach (var child in children) (child as Box)?.surroundingsResized();
    }

    /// <summary>Where both anchors are one point only the place changes; a branch that keeps its size costs nothing.</summary>
    void surroundingsResized()
    {
        if (lowAnchor != highAnchor) resized();
        else if (!isPlacedByContainer) Arranger.resized(this);
    }
}
