/// <summary>Somebody who watches.</summary>
public sealed class SpectatorRenderer : ListItem
{
    [Part] Text nameLabel;

    /// <summary>
    /// Data of another kind, or none, leaves the label empty.
    /// </summary>
    public override void refresh() => nameLabel.text = (data as pb_common.Spectator)?.Name ?? "";
}
