/*
 * Shows notices that a NoticeBoard fetches page by page. The board belongs to the window and keeps
 * its notices, so opening asks for a page only while the board is fresh; later pages are asked for
 * by the SEE_MORE event. The blocker is up from the request until onPulled or onFailed lowers it.
 */
using runtime.mail;

/// <summary>The notice board of the server.</summary>
public sealed class WindowNotice : WindowBase
{
    [Part] Box noticeBlocker;
    [Part] Text noticeEmpty;
    [Part] DataList noticeList;

    readonly NoticeBoard board = new();
    PanelNotice panel;

    protected override void onAwake()
    {
        base.onAwake();
        panel = PanelBase.createModal<PanelNotice>("panel_notice", node);
    }

    protected override void onOpen()
    {
        sys.listen(MailEvent.SEE_MORE, pullNotice);
        sys.listen(MailEvent.CHECK_NOTICE, onCheckNotice);
        // A request from an earlier opening may still be on its way, so the blocker follows the
        // board.
        noticeBlocker.active = board.isPulling;
        noticeEmpty.node.active = false;
        if (board.isFresh) pullNotice();
    }

    void pullNotice()
    {
        noticeEmpty.node.active = false;
        noticeBlocker.active = true;
        board.pullNotice(onPulled, onFailed);
    }

    void onPulled()
    {
        // The answer comes later, when the window may no longer be alive.
        if (!alive) return;
        noticeBlocker.active = false;
        noticeEmpty.node.active = board.curNotices.Count == 0;
        noticeList.fill(board.rows);
    }

    void onFailed(string reason)
    {
        if (!alive) return;
        noticeBlocker.active = false;
        // The blocker is lowered in any case, but the alert opens only while the window is added.
        if (added) View.open(WINDOW_ID.ALERT, reason);
    }

    void onCheckNotice(GameNotice notice)
    {
        panel.setData(notice);
        panel.popup();
    }
}
