namespace module.listener;

/// <summary>Everything that may appear above all windows comes in here.</summary>
public sealed class CanvasMainListener : ListenerBase
{
    [Inject] readonly CanvasMain view = null!;

    public override void start()
    {
        sys.listen(GameEvent.PROMPT, view.showPrompt);
        sys.listen(GameEvent.POPUP_UI, view.showPopup);
        sys.listen(GameEvent.HIDE_POPUP_UI, view.hidePopup);
        sys.listen(GameEvent.SHOW_TOOLTIP, view.showTooltip);
        sys.listen(GameEvent.HIDE_TOOLTIP, view.hideTooltip);
        sys.listen(GameEvent.ALERT, view.showAlert);
        sys.listen(GameEvent.POP_CURR, view.showCurrPop);
        sys.listen(SystemEvent.MSG_SENT, view.addWaitingMsg);
        sys.listen(SystemEvent.MSG_RECEIVED, view.removeWaitingMsg);
        sys.listen(GameEvent.CANCEL_MASK, view.clearWaiting);
        sys.listen(GameEvent.CONNECT_FAILD_FREQUENTLY, view.uncover);
        sys.listen(LoginEvent.LOGIN_RECONNECT, view.checkWaitMask);
        sys.listen(GameEvent.SHOW_DISCONNECT, showDisconnect);
        sys.listen(ChatNotification.ADD_REQUEST, view.showRequest);
        sys.listen(ChatNotification.REMOVE_REQUEST, view.hideRequest);
        sys.listen(GameEvent.CHECK_BACKGROUND, view.checkBackground);
        sys.listen(ViewEvent.LOADING_REMOVED, view.checkBackground);
        sys.listen(BackgroundNotification.UPDATE, view.checkBackground);
        sys.listen(BackgroundNotification.REFRESH, view.checkBackground);
        sys.listen(GameEvent.MAINTAIN_NOTICE, view.showMaintain);
        sys.listen(GameEvent.MAINTAIN_UPDATE, view.checkMaintain);
    }

    void showDisconnect()
    {
        if (!View.isOpen(WINDOW_ID.LOGIN)) View.open(WINDOW_ID.LOGIN);
    }
}
