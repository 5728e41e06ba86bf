using pb_notice;

namespace module.service;

/// <summary>The lines that run over the chat.</summary>
public sealed class NoticeService : ServiceBase
{
    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(static message => Runtime.notice?.addNotice(message.Notice));
        recv<S_REMOVE>(static message => Runtime.notice?.removeNotice(message.Id));
    }

    void initHandler(S_INIT message)
    {
        Runtime.notice = new();
        foreach (var notice in message.NoticeList) Runtime.notice.addNotice(notice);
    }
}
