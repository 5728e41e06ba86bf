/*
 * Keeps the notices in the order in which their ids first arrived; addNotice looks for the id
 * first, so that it adds no second entry for one already held.
 */
namespace runtime.notice;

/// <summary>The lines that run over the chat.</summary>
public sealed class Data
{
    public readonly List<NoticeInfo> notices = [];

    /// <summary>A changed notice keeps its place.</summary>
    public void addNotice(pb_notice.Notice message)
    {
        var notice = new NoticeInfo(message);
        int at = notices.FindIndex(held => held.id == notice.id);
        if (at < 0) notices.Add(notice);
        else notices[at] = notice;
    }

    public void removeNotice(int id)
    {
        int at = notices.FindIndex(notice => notice.id == id);
        // An unknown id gives -1, which RemoveAt would reject with an exception.
        if (at >= 0) notices.RemoveAt(at);
    }
}

public sealed class NoticeInfo(pb_notice.Notice message)
{
    public int id = message.Id;
    public string content = message.Content;
}
