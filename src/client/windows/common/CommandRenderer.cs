using dbc;

/// <summary>A command that a master of the game can choose.</summary>
public sealed class CommandRenderer : ListItem
{
    [Part] Text nameLabel, descLabel;

    public override void refresh()
    {
        var command = (GmCommand)data!;
        (nameLabel.text, descLabel.text) = (command.text, command.desc);
    }

    protected override void onClicked() => sys.dispatch(ChatEvent.SELECT_CMD, (GmCommand)data!);
}
