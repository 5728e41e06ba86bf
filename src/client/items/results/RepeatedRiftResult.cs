/*
 * Shows a rift record by rank and damage; setRank can also be called alone, and then leaves data
 * and the damage untouched.
 */
using commdef;
using runtime.battle;

/// <summary>The rank that was reached in a rift, and the damage.</summary>
public sealed class RepeatedRiftResult : RepeatedRow
{
    public Color winColor, loseColor;

    [Part] Text rankLabel, damageLabel;

    public RepeatedRiftRecord? data { get; private set; }

    public void setRecord(RepeatedRiftRecord? record)
    {
        bestLabel.node.active = false;
        data = record;
        if (record == null) return;
        setRank(record.rank);
        damageLabel.text = strutil.grouped(record.damage);
    }

    public void setRank(RIFT_RANK rank)
    {
        // A rank without a tier gives null, which is not equal to true, so it gets loseColor.
        bgImage.color = DBC.riftTiers.GetValueOrDefault(rank)?.successKill == true ? winColor : loseColor;
        rankLabel.text = DBC.getDefname(DEFNAMES.RIFT_RANK, rank);
    }
}
