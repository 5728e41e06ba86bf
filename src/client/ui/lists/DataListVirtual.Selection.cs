/// <summary>Which rows are selected. Row objects only mirror it, since they are given to other data.</summary>
public sealed partial class DataListVirtual
{
    public delegate bool ItemChecker(object? data);

    public LIST_SELECT_TYPE type;
    /// <summary>The most rows that can be checked; 0 for no limit.</summary>
    public int multiLimit;

    /// <summary>May refuse a selection.</summary>
    public ItemChecker? itemChecker;

    public Callback<int>? onSelect, onUnselect, onClick, onKeep;
    public Callback<object?>? onItemClick;
    public Callback? onMultiLimit;

    /// <summary>
    /// The first holds places in the current datas and is rebuilt whenever the rows are spread
    /// anew; the second collects requests made while the list waits to be shown.
    /// </summary>
    readonly List<int> multiSelectIndexes = [], _multiIndexDelayed = [];
    readonly List<object?> _selectedDatas = [];
    int _selectedIndex = -1, _indexDelayed = -1;
    object? _selectedData;
    ListItem? _selectedItem;

    public ListItem? selectedItem => _selectedItem;
    public IReadOnlyList<int> selectIndexes => type == LIST_SELECT_TYPE.MULTI_CHECK ? multiSelectIndexes : selectedIndex >= 0 ? [selectedIndex] : [];
    /// <summary>In the order in which they were checked, also those that have left the list.</summary>
    public IReadOnlyList<object?> selectDatas => type == LIST_SELECT_TYPE.MULTI_CHECK ? _selectedDatas : selectedData is { } one ? [one] : [];

    public object? selectedData => _selectedDatas.LastOrDefault() ?? _selectedData ?? (selectedIndex >= 0 && selectedIndex < length ? datas![selectedIndex] : null);

    internal void click(ListItem item, bool can)
    {
        // Both callbacks run before the selection changes, so their handlers still see the old
        // one.
        onClick?.Invoke(item.index);
        onItemClick?.Invoke(item.data);
        if (can && type != LIST_SELECT_TYPE.NO_SELECT) selectedIndex = item.index;
    }

    /// <summary>Selects as a click would, and tells the owner. While the list waits to be shown it only remembers.</summary>
    public int selectedIndex
    {
        get => _multiIndexDelayed.Count > 0 ? _indexDelayed : _selectedIndex;
        set
        {
            if (delay(value)) return;
            // An index out of range clears the selection here, whereas setSelectIndex clamps it:
            // with 5 rows, 9 means none here and row 4 there.
            if (value < -1 || value >= length) value = -1;
            if (refuses(value)) return;
            if (type == LIST_SELECT_TYPE.MULTI_CHECK) check(value);
            else if (type != LIST_SELECT_TYPE.NO_SELECT) choose(value);
        }
    }

    /// <summary>Beyond the last row it means the last one.</summary>
    public void setSelectIndex(int index) => selectedIndex = waitingRefresh ? index : Math.Clamp(index, -1, length - 1);

    /// <summary>Selects without telling the owner.</summary>
    public void setSelectIndexMute(int value)
    {
        if (delay(value)) return;
        value = Math.Clamp(value, -1, length - 1);
        if (refuses(value)) return;
        if (type != LIST_SELECT_TYPE.MULTI_CHECK)
        {
            _selectedIndex = value;
        }
        else if (value < 0)
        {
            multiSelectIndexes.Clear();
            _selectedDatas.Clear();
        }
        else if (!multiSelectIndexes.Contains(value))
        {
            multiSelectIndexes.Add(value);
            _selectedDatas.Add(datas![value]);
        }
        renewFlags();
    }

    public void removeMultiSelectMute(int index)
    {
        uncheck(index);
        renewFlags();
    }

    bool delay(int value)
    {
        // The index is kept as given, since its range and itemChecker can only be judged against
        // the rows that are there when it is applied.
        if (!waitingRefresh) return false;
        _indexDelayed = value;
        _multiIndexDelayed.Add(value);
        return true;
    }

