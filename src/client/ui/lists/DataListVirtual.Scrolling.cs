/// <summary>Which rows can be seen, and how to get to one.</summary>
public sealed partial class DataListVirtual
{
    /// <summary>The first and the last row that are seen; -1 if there is none.</summary>
    public int displayIndexMin { get; private set; } = -1;
    public int displayIndexMax { get; private set; } = -1;

    /// <summary>The rows that the window shows now. Their number does not matter for the time that this takes.</summary>
    (int first, int last) findDisplayed()
    {
        if (length == 0) return (-1, -1);
        if (maskRect == null) return (0, length - 1);
        Area window = windowIn(box), own = box.rect;
        // From the corner where the grid begins.
        float x = horizontalGrowth == HorizontalGrowth.RightToLeft ? own.right - window.right : window.x - own.x;
        float y = verticalGrowth == VerticalGrowth.DownToUp ? window.y - own.y : own.top - window.top;
        var (down, aside) = isVertical ? ((y, window.h), (x, window.w)) : ((x, window.w), (y, window.h));
        var lines = cellsBetween(down, padding, along);
        var cells = cellsBetween(aside, margin, across);
        if (curRowCount == 0) lines = lines.first <= 0 && lines.last >= 0 ? (0, 0) : (0, -1);
        else cells.last = Math.Min(cells.last, curRowCount - 1);
        if (lines.last < lines.first || cells.last < cells.first) return (-1, -1);
        int first = Math.Max(0, lines.first * curRowCount + cells.first - baseIndex), last = Math.Min(length - 1, lines.last * curRowCount + cells.last - baseIndex);
        return first <= last ? (first, last) : (-1, -1);
    }

    /// <summary>The cells of a line that have more than their edge between two points.</summary>
    static (int first, int last) cellsBetween((float at, float length) part, float start, (float cell, float gap) size)
    {
        float step = size.cell + size.gap;
        if (!(step > 0 && float.IsFinite(part.at) && part.length > 0)) return (0, -1);
        return (Math.Max(0, (int)MathF.Floor((part.at - start - size.cell) / step) + 1), (int)MathF.Ceiling((part.at + part.length - start) / step) - 1);
    }

    /// <summary>The mask in the space of a box that lies in it. Whatever moves or grows around both does not matter.</summary>
    Area windowIn(Box at)
    {
        if (at == maskRect) return at.rect;
        var area = windowIn((Box)at.parent!);
        Vector3 place = at.localPosition, scale = at.localScale;
        return new((area.x - place.X) / scale.X, (area.y - place.Y) / scale.Y, area.w / scale.X, area.h / scale.Y);
    }

    /// <summary>Brings the row objects to what the window shows now. Call it after moving the scroll view in code, if it cannot wait for the next frame.</summary>
    public void scrollView()
    {
        if (datas == null || !_initialized || !node.shown) return;
        var (first, last) = findDisplayed();
        if (first == displayIndexMin && last == displayIndexMax) return;
        bool shifts = displayIndexMin >= 0 && first >= 0 && first <= displayIndexMax && last >= displayIndexMin;
        if (shifts)
        {
            applyNewIndex(first, last);
            renewFlags();
        }
        else
        {
            (displayIndexMin, displayIndexMax) = (first, last);
            reapplyItems();
        }
        redecorateAll();
    }

    /// <summary>Other rows, beginning with the first one.</summary>
    public void showFromTop(IReadOnlyList<object?> rows)
    {
        fill(rows);
        scrollTo(0);
    }

    /// <summary>Brings the beginning of a row to the middle of the view.</summary>
    public void scrollTo(int index)
    {
        if (index < 0 || _scroller == null) return;
        float to = getScrollNormalizedPosition(index);
        _scroller.position = isVertical ? _scroller.position with { Y = to } : _scroller.position with { X = to };
    }

    /// <summary>The position of the scroll view for <see cref="scrollTo"/>; 0 if there is nothing to scroll.</summary>
    public float getScrollNormalizedPosition(int index)
    {
        if (_scroller == null) return 0;
        Area content = _scroller.content.rect, view = _scroller.view.rect, own = box.rect;
        var cell = getPosition(index);
        var point = new Vector2(cell.X + (horizontalGrowth == HorizontalGrowth.RightToLeft ? own.right : own.x),
            cell.Y + (verticalGrowth == VerticalGrowth.DownToUp ? own.y : own.top));
        for (Node at = node; at != _scroller.content && at.parent != null; at = at.parent)
            point = new Vector2(at.localPosition.X, at.localPosition.Y) + point * new Vector2(at.localScale.X, at.localScale.Y);
        float hidden = isVertical ? content.h - view.h : content.w - view.w;
        if (hidden <= 0) return 0;
        return isVertical
            ? Math.Clamp(1 - (content.top - point.Y - _itemRect.Y / 2 - view.h / 2) / hidden, 0, 1)
            : Math.Clamp((point.X - content.x - _itemRect.X / 2 - view.w / 2) / hidden, 0, 1);
    }
}
