using System.Diagnostics.CodeAnalysis;

/// <summary>
/// A short list: one row object for each row of data, in their order. Where they stand is left to the layout of its node,
/// so a template writes it as a `row`, `col` or `grid` with this class.
/// </summary>
[Templated]
public sealed partial class DataList : Component
{
    public delegate bool ItemChecker(object? data);
    public delegate bool CheckPass(object? data);

    const float appearDelay = 0.05f;

    readonly Decorations decorations = new();
    readonly Queue<ListItem> spare = new();
    int childCreateIndex, appearIndex;
    CheckPass? _filterFunc;

    public Template itemPrefab = null!;
    public bool unselectable;

    /// <summary>Its owner sets them, then calls <see cref="refresh"/>.</summary>
    public IReadOnlyList<object?>? datas;

    /// <summary>Each draws the data of the same place.</summary>
    public List<ListItem> items = [];

    public int length => items.Count;
    public bool empty => !items.Exists(static item => item.node.active);
    public ListItem? getItemAt(int index) => index >= 0 && index < items.Count ? items[index] : null;
    public ListItem? findItem(object? data) => getItemAt(datas.placeOfVery(data));

    /// <summary>Shows these rows instead of the old ones.</summary>
    [MemberNotNull(nameof(datas))]
    public void fill(IReadOnlyList<object?>? rows)
    {
        datas = rows ?? [];
        refresh();
    }

    /// <summary>Gives each row of data the object that drew it before, and the rest to the others.</summary>
    public void refresh()
    {
        datas ??= [];
        bool hadSelected = _selectedItem != null, selectedStays = false;
        var kept = new ListItem?[datas.Count];
        foreach (var item in items)
        {
            int place = freePlaceOf(item.data, kept);
            if (place < 0)
            {
                spare.Enqueue(item);
                continue;
            }
            kept[place] = item;
            selectedStays |= item == _selectedItem;
        }
        decorations.keep(datas);
        items = new(datas.Count);
        for (int i = 0; i < datas.Count; i++)
        {
            var item = kept[i];
            if (item?.selected == true) _selectedIndex = i;
            item ??= spare.Count > 0 ? spare.Dequeue() : create();
            if (item == null) break;
            items.Add(item);
            item.data = datas[i];
            item.refresh();
            item.index = i;
            if (node.children[i] != item.node) item.node.index = i;
            item.node.active = passes(item);
        }
        while (spare.TryDequeue(out var item)) free(item);
        if (hadSelected && !selectedStays && !unselectable) autoSelectFirst();
        redecorateAll();
        // Pooled rows have lost their places.
        node.get<Layout>()?.layoutNow();
    }

    /// <summary>The first place of such data that no earlier row has taken.</summary>
    int freePlaceOf(object? data, ListItem?[] taken)
    {
        for (int i = 0; i < taken.Length; i++)
            if (taken[i] == null && Equals(datas![i], data)) return i;
        return -1;
    }

    /// <summary>Nothing if the template is faulty; the log then says why.</summary>
    ListItem? create()
    {
        if (PrefabHelper.get(itemPrefab, node) is not { } row) return null;
        if (row.get<ListItem>() is not { } item)
        {
            Log.printError($"The template {itemPrefab.name} is no row of a list");
            PrefabHelper.free(row, itemPrefab);
            return null;
        }
        row.name = $"renderer_{childCreateIndex++}";
        item.setList(this);
        item.selected = false;
        return item;
    }

    void free(ListItem item)
    {
        if (item == _selectedItem) _selectedItem = null;
        item.container = null;
        PrefabHelper.free(item.node, itemPrefab);
    }

    /// <summary>Other lists may use the same template, so only its own rows end with it.</summary>
    protected override void onRemoved()
    {
        foreach (var item in items) PrefabHelper.forget(item.node, itemPrefab);
    }

    /// <summary>Draws the rows of this very object again.</summary>
    public void update(object data)
    {
        foreach (var item in items)
            if (ReferenceEquals(item.data, data)) item.refresh();
    }

    /// <summary>Hides rows that do not pass; they keep their places.</summary>
    public void setFilter(CheckPass? func)
    {
        _filterFunc = func;
        foreach (var item in items) item.node.active = passes(item);
    }

    bool passes(ListItem item) => _filterFunc == null || _filterFunc(item.data);

    /// <summary>Shows the rows one after the other.</summary>
    public void appear()
    {
        foreach (var item in items) item.node.active = false;
        appearIndex = 0;
        cancel(appearNext);
        appearNext();
    }

    void appearNext()
    {
        if (appearIndex >= items.Count) return;
        items[appearIndex++].node.active = true;
        later(appearDelay, appearNext);
    }

    public void trigger(object data, int key) => getItemAt(datas.placeOf(data))?.trigger(key);

    public void triggerAll(int key)
    {
        foreach (var item in items) item.trigger(key);
    }
}
