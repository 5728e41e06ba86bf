using runtime.common;
using runtime.relic;
using runtime.rune;

/// <summary>
/// Puts a mark on a rune or a relic, which also keeps it from being sold. Lists ask here for the marks that they show, and the
/// player may give the marks other names.
/// </summary>
public sealed class WindowGearmark : WindowBase
{
    const string edit = "edit";

    public int[] markNumbers = [];

    [Part] Text titleLabel;
    [Part] DataListVirtual markGrid;
    [Part] ToggleButton allBtn;
    [Part] Button editBtn, saveBtn, cancelBtn;
    [Part] Node normalGroup, editGroup;

    Rune? _rune;
    Relic? _relic;
    MarkSelectData? _data;

    protected override void onAwake()
    {
        base.onAwake();
        (markGrid.onSelect, markGrid.onUnselect) = (onSelectMark, onUnselectMark);
        markGrid.registerDeco([edit]);
        allBtn.onClick = onAllClick;
        editBtn.onClick = onEditClick;
        saveBtn.onClick = onSaveClick;
        cancelBtn.onClick = onCancelClick;
        markGrid.datas = [.. markNumbers.Select(static mark => (object)mark)];
    }

    protected override void onOpen()
    {
        _rune = initParam as Rune;
        _relic = initParam as Relic;
        _data = initParam as MarkSelectData;
        titleLabel.text = _data?.title ?? DBC.text.gearmark_title;
        allBtn.node.active = _data != null;
        markGrid.type = _data != null ? LIST_SELECT_TYPE.MULTI_CHECK : LIST_SELECT_TYPE.ONE_SELECT;
        markGrid.refresh();
        if (_data == null) markGrid.setSelectIndexMute(Array.IndexOf(markNumbers, _rune?.mark ?? _relic?.mark ?? -1));
        else
            foreach (int mark in _data.defaultSelections)
                if (Array.IndexOf(markNumbers, mark) is >= 0 and var row) markGrid.setSelectIndexMute(row);
        checkAllBtn();
        setEditing(false);
    }

    protected override void onClose()
    {
        markGrid.setSelectIndexMute(-1);
        setEditing(false);
    }

    void checkAllBtn() => allBtn.selected = markGrid.selectIndexes.Count == markNumbers.Length;
    List<int> getMultiMarks() => [.. markGrid.selectIndexes.Select(row => markNumbers[row])];

    void onSelectMark(int row)
    {
        int mark = markNumbers[row];
        if (_rune != null) sys.dispatch(RuneEvent.MARK, _rune.id, mark);
        else if (_relic != null) sys.dispatch(RelicEvent.MARK, _relic.id, mark);
        else tellMarks();
    }

    /// <summary>While one mark takes the place of another, nothing was taken off.</summary>
    void onUnselectMark(int row)
    {
        if (_data != null) delayCall(tellMarks);
    }

    void tellMarks()
    {
        _data?.onSelect?.Invoke(getMultiMarks());
        checkAllBtn();
    }

    void onAllClick()
    {
        markGrid.setSelectIndexMute(-1);
        if (allBtn.selected)
            for (int row = 0; row < markNumbers.Length; row++) markGrid.setSelectIndexMute(row);
        tellMarks();
    }

    // Other names.

    void setEditing(bool value)
    {
        (normalGroup.active, editGroup.active) = (!value, value);
        foreach (int mark in markNumbers) markGrid.decorate(mark, edit, value && mark != 0);
    }

    void onEditClick() => setEditing(true);
    void onCancelClick() => setEditing(false);

    void onSaveClick()
    {
        foreach (var (row, item) in markGrid.items)
            if (row > 0 && ((GearmarkRenderer)item).getInputText() is { Length: > 0 } name) Setting.mark.markNames[markNumbers[row]] = name;
        Setting.mark.save();
        setEditing(false);
        markGrid.refresh();
    }
}
