/// <summary>The smaller tabs that unfold below a tab and push the others down.</summary>
public partial class AreaTab
{
    const double unfoldSeconds = 0.1;

    readonly Dictionary<int, string[]> subValuesDict = [];
    readonly Dictionary<int, DataListVirtual> subListDict = [];
    int curShowSubIndex = -1;

    /// <summary>Before the strip is shown for the first time.</summary>
    public void addSubList(int tabIndex, string[] subLabels) => subValuesDict[tabIndex] = subLabels;

    void buildSubLists()
    {
        foreach (var (tab, labels) in subValuesDict)
        {
            list.decorate(tabLabels[tab], arrow, true);
            if (PrefabHelper.inst("component", "tab_sublist", listRect)?.get<DataListVirtual>() is not { } sub) continue;
            sub.node.name = $"sub_list_{tab}";
            var box = (Box)sub.node;
            (box.sizeDelta, box.wish) = (new(box.wish.width, 0), Wish.none);
            sub.datas = labels;
            sub.onSelect = row => onSubChange?.Invoke(tab, row);
            sub.refresh();
            sub.node.active = false;
            subListDict[tab] = sub;
        }
    }

    void unfold(int tab)
    {
        if (subListDict.Count == 0 || curShowSubIndex == tab) return;
        fold();
        if (!subListDict.TryGetValue(tab, out var sub) || list.getItemAt(tab) is not { } row) return;
        curShowSubIndex = tab;
        sub.node.active = true;
        sub.selectedIndex = 0;
        var (box, above) = ((Box)sub.node, row.rectTransform);
        box.anchorMin = new(0.5f, 1);
        box.anchorMax = new(0.5f, 1);
        box.pivot = new(0.5f, 1);
        box.anchored = new(0, above.anchored.Y - above.size.Y / 2 - subPadding);
        float push = box.size.Y + subPadding - list.gap.Y;
        void grow(float part)
        {
            box.localScale = new(1, part, 1);
            if (curShowSubIndex == tab) moveBelow(tab, push * part);
        }
        // The first step may come after the next frame.
        grow(0);
        Tween.run(0f, 1f, unfoldSeconds, Ease.linear, grow);
    }

    void fold()
    {
        if (curShowSubIndex < 0) return;
        subListDict[curShowSubIndex].node.active = false;
        moveBelow(curShowSubIndex, 0);
        curShowSubIndex = -1;
    }

    void moveBelow(int tab, float down)
    {
        foreach (var (index, item) in list.items)
            if (index > tab) item.rectTransform.anchored = list.getPosition(index) - new Vector2(0, down);
    }
}
