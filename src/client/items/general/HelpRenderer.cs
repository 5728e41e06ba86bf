using dbc;

/// <summary>A page of the help; a click opens it.</summary>
public sealed class HelpRenderer : ListItem
{
    [Part] Text label;
    [Part] Button btn;

    GameHelp _data;

    protected override void onStart() => btn.onClick = showSections;

    public override void refresh()
    {
        _data = (GameHelp)data!;
        label.text = _data.name;
    }

    void showSections() => sys.dispatch(HelpEvent.SHOW_HELP, _data);
}
