/*
 * Shows the game of an expired event, built with isExpired set, as long as
 * Runtime.loopevent_expired holds one. onOpen resets the window and goes on just when there is
 * such an event; initContent fills it, and closes it when the event has gone in the meantime.
 */
using runtime.common;

/// <summary>What was made at the last event and not taken yet.</summary>
public sealed class WindowLoopexpired : WindowBase
{
    [Part] Text titleLabel, subtitleLabel, remainTimeLabel;
    [Part] AreaCurrency currencyArea;
    [Part] Button helpBtn;
    [Part] Node contentAnchor;

    FairGames games = null!;

    protected override void onAwake()
    {
        base.onAwake();
        games = new(contentAnchor, isExpired: true);
        helpBtn.onClick = static () => View.open(WINDOW_ID.HELP, new GameHelpData { title = DBC.text.event_help_title, list = [.. DBC.eventHelps.Values] });
    }

    protected override void onOpen()
    {
        block(false);
        // Nothing costs anything any more.
        currencyArea.node.active = false;
        // Emptied first, so that without an expired event no text of an earlier opening is left.
        titleLabel.text = "";
        subtitleLabel.text = "";
        remainTimeLabel.text = "";
        if (Runtime.loopevent_expired == null) return;
        initContent();
        sys.listen(LoopeventEvent.REMOVE_BLOCK, unblock);
    }

    protected override void onClose() => cancel(updateRemainTime);

    void unblock() => block(false);

    /// <summary>With the next event this one may be gone for good, and nothing is left to show.</summary>
    public void initContent()
    {
        if (Runtime.loopevent_expired is not { } state)
        {
            close();
            return;
        }
        var row = DBC.loopevents[state.type];
        (titleLabel.text, subtitleLabel.text) = (row.name, row.describe(state.themeSchool));
        games.show(row);
        updateRemainTime();
        // An event change brings initContent in again, so the running timer has to go before a new
        // one starts.
        cancel(updateRemainTime);
        every(1, 1, updateRemainTime);
    }

    /// <summary>
    /// The timer may tick after the event was dropped; 0 seconds are shown then.
    /// </summary>
    void updateRemainTime() => remainTimeLabel.text = timeutil.D_H_M(Runtime.loopevent_expired?.duration.remainSecond ?? 0);

    public void updateDetail() => games.update();
    public void RC_Update() => games.find<Panel_LE_Runecustom>()?.update();
}
