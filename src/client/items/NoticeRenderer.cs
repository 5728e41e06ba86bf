/*
 * Fills one row of the notice board from its data, or leaves only the button to more notices when
 * the data holds no GameNotice. refresh keeps the notice in a field, and onDetail reads it at the
 * tap.
 */
using runtime.mail;

/// <summary>A notice of the board. The row without one leads to the next page.</summary>
public sealed class NoticeRenderer : ListItem
{
    [Part] Box topObj, contentObj;
    [Part] Text titleLabel, dateLabel, noticeLabel;
    [Part] Button detailBtn, moreBtn;

    GameNotice? notice;

    protected override void onAwake()
    {
        detailBtn.onClick = onDetail;
        moreBtn.onClick = static () => sys.dispatch(MailEvent.SEE_MORE);
    }

    public override void refresh()
    {
        notice = data as GameNotice;
        topObj.active = contentObj.active = notice != null;
        moreBtn.node.active = notice == null;
        if (notice == null) return;
        titleLabel.text = notice.subject;
        dateLabel.text = notice.date;
        noticeLabel.text = notice.brief;
        detailBtn.node.active = notice.content != "" || notice.url != "";
    }

    void onDetail()
    {
        if (notice == null) return;
        // The address goes first: with both filled, the browser opens and CHECK_NOTICE is not
        // sent.
        if (!string.IsNullOrWhiteSpace(notice.url)) View.open(WINDOW_ID.BROWSER, notice.url);
        else if (!string.IsNullOrWhiteSpace(notice.content)) sys.dispatch(MailEvent.CHECK_NOTICE, notice);
    }
}
