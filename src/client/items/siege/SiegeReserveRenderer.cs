using System.Globalization;
using runtime.siege;

/// <summary>Somebody who wants to attack a defence, and when it is his turn.</summary>
public sealed class SiegeReserveRenderer : ListItem
{
    [Part] Text numberLabel, nameLabel;

    public override void refresh()
    {
        if (data is not AttackingMember attack) return;
        numberLabel.text = attack.number.ToString(CultureInfo.InvariantCulture);
        nameLabel.text = Runtime.guild?.getMember(attack.userId) is { } mate ? $"{strutil.param(DBC.text.level_n, mate.level)} {mate.name}" : "";
    }
}
