/*
 * Shows a duel from a room with both players, its type and its age. The row can also be selected,
 * and updateSelect passes that state on to its button.
 */
using commdef;
using runtime.rtawatch;

/// <summary>A duel that was fought in a room.</summary>
public sealed class RtaroomReplayRenderer : ListItem
{
    [Part] Text nameLabel1, nameLabel2, tier1Label, tier2Label, timeLabel, typeLabel;
    [Part] Image typeImage;

    public override void refresh()
    {
        if (data is not RTAReplay replay) return;
        DuelTexts.show(replay.camp1, nameLabel1, tier1Label);
        DuelTexts.show(replay.camp2, nameLabel2, tier2Label);
        // A duel without a type hides both the label and the coloured image, so the values set
        // next are not seen.
        typeImage.node.active = typeLabel.node.active = replay.type != RTA_BATTLE_TYPE.RBT_NONE;
        (typeLabel.text, typeImage.color) = (DuelTexts.kind(replay.type), Config.color.getRTAType(replay.type));
        timeLabel.text = DuelTexts.ago(replay.utc);
    }

    protected override void updateSelect(bool value)
    {
        // A row may have no button, and selection then changes nothing here.
        if (button != null) button.selected = value;
    }
}
