/*
 * Shows a recorded duel with both camps, their teams, the type, the age and the result. The
 * refresh treats the two camps alike through shared helpers and then marks winner or draw. Clicks
 * on the camps ask for a profile, and the play button starts the replay in the place that fits the
 * open windows.
 */
using runtime.rtawatch;

/// <summary>A live duel that can be watched again: who called whom, and who won, if the player wants to know.</summary>
public sealed class RTAReplayRenderer : ListItem
{
    [Part] Text tier1, tier2, nameLabel1, nameLabel2, typeLabel, timeLabel;
    [Part] HorizontalGroup hgroup1, hgroup2;
    [Part] DataListVirtual monsterList1, monsterList2;
    [Part] Node monsterEmpty1, monsterEmpty2, winObj1, winObj2, drawObj, resultObj;
    [Part] Button userBtn1, userBtn2, playBtn;
    [Part] Image typeImage;

    RTAReplay? replay => data as RTAReplay;

    protected override void onAwake()
    {
        (playBtn.onClick, playBtn.onDisableClick) = (onPlay, static () => View.open(WINDOW_ID.ALERT, DBC.text.replay_expired));
        userBtn1.onClick = () => sys.dispatch(RTADataEvent.QUERY_PROFILE, replay!.camp1.id);
        userBtn2.onClick = () => sys.dispatch(RTADataEvent.QUERY_PROFILE, replay!.camp2.id);
    }

    public override void refresh()
    {
        if (replay == null) return;
        DuelTexts.show(replay.camp1, nameLabel1, tier1);
        DuelTexts.show(replay.camp2, nameLabel2, tier2);
        hgroup1.layout();
        hgroup2.layout();
        show(replay.camp1, monsterList1, monsterEmpty1);
        show(replay.camp2, monsterList2, monsterEmpty2);
        typeLabel.text = DuelTexts.kind(replay.type);
        typeImage.color = Config.color.getRTAType(replay.type);
        timeLabel.text = DuelTexts.ago(replay.utc);
        // At most one camp matches the winner's id, and id 0 means a draw. The marks are set in
        // any case; resultObj below decides whether the result is shown at all.
        winObj1.active = replay.winnerId == replay.camp1.id;
        winObj2.active = replay.winnerId == replay.camp2.id;
        drawObj.active = replay.winnerId == 0;
        resultObj.active = Setting.user.previewResult;
        // A replay id of 0 disables the button, and a click on it then goes to onDisableClick,
        // which says that the replay has expired.
        playBtn.disabled = replay.replayId == 0;
    }

    static void show(RTAReplayCamp camp, DataListVirtual list, Node empty)
    {
        // The placeholder stands for a formation that is null, not for an empty one. The list is
        // filled with nothing in that case, so a reused row does not keep the former team.
        empty.active = camp.formation == null;
        list.fill(camp.formation ?? []);
    }

    void onPlay()
    {
        // With the live room open, the log window is closed and the replay is handed over by an
        // event; otherwise the ban and pick window opens with it.
        if (View.isOpen(WINDOW_ID.LIVEROOM))
        {
            View.close(WINDOW_ID.RTALOGS);
            sys.dispatch(RTAWatchEvent.REPLAY_MATCH, replay!);
        }
        else View.open(WINDOW_ID.BANPICK, replay);
    }
}
