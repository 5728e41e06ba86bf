/*
 * Puts a notice into its labels, without the line break tags, and resets the scroll so that the
 * last reader's position does not remain.
 */
using runtime.mail;

/// <summary>One notice with its whole text.</summary>
public sealed class PanelNotice : PanelBase
{
    [Part] Text titleLabel, timeLabel, contentLabel;
    [Part] ScrollView contentScroll;

    public void setData(GameNotice notice)
    {
        titleLabel.text = notice.subject;
        timeLabel.text = notice.date;
        contentLabel.text = strutil.format(notice.content.Replace("<br />", ""));
        contentScroll.position = Vector2.One;
    }
}
