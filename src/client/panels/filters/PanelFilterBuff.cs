/*
 * Offers buffs, debuffs and special effects in three lists and, at each change, sends the types of
 * all that are checked together as DexEvent.FILTER_BUFF.
 */
using commdef;
using dbc;
using runtime.common;

/// <summary>Which effects the skills of monsters must have on fighters.</summary>
public sealed class PanelFilterBuff : FilterPanel
{
    [Part] DataListVirtual buffList, debuffList, spbuffList;
    [Part] Button buffHelpBtn, debuffHelpBtn, spbuffHelpBtn;

    protected override void onAwake()
    {
        foreach (var list in lists) bind(list, tell);
        buffHelpBtn.onClick = static () => explain(DBC.clientConstants.buffHelpSubid);
        debuffHelpBtn.onClick = static () => explain(DBC.clientConstants.debuffHelpSubid);
        spbuffHelpBtn.onClick = static () => explain(DBC.clientConstants.spbuffHelpSubid);
    }

    /// <summary>
    /// The order matters: onOpen pairs these lists with the categories by place.
    /// </summary>
    DataListVirtual[] lists => [buffList, debuffList, spbuffList];

    protected override void onOpen()
    {
        base.onOpen();
        // The lists are filled at the first opening only, so later ones keep the checks.
        if (buffList.datas != null) return;
        foreach (var (list, category) in lists.Zip([BUFF_CATEGORY.BFC_BUFF, BUFF_CATEGORY.BFC_DEBUFF, BUFF_CATEGORY.BFC_SPECIAL]))
            list.fill([.. DBC.buffs.Values.Where(buff => buff.category == category && !buff.unaccessable).OrderBy(static buff => buff.index)]);
    }

    /// <summary>
    /// The three buttons open the same help page, each at its own section.
    /// </summary>
    static void explain(int section) =>
        View.open(WINDOW_ID.HELPCONT, new GameSubhelpData { data = DBC.knowledgeHelps[DBC.clientConstants.buffHelpId], subHelpId = section });

    void tell()
    {
        // Buffs come first, then debuffs, then special effects, whichever list was touched. With
        // nothing checked an empty array goes out.
        BuffTemplate[] buffs = [.. chosen<BuffTemplate>(buffList), .. chosen<BuffTemplate>(debuffList), .. chosen<BuffTemplate>(spbuffList)];
        sys.dispatch(DexEvent.FILTER_BUFF, Array.ConvertAll(buffs, static buff => buff.type));
    }

    /// <summary>Nobody hears of it.</summary>
    public void clearSelections()
    {
        foreach (var list in lists) list.setSelectIndexMute(-1);
    }
}
