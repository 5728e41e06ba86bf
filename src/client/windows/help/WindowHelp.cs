/*
 * Lists the help pages of the subject given in initParam and opens WindowHelpcont when SHOW_HELP
 * brings a page. Any other parameter counts as an empty subject.
 */
using dbc;
using runtime.common;

/// <summary>The pages of the help on one subject.</summary>
public sealed class WindowHelp : WindowBase
{
    [Part] Text titleLabel;
    [Part] DataList list;

    protected override void onOpen()
    {
        var data = initParam as GameHelpData ?? new();
        titleLabel.text = data.title ?? "";
        list.fill(data.list);
        sys.listen(HelpEvent.SHOW_HELP, onShowHelp);
    }

    void onShowHelp(GameHelp page) => View.open(WINDOW_ID.HELPCONT, new GameSubhelpData { data = page });
}