    /// <summary>
    /// Needs waitingRefresh to be false already, or setSelectIndexMute would add to the very list
    /// being walked. Without MULTI_CHECK only the last request counts: of 2, 5, 3 just 3 is
    /// applied.
    /// </summary>
    void applyDelayedSelection()
    {
        if (_multiIndexDelayed.Count == 0) return;
        if (type != LIST_SELECT_TYPE.MULTI_CHECK) _multiIndexDelayed.RemoveRange(0, _multiIndexDelayed.Count - 1);
        foreach (int index in _multiIndexDelayed) setSelectIndexMute(index);
        _multiIndexDelayed.Clear();
        _indexDelayed = -1;
    }

    bool refuses(int index) => index >= 0 && itemChecker?.Invoke(datas![index]) == false;

    void check(int index)
    {
        _selectedIndex = index;
        if (index < 0)
        {
            // A copy is walked because a handler may change the selection; at the start the lists
            // still hold the old rows.
            foreach (int i in multiSelectIndexes.ToArray()) onUnselect?.Invoke(i);
            multiSelectIndexes.Clear();
            _selectedDatas.Clear();
            renewFlags();
            return;
        }
        // A checked row is unchecked first, so the limit below only stops new checks.
        bool now = !uncheck(index);
        if (now)
        {
            if (multiLimit > 0 && multiSelectIndexes.Count >= multiLimit)
            {
                onMultiLimit?.Invoke();
                return;
            }
            multiSelectIndexes.Add(index);
            _selectedDatas.Add(datas![index]);
        }
        // A row out of view has no object to mark; renewFlags does it when the row scrolls in.
        if (getItemAt(index) is { } item) item.selected = now;
        (now ? onSelect : onUnselect)?.Invoke(index);
    }

    bool uncheck(int index)
    {
        if (!multiSelectIndexes.Remove(index)) return false;
        // Removed by value, because _selectedDatas may also hold data that have left the list, so
        // its places can differ from those in multiSelectIndexes.
        _selectedDatas.Remove(index < length ? datas![index] : null);
        return true;
    }

    void choose(int index)
    {
        int before = _selectedIndex;
        if (index == before)
        {
            // Choosing the selected row again does nothing, except with ONE_CHECK, where it
            // clears: 3 on 3 becomes -1, and only onUnselect is called, with 3.
            if (type != LIST_SELECT_TYPE.ONE_CHECK || index < 0) return;
            index = -1;
        }
        _selectedIndex = index;
        renewFlags();
        if (before >= 0) onUnselect?.Invoke(before);
        if (index >= 0) onSelect?.Invoke(index);
    }

    void renewFlags()
    {
        if (type == LIST_SELECT_TYPE.MULTI_CHECK) refreshMultiSelectedItems();
        else if (type != LIST_SELECT_TYPE.NO_SELECT) updateSelectedItem();
    }

    void refreshMultiSelectedItems()
    {
        foreach (var (index, item) in items) item.selected = multiSelectIndexes.Contains(index);
    }

    void updateSelectedItem()
    {
        bool valid = _selectedIndex >= 0 && _selectedIndex < length;
        // Remembered so that restoreSelection can find the row again after datas have changed.
        _selectedData = valid ? datas![_selectedIndex] : null;
        var now = valid ? getItemAt(_selectedIndex) : null;
        if (_selectedItem != null && _selectedItem != now) _selectedItem.selected = false;
        if (now != null) now.selected = true;
        // If the selected row is merely out of view, the last reference stays, although its flag
        // has been cleared for the data it may draw next.
        if (now != null || !valid) _selectedItem = now;
    }

    /// <summary>New data: the selection stays with the rows, not with their places, and nobody is told.</summary>
    void restoreSelection()
    {
        if (type == LIST_SELECT_TYPE.MULTI_CHECK)
        {
            // Indexes come back in row order: with A and C checked, new rows C, B, A give 0 and 2.
            // Data that are missing stay in _selectedDatas and are checked again if they return.
            multiSelectIndexes.Clear();
            for (int i = 0; i < length && _selectedDatas.Count > 0; i++)
                if (_selectedDatas.Contains(datas![i])) multiSelectIndexes.Add(i);
        }
        else if (type != LIST_SELECT_TYPE.NO_SELECT)
        {
            // Null data cannot be looked up again, so a selection of such a row ends here.
            _selectedIndex = _selectedData switch { null => -1, ValueType or string => datas.placeOf(_selectedData), _ => datas.placeOfVery(_selectedData) };
        }
        renewFlags();
    }
}
