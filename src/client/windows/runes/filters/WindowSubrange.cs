/*
 * Edits a lower and an upper bound for each offered attribute. A number above zero marks a range
 * as chosen, and the numbers run from 1 without gaps in the order of choice. Opening resets all
 * ranges and copies in the bounds from initParam, the selection handlers keep the numbers in step,
 * and the OK button sends the result as an event.
 */
using commdef;
using runtime.rune;

/// <summary>Bounds for the values of runes. They count in the order in which the player has chosen them.</summary>
public sealed class WindowSubrange : WindowBase
{
    /// <summary>Which values are offered.</summary>
    public RUNE_ATTR[] attrOrders = [];

    [Part] DataListVirtual attrList;
    [Part] Button resetBtn, okBtn;

    RuneAttrRange[] runeRanges = [];

    protected override void onAwake()
    {
        base.onAwake();
        attrList.type = LIST_SELECT_TYPE.MULTI_CHECK;
        (attrList.onSelect, attrList.onUnselect) = (onSelectAttr, onUnselectAttr);
        (resetBtn.onClick, okBtn.onClick) = (onResetClick, onOkClick);
    }

    protected override void onOpen()
    {
        showAttrs(initParam as List<RuneAttrRange> ?? []);
    }

    void createList()
    {
        // Built only once, so attrOrders must be filled before the window first opens, and later
        // changes to it have no effect.
        if (runeRanges.Length == 0) runeRanges = Array.ConvertAll(attrOrders, static type => new RuneAttrRange { min = new(type), max = new(type) });
        foreach (var range in runeRanges) range.reset();
        attrList.fill(runeRanges);
        attrList.setSelectIndexMute(-1);
    }

    /// <summary>Values that are not offered are left out.</summary>
    void showAttrs(List<RuneAttrRange> ranges)
    {
        createList();
        int count = 0;
        foreach (var asked in ranges)
        {
            int row = Array.FindIndex(runeRanges, range => range.min.type == asked.min.type);
            if (row < 0) continue;
            var range = runeRanges[row];
            // Counts only the ranges that are offered: if the second of three is not, the others
            // get 1 and 2.
            range.number = ++count;
            // Copies the values, so the list of the caller stays untouched while the player edits.
            range.min.value = asked.min.value;
            range.max.value = asked.max.value;
            attrList.setSelectIndexMute(row);
        }
        attrList.validate();
    }

    void onSelectAttr(int row)
    {
        // Relies on the list having added the row already. With two chosen before, the count is 3,
        // which is the number of the new one.
        runeRanges[row].number = attrList.selectIndexes.Count;
        attrList.validate();
    }

    void onUnselectAttr(int row)
    {
        // Read before the reset. Later choices move up to close the gap: if 2 of 1, 2 and 3 goes,
        // 3 becomes 2.
        int number = runeRanges[row].number;
        foreach (var range in runeRanges)
            if (range.number > number) range.number--;
        runeRanges[row].reset();
        attrList.validate();
    }

    /// <summary>
    /// Clears the window only; nothing is sent until OK is pressed.
    /// </summary>
    void onResetClick() => createList();

    /// <summary>Whoever asked gets copies, so that later changes wait for the next answer.</summary>
    void onOkClick()
    {
        List<RuneAttrRange> chosen = [.. runeRanges.Where(static range => range.number > 0).Select(static range => range.clone())];
        // The ranges were picked in the order in which they are offered, so they are sorted before
        // sending.
        chosen.Sort(RuneAttrRange.compare);
        sys.dispatch(RuneFilterEvent.SET_SUBDETAIL, chosen);
        Close();
    }
}
