/// <summary>
/// A list of any length: a grid of equal cells that has row objects only for what can be seen. Its owner sets
/// <see cref="datas"/> and calls <see cref="refresh"/> after every change.
/// </summary>
[Templated]
public sealed partial class DataListVirtual : Component
{
    /// <summary>Rows that are not needed wait here, as far from their place.</summary>
    public static readonly Vector2 freePosition = new(-3000, 3000);

    public Template? itemPrefab;
    /// <summary>It stands in no scroll view, so all rows are shown.</summary>
    public bool noScroll;
    public VirtualDirection direction;
    public VirtualAlign align;
    public HorizontalGrowth horizontalGrowth;
    public VerticalGrowth verticalGrowth;

    /// <summary>Cells in a line; 0 for as many as fit.</summary>
    public int rowCount;
    /// <summary>Before the first line, and once more after the last.</summary>
    public float padding;
    public float paddingEnd;
    public Vector2 gap;
    /// <summary>The size of a cell; without one, that of the template.</summary>
    public Vector2 itemSize;
    /// <summary>Never more cells in a line than there are rows.</summary>
    public bool flexRowCount;
    /// <summary>The cells of a line share all its room, but for <see cref="stretchPadding"/> on both sides.</summary>
    public bool autoStretch;
    public float stretchPadding;
    /// <summary>The list is just as wide as its cells.</summary>
    public bool autoTrim;
    /// <summary>Cells that stay empty before the first row.</summary>
    public int baseIndex;

    public IReadOnlyList<object?>? datas;

    /// <summary>The row objects that are seen, by the places of their data.</summary>
    public readonly Dictionary<int, ListItem> items = [];

    readonly Queue<ListItem> unusedItems = new();
    ScrollView? _scroller;
    Box? maskRect;
    IDataListVisual? visual;
    ListSpace? space;
    bool _initialized, waitingRefresh, _forceRefresh;
    int itemSpawnIndex;

    Box box => (Box)node;
    bool hasVisual => visual?.enabled == true;

    public int length => datas?.Count ?? 0;
    public int displayRowCount => curRowCount;
    public ScrollView? scroller => _scroller;
    public bool isInitialized => _initialized;

    public bool isEmpty
    {
        get
        {
            for (int i = 0; i < length; i++)
                if (datas![i] != null) return false;
            return true;
        }
    }

    protected override void onAwake()
    {
        findWindow();
        visual = node.get<IDataListVisual>();
        if (node.get<RowList>() is { } sample) takeOver(sample);
        measureCell();
    }

    /// <summary>Lists that stand in the row of another one are short, and show all they have.</summary>
    void findWindow()
    {
        if (noScroll) return;
        Box? shape = null;
        for (Node? at = node; at != null && at.get<ListItem>() == null; at = at.parent)
        {
            _scroller ??= at.get<ScrollView>();
            if (at.get<Clip>() is not { } clip) continue;
            if (clip.byShape) shape ??= (Box)at;
            else maskRect ??= (Box)at;
        }
        maskRect ??= shape;
        if (_scroller != null) _scroller.moved += onScrolled;
    }

    /// <summary>A template describes the list by columns and cells, like the grid of its samples.</summary>
    void takeOver(RowList sample)
    {
        if (itemPrefab == null && sample.row != "") itemPrefab = Templates.find(sample.row);
        if (_scroller is { horizontal: true, vertical: false }) direction = VirtualDirection.Horizontal;
        if (gap == default) gap = new(sample.gap);
        if (padding == 0) padding = isVertical ? sample.pad.top : sample.pad.left;
        if (itemSize == default) itemSize = sample.cell;
        if (direction == VirtualDirection.Vertical && rowCount == 0)
        {
            rowCount = sample.columns > 0 ? sample.columns : itemSize.X > 0 ? 0 : 1;
            autoStretch |= itemSize.X <= 0;
        }
        align = sample.align.across switch { Side.middle => VirtualAlign.Middle, Side.end => VirtualAlign.End, _ => align };
    }

    protected override void onEnable()
    {
        if (waitingRefresh)
        {
            refresh();
            applyDelayedSelection();
        }
        scrollView();
    }

    protected override void onRemoved()
    {
        if (_scroller != null) _scroller.moved -= onScrolled;
    }

    void onScrolled(Vector2 to) => scrollView();

    /// <summary>Rows that are new to a cell come as when the list is filled for the first time.</summary>
    public void setForceRefresh(bool force) => _forceRefresh = force;

    /// <summary>Other rows: their owner sets new data afterwards.</summary>
    public void setItemPrefab(Template template)
    {
        if (template != itemPrefab)
        {
            foreach (var item in items.Values) PrefabUtil.release(item, itemPrefab!);
            foreach (var item in unusedItems) PrefabUtil.release(item, itemPrefab!);
            items.Clear();
            unusedItems.Clear();
            datas = null;
            (displayIndexMin, displayIndexMax) = (-1, -1);
        }
        itemPrefab = template;
        itemSize = default;
        measureCell();
    }

    /// <summary>Draws the row of this very object again, if it can be seen.</summary>
    public void update(object data)
    {
        foreach (var item in items.Values)
            if (ReferenceEquals(item.data, data))
            {
                item.refresh();
                return;
            }
    }

    /// <summary>Draws all rows again that can be seen.</summary>
    public void validate()
    {
        foreach (var item in items.Values) item.refresh();
    }

    public ListItem? getItemAt(int index) => items.GetValueOrDefault(index);

    /// <summary>The row object that shows such data, if it can be seen.</summary>
    public ListItem? findItem(object? data)
    {
        if (data == null) return null;
        foreach (var item in items.Values)
            if (Equals(item.data, data)) return item;
        return null;
    }

    public void trigger(object data, int key) => getItemAt(datas.placeOf(data))?.trigger(key);
}
