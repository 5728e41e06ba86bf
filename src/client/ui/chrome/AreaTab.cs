/// <summary>
/// A strip of tabs, one below the other if nothing else is said. Each may have a page of its own, tabs can be hidden, and below
/// a tab its own smaller ones may unfold.
/// </summary>
[Templated]
public sealed partial class AreaTab : Component
{
    const string arrow = "has_arrow", hint = "hint";

    /// <summary>How far down the middle of the strip stands, counted from below.</summary>
    public float centerPos = 0.7f;
    public float topPadding = 30, buttonPadding = 40, subPadding = 8;
    /// <summary>They stand beside each other, where the template has put them.</summary>
    public bool isRow;
    /// <summary>Keys of the texts.</summary>
    public string[] tabLabels = [];

    [Part] DataListVirtual list;

    /// <summary>What each tab shows; empty for those that have no page.</summary>
    public Node?[] tabObjects = [];
    /// <summary>Called with the tab before and after its page is shown.</summary>
    public Callback<int>? beforeChange, onChange;
    public Callback<int, int>? onSubChange;

    int[] disabledIndexes = [];
    /// <summary>From the tab to its row, for those that can be seen.</summary>
    readonly Dictionary<int, int> displayIndexes = [];
    int _selectIndex;
    float heightPct = 0.5f;

    Box listRect => (Box)list.node;

    protected override void onAwake()
    {
        list.registerDeco([arrow, hint]);
        list.onSelect = onSelected;
        if (isRow) return;
        // From here on only this class places it.
        if (listRect.wish.width > 0) listRect.sizeDelta = new(listRect.wish.width, 0);
        listRect.wish = Wish.none;
        listRect.pivot = new(0.5f);
    }

    protected override void onStart()
    {
        heightPct = 1 - centerPos;
        rebuild();
        buildSubLists();
        unfold(_selectIndex);
    }

    public void setTabs(string[] labels)
    {
        (tabLabels, heightPct) = (labels, 1 - centerPos);
        rebuild();
    }

    public void hideIndexes(params int[] indexes)
    {
        disabledIndexes = indexes;
        rebuild();
    }

    void rebuild()
    {
        displayIndexes.Clear();
        var rows = new List<object?>();
        for (int i = 0; i < tabLabels.Length; i++)
        {
            if (disabledIndexes.Contains(i)) continue;
            displayIndexes[i] = rows.Count;
            rows.Add(tabLabels[i]);
        }
        list.fill(rows);
        if (!isRow) placeList();
        // A tab that has gone leaves its place to the first one, as a touch on that would.
        list.setSelectIndex(displayIndexes.GetValueOrDefault(_selectIndex));
    }

    /// <summary>A long strip hangs from the top; a short one stands in its part of the height, also when that changes.</summary>
    void placeList()
    {
        float available = (((Box)node).size.Y - topPadding) * heightPct, height = listRect.size.Y;
        bool hangs = height > 2 * available;
        listRect.anchorMin = listRect.anchorMax = new(0.5f, hangs ? 1 : 1 - heightPct);
        listRect.anchored = new(0, (hangs ? -height / 2 : topPadding * heightPct) - topPadding - buttonPadding);
    }

    /// <summary>The tab whose page is shown. Setting it always tells the owner, who then fills the page anew.</summary>
    public int selectIndex
    {
        get => _selectIndex;
        set
        {
            int row = displayIndexes.GetValueOrDefault(value);
            list.setSelectIndexMute(row);
            if (displayIndexes.Count > 0) onSelected(row);
            else turnTo(value);
        }
    }

    void onSelected(int row) => turnTo(displayIndexes.FirstOrDefault(pair => pair.Value == row).Key);

    void turnTo(int tab)
    {
        _selectIndex = tab;
        beforeChange?.Invoke(tab);
        for (int i = 0; i < tabObjects.Length; i++)
            if (tabObjects[i] is { } page) page.active = i == tab;
        onChange?.Invoke(tab);
        unfold(tab);
    }

    /// <summary>None while the tab is hidden.</summary>
    public Button? getTabBtn(int tab) => displayIndexes.TryGetValue(tab, out int row) ? list.getItemAt(row)?.button : null;

    /// <summary>How many things wait on the page. The number stays with its tab, also when the strip is built anew.</summary>
    public void setHint(int tab, int count) => list.decorate(tabLabels[tab], hint, count);

    public Box? getBtnRect(int row) => list.getItemAt(row)?.rectTransform;

    public bool visible
    {
        get => (node.get<Fader>()?.alpha ?? 1) > 0;
        set
        {
            var fader = node.get<Fader>() ?? node.add<Fader>();
            (fader.alpha, fader.input) = (value ? 1 : 0, value);
        }
    }
}
