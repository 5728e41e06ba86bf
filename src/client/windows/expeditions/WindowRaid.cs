/*
 * Lists the raids with the currencies above them. Opening fills the rows from DBC.raids; after
 * that a change of difficulty redraws them through refreshList, without filling them again.
 */
using runtime.common;

/// <summary>The camp before the raids, with a standard for each.</summary>
public sealed class WindowRaid : WindowBase
{
    [Part] AreaCurrency currencyArea;
    [Part] DataListVirtual tabList;
    [Part] Button helpBtn;

    protected override void onAwake()
    {
        base.onAwake();
        helpBtn.onClick = onShowHelp;
    }

    protected override void onOpen()
    {
        updateCurrency();
        tabList.fill([.. DBC.raids.Values]);
        sys.listen(RaidEvent.CHANGE_DIFF, onDiffChanged);
    }

    /// <summary>
    /// Public, like refreshList, because WindowRaidListener hands both to sys.listen as handlers.
    /// </summary>
    public void updateCurrency() => currencyArea.update();
    public void refreshList() => tabList.refresh();
    void onDiffChanged() => refreshList();

    static void onShowHelp() =>
        View.open(WINDOW_ID.HELPCONT, new GameSubhelpData { data = DBC.knowledgeHelps[DBC.clientConstants.areaHelpId], subHelpId = DBC.clientConstants.raidHelpSubid });
}
