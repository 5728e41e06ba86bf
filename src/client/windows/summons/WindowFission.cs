/*
 * Plays the show for one result and then presents the monster's card or a blessing's offer. onOpen
 * sorts initParam by type into the result fields, and onFrame waits for both data and scene before
 * it dispatches the matching start event once. SHOW_MONSTER sets phase 1, ANIM_END fills the card
 * or the offer, and after a delay changeCompletePhase sets phase 2 and brings up the buttons that
 * fit. onClose clears the results, so the next opening starts empty.
 */
using pb_monster;
using runtime.monster;
using runtime.summon;
using Monster = runtime.monster.Monster;

/// <summary>
/// Shows one monster in a big way: it was called or given, or it has grown. The result may be handed over at once, or follow when the
/// server has answered.
/// </summary>
public sealed class WindowFission : SummonStage
{
    const int perfectStar = 4;
    const double completeDelay = 1;

    [Part] Node effectObj, physiqueObj;
    [Part] Button physiqueConfirmBtn, physiqueCancelBtn;

    /// <summary>0 while the show runs, 1 when the monster can be seen, 2 when there is nothing to wait for.</summary>
    public int phase;
    // One of them.
    public Monster? summonMonster;
    public BlessingPick? summonBlessing;
    public S_POWERUP? powerupResult;
    public S_EVOLVE? evolveResult;
    public S_TRANSFER? transferResult;
    public PendingPhysique? physiqueResult;
    public S_TALENT_EVOLVE? talentEvolveResult;
    /// <summary>
    /// Keeps the start event to one for each opening, although onFrame runs on.
    /// </summary>
    bool dataSent;

    protected override BlessingPick? offer => summonBlessing;

    protected override void onAwake()
    {
        base.onAwake();
        (skipBtn.onClick, doneBtn.onClick) = (onSkipClick, onDoneClick);
        (physiqueConfirmBtn.onClick, physiqueCancelBtn.onClick) = (onPhysiqueConfirm, onPhysiqueCancel);
    }

    protected override void onOpen()
    {
        base.onOpen();
        (phase, dataSent) = (0, false);
        // A cast that does not fit gives null. When initParam is null, these fields all stay empty
        // and onFrame waits until one of the public fields is filled.
        summonMonster = initParam as Monster;
        summonBlessing = initParam as BlessingPick;
        powerupResult = initParam as S_POWERUP;
        evolveResult = initParam as S_EVOLVE;
        transferResult = initParam as S_TRANSFER;
        physiqueResult = initParam as PendingPhysique;
        sys.listen(SummonEvent.SHOW_MONSTER, gotoDisplay);
        sys.listen(SummonEvent.ANIM_END, gotoEnd);
    }

    protected override void onClose()
    {
        // Delayed calls that are still waiting would bring up buttons after the window has closed.
        cancel(changeCompletePhase);
        cancel(showSkipButton);
        summonMonster = null;
        summonBlessing = null;
        powerupResult = null;
        evolveResult = null;
        transferResult = null;
        physiqueResult = null;
        talentEvolveResult = null;
        base.onClose();
    }

    protected override void hideAll()
    {
        base.hideAll();
        effectObj.active = physiqueObj.active = false;
    }

    /// <summary>Whose growth is to be shown; 0 for nobody's.</summary>
    int grown => powerupResult?.MonsterId ?? evolveResult?.MonsterId ?? transferResult?.MonsterId ?? physiqueResult?.monsterId ?? talentEvolveResult?.MonsterId ?? 0;

    /// <summary>
    /// grown stands for all the growth results at once, since it is 0 only when none of them names
    /// a monster.
    /// </summary>
    bool hasData => summonMonster != null || summonBlessing != null || grown != 0;

    protected override void onFrame()
    {
        base.onFrame();
        // Data and characters may become ready in either order, so both are tested on each call
        // until the show has started.
        if (dataSent || !hasData || !SceneChara.ready) return;
        dataSent = true;
        effectObj.active = true;
        modelToucher.node.active = true;
        blessingObj.active = false;
        // Four stars or more get the greater show: 4 leads to SUMMON_PERFECT, 3 to SUMMON_NORMAL.
        if (summonMonster != null)
            sys.dispatch(summonMonster.template.defaultStar >= perfectStar ? SummonEvent.SUMMON_PERFECT : SummonEvent.SUMMON_NORMAL, summonMonster);
        else if (summonBlessing != null) sys.dispatch(SummonEvent.SUMMON_BLESSING, summonBlessing);
        else sys.dispatch(SummonEvent.MODIFY_NORMAL, grown);
        // Counted from the start of the show, so time spent waiting for data does not use up the
        // delay.
        later(beginDelay, showSkipButton);
    }

