using System.Globalization;
using runtime.battle;

/// <summary>An attack in the guild's war: points for the own guild, strength lost by the other's keep.</summary>
[Templated]
public sealed class ResultInfoGwar : Component
{
    [Part] Text myNameLabel, myGuildNameLabel, myPointLabel, rivalNameLabel, rivalGuildNameLabel, rivalHpLabel;

    public void setResult(GwarResult result)
    {
        myNameLabel.text = DuelSides.self;
        myGuildNameLabel.text = Runtime.guild.profile?.name ?? "";
        myPointLabel.text = DuelSides.gain(result.guildpoint);
        (rivalNameLabel.text, rivalGuildNameLabel.text) = (DuelSides.name(result.rivalLevel, result.rivalName), result.rivalGuildName ?? "");
        rivalHpLabel.text = "-" + result.decreaseHp.ToString(CultureInfo.InvariantCulture);
    }
}
