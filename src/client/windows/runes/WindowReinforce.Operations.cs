using commdef;
using pb_rune;
using runtime.common;
using runtime.rune;
using runtime.stone;
using static WindowReinforce.TAB_TYPE;
using Rune = runtime.rune.Rune;

/// <summary>Using a stone: the questions before it, and how what has come of it is shown.</summary>
public partial class WindowReinforce
{
    const double rowTime = 0.5, reforgeTime = 1;

    PanelReforge? reforgePanel;
    PendingReforge? reforgeResult;
    S_AMPLIFY? amplifyResult;
    S_CONVERT? convertResult;
    /// <summary>What the player was at before he was led to the choice for another rune.</summary>
    (Rune rune, TAB_TYPE tab)? interrupted;

    void onOperateClick()
    {
        if (curRune is not { } rune || (curTab == REFORGE || hasChoice(rune)) && offerReforge()) return;
        bool infuses = curTab is AMPLIFY or CONVERT;
        if (infuses && chosenAttr == null) View.prompt(DBC.text.infuse_attr_unselect_dialog);
        else if (chosenStone is not { } stone) View.prompt(DBC.text.infuse_gem_unselect_dialog);
        else if (infuses)
        {
            if (canPay(stone.cost)) View.open(WINDOW_ID.USESTONE, new StoneUsage { rune = rune, stone = stone, attrIndex = grindCheckAttrs.selectedIndex });
        }
        else if (curTab == REFORGE)
        {
            if (rune.reforgeTimes >= limitsOf(rune).reforge) View.prompt(DBC.text.infuse_count_limit_dialog);
            else if (canPay(DBC.stoneGolds[STONE_TYPE.STONE_REFORGER][rune.quality].useCost)) ask(DBC.text.reforge_confirm, GemEvent.REFORGE, rune, stone);
        }
        else if (canPay(DBC.stoneGolds[STONE_TYPE.STONE_RESETER][rune.quality].useCost)) ask(DBC.text.reset_confirm, GemEvent.RESET, rune, stone);
    }

    static bool canPay(int cost)
    {
        if (Runtime.user.gold >= cost) return true;
        sys.dispatch(UserEvent.INSUFFICIENT_GOLD);
        return false;
    }

    static void ask(string question, string what, Rune rune, Stone stone) =>
        View.confirm(question, Handler.make(sys.dispatch, what, rune, stone));

    void onOperateDisable()
    {
        if (curRune is not { } rune) return;
        var (limits, text) = (limitsOf(rune), DBC.text);
        string? reason = curTab switch
        {
            REFORGE => rune.level != 0 ? text.reforge_function_limit : whyNot(limits.reforge, rune.reforgeTimes),
            RESET => rune.level == 0 ? text.reset_function_limit : whyNot(limits.reset, rune.resetTimes),
            CONVERT => rune.level < rune.maxLevel ? text.convert_function_limit : null,
            _ => null,
        };
        if (reason != null) View.open(WINDOW_ID.ALERT, reason);

        string? whyNot(int limit, int times) => limit == 0 ? strutil.param(text.infuse_quality_limit, DBC.getDefname(DEFNAMES.RUNE_QUALITY, rune.quality))
            : times >= limit ? text.infuse_count_limit_dialog : null;
    }

    // For templates; the dialog for stones asks by itself.

    public void doAmplify()
    {
        if (chosenStone is { } stone) sys.dispatch(GemEvent.AMPLIFY, curRune, stone);
    }

    public void doConvert()
    {
        if (chosenStone is { } stone && chosenAttr is { } attr) sys.dispatch(GemEvent.CONVERT, curRune, attr.type, stone);
    }

    // The answers. Nothing can be touched until each has been seen.

    public void startAmplify(S_AMPLIFY reply)
    {
        amplifyResult = reply;
        startReset();
    }

    public void startConvert(S_CONVERT reply)
    {
        convertResult = reply;
        startReset();
    }

    public void startReforge(PendingReforge pending)
    {
        reforgeResult = pending;
        pending.createRune();
        startReset();
    }

    public void startReset()
    {
        block(true);
        bgAnimator.trigger("grind");
    }

    void checkGrind()
    {
        runeAnimator.trigger("success");
        if (chosenAttr is { } changed) clearPreview(changed);
        updateGrind();
        updateCost();
        updateStoneCount();
        if (chosenAttr is { } chosen) clearPreview(chosen);
        if (curTab == RESET) displayReset();
        else if (curTab == REFORGE) displayReforge();
        else displayInfuse();
    }

    void displayInfuse()
    {
        var attrs = curRune!.subAttrs;
        show(grindCheckAttrs, [.. attrs]);
        redecorateAttrs();
        var kind = amplifyResult?.Attr ?? convertResult?.AttrAfter;
        if (attrs.Find(attr => attr.type == kind) is { } changed) grindCheckAttrs.trigger(changed, Trigger.Play);
        callLater(showInfuseResult, rowTime);
    }

    void showInfuseResult()
    {
        View.open(WINDOW_ID.USESTONE, (object?)amplifyResult ?? convertResult);
        (amplifyResult, convertResult) = (null, null);
        block(false);
    }

    void displayReset()
    {
        updateTabs();
        // The button has to know that the rune is at the bottom now.
        showReset();
        block(false);
    }

    void displayReforge()
    {
        if (reforgeResult == null) return;
        show(grindAfterAttrs, [.. reforgeResult.after.subAttrs]);
        callLater(popReforgeConfirm, reforgeTime);
    }

    void popReforgeConfirm()
    {
        block(false);
        reforgePanel!.popup();
        reforgePanel.showResult(reforgeResult!);
    }

    public void confirmReforge()
    {
        reforgePanel!.hide();
        if (curTab != REFORGE) return;
        refreshGrind();
        showReforge();
    }

    /// <summary>Whether he has chosen or not: what he does next is meant for the rune that he came with.</summary>
    void backToInterrupted()
    {
        if (interrupted is not { } before) return;
        interrupted = null;
        turnTo(before.rune, before.tab);
    }

    void turnTo(Rune rune, TAB_TYPE tab)
    {
        curRune = rune;
        updateTabs();
        tabArea.selectIndex = (int)tab;
    }

    protected override void afterOpen() => offerReforge();

    /// <summary>The player left before choosing between old and new values. He has paid for them, and there can only be one choice at a time.</summary>
    static PendingReforge? waitingReforge => Runtime.rune.pendingReforge is { } pending && Runtime.rune.all.get(pending.runeId) != null ? pending : null;

    /// <summary>Whatever is done to it now would be lost with the old values.</summary>
    static bool hasChoice(Rune rune) => waitingReforge?.runeId == rune.id;

    bool offerReforge()
    {
        if (waitingReforge == null) return false;
        View.open(WINDOW_ID.ALERT, new AlertData { content = DBC.text.rune_pending_alert, onOK = Handler.make(backToReforge) });
        return true;
    }

    void backToReforge()
    {
        if (waitingReforge is not { } pending) return;
        if (curRune is { } rune && rune.id != pending.runeId) interrupted = (rune, curTab);
        turnTo(Runtime.rune.all.get(pending.runeId)!, REFORGE);
        startReforge(pending);
    }
}
