using runtime.mail;

/// <summary>The notice board of the server.</summary>
public sealed class WindowNotice : WindowBase
{
    [Part] Box noticeBlocker;
    [Part] Text noticeEmpty;
    [Part] ScrollView noticeScroller;
    [Part] DataList noticeList;

    readonly NoticeBoard board = new();
    PanelNotice? panel;

    protected override void onAwake()
    {
        base.onAwake();
        panel = PrefabHelper.get(PREFAB_TYPE.PANEL, "panel_notice", node)?.get<PanelNotice>();
        if (panel == null) return;
        (panel.modal, panel.modalClose, panel.modalAlpha) = (true, true, 0.3f);
        panel.setParent(node);
        panel.hide();
    }

    protected override void onOpen()
    {
        sys.listen(MailEvent.SEE_MORE, pullNotice);
        sys.listen(MailEvent.CHECK_NOTICE, onCheckNotice);
        noticeBlocker.active = board.isPulling;
        noticeEmpty.node.active = false;
        noticeScroller.position = Vector2.One;
        if (board.isFresh) pullNotice();
    }

    protected override void onClose() => panel?.hide();

    void pullNotice()
    {
        noticeEmpty.node.active = false;
        noticeBlocker.active = true;
        board.pullNotice(onPulled, onFailed);
    }

    void onPulled()
    {
        if (!alive) return;
        noticeBlocker.active = false;
        noticeEmpty.node.active = board.curNotices.Count == 0;
        noticeList.fill(board.rows);
    }

    void onFailed(string reason)
    {
        if (!alive) return;
        noticeBlocker.active = false;
        if (added) View.open(WINDOW_ID.ALERT, reason);
    }

    void onCheckNotice(GameNotice notice)
    {
        panel?.setData(notice);
        panel?.popup();
    }
}
