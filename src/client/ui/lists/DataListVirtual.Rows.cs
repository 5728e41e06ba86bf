using System.Diagnostics.CodeAnalysis;

/// <summary>Gives the row objects to the data that can be seen, and parks those that nobody needs.</summary>
public sealed partial class DataListVirtual
{
    readonly List<ListItem> old = [];

    /// <summary>Shows these rows instead of the old ones.</summary>
    [MemberNotNull(nameof(datas))]
    public void fill(IReadOnlyList<object?>? rows)
    {
        datas = rows ?? [];
        refresh();
    }

    /// <summary>Spreads the rows anew, because <see cref="datas"/> have changed. A list that is not shown does it when it is.</summary>
    public void refresh()
    {
        waitingRefresh = !node.shown;
        if (waitingRefresh) return;
        _initialized = true;
        datas ??= [];
        checkRowCount();
        setContentSize();
        decorations.keep(datas);
        (displayIndexMin, displayIndexMax) = findDisplayed();
        reapplyItems();
        redecorateAll();
        if (itemSizeChanged) resizeItems();
    }

    /// <summary>Data that stay in view keep their row object, so that it goes on as it was.</summary>
    void reapplyItems()
    {
        bool isFirst = items.Count == 0 && unusedItems.Count == 0;
        old.Clear();
        old.AddRange(items.Values);
        items.Clear();
        if (hasVisual) visual!.stopMoves();
        if (displayIndexMin >= 0)
        {
            for (int i = displayIndexMin; i <= displayIndexMax; i++) keepItem(i);
            for (int i = displayIndexMin; i <= displayIndexMax; i++)
                if (!items.ContainsKey(i)) renewItem(i, isFirst);
        }
        foreach (var item in old) freeItem(item);
        old.Clear();
        if (hasVisual && displayIndexMin >= 0)
            for (int i = displayIndexMin; i <= displayIndexMax; i++)
                if (getItemAt(i) is { } item) visual!.itemReorder(item, i);
        restoreSelection();
    }

    void keepItem(int index)
    {
        int found = old.FindIndex(item => ReferenceEquals(item.data, datas![index]));
        if (found < 0) return;
        var item = old[found];
        old.RemoveAt(found);
        item.index = index;
        items[index] = item;
        if (hasVisual) visual!.itemMove(item, getPosition(index));
        else place(item, index);
        item.refresh();
    }

    void renewItem(int index, bool isFirst)
    {
        ListItem? item;
        if (old.Count > 0)
        {
            item = old[0];
            old.RemoveAt(0);
        }
        else
        {
            item = getNewItem();
        }
        if (item == null) return;
        place(item, index);
        item.index = index;
        if (!ReferenceEquals(item.data, datas![index])) item.reset();
        item.data = datas[index];
        items[index] = item;
        if (!hasVisual) item.node.active = true;
        else if (isFirst || _forceRefresh) visual!.itemInit(item);
        else visual!.itemAppear(item);
        item.refresh();
    }

    /// <summary>Rows that have left the window go to those that have come into it.</summary>
    void applyNewIndex(int newMin, int newMax)
    {
        for (int i = displayIndexMin; i < newMin; i++) freeItem(i);
        for (int i = newMax + 1; i <= displayIndexMax; i++) freeItem(i);
        for (int i = newMin; i < displayIndexMin; i++) enterItem(i);
        for (int i = displayIndexMax + 1; i <= newMax; i++) enterItem(i);
        (displayIndexMin, displayIndexMax) = (newMin, newMax);
    }

    void enterItem(int index)
    {
        if (getNewItem() is not { } item) return;
        item.node.active = true;
        place(item, index);
        (item.index, item.data) = (index, datas![index]);
        items[index] = item;
        item.refresh();
    }

    /// <summary>One that is parked, or a new one that is not shown yet. Nothing if the template is faulty; the log then says why.</summary>
    ListItem? getNewItem()
    {
        if (unusedItems.TryDequeue(out var parked)) return parked;
        if (itemPrefab == null || PrefabUtil.findOrCreate(typeof(ListItem), itemPrefab, defaultActive: false) is not ListItem item) return null;
        item.node.name = $"item_{++itemSpawnIndex}";
        addToList(item.rectTransform);
        item.setList(this);
        item.selected = false;
        return item;
    }

    void addToList(Box row)
    {
        row.setParent(node);
        row.localScale = Vector3.One;
        row.anchorMin = row.anchorMax = new(horizontalGrowth == HorizontalGrowth.RightToLeft ? 1 : 0, verticalGrowth == VerticalGrowth.DownToUp ? 0 : 1);
        // Whatever a row draws, its size stays that of its cell, and nothing around it needs a new layout.
        row.wish = row.wish with { closed = true };
    }

    void freeItem(int index)
    {
        if (items.Remove(index, out var item)) freeItem(item);
    }

    /// <summary>It stays active, since switching it off and on would restart what moves in it.</summary>
    void freeItem(ListItem item)
    {
        unusedItems.Enqueue(item);
        item.reset();
        if (hasVisual) visual!.itemFade(item);
        else item.rectTransform.anchored += freePosition;
    }
}
