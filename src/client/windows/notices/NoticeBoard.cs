using runtime.mail;

/// <summary>The notices of the game server, fetched one page after another. Keeps those that it has.</summary>
public sealed class NoticeBoard
{
    /// <summary>In the order in which they came.</summary>
    public readonly List<GameNotice> curNotices = [];
    int noticeCurIndex;

    /// <summary>The server has no more of them.</summary>
    public bool isEnd { get; private set; }
    public bool isPulling { get; private set; }
    public bool isFresh => noticeCurIndex == 0;

    /// <summary>Asks for the next page. One of the two calls follows, the second with what went wrong; neither if a page is on its way already.</summary>
    public void pullNotice(Callback onPulled, Callback<string> onFailed)
    {
        if (isPulling) return;
        if (Config.server.notice_url == "")
        {
            onFailed(DBC.text.access_failed);
            return;
        }
        isPulling = true;
        string address = $"{Config.server.notice_url}?lang={Config.lang.getName(Setting.device.lang)}&index={noticeCurIndex}&offset={DBC.clientConstants.noticePullCount}";
        HttpRequester.request(address, json =>
        {
            isPulling = false;
            if (Json.tryRead<GetNoticeResult>(json) is not { } page)
            {
                onFailed(DBC.text.access_failed);
                return;
            }
            curNotices.AddRange(page.data);
            noticeCurIndex = curNotices.Count > 0 ? curNotices[^1].index + 1 : 0;
            isEnd = page.isEnd;
            onPulled();
        }, error =>
        {
            isPulling = false;
            onFailed(strutil.param(DBC.text.request_failed, error));
        });
    }

    /// <summary>An empty row at the end stands for the pages that have not been read.</summary>
    public IReadOnlyList<object?> rows => isEnd ? [.. curNotices] : [.. curNotices, null];
}
