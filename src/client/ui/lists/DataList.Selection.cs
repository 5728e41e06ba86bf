/// <summary>Which row is selected, and the marks of the rows.</summary>
public sealed partial class DataList
{
    ListItem? _selectedItem;
    int _selectedIndex = -1;

    /// <summary>May refuse a selection.</summary>
    public ItemChecker? itemChecker;

    public Callback<int>? onSelect, onClick, onKeep;
    public Callback? onUnselect;
    public Callback<object?>? onItemClick;

    public ListItem? selectedItem => _selectedItem;

    /// <summary>Beyond the last row it means the last one; the callbacks hear of it, also if nothing has changed.</summary>
    public int selectedIndex
    {
        get => _selectedIndex;
        set
        {
            if (!select(value)) return;
            if (_selectedIndex < 0) onUnselect?.Invoke();
            else onSelect?.Invoke(_selectedIndex);
        }
    }

    public void setSelectIndexMute(int value) => select(value);

    bool select(int value)
    {
        value = Math.Min(value < -1 ? 0 : value, length - 1);
        if (value >= 0 && itemChecker?.Invoke(datas![value]) == false) return false;
        _selectedIndex = value;
        updateSelectedItem();
        return true;
    }

    internal void click(ListItem item, bool can)
    {
        onClick?.Invoke(item.index);
        onItemClick?.Invoke(item.data);
        if (can && !unselectable) selectedIndex = item.index;
    }

    /// <summary>Clears the selection if this is none of the rows.</summary>
    public void setSelection(object? data)
    {
        if (datas.placeOf(data) < 0) selectedIndex = -1;
    }

    public void autoSelectFirst()
    {
        _selectedIndex = length > 0 ? 0 : -1;
        updateSelectedItem();
        if (!unselectable) onSelect?.Invoke(_selectedIndex);
    }

    public void updateSelectedItem()
    {
        if (unselectable) return;
        var now = getItemAt(_selectedIndex);
        if (_selectedItem != null && _selectedItem != now) _selectedItem.selected = false;
        _selectedItem = now;
        if (now != null) now.selected = true;
    }

    /// <summary>Names the marks that <see cref="decorate(object, string, int)"/> may set, and forgets all that were set.</summary>
    public void registerDeco(string[] decoraters) => decorations.registerDeco(decoraters);

    public void decorate(object data, string decorater, bool value) => decorate(data, decorater, value ? 1 : 0);

    public void decorate(object data, string decorater, int value)
    {
        if (!decorations.ready() || !decorations.knows(decorater) || datas.placeOf(data) is not (>= 0 and var place)) return;
        decorations.set(data, decorater, value);
        getItemAt(place)?.decorate(decorater, value);
    }

    public int getDecorate(object data, string decorater) =>
        decorations.ready() && datas.placeOf(data) >= 0 ? decorations.get(data, decorater) : 0;

    public void decorateAll(string decorater, int value)
    {
        if (!decorations.knows(decorater)) return;
        foreach (var item in items)
        {
            if (item.data != null) decorations.set(item.data, decorater, value);
            item.decorate(decorater, value);
        }
    }

    public void clearDecorate()
    {
        decorations.clear();
        foreach (var item in items) decorations.applyNothing(item);
    }

    public void redecorateAll()
    {
        foreach (var item in items) decorations.apply(item);
    }
}
