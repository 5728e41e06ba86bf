/*
 * Shows a rune before and after a reforge, records the card the player picks through keep or take,
 * and sends that choice when done is pressed.
 */
using runtime.rune;

/// <summary>A stone has rolled new values: the player takes them or keeps the old ones.</summary>
public sealed class PanelReforge : PanelBase
{
    [Part] RuneReward runeBefore, runeAfter;
    [Part] Button btnBefore, btnAfter, doneBtn;

    /// <summary>
    /// False in useOverride is a real answer, to keep the old rune, so hasSelected is needed to
    /// tell it from no answer yet.
    /// </summary>
    bool useOverride, hasSelected;

    protected override void onAwake()
    {
        btnBefore.onClick = runeBefore.button!.onClick = keep;
        btnAfter.onClick = runeAfter.button!.onClick = take;
        doneBtn.onClick = done;
    }

    public void showResult(PendingReforge pending)
    {
        // Drops the choice made for an earlier result, so that done prompts until a card is picked
        // again.
        useOverride = hasSelected = btnBefore.selected = btnAfter.selected = false;
        show(runeBefore, pending.before);
        show(runeAfter, pending.after);
    }

    static void show(RuneReward card, Rune? rune)
    {
        card.data = rune;
        card.refresh();
    }

    void keep() => choose(false);
    void take() => choose(true);

    void choose(bool isNew)
    {
        (btnBefore.selected, btnAfter.selected) = (!isNew, isNew);
        (useOverride, hasSelected) = (isNew, true);
    }

    void done()
    {
        if (hasSelected) sys.dispatch(GemEvent.REFORGE_SELECT, useOverride);
        else View.prompt(DBC.text.plugin_not_set_yet);
    }
}
