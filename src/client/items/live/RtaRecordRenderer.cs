/*
 * Shows a finished duel with camp1 as the profile's owner and camp2 as the opponent. Only the
 * opponent is named; the result and the score change are read from camp1.
 */
using runtime.rtawatch;

/// <summary>A duel in the profile of a player, from his side.</summary>
public sealed class RtaRecordRenderer : ListItem
{
    [Part] Text typeLabel, nameLabel, tierLabel, resultLabel, timeLabel;

    public override void refresh()
    {
        if (data is not RTAReplay replay) return;
        typeLabel.text = DuelTexts.kind(replay.type);
        DuelTexts.show(replay.camp2, nameLabel, tierLabel);
        int change = replay.camp1.scoreDelta;
        // A change of 0 adds nothing, so the result stands without brackets.
        string score = change == 0 ? "" : $"({strutil.sign(change)})";
        var (result, color) = replay.winnerId == 0 ? (DBC.text.draw, Config.color.white)
            : replay.winnerId == replay.camp1.id ? (DBC.text.win_char, Config.color.fontGreen)
            : (DBC.text.lose_char, Config.color.fontRed);
        (resultLabel.text, resultLabel.color) = (result + score, color);
        timeLabel.text = DuelTexts.ago(replay.utc);
    }
}
