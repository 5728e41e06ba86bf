/*
 * Lists the rifts from their table, shows the currencies beside them and opens the help section on
 * rifts.
 */
using runtime.common;

/// <summary>The rifts, and who looks out of them.</summary>
public sealed class WindowAbyss : WindowBase
{
    [Part] AreaCurrency currencyArea;
    [Part] DataListVirtual bossList;
    [Part] Button helpBtn;

    protected override void onAwake()
    {
        base.onAwake();
        helpBtn.onClick = onShowHelp;
    }

    protected override void onOpen()
    {
        updateCurrency();
        // The rows are handed over at opening; refreshList later redraws the list without reading
        // the table again.
        bossList.fill([.. DBC.rifts.Values]);
    }

    public void updateCurrency() => currencyArea.update();
    public void refreshList() => bossList.refresh();

    static void onShowHelp() =>
        View.open(WINDOW_ID.HELPCONT, new GameSubhelpData { data = DBC.knowledgeHelps[DBC.clientConstants.areaHelpId], subHelpId = DBC.clientConstants.riftHelpSubid });
}
