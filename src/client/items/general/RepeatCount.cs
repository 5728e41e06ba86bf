/// <summary>How often a battle is fought in a row.</summary>
public sealed class RepeatCount : ChoiceItem
{
    [Part] Text nameLabel;

    public override void refresh() => nameLabel.text = strutil.param(DBC.text.battle_x_n, data is int count ? count : 0);
}
