/*
 * Shows the outcome and time of one record and keeps that record in data.
 */
using runtime.battle;

/// <summary>Won or lost, and how fast.</summary>
public sealed class RepeatedResultRenderer : RepeatedRow
{
    [Part] Text resultLabel, timeLabel;

    public RepeatedRecord? data { get; private set; }

    public void setRecord(RepeatedRecord? record)
    {
        // Stands before the null check so that an emptied row loses its mark too; showbest has to
        // come after this call.
        bestLabel.node.active = false;
        data = record;
        if (record == null) return;
        bgImage.color = record.isWin ? Config.color.winColor : Config.color.loseColor;
        resultLabel.text = record.isWin ? DBC.text.victory : DBC.text.defeated;
        timeLabel.text = record.clearMs >= 1 ? timeutil.M_S_MS(record.clearMs) : "";
    }
}
