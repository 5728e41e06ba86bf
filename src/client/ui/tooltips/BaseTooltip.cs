using runtime.common;

/// <summary>
/// A small framed panel that points at what it explains. Give it its data, resize it, anchor it, then show it. It stays inside
/// the screen, and beside its anchor when its text grows.
/// </summary>
[Templated]
public abstract class BaseTooltip : Component
{
    /// <summary>In units of the interface: to the anchor, and to the sides of the screen.</summary>
    const float ARROW_GAP = 35, SCREEN_GAP = 20;
    /// <summary>An arrow stays away from the round corners.</summary>
    const float corner = 34;

    /// <summary>Also list the items of a tooltip that has a title.</summary>
    public static bool enableSubTooltip;

    [Part] Box topArrow, bottomArrow, leftArrow, rightArrow;

    Box? arrowTrans, anchor;
    Vector2 placedSize;

    public TOOLTIP_POSITION position { get; private set; }

    Box box => (Box)node;

    public virtual void setData(TooltipData data) => setArrow(data.position);

    /// <summary>The arrow is on the side of the anchor.</summary>
    protected void setArrow(TOOLTIP_POSITION side)
    {
        position = side;
        foreach (var arrow in (Box[])[topArrow, bottomArrow, leftArrow, rightArrow]) arrow.active = false;
        arrowTrans = side switch
        {
            TOOLTIP_POSITION.TOP => bottomArrow,
            TOOLTIP_POSITION.BOTTOM => topArrow,
            TOOLTIP_POSITION.LEFT => rightArrow,
            TOOLTIP_POSITION.RIGHT => leftArrow,
            _ => null,
        };
        if (arrowTrans != null) arrowTrans.active = true;
    }

    /// <summary>The frame follows its content by itself; this keeps it at its place.</summary>
    public void resize() => onResize();

    protected virtual void onResize()
    {
        if (anchor is { alive: true }) setAnchor(anchor);
    }

    protected override void onLate()
    {
        if (box.size != placedSize) onResize();
    }

    public void setAnchor(Box anchor)
    {
        this.anchor = anchor;
        placedSize = box.size;
        var screen = (Box)node.parent!;
        var area = anchor.rect;
        Vector2 low = screen.toLocal(anchor.toScreen(new(area.x, area.y))), high = screen.toLocal(anchor.toScreen(new(area.right, area.top)));
        Vector2 away = (high - low + placedSize) / 2 + new Vector2(ARROW_GAP);
        var wanted = (low + high) / 2 - screen.rect.center + position switch
        {
            TOOLTIP_POSITION.TOP => new(0, away.Y),
            TOOLTIP_POSITION.BOTTOM => new(0, -away.Y),
            TOOLTIP_POSITION.LEFT => new(-away.X, 0),
            TOOLTIP_POSITION.RIGHT => new(away.X, 0),
            _ => default(Vector2),
        };
        var room = (screen.size - placedSize) / 2 - new Vector2(SCREEN_GAP);
        // What is larger than the screen keeps its left and its upper side.
        var found = new Vector2(MathF.Max(-room.X, MathF.Min(room.X, wanted.X)), MathF.Min(room.Y, MathF.Max(-room.Y, wanted.Y)));
        box.anchored = found;
        if (arrowTrans != null) keepArrowOnBorder(wanted - found);
    }

    /// <summary>It slides along its side and goes on pointing at the anchor.</summary>
    void keepArrowOnBorder(Vector2 shift)
    {
        var most = Vector2.Max(default, placedSize / 2 - new Vector2(corner));
        shift = Vector2.Clamp(shift, -most, most);
        arrowTrans!.anchored = position is TOOLTIP_POSITION.TOP or TOOLTIP_POSITION.BOTTOM
            ? arrowTrans.anchored with { X = shift.X } : arrowTrans.anchored with { Y = shift.Y };
    }
}
