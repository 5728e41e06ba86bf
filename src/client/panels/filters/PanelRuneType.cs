/*
 * Shows the rune kinds with the given ones checked and the disabled ones marked, and sends the
 * whole choice as AutopickEvent.SELECT_RUNE_TYPE after each change.
 */
using dbc;
using runtime.rune;

/// <summary>Kinds of runes to check, some of which cannot be.</summary>
public sealed class PanelRuneType : FilterPanel
{
    [Part] Button typeAllBtn;
    [Part] DataListVirtual typeList;

    /// <summary>
    /// Empty lists let allowedCount work before showData is called.
    /// </summary>
    RuneTypeSelectData _data = new() { selectedTypes = [], disableTypes = [] };

    protected override void onAwake()
    {
        bind(typeList, tell);
        typeList.registerDeco([ITEM_DECORATER.INACTIVE]);
        typeAllBtn.onClick = onTypeAllClick;
    }

    public void showData(RuneTypeSelectData data)
    {
        // Must be set before allowedCount is read below.
        _data = data;
        if (typeList.datas == null) typeList.fill([.. DBC.runes.Values.OrderBy(static kind => kind.sortingIndex)]);
        int count = check(typeList, data.selectedTypes.Select(DBC.runes.GetValueOrDefault));
        typeList.clearDecorate();
        typeList.decorateMany(data.disableTypes.Select(DBC.runes.GetValueOrDefault).OfType<RuneTemplate>(), ITEM_DECORATER.INACTIVE, 1);
        typeAllBtn.selected = count >= allowedCount;
    }

    /// <summary>
    /// With 20 kinds and 3 disabled, 17 checks count as all.
    /// </summary>
    int allowedCount => typeList.length - _data.disableTypes.Count;

    void onTypeAllClick()
    {
        // Checks every allowed kind, or clears the list if that many are checked already. check is
        // silent, so tell follows.
        check(typeList, typeList.selectIndexes.Count < allowedCount ? typeList.datas!.Where(kind => !_data.disableTypes.Contains(((RuneTemplate)kind!).type)) : []);
        tell();
    }

    void tell()
    {
        typeAllBtn.selected = typeList.selectIndexes.Count >= allowedCount;
        sys.dispatch(AutopickEvent.SELECT_RUNE_TYPE, chosen<RuneTemplate>(typeList));
    }
}
