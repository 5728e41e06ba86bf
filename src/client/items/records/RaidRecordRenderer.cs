using pb_user;

/// <summary>How fast a player has won a raid, and how hard it was.</summary>
public sealed class RaidRecordRenderer : ListItem
{
    [Part] Image headImage;
    [Part] Text nameLabel, timeLabel;

    public override void refresh()
    {
        if (data is not RaidProgress record) return;
        var raid = DBC.raids[record.School];
        headImage.sprite = Art.find(raid.icon);
        nameLabel.text = record.HasClearMs ? strutil.aside(raid.name, DBC.getDefname(DEFNAMES.DIFFICULTY, record.Difficulty)) : raid.name;
        RecordTexts.showTime(timeLabel, record.HasClearMs, record.ClearMs);
    }
}