    void showSkipButton()
    {
        // The monster may have come into view before the delay ran out, and then there is nothing
        // left to skip.
        if (phase == 0) skipBtn.node.active = true;
        GuideManager.refresh();
    }

    void onSkipClick()
    {
        if (phase == 0) hurry();
    }

    void gotoDisplay()
    {
        phase = 1;
        skipBtn.node.active = false;
    }

    void gotoEnd()
    {
        if (summonMonster != null)
        {
            showMonster(summonMonster);
            tellStory(summonMonster.templateId);
        }
        else if (summonBlessing != null)
        {
            effectObj.active = false;
            showOffer(summonBlessing);
        }
        else showGrowth();
        // If the end is reported again, the delay starts anew and does not run twice.
        cancel(changeCompletePhase);
        later(completeDelay, changeCompletePhase);
        GuideManager.refresh();
    }

    void showGrowth()
    {
        infoRect.node.active = true;
        // showMonster always turns this on; for growth it belongs only to a physique result.
        infoRect.hasPhysique = physiqueResult != null;
        // The order is the same as in grown, so the card shows the result whose monster id was
        // dispatched.
        if (powerupResult != null) infoRect.setPowerup(powerupResult);
        else if (evolveResult != null) infoRect.setEvolve(evolveResult);
        else if (transferResult != null) infoRect.setTransfer(transferResult);
        else if (physiqueResult != null) infoRect.setPhysique(physiqueResult);
        else if (talentEvolveResult != null) infoRect.setTalentEvolve(talentEvolveResult);
    }

    void changeCompletePhase()
    {
        // Three cases: a physique result needs its confirm or cancel button, an open offer needs a
        // choice, and only otherwise may the player simply finish.
        physiqueObj.active = physiqueResult != null;
        doneBtn.node.active = physiqueResult == null && !blessingObj.active;
        skipBtn.node.active = false;
        phase = 2;
    }

    /// <summary>Some monsters have something to say when they come for the first time.</summary>
    static void tellStory(int template)
    {
        // Takes the first matching dialog that has not been completed. When there is none, nothing
        // opens.
        var dialog = DBC.dialogs.Values.FirstOrDefault(row => row.condition == commdef.DIALOG_TRIGGER_TYPE.DTT_COLLECT_MONSTER && row.param1 == template
            && !Runtime.newbie.isDialogComplete(row));
        if (dialog != null) View.open(WINDOW_ID.DIALOG, dialog);
    }

    void onDoneClick()
    {
        // While the card is still playing, the first click only completes it and the next one
        // closes the window. Without a card the window closes at once.
        if (infoRect is { node.active: true, isPlayEnd: false }) infoRect.directlyComplete();
        else close();
    }

    public override void Escape()
    {
        // The key does only what a visible button would do. Before the skip button appears, during
        // an open offer and during a physique choice it therefore does nothing.
        if (phase == 0 && skipBtn.node.active) onSkipClick();
        else if (doneBtn.node.active) onDoneClick();
    }

    void onPhysiqueConfirm() => askPhysique(DBC.text.physique_confirm_alert, true);
    void onPhysiqueCancel() => askPhysique(DBC.text.physique_cancel_alert, false);

    void askPhysique(string question, bool useNew)
    {
        // No decision is taken while the card is still playing its values.
        if (infoRect is { node.active: true, isPlayEnd: false }) return;
        View.confirm(question, Handler.make(confirmPhysique, useNew));
    }

    void confirmPhysique(bool useNew)
    {
        sys.dispatch(MonsterEvent.PHYSIQUE_CONFIRM, useNew);
        close();
    }

    /// <summary>The stage shows the chosen one alone.</summary>
    public void blessingPick(int index)
    {
        // Needs the monster that was touched, since that one is shown; showMonster also takes the
        // offer away.
        if (selectedMonster == null) return;
        effectObj.active = true;
        showMonster(selectedMonster);
        // changeCompletePhase keeps this button hidden while the offer is open, so it has to be
        // shown here.
        doneBtn.node.active = true;
    }
}
