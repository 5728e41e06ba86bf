using op;

/// <summary>What the game tells the player by itself, and the waiting for the server.</summary>
public partial class CanvasMain
{
    /// <summary>Seconds for which an early announcement stays.</summary>
    const double maintainShown = 15;

    [Part] WidgetWaiter waiter;
    [Part] Text promptLabel, maintainLabel, alertLabel;
    [Part] Animator promptAnim, alertAnim;
    [Part] Node maintainNode;
    [Part] Button alertBtn, quitBtn;

    /// <summary>Requests without an answer yet. Two of one kind count as one.</summary>
    readonly HashSet<OPCODE> waitingMsgs = [];

    Handler? alertHandler;
    bool alertAutoClose;

    Node alertNode => alertAnim.node;

    public void addWaitingMsg(OPCODE opcode)
    {
        waitingMsgs.Add(opcode);
        checkWaitMask();
    }

    public void removeWaitingMsg(OPCODE opcode)
    {
        if (waitingMsgs.Remove(opcode)) checkWaitMask();
    }

    /// <summary>Nothing will be answered any more.</summary>
    public void clearWaiting()
    {
        waitingMsgs.Clear();
        checkWaitMask();
    }

    /// <summary>The player is asked whether he still wants a line. If so, he waits on.</summary>
    public void uncover()
    {
        View.isWaitingOpcode = false;
        waiter.hide();
    }

    public void checkWaitMask()
    {
        View.isWaitingOpcode = waitingMsgs.Count > 0;
        if (View.isWaitingOpcode) waiter.show();
        else uncover();
    }

    public void showPrompt(string text)
    {
        promptLabel.text = strutil.format(text);
        promptAnim.trigger(Trigger.Pop);
    }

    /// <summary>For the start of the program and for rules that allow no window; ordinary messages are windows.</summary>
    public void showAlert(string text, Handler? handler, bool autoClose)
    {
        hideTooltip();
        (alertHandler, alertAutoClose) = (handler, autoClose);
        alertNode.active = true;
        alertBtn.subject = text;
        // Until the game has begun, the answer may also be to leave.
        quitBtn.node.active = handler != null && !Runtime.dataInited;
        alertAnim.trigger(Trigger.Popup);
        alertLabel.text = strutil.format(text);
    }

    /// <summary>The escape key takes the only answer of a box; true while there is one.</summary>
    public static bool escape()
    {
        if (_instance is not { alertNode.active: true } shown) return false;
        if (shown.alertAutoClose && !shown.quitBtn.node.active) shown.onAlertClick();
        return true;
    }

    public static bool isAsking => _instance is { alertNode.active: true };

    /// <summary>Takes the box away.</summary>
    /// <returns>What shows it again; null if there was none.</returns>
    public static Callback? putAlertOff()
    {
        if (_instance is not { alertNode.active: true, alertAutoClose: true } shown) return null;
        string text = shown.alertLabel.text;
        var handler = shown.alertHandler;
        shown.alertNode.active = false;
        shown.alertHandler = null;
        return () => View.alert(text, handler);
    }

    void onAlertClick()
    {
        var handler = alertHandler;
        // The handler may show the next alert.
        if (alertAutoClose)
        {
            alertNode.active = false;
            alertHandler = null;
        }
        handler?.invoke();
    }

    public void showMaintain()
    {
        cancel(hideMaintain);
        if (Runtime.maintain is not { hasPlan: true } plan) return;
        maintainNode.active = true;
        maintainLabel.text = plan.message;
        // When it is near, the banner stays.
        if (plan.startTime - Runtime.time.utc > DBC.clientConstants.maintainNoticeIntervalSecond) later(maintainShown, hideMaintain);
    }

    /// <summary>The server goes on after all.</summary>
    public void checkMaintain()
    {
        if (Runtime.maintain is not { hasPlan: true }) hideMaintain();
    }

    void hideMaintain() => maintainNode.active = false;
}
