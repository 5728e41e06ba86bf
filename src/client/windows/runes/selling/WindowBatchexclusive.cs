using System.Globalization;
using commdef;
using dbc;
using runtime.rune;
using setting.game;

/// <summary>Exceptions: runes that are never chosen for selling, whatever the rules say.</summary>
public sealed class WindowBatchexclusive : WindowBase
{
    static readonly int[] counts = [1, 2, 3, 4, 5];

    /// <summary>How many exceptions the player may have.</summary>
    public int planCount;

    [Part] DataListVirtual planList, subCountList, subAttrList;
    [Part] Button setBtn, qualityBtn, starBtn, slotBtn, levelBtn, mainAttrBtn, subCountBtn, resetBtn, saveBtn;

    PanelFilterRune _filterPanel;
    SellExclusiveSetting newSetting;
    SellExclusive curExclusive;
    int curPlan;

    protected override void onAwake()
    {
        base.onAwake();
        _filterPanel = PanelBase.createModal<PanelFilterRune>("panel_filter_rune", node);
        planList.onClick = onPlanChange;
        foreach (var button in (Button[])[setBtn, qualityBtn, starBtn, slotBtn, levelBtn, mainAttrBtn]) button.onClick = openPanel;
        subCountBtn.onClick = showSubCountList;
        subCountList.onClick = onSubCountChange;
        resetBtn.onClick = onResetClick;
        saveBtn.onClick = onSaveClick;
        subAttrList.type = LIST_SELECT_TYPE.MULTI_CHECK;
        subAttrList.onSelect = subAttrList.onUnselect = onSubAttrSelect;
        subCountList.fill([.. counts]);
    }

    protected override void onOpen()
    {
        newSetting = new();
        newSetting.load();
        onPlanChange(0);
        checkTab();
        sys.listen(RuneFilterEvent.SET_TYPE, onTypes);
        sys.listen(RuneFilterEvent.SET_QUALITY, onQualities);
        sys.listen(RuneFilterEvent.SET_STAR, onStars);
        sys.listen(RuneFilterEvent.SET_SLOT, onSlots);
        sys.listen(RuneFilterEvent.SET_ATTR, onAttrs);
        sys.listen(RuneFilterEvent.SET_LEVEL, onLevels);
        sys.listen(RuneFilterEvent.SET_SUBATTR, collectSubAttrs);
    }

    /// <summary>Without a kind of rune an exception keeps nothing, and its place counts as free.</summary>
    void checkTab()
    {
        planList.fill([.. Enumerable.Range(0, planCount)
            .Select(plan => newSetting.dict[plan]?.types.Count > 0 ? (plan + 1).ToString(CultureInfo.InvariantCulture) : "+")]);
        planList.setSelectIndexMute(curPlan);
    }

    void onPlanChange(int plan)
    {
        curPlan = plan;
        newSetting.dict[plan] ??= new();
        curExclusive = newSetting.dict[plan];
        updateInfo();
    }

    void updateInfo()
    {
        updateLabels();
        RuneAttr[] attrs = [.. RuneHelper.attrOrders.Skip(1)
            .Select(type => new RuneAttr(type) { value = curExclusive.subAttrs.containsKey((int)type) ? curExclusive.subAttrs[(int)type] : 1 })];
        subAttrList.setSelectIndexMute(-1);
        subAttrList.fill(attrs);
        for (int row = 0; row < attrs.Length; row++)
            if (curExclusive.subAttrs.containsKey((int)attrs[row].type)) subAttrList.setSelectIndexMute(row);
    }

    void updateLabels()
    {
        var rule = curExclusive;
        setBtn.label = list(rule.types.Select(DBC.runes.GetValueOrDefault), DBC.text.not_select);
        qualityBtn.label = list(rule.qualities.Select(static quality => (object)(RUNE_QUALITY)quality));
        mainAttrBtn.label = list(rule.attrs.Select(static attr => (object)(RUNE_ATTR)attr));
        starBtn.label = list(rule.stars.Cast<object>());
        slotBtn.label = list(rule.slots.Select(static slot => (object)(RUNE_SLOT)slot));
        levelBtn.label = list(rule.levels.Select(static level => (object)new Vector2(level)));
        subCountBtn.label = rule.subCount.ToString(CultureInfo.InvariantCulture);
    }

    static string list(IEnumerable<object?> values, string? ifNone = null) =>
        strutil.join(DBC.text.listed, values.Select(RuneCheckRenderer.textOf).OfType<string>()) is { Length: > 0 } text ? text : ifNone ?? DBC.text.no_limit;

    void openPanel()
    {
        _filterPanel.showData(curExclusive);
        _filterPanel.popup();
    }

    void onTypes(RuneTemplate[] kinds)
    {
        set(curExclusive.types, kinds.Select(static kind => kind.type));
        checkTab();
    }

    void onQualities(RUNE_QUALITY[] qualities) => set(curExclusive.qualities, qualities.Cast<int>());
    void onStars(int[] stars) => set(curExclusive.stars, stars);
    void onSlots(RUNE_SLOT[] slots) => set(curExclusive.slots, slots.Cast<int>());
    void onAttrs(RUNE_ATTR[] attrs) => set(curExclusive.attrs, attrs.Cast<int>());
    void onLevels(int[] levels) => set(curExclusive.levels, levels);

    void set(List<int> values, IEnumerable<int> chosen)
    {
        values.Clear();
        values.AddRange(chosen);
        updateLabels();
    }

    // The other values.

    void onSubAttrSelect(int row) => collectSubAttrs();

    void collectSubAttrs()
    {
        curExclusive.subAttrs.clear();
        foreach (var attr in subAttrList.selectDatas.Cast<RuneAttr>()) curExclusive.subAttrs[(int)attr.type] = attr.value;
    }

    void showSubCountList()
    {
        subCountList.popup(subCountBtn);
        subCountList.setSelectIndexMute(Array.IndexOf(counts, curExclusive.subCount));
    }

    void onSubCountChange(int row)
    {
        View.hidePopui();
        curExclusive.subCount = counts[row];
        updateLabels();
    }

    void onResetClick()
    {
        curExclusive.clear();
        checkTab();
        updateInfo();
    }

    /// <summary>An exception that asks for more values than it names would keep nothing.</summary>
    void onSaveClick()
    {
        if (newSetting.dict.values.Exists(static rule => rule.subAttrs.length > 0 && rule.subAttrs.length < rule.subCount))
        {
            View.alert(DBC.text.rune_exclusive_sub_count_error);
            return;
        }
        Setting.exclusivesell = newSetting;
        newSetting.save();
        close();
    }
}
