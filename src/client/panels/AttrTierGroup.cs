using runtime.rune;

/// <summary>What the player looks for in runes, in the order of its worth; tags are dragged to their places.</summary>
[Templated]
public sealed class AttrTierGroup : Component
{
    [Part] VerticalGroup vgroup;
    [Part] DataListVirtual attrGrid;

    List<RatingTag> _datas = [];

    public void setAttrs(List<RatingTag> list)
    {
        attrGrid.datas = _datas = list;
        refresh();
    }

    public bool contains(RatingTag tag) => _datas.Exists(tag.equals);

    /// <summary>Drops a tag where the pointer is; it takes the place of its equal.</summary>
    public void addAttr(RatingTag tag, Touch touch)
    {
        if (_datas.Find(tag.equals) is { } listed) _datas.Remove(listed);
        insert(tag, rowAt(touch));
    }

    public void moveAttr(RatingTag tag, Touch touch)
    {
        int from = _datas.FindIndex(tag.equals), to = rowAt(touch);
        if (from < 0 || from == to) return;
        var moved = _datas[from];
        _datas.RemoveAt(from);
        insert(moved, to);
    }

    public void removeAttr(RatingTag tag)
    {
        if (_datas.Find(tag.equals) is not { } listed) return;
        _datas.Remove(listed);
        refresh();
    }

    void insert(RatingTag tag, int row)
    {
        if (row < 0 || row > _datas.Count) _datas.Add(tag);
        else _datas.Insert(row, tag);
        refresh();
    }

    /// <summary>The first row under the pointer, -1 if there is none.</summary>
    int rowAt(Touch touch)
    {
        foreach (var (index, row) in attrGrid.items.OrderBy(static row => row.Key))
            if (row.node is Box { active: true } box && box.rect.holds(box.toLocal(touch.position))) return index;
        return -1;
    }

    public void refresh()
    {
        attrGrid.refresh();
        vgroup.layout();
    }
}
