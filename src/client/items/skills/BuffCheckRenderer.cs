using dbc;

/// <summary>An effect on fighters to filter by.</summary>
public sealed class BuffCheckRenderer : ChoiceItem
{
    [Part] Image buffIcon;
    [Part] Text nameLabel;

    public override void refresh()
    {
        if (data is BuffTemplate buff) (buffIcon.sprite, nameLabel.text) = (Atlas.symbol?.get(buff.icon), buff.name);
    }
}
