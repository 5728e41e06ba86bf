using runtime.common;
using runtime.rune;

/// <summary>
/// New values that a reforger has rolled: the player takes them or keeps the old ones. He has paid for them, so they wait for him if he
/// leaves before, and there can only be one choice at a time.
/// </summary>
public sealed class ReforgeChoice
{
    readonly WindowReinforce forge;
    readonly PanelReforge reforgePanel;

    /// <summary>What the player was at before he was led to the choice for another rune.</summary>
    (Rune rune, WindowReinforce.TAB_TYPE tab)? interrupted;

    public ReforgeChoice(WindowReinforce forge)
    {
        this.forge = forge;
        reforgePanel = PanelBase.create<PanelReforge>("panel_reforge", forge.node);
        reforgePanel.onPanelHide = backToInterrupted;
    }

    /// <summary>What the lights play for.</summary>
    public PendingReforge? result { get; private set; }

    public bool isOpen => reforgePanel.visible;

    public void keepResult(PendingReforge pending)
    {
        result = pending;
        pending.createRune();
    }

    public void popReforgeConfirm()
    {
        forge.block(false);
        reforgePanel.popup();
        reforgePanel.showResult(result!);
    }

    public void leave() => reforgePanel.hide();
    public void forget() => interrupted = null;

    static PendingReforge? waiting => Runtime.rune.pendingReforge is { } pending && Runtime.rune.all.get(pending.runeId) != null ? pending : null;

    /// <summary>Whatever is done to this rune now would be lost with the old values.</summary>
    /// <returns>False if nothing waits for it.</returns>
    public bool offerFor(Rune rune) => waiting?.runeId == rune.id && offer();

    /// <returns>False if nothing waits.</returns>
    public bool offer()
    {
        if (waiting == null) return false;
        View.open(WINDOW_ID.ALERT, new AlertData { content = DBC.text.rune_pending_alert, onOK = Handler.make(backToReforge) });
        return true;
    }

    void backToReforge()
    {
        if (waiting is not { } pending) return;
        if (forge.curRune is { } rune && rune.id != pending.runeId) interrupted = (rune, forge.curTab);
        forge.turnTo(Runtime.rune.all.get(pending.runeId)!, WindowReinforce.TAB_TYPE.REFORGE);
        forge.startReforge(pending);
    }

    /// <summary>Whether he has chosen or not: what he does next is meant for the rune that he came with.</summary>
    void backToInterrupted()
    {
        if (interrupted is not { } before) return;
        interrupted = null;
        forge.turnTo(before.rune, before.tab);
    }
}
