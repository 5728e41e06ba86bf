/*
 * Writes a run's number over the colour of its outcome; the overloads for plain and rift records
 * both end in show.
 */
using System.Globalization;
using runtime.battle;

/// <summary>One of many: its number.</summary>
public sealed class MultiResultRenderer : RunRow
{
    [Part] Text numberLabel;

    public void setRecord(RepeatedRecord? record)
    {
        // A null record leaves the row as it was.
        if (record != null) show(record.number, record.isWin);
    }

    public void setRecord(RepeatedRiftRecord? record)
    {
        if (record != null) show(record.number, record.isWin);
    }

    void show(int number, bool isWin)
    {
        bgImage.color = isWin ? Config.color.winColor : Config.color.loseColor;
        numberLabel.text = number.ToString(CultureInfo.InvariantCulture);
    }
}
