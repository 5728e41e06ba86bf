/// <summary>
/// Where the cells stand. Lines run across the direction in which the list scrolls: they are the rows of a list that
/// scrolls down, and the columns of one that scrolls sideways.
/// </summary>
public sealed partial class DataListVirtual
{
    /// <summary>The size of a cell.</summary>
    Vector2 _itemRect;
    int margin, curRowCount;
    float fittedExtent = -1;
    bool itemSizeChanged;

    bool isVertical => direction == VirtualDirection.Vertical;
    int total => baseIndex + length;
    (float cell, float gap) along => isVertical ? (_itemRect.Y, gap.Y) : (_itemRect.X, gap.X);
    (float cell, float gap) across => isVertical ? (_itemRect.X, gap.X) : (_itemRect.Y, gap.Y);

    public void setItemSize(float width, float height) => _itemRect = itemSize = new(width, height);

    void measureCell()
    {
        var size = itemPrefab?.size ?? default;
        _itemRect = new(itemSize.X > 0 ? itemSize.X : size.X, itemSize.Y > 0 ? itemSize.Y : size.Y);
    }

    /// <summary>How many cells a line of this length takes, and how long they are.</summary>
    (int count, float cell) lineIn(float extent)
    {
        var (cell, between) = across;
        int count = rowCount != 0 ? rowCount : cell + between > 0 ? (int)MathF.Floor((extent + between) / (cell + between)) : 0;
        if (flexRowCount && datas != null) count = Math.Min(count, total);
        if (rowCount != 0 && autoStretch && count > 0) cell = (extent - 2 * stretchPadding + between) / count - between;
        return (count, cell);
    }

    void checkRowCount() => fitLines(isVertical ? box.size.X : box.size.Y);

    void fitLines(float extent)
    {
        fittedExtent = extent;
        (curRowCount, float cell) = lineIn(extent);
        if (rowCount != 0 && autoStretch)
        {
            _itemRect = isVertical ? _itemRect with { X = cell } : _itemRect with { Y = cell };
            if (_itemRect != itemSize) (itemSize, itemSizeChanged) = (_itemRect, true);
        }
        float left = extent - curRowCount * cell - (curRowCount - 1) * across.gap;
        margin = align switch { VirtualAlign.Middle => (int)(left / 2), VirtualAlign.End => (int)left, _ => 0 };
    }

    /// <summary>The size with all rows, if it may be this wide.</summary>
    internal Vector2 contentSize(float room)
    {
        int count = lineIn(isVertical ? room : box.size.Y).count;
        // To learn how high a list that scrolls sideways would like to be, one line is the least.
        float line = (isVertical ? Math.Min(count, Math.Max(1, total)) : Math.Max(1, count)) * (across.cell + across.gap) - across.gap;
        float length = padding + paddingEnd;
        if (total > 0)
        {
            int lines = count == 0 ? 0 : (total + count - 1) / count;
            length += padding + MathF.Max(1, lines * (along.cell + along.gap) - along.gap);
        }
        return isVertical ? new(line, length) : new(length, line);
    }

    /// <summary>The layout has given it a room, perhaps another one than before.</summary>
    internal void fitInto(float width, float height)
    {
        float extent = isVertical ? width : height;
        if (extent == fittedExtent) return;
        fitLines(extent);
        resizeItems();
        // No row can be made or filled while boxes are being placed.
        cancel(fitWindow);
        later(0, fitWindow);
    }

    void fitWindow()
    {
        if (!isVertical) space!.update();
        scrollView();
    }

    void setContentSize()
    {
        if (space == null && along.cell <= 0) Log.printError($"{node.path}: the row {itemPrefab?.name} needs a {(isVertical ? "height" : "width")}");
        space ??= ListSpace.of(this);
        space.update();
        if (box.wish != Wish.none) return;
        // No container gives it a size.
        var size = box.size;
        var wanted = contentSize(size.X);
        box.sizeDelta += (isVertical ? size with { Y = wanted.Y } : size with { X = wanted.X }) - size;
    }

    /// <summary>The middle of a cell, from the corner where the grid begins.</summary>
    public Vector2 getPosition(int index)
    {
        int place = index + baseIndex, line = curRowCount == 0 ? 0 : place / curRowCount, cell = place - line * curRowCount;
        float down = padding + line * (along.cell + along.gap) + along.cell / 2, aside = margin + cell * (across.cell + across.gap) + across.cell / 2;
        var (x, y) = isVertical ? (aside, down) : (down, aside);
        return new(horizontalGrowth == HorizontalGrowth.RightToLeft ? -x : x, verticalGrowth == VerticalGrowth.DownToUp ? y : -y);
    }

    /// <summary>Position and size of a cell; nothing for data that are not in the list.</summary>
    public Area getRect(object data) => datas.placeOf(data) is >= 0 and var place ? getRect(place) : default;

    public Area getRect(int index)
    {
        var place = getPosition(index);
        return new(place.X, place.Y, _itemRect.X, _itemRect.Y);
    }

    /// <summary>How many cells of its line stay empty behind this one.</summary>
    public int emptyBehind(int index) => index == length - 1 && curRowCount > 0 ? curRowCount - 1 - (index + baseIndex) % curRowCount : 0;

    /// <summary>Adds empty entries until the last line is full, so that its cells are drawn as empty ones.</summary>
    public void fillupRow<T>(ICollection<T?> list) where T : class
    {
        checkRowCount();
        if (curRowCount == 0) return;
        while ((baseIndex + list.Count) % curRowCount != 0) list.Add(null);
    }

    void resizeItems()
    {
        itemSizeChanged = false;
        foreach (var (index, item) in items) place(item, index);
    }

    void place(ListItem item, int index)
    {
        item.rectTransform.sizeDelta = _itemRect;
        item.rectTransform.anchored = getPosition(index);
    }
}
