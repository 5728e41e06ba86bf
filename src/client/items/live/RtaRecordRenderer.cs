using runtime.rtawatch;

/// <summary>A duel in the profile of a player, from his side.</summary>
public sealed class RtaRecordRenderer : ListItem
{
    [Part] Text typeLabel, nameLabel, tierLabel, resultLabel, timeLabel;

    public override void refresh()
    {
        if (data is not RTAReplay replay) return;
        typeLabel.text = DuelTexts.kind(commdef.RTA_BATTLE_TYPE.RBT_RANKED);
        DuelTexts.show(replay.camp2, nameLabel, tierLabel);
        int change = replay.camp1.scoreDelta;
        string score = change == 0 ? "" : $"({strutil.sign(change)})";
        bool won = replay.winnerId == replay.camp1.id;
        resultLabel.text = (won ? DBC.text.win_char : DBC.text.lose_char) + score;
        resultLabel.color = won ? Config.color.fontGreen : Config.color.fontRed;
        timeLabel.text = DuelTexts.ago(replay.utc);
    }
}
